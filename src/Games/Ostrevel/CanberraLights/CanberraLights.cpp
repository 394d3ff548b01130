/*
 * Moves bulbs between three heights, numbered as faces from the top down. A tap runs
 * MoveLightBulb, which locks the board, steps the face, waits for the glide and only then checks
 * for the win. A reset puts the faces back and holds a lock of its own while the bulbs glide.
 */
#include "CanberraLights.h"

namespace com::quarrow::ozc::canaberaalightpuzzle {

COMPONENT(CanaberraLightMovementHandler)
COMPONENT(CanaberraPuzzleManager)

constexpr float cTop = 3.9f, cStepLength = 1.5f;
constexpr float cGlideSeconds = 1; // seconds of the glide at a reset and a skip

static float HeightOf(int face) { return cTop - cStepLength * face; }

// -1 for a height between two steps.
static int FaceAt(float height) {
    // 2.4 gives (3.9 - 2.4) / 1.5 = 1. A height of 2.0 also rounds to 1, but is 0.4 away from 2.4
    // and so gives -1.
    int face = RoundToInt((cTop - height) / cStepLength);
    return std::abs(HeightOf(face) - height) <= 0.01f ? face : -1;
}

void CanaberraLightMovementHandler::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(MoveLightBulb());
}

Routine CanaberraLightMovementHandler::MoveLightBulb() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->_MovementSound);
    // The faces do not wrap, so a step past an end is refused, the way is reversed and the step
    // tried again: at face 2 going down, mIsUp becomes true and the bulb goes to 1.
    while (!Step(mIsUp ? -1 : 1))
        mIsUp = !mIsUp;
    co_await Play(LocalMoveYTo(bulbParent, HeightOf(Face()), 0.5f));
    Game()->CheckForWinningCondition();
}

void CanaberraLightMovementHandler::SetInitState() {
    mIsUp = false;
    Put(0);
}

void CanaberraLightMovementHandler::ShowFace() {
    if (!Game()->IsOpening())
        Play(LocalMoveYTo(bulbParent, HeightOf(Face()), cGlideSeconds));
}

bool CanaberraPuzzleManager::SetUp() {
    for (const Ref<CanaberraLightMovementHandler>& bulb : Owner()->GetAllBelow<CanaberraLightMovementHandler>())
        Add(bulb, {.count = 3, .target = FaceAt(bulb->finalYPos), .wraps = false, .collider = bulb->myCollider});
    return NeedsRight(6);
}

void CanaberraPuzzleManager::LayOut() {
    PutAtStart();
    // ShowFace starts no glide during the opening, so there is nothing to wait for then.
    if (!IsOpening())
        Schedule(WaitForTheBulbs());
}

Routine CanaberraPuzzleManager::WaitForTheBulbs() {
    Lock busy = Busy();
    co_await Seconds(cGlideSeconds);
}

} // namespace com::quarrow::ozc::canaberaalightpuzzle
