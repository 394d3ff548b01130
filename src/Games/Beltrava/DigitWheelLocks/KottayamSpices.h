#pragma once
// A spice chest. Solved when its four wheels show what each spice weighs.
// "Kottayam-Codelockpuzzle"
#include "Games/Beltrava/DigitWheelLocks/DigitWheelLock.h"

namespace Quarrow::Chapter5::KottayamLockPuzzle {

class Kottayam_Lock_Puzzle : public DigitWheelLock {
public:
    Ref<SoundClip> FIELD(dialclip);

    Kottayam_Lock_Puzzle() : DigitWheelLock({.id = "Kottayam-Codelockpuzzle"}) {}

    void Turn(DigitWheel& wheel, int steps) override;

private:
    bool SetUp() override { return AddWheels({2, 5, 1, 7}); }
};

} // namespace Quarrow::Chapter5::KottayamLockPuzzle
