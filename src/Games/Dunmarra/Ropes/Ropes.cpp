/*
 * Spawns a row of ropes and checks the order in which they are pulled. A tap leads through
 * OnRopeTapped to Pull, which lowers the rope and then enters its index in mPulled; the verdict
 * sends all ropes back to the start, lifts them out and completes the puzzle, or leaves them for
 * the next tap.
 */
#include "Ropes.h"

namespace com::quarrow::dq::RopePuzzle {

COMPONENT(Rope)
COMPONENT(RopePuzzleManager)

void Rope::OnPointerClick(PointerEvent&) { Game()->OnRopeTapped(this); }

RopePuzzleManager::RopePuzzleManager()
    : Puzzle({.id = "DQ_CH2_SC4_PZ9_Rope_Puzzle",
              .completion = {Announce::ButtonsAlive, Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsBack},
              .hides = Buttons::Reset}) {}

bool RopePuzzleManager::SetUp() {
    std::vector<int> order = ropePullOrder;
    order.resize(std::max(ropeCount, 0), -1); // spare entries are never reached
    // A list that is too short was filled up with -1 and fails here: {1, 0} for 3 ropes becomes
    // {1, 0, -1}.
    if (order.empty() || !IsPermutation(order, ropeCount))
        return WrongData("ropePullOrder has to name each of the {} ropes once", ropeCount);
    mPulled = CodeEntry(order);
    for (int i = 0; i < ropeCount; i++)
        mRopes.emplace_back(Spawn(ropeTemplate, puzzleTransform))->ropeIndex = i;
    return true;
}

void RopePuzzleManager::LayOut() {
    mPulled.Clear();
    PutAll(startYPos);
}

void RopePuzzleManager::OnRopeTapped(Ref<Rope> rope) {
    // A rope that is already down is ignored, and so can't be entered twice.
    if (TakesInput() && std::ranges::count(mPulled.Entered(), rope->ropeIndex) == 0)
        Schedule(Pull(rope));
}

Routine RopePuzzleManager::Pull(Ref<Rope> rope) {
    // Both locks last until the routine ends, through the waits below.
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(ropePull);
    rope->ropeGlow->SetActive(true);
    co_await Play(LocalMoveYTo(rope->Owner(), rope->pullYPos, 0.75f));
    rope->ropeGlow->SetActive(false);

    CodeEntry::Verdict verdict = mPulled.Enter(rope->ropeIndex);
    if (verdict == CodeEntry::Verdict::Wrong) {
        PlaySound(ropeReset);
        MoveAll(startYPos, 0.5f);
        // MoveAll doesn't wait for its moves, so the pause has to outlast their 0.5 seconds.
        co_await Seconds(1.1);
    } else if (verdict == CodeEntry::Verdict::Complete) {
        MoveAll(skipYPos, 1);
        co_await Seconds(1);
        Completed();
    }
}

void RopePuzzleManager::MoveAll(float y, float seconds) {
    for (const Ref<Rope>& rope : mRopes)
        Play(LocalMoveYTo(rope->Owner(), y, seconds));
}

void RopePuzzleManager::PutAll(float y) {
    for (const Ref<Rope>& rope : mRopes) {
        // With the default values rope 0 hangs at -7.5 and rope 6 at -7.5 + 2.5 * 6 = 7.5.
        rope->Owner()->SetLocalPosition({startXPos + ropeSpacing * rope->ropeIndex, y});
        rope->ropeGlow->SetActive(false);
    }
}

} // namespace com::quarrow::dq::RopePuzzle
