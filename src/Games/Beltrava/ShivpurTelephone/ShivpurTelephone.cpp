/*
 * Gives each key of the lock its sound; mEntry keeps and judges the number, and its answers decide
 * which sounds follow.
 */
#include "ShivpurTelephone.h"

namespace Quarrow::Chapter4::Shivpur_DialPuzzle {

COMPONENT_AS(Shivpur_Dial_Button, KeypadLockKey)
COMPONENT(Shivpur_Puzzle_Manager, OnClickReset, OnClickSkip)

void Shivpur_Puzzle_Manager::Digit(int digit) {
    // Six clicks serve ten digits, so 6 to 9 wrap round: 7 % 6 = 1 plays click2.
    const std::array clicks = {click1, click2, clcik3, click4, click5, click6};
    if (mEntry.Add(digit))
        PlaySound(clicks[digit % clicks.size()]);
}

void Shivpur_Puzzle_Manager::Delete() {
    if (mEntry.Delete())
        PlaySound(click5);
}

void Shivpur_Puzzle_Manager::Enter() {
    PlaySound(click1);
    if (mEntry.Judge())
        PlaySound(drawersound);
}

} // namespace Quarrow::Chapter4::Shivpur_DialPuzzle
