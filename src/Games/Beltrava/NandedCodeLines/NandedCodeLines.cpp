/*
 * Sounds a tap only for digits that the entry takes, while enter sounds before judging.
 */
#include "NandedCodeLines.h"

COMPONENT_AS(Nandedcodebutton, KeypadLockKey)
COMPONENT(Nandedcodepuzzlemanager, OnClickReset, OnClickSkip)

void Nandedcodepuzzlemanager::Digit(int digit) {
    if (mEntry.Add(digit))
        PlaySound(tapclip);
}

void Nandedcodepuzzlemanager::Enter() {
    PlaySound(enterclip);
    mEntry.Judge();
}
