#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Levels that are played one after another: which is on the board, and the pause between two. A level that is won stays won,
// also when a reset or a close cuts that pause short. Its puzzle sets resetsToStart false.
class LevelRun {
public:
    using Call = std::function<void()>;

    // layOutLevel puts the current level on the board, as it begins. False, after a line in the log, unless first is a level.
    bool SetUp(Puzzle* puzzle, size_t count, Call layOutLevel, int first = 0);
    void LayOut();                 // for the puzzle's LayOut: the first level that isn't won
    void StartOver(int level = 0); // from the next LayOut on; beyond the last level means the last

    // The last level completes the puzzle at once. After any other, the board is busy until the next one is laid out.
    void Win(float pause, Call afterPause = {}); // with 0 s, inside the call
    void Win(Routine show);                      // a show of the puzzle's own takes the place of the pause

    int Current() const { return mCurrent; } // from 0; in the pause, still the one that was won
    bool IsLast() const { return mCurrent == mCount - 1; }
    bool IsChanging() const { return mChange.IsRunning(); }

private:
    Routine Change(Routine show);

    Ref<Puzzle> mPuzzle;
    Call mLayOutLevel;
    int mCount = 0, mCurrent = 0, mNext = 0;
    RoutineTicket mChange;
};

} // namespace Games
