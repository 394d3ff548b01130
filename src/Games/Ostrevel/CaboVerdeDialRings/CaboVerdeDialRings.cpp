/*
 * Turns the rings of a picture through one shared collider and finds out when all stand upright.
 * OnPointerDown picks a ring and keeps it in mCurrentCircleID, which the grip and the turning then
 * rely on; OnPointerUp tests the angles. Reset and skip arrive as events from the manager, and
 * both leave the centre disc alone.
 */
#include "CaboVerdeDialRings.h"

namespace com::quarrow::ozc::caboverdedialclippuzzle {

COMPONENT(CaboVerdeManager, PuzzleComplete)
COMPONENT(CaboVerdeRingController)

static constexpr float cTolerance = 5; // degrees

void CaboVerdeRingController::Created() {
    // The centre's angle is stored too, so that the indices match those of ringList.
    for (const Ref<Object>& ring : ringList)
        mStartAngles.push_back(ring->LocalAngle());
    Game()->OnPuzzleReset.Listen(this, &CaboVerdeRingController::ResetPuzzle);
    Game()->OnPuzzleSkip.Listen(this, &CaboVerdeRingController::SkipPuzzle);
}

void CaboVerdeRingController::ResetPuzzle() {
    for (size_t i = 1; i < ringList.size(); i++)
        Play(LocalTurnTo(ringList[i], mStartAngles[i], 1));
}

void CaboVerdeRingController::SkipPuzzle() {
    myCollider->SetEnabled(false);
    for (const Ref<Object>& ring : ringList | std::views::drop(1))
        Play(LocalTurnTo(ring, 0, 2));
}

void CaboVerdeRingController::OnPointerDown(PointerEvent& event) {
    mCurrentCircleID = Game()->TakesInput() ? GetRingUnderMousePointer(event.board) : -1;
    if (mCurrentCircleID == -1)
        return;
    // Ring() indexes ringList with mCurrentCircleID, so -1 has to be ruled out before it is
    // called.
    Puzzle::PlaySound(_RotateSound);
    TweensOf(Ring()).Finish(); // a reset may still be turning it
}

void CaboVerdeRingController::OnPointerUp(PointerEvent& event) {
    auto isHome = [](const Ref<Object>& ring) { return IsNearAngle(ring->LocalAngle(), 0, cTolerance); };
    if (event.forced || !Game()->TakesInput() || !std::ranges::all_of(ringList | std::views::drop(1), isHome))
        return;
    myCollider->SetEnabled(false);
    Game()->Completed();
}

void CaboVerdeRingController::LetGo(bool forced) {
    if (forced)
        TurnBack();
}

int CaboVerdeRingController::GetRingUnderMousePointer(Vec2 onBoard) const {
    Vec2 centre = Owner()->WorldToBoard(myCollider->Bounds().Centre());
    // The first marker that lies farther out than the press wins, which needs pointerList in order
    // from the inside. With markers at 10, 20 and 30, a press at 15 gives 1 and one at 30 gives
    // -1. A press on the centre gives 0, which Grip refuses.
    for (int ring = 0; ring < std::min(std::ssize(ringList), std::ssize(pointerList)); ring++)
        if (Distance(onBoard, centre) < Distance(pointerList[ring]->BoardPosition(), centre))
            return ring;
    return -1;
}

} // namespace com::quarrow::ozc::caboverdedialclippuzzle
