#pragma once
// A machine in a cotton mill. Solved when its four wheels show the numbers that are missing among the spools. Then its light
// comes on.
// "Adoni_Code_Puzzle"
#include "Games/Beltrava/DigitWheelLocks/DigitWheelLock.h"

namespace Quarrow::Chapter3::AdoniPuzzle {

class Adoni_Puzzle_Handler : public DigitWheelLock {
public:
    Ref<SoundClip> FIELD(m_ButtonClick);
    Ref<SpriteRenderer> FIELD(lightSpriteRenderer);
    std::vector<Ref<Sprite>> FIELD(ligthsprite); // the second is the light switched on

    Adoni_Puzzle_Handler() : DigitWheelLock({.id = "Adoni_Code_Puzzle"}) {}

    void Turn(DigitWheel& wheel, int steps) override { StepAndJudge(wheel, m_ButtonClick, steps); }

private:
    bool SetUp() override { return AddWheels({1, 3, 2, 7}); }
    void Solved() override;
};

} // namespace Quarrow::Chapter3::AdoniPuzzle
