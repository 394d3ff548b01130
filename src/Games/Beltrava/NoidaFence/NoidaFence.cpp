#include "NoidaFence.h"

namespace Quarrow::Chapter3::NoidaFencePuzzle {

COMPONENT_AS(Noida_Fence_Button, KeypadLockKey)
COMPONENT(Noida_Puzzle_Manager, OnClickReset, OnClickSkip)

void Noida_Puzzle_Manager::PressKey(ButtonValues key) {
    KeypadLock::PressKey(key);
    PlaySound(clickclip);
}

// If the digits so far are right, but some are missing, it is refused without a sound.
void Noida_Puzzle_Manager::Enter() {
    if (mEntry.IsRight())
        PlaySound(correct_clip);
    else if (!mEntry.IsRightSoFar())
        PlaySound(wrong_clip);
    mEntry.Judge();
}

} // namespace Quarrow::Chapter3::NoidaFencePuzzle
