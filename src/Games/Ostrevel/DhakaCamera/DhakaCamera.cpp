/*
 * A press on a dial schedules its turn with the manager's sound, and the manager swaps the two
 * pictures once its dials are right.
 */
#include "DhakaCamera.h"

namespace com::quarrow::ozc::dhakacamerapuzzle {

COMPONENT(DhakaCameraPuzzleDialController)
COMPONENT(DhakaCameraPuzzlePuzzleManager, ResetPuzzle, SkipDhakaPuzzle, PlayRotatingSound)

void DhakaCameraPuzzleDialController::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(StepAndTurn(Game()->_RotatingSound));
}

bool DhakaCameraPuzzlePuzzleManager::SetUp() {
    // Face 0 lies before the first of the eight, so a target of 3 takes three taps, to -135
    // degrees.
    for (const Ref<DhakaCameraPuzzleDialController>& dial : Owner()->GetAllBelow<DhakaCameraPuzzleDialController>())
        Add(dial, {.first = 1, .count = 8, .start = 0, .target = dial->correctClickCount, .collider = dial->myCollider});
    return NeedsRight(4);
}

void DhakaCameraPuzzlePuzzleManager::Solved() {
    LockAll();
    SetShown(imageBlurred, false);
    SetShown(imageFocused, true);
}

} // namespace com::quarrow::ozc::dhakacamerapuzzle
