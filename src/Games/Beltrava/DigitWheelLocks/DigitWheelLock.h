#pragma once
// What the Adoni and the Kottayam lock share: digit wheels that turn by one step for each swipe, up or down. Solved as soon as
// they read the code.
#include "Games/Mechanics/Swiped.h"

namespace Games {

class DigitWheelLock;

class DigitWheel : public Piece<DigitWheelLock, Swiped<SwipeCounts::OnTheWay>> {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer); // shows the digit; without it, the wheel's own
    float FIELD(swipeThreshold, 1);            // how far a swipe has to go, in units. Small wheels need less

private:
    int StepOf(const PointerEvent& finger) const override { return StepUp(finger, swipeThreshold); }
    void OnSwipe(int steps) override;
    void ShowFace() override;
};

class DigitWheelLock : public SteppingPuzzle {
public:
    std::vector<Ref<DigitWheel>> REQUIRED(adoni_Digits); // in the order of the code
    std::vector<Ref<Sprite>> FIELD(numbersprites);       // by digit

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }
    virtual void Turn(DigitWheel& wheel, int steps) = 0;

protected:
    using SteppingPuzzle::SteppingPuzzle;

    bool AddWheels(const std::array<int, 4>& correctSequence);
};

} // namespace Games
