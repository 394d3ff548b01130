#include "GreeceWineFreezer.h"

namespace com::quarrow::ozc::greecewinefreezerpuzzle {

COMPONENT(GreeceRoller)
COMPONENT(GreecePuzzleManager)

// ---- A roller ----

void GreeceRoller::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(StepAndTurn(Game()->_RollerRotating));
}

Routine GreeceRoller::GlowAtRest() {
    co_await Until([this] { return !TweensOf(Owner()).Exists(); }); // a skip turns it first
    SetShown(glowRenderer, true);
}

// ---- The lock ----

bool GreecePuzzleManager::SetUp() {
    for (const Ref<GreeceRoller>& roller : Owner()->GetAllBelow<GreeceRoller>())
        Add(roller, {.count = 8, .target = roller->finalClickCount, .collider = roller->myCollider});
    return NeedsRight(4);
}

// After a skip, the board waits before it closes, so that the rollers can be seen turning. After a win, it closes at once.
void GreecePuzzleManager::LayOut() {
    mRules.completion = {Announce::HudOff, Announce::Completed};
    PutAtStart();
}

void GreecePuzzleManager::ShowSolved() {
    mRules.completion = {Announce::HudOff, Announce::CompletedAfterDelay};
    PutAtTarget();
}

} // namespace com::quarrow::ozc::greecewinefreezerpuzzle
