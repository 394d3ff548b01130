/*
 * Adds a fixed code, a flash for the keys and sounds to the shared keypad lock. Digits collect in
 * mEntry, and Enter has them judged.
 */
#include "DhuleMonitor.h"

namespace Quarrow::Chapter8::DhuleMonitorPuzzle {

COMPONENT(DhuleNumberKey)
COMPONENT(DhulePuzzleHandler)

Tween DhuleNumberKey::Flash(Ref<SpriteRenderer> sprite) {
    // Runs on a kill too, so an interrupted flash can't leave the key half faded.
    auto showAgain = [sprite] {
        sprite->_Color = {};
        sprite->SetEnabled(true);
    };
    return FadeTo(sprite, 0.5f, 0.2f, {.complete = showAgain, .kill = showAgain});
}

bool DhulePuzzleHandler::SetUp() {
    correctSequence = {7, 1, 2, 8, 7, 5};
    return SetUpDisplay({.restColor = txtColor});
}

void DhulePuzzleHandler::ShowSolved() {
    KeypadLock::ShowSolved();
    PlaySound(correctCode);
}

// The keys take the four sounds in turn, with 0 as the tenth.
void DhulePuzzleHandler::Digit(int digit) {
    const std::array presses = {keyPress1, keyPress2, keyPress3, keyPress4};
    // Key 1 gives index 0 and keyPress1; key 0 gives 9, then 9 % 4 = 1 and keyPress2.
    PlaySound(presses[(digit + 9) % 10 % presses.size()]);
    mEntry.Add(digit);
}

void DhulePuzzleHandler::Enter() {
    if (!mEntry.Judge())
        PlaySound(wrongCode);
}

} // namespace Quarrow::Chapter8::DhuleMonitorPuzzle
