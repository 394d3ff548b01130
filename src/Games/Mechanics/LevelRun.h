#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Plays several levels, one after another, with a pause between them. A level stays won, even if a reset or a close interrupts
// that pause. The puzzle sets the rule resetsToStart to false. If the board has a child "LevelNumber" with a label, as the kit's
// boards do, it shows the player which level he is in: "1 / 3". A solved board shows "3 / 3", also after a skip.
class LevelRun {
public:
    using Call = std::function<void()>;

    // layOutLevel builds the level Current(). Returns false, and logs why, if there is no level "first".
    bool SetUp(Puzzle* puzzle, size_t count, Call layOutLevel, int first = 0);
    void LayOut();                 // for the puzzle's LayOut: builds the first level that isn't won
    void StartOver(int level = 0); // the next LayOut builds this level, or the last one if there are fewer

    // The last level completes the puzzle at once. After any other, the board is busy until the next one is laid out.
    void Win(float pause, Call afterPause = {}); // without a pause, the next level is built before Win returns
    void Win(Routine show);                      // plays this animation in place of the pause

    int Current() const { return mCurrent; } // from 0. During the pause, still the level that was won
    bool IsLast() const { return mCurrent == mCount - 1; }
    bool IsChanging() const { return mChange.IsRunning(); }

private:
    Routine Change(Routine show);
    void ShowNumber(int level) const; // from 1

    Ref<Puzzle> mPuzzle;
    Call mLayOutLevel;
    int mCount = 0, mCurrent = 0, mNext = 0;
    RoutineTicket mChange;
};

} // namespace Games
