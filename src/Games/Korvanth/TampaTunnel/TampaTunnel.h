#pragma once
// A maze of tunnels, in levels. The player steps a figure from tile to tile, past spiders and pools, and pushes stones into pools
// and onto switches. The scroll of a level opens the way to its exit. A death costs a life, and after the last one the first
// level comes again. Solved at the exit of the last level. "Tampa-Tunnelminigame"; in all other games "Tampa-Tunnelminigame_NW"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

enum class PuzzleState {
    INIT,
    SHOW,        // a run begins at the first level
    LEVEL_START, // the present level begins, or begins again
    SPIDER_TILE_MOVE,
    STONE_MOVED,
    PLAYER_START_MOVE, // the first step in a level
    SCROLL_COLLECTED,
    LEVEL_CLEARED,
    DIE,
    COMPLETED,
    LOST,
    PAUSE,
    RESUME
};

class PuzzleStateController : public StateController<PuzzleState> {
public:
    std::vector<Ref<Object>> REQUIRED(levels); // one is active at a time
    Ref<SpriteRenderer> FIELD(layover);        // hides the maze while a level changes
    int FIELD(livesCount, 3);
    float FIELD(restartDelay, 0.5f);           // seconds in which the layover comes, and goes
    Ref<SoundClip> FIELD(puzzleCompleteAudio); // heard at a skip

    PuzzleStateController();
    void ResetGame() override { Reset(); }
    void Skip() override;
    void Reset(); // gives up this try, and a life

    int LevelIndex() const { return mLevels.Current(); }
    int Deaths() const { return mDeaths; }
    bool HasPlayerMoved() const { return mHasPlayerMoved; }
    SHOWN(LevelIndex);

private:
    bool SetUp() override;
    void Created() override;
    void OnState(PuzzleState state);
    void BeginRun();
    Routine FadeOut(bool cleared);

    LevelRun mLevels;
    int mDeaths = 0;              // how often the player has died in this run
    bool mHasPlayerMoved = false; // in this try
    SHOWN(mDeaths);
};

class LifeCounter : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> FIELD(lives); // the icons; the last one goes first

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

// Beside a button that gives up a try, which answers from the first step of a level to its end.
class LifeReset : public StateListener<PuzzleState> {
    void OnPuzzleStateChanged(PuzzleState state) override;
};

class ScrollsCollect : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> FIELD(scrolls); // an icon for each level

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

} // namespace com::quarrow::ozc::tampatunnelpuzzle
