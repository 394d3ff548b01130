/*
 * Leads a puzzle through its levels. SetUp comes first, as the other steps need its puzzle and its
 * function. Win sets mNext and schedules Change, which awaits the show and then calls LayOut,
 * where mNext becomes the current level. On the last level, Win completes the puzzle instead.
 */
#include "Games/Mechanics/LevelRun.h"

namespace Games {

bool LevelRun::SetUp(Puzzle* puzzle, size_t count, Call layOutLevel, int first) {
    if (!AreIndexes({first}, count))
        return puzzle->WrongData("it begins with level {}, and has {} levels", first, count);
    mPuzzle = puzzle;
    mLayOutLevel = std::move(layOutLevel);
    mCount = static_cast<int>(count);
    mCurrent = mNext = first;
    puzzle->WasSolved.Listen(puzzle, [this] { ShowNumber(mCount); }); // a skip leaves out the levels before
    return true;
}

void LevelRun::LayOut() {
    // Without a win or a StartOver in between, this lays out the same level again.
    mCurrent = mNext;
    ShowNumber(mCurrent + 1);
    if (Ref<Object> pictures = mPuzzle->Owner()->Child("LevelPictures"))
        ShowOnly(pictures->Children(), mCurrent);
    mLayOutLevel();
}

void LevelRun::ShowNumber(int level) const {
    Ref<Object> plate = mPuzzle->Owner()->Child("LevelNumber");
    Ref<Label> label = plate ? plate->GetBelow<Label>(true) : nullptr;
    if (!label || mCount < 2)
        return;
    label->_Text = fmt::format("{} / {}", level, mCount);
    plate->SetActive(true);
}

// Takes effect at the next LayOut. A number past the end gives the last level.
void LevelRun::StartOver(int level) { mNext = std::min(level, mCount - 1); }

// The function is taken by value, so that the coroutine still owns it after the pause.
static Routine Pause(float seconds, LevelRun::Call afterPause) {
    if (seconds > 0)
        co_await Seconds(seconds);
    if (afterPause)
        afterPause();
}

void LevelRun::Win(float pause, Call afterPause) { Win(Pause(pause, std::move(afterPause))); }

void LevelRun::Win(Routine show) {
    // A second win during the show would otherwise schedule a second change.
    if (IsChanging() || mPuzzle->IsSolved())
        return;
    if (IsLast()) {
        mPuzzle->Completed();
        return;
    }
    mNext = mCurrent + 1;
    mChange = mPuzzle->Schedule(Change(std::move(show)));
}

Routine LevelRun::Change(Routine show) {
    // Held until the coroutine ends, so it also covers the LayOut of the next level.
    Puzzle::Lock busy = mPuzzle->Showing(); // nothing is left to be judged, and the story may have something to say
    co_await std::move(show);
    LayOut();
}

} // namespace Games
