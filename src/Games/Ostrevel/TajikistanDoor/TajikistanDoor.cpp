/*
 * Hands each button to the stepping base with its symbol count, start and target, so that a tap
 * has only to step its button and have the board judged.
 */
#include "TajikistanDoor.h"

namespace com::quarrow::ozc::ch_06_doorpuzzle {

DATA_ASSET(DoorPuzzleDatabase)
COMPONENT(DoorPuzzleBtn)
COMPONENT(DoorPuzzleManager)

void DoorPuzzleBtn::OnPointerDown(PointerEvent&) { Game()->StepAndJudge(*this, numberChangingSound); }

bool DoorPuzzleManager::SetUp() {
    for (const Ref<DoorPuzzleBtn>& button : doorPuzzleBtns)
        Add(button, {.count = static_cast<int>(button->database->symbolSprites.size()),
                     .start = button->initCount,
                     .target = button->finalCount});
    return NeedsRight(5);
}

} // namespace com::quarrow::ozc::ch_06_doorpuzzle
