#pragma once
// A keypad lock without a delete key, whose code is as long as its row of labels. KeypadLock.h tells the rest.
// "Nanded-Codeliningpuzzle"
#include "Games/Beltrava/KeypadLock/KeypadLock.h"

class Nandedcodepuzzlemanager : public KeypadLock {
public:
    Ref<SoundClip> FIELD(enterclip), FIELD(tapclip);

    Nandedcodepuzzlemanager() : KeypadLock({.id = "Nanded-Codeliningpuzzle"}) {}

private:
    bool SetUp() override { return SetUpDisplay({.length = digitText.size()}); }

    void Digit(int digit) override;
    void Delete() override {}
    void Enter() override;
};
