#pragma once
// The keypad lock of a fence. Each new digit comes in at the left and pushes the others on, so the code is typed backwards.
// KeypadLock.h tells the rest.
// "Noida-Fencepuzzle"
#include "Games/Beltrava/KeypadLock/KeypadLock.h"

namespace Quarrow::Chapter3::NoidaFencePuzzle {

class Noida_Puzzle_Manager : public KeypadLock {
public:
    Ref<SoundClip> FIELD(clickclip), FIELD(wrong_clip), FIELD(correct_clip);

    Noida_Puzzle_Manager() : KeypadLock({.id = "Noida-Fencepuzzle"}) {}

private:
    bool SetUp() override { return SetUpDisplay({.newestFirst = true}); }
    void PressKey(ButtonValues key) override;
    void Enter() override;
};

} // namespace Quarrow::Chapter3::NoidaFencePuzzle
