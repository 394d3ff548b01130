/*
 * Spawns a column of latches from latchDict and lets a tap toggle one latch together with its
 * linked ones. The tap schedules Slide on the manager, which toggles them, waits for the movement
 * and then looks at isUnlocked on all. SetUp fills mLatches, which the other methods index by
 * latch number, so it has to run first.
 */
#include "StairsGate.h"

namespace com::quarrow::dq::StairsGatePuzzle {

COMPONENT(Latch)
COMPONENT(StairsGatePuzzleManager)

void Latch::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->Slide(this));
}

void Latch::Toggle() {
    isUnlocked = !isUnlocked;
    Play(LocalMoveXTo(Owner(), isUnlocked ? unlockedXPos : lockedXPos, slideDuration));
}

StairsGatePuzzleManager::StairsGatePuzzleManager()
    : Puzzle({.id = "DQ_CH2_SC2_PZ3_Stairs_Gate_Puzzle",
              .completion = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsAlive}}) {}

bool StairsGatePuzzleManager::SetUp() {
    for (int i = 0; i < latchCount; i++) {
        // Links are checked here because Slide uses them as indexes into mLatches without a
        // further check.
        if (i >= std::ssize(latchDict) || !AreIndexes(latchDict[i].linkedLatchIndexes, latchCount))
            return WrongData("latchDict needs an entry for latch {}, with links to latches that there are", i);
        mLatches.emplace_back(Spawn(latchTemplate, puzzleTransform))->linkedLatches = latchDict[i].linkedLatchIndexes;
    }
    return true;
}

void StairsGatePuzzleManager::LayOut() {
    for (int i = 0; i < latchCount; i++)
        Put(i, latchDict[i].isUnlocked, latchDict[i].isUnlocked ? mLatches[i]->unlockedXPos : latchStartXPos);
}

void StairsGatePuzzleManager::ShowSolved() {
    for (int i = 0; i < latchCount; i++)
        Put(i, true, latchSkipXPos);
}

Routine StairsGatePuzzleManager::Slide(Ref<Latch> latch) {
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(latchMove);
    latch->Toggle();
    for (int linked : latch->linkedLatches)
        mLatches[linked]->Toggle();
    // The wait outlasts the slide, 0.75 seconds by default, and the locks hold until the check is
    // done.
    co_await Seconds(latch->slideDuration + 0.25);
    if (std::ranges::all_of(mLatches, &Latch::isUnlocked))
        Completed();
}

void StairsGatePuzzleManager::Put(int index, bool isUnlocked, float x) {
    mLatches[index]->isUnlocked = isUnlocked;
    // With the default values, latch 2 gets y = 2.21 - 1.25 * 2 = -0.29.
    mLatches[index]->Owner()->SetLocalPosition({x, latchStartYPos - latchSpacing * index});
}

} // namespace com::quarrow::dq::StairsGatePuzzle
