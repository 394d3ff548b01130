#pragma once
// Three-way lever switches. A swipe up or down moves a switch by one position. Solved as soon as each stands in its correct one.
// "Kavali-Switchsequencepuzzle"
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::Chapter7::KavaliSwitchesPuzzle {

enum SwitchState { SwitchDown = -1, SwitchNeutral, SwitchUp };

class KawaliPuzzleManager;

class Switch : public Piece<KawaliPuzzleManager, Swiped<SwipeCounts::OnTheWay>> {
public:
    int FIELD(startstate, 0), FIELD(correctstate, 0); // a SwitchState
    Ref<SpriteRenderer> FIELD(spriteRenderer);        // if none is set, the switch's own
    Ref<BoxCollider> REQUIRED(collider2D);            // its height tells how far the lever moves
    float FIELD(swipeThreshold, 1.2f);                // how far a swipe has to go, in units. Short levers need less

    float SwitchYPos() const { return collider2D->Size().y / 3 - 0.5f; }

private:
    int StepOf(const PointerEvent& finger) const override { return StepUp(finger, swipeThreshold); }
    void OnSwipe(int steps) override;
    void ShowFace() override;
};

class KawaliPuzzleManager : public SteppingPuzzle {
public:
    std::vector<Ref<Switch>> REQUIRED(switches);
    std::vector<Ref<Sprite>> FIELD(switchsprites); // up, neutral, down
    Ref<SoundClip> FIELD(levelclip);

    KawaliPuzzleManager() : SteppingPuzzle({.id = "Kavali-Switchsequencepuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace Quarrow::Chapter7::KavaliSwitchesPuzzle
