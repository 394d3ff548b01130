#pragma once
// A monitor that is locked with a keypad, and a code that never changes. KeypadLock.h tells the rest.
// "Dhule-MonitorAccessPuzzle"
#include "Games/Beltrava/KeypadLock/KeypadLock.h"

namespace Quarrow::Chapter8::DhuleMonitorPuzzle {

class DhuleNumberKey : public KeypadLockKey {
    Tween Flash(Ref<SpriteRenderer> sprite) override;
};

class DhulePuzzleHandler : public KeypadLock {
public:
    Color FIELD(txtColor);
    Ref<SoundClip> FIELD(keyPress1), FIELD(keyPress2), FIELD(keyPress3), FIELD(keyPress4);
    Ref<SoundClip> FIELD(correctCode); // heard only at a skip
    Ref<SoundClip> FIELD(wrongCode);

    DhulePuzzleHandler() : KeypadLock({.id = "Dhule-MonitorAccessPuzzle"}) {}

private:
    bool SetUp() override;
    void ShowSolved() override;

    void Digit(int digit) override;
    void Enter() override;
};

} // namespace Quarrow::Chapter8::DhuleMonitorPuzzle
