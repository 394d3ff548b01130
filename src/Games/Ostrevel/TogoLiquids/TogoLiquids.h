#pragma once
// Four coloured pipes hang over an empty bottle. The player drags the bottle under a pipe and taps the pipe for a drop.
// OK checks the mix: each level asks for an exact number of drops from each pipe. A right mix flies to its place on the shelf,
// and a wrong one is poured away. It is solved with the fourth level; a reset keeps the level. Its id is "Togo-LiquidPuzzle".
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::liquidpuzzle {

class LiquidPuzzleManager;

inline constexpr int cLevels = 4, cPipes = 4, cMostDrops = 7;

struct LevelInfo {
    std::vector<int> FIELD(_FinalColorCounts); // drops, by colour id
};

class LiquidPuzzleDatabase : public DataAsset {
public:
    std::vector<LevelInfo> FIELD(_LevelInfos);
};

class LiquidPuzzleBottle : public Piece<LiquidPuzzleManager, Draggable> {
public:
    std::vector<Ref<Object>> FIELD(bottlePossiblePositions); // the places under the pipes
    std::vector<Ref<SpriteRenderer>> REQUIRED(dropList);     // the layers, from the bottom up
    Ref<Collider> FIELD(myCollider);
    Ref<Object> REQUIRED(xMin);
    Ref<Object> REQUIRED(xMax);
    std::vector<Ref<SpriteRenderer>> FIELD(bottleSprites); // masked while a filled bottle flies
    std::vector<Ref<Object>> REQUIRED(filledColorBottles);
    float FIELD(bottleAnimationTime, 4); // seconds; the flight takes half of it
    Vec2 FIELD(targetSize, {0.35f, 0.35f});
    Ref<SoundClip> FIELD(bottleDragSound);

    void Empty();
    void TakeDrop(int colorID);
    float LiquidLevel() const { return dropList[std::max(mDropCount - 1, 0)]->Owner()->BoardPosition().y; }
    TweenTicket Fly(int level); // filled, to its place on the shelf
    void Mask(MaskInteraction mask);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;

    int mDropCount = 0;
};

class LiquidPuzzlePipe : public Piece<LiquidPuzzleManager>, public PointerDownHandler {
public:
    Ref<LiquidPuzzleDatabase> REQUIRED(database);
    int FIELD(myColorID); // red, blue, yellow, white
    Ref<Collider> FIELD(myCollider);
    Ref<Object> REQUIRED(dropTransform);
    Ref<SoundClip> FIELD(pipeTapSound);
    Ref<SoundClip> FIELD(liquidSettlingSound);
    Ref<SoundClip> FIELD(liquidFirstDropletSound);

    bool SetUp();
    bool IsCorrect(int level) const { return mTapCount == database->_LevelInfos[level]._FinalColorCounts[myColorID]; }

    int mTapCount = 0;

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Drip();

    Vec2 mDropStart;
};

class LiquidPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(_ColorBottles); // each is shown when its level is solved
    Ref<Object> FIELD(levelFailPanel);
    LocaleString FIELD(levelCompleteLocaleString);
    Ref<Label> FIELD(screenText);
    Ref<LiquidPuzzleBottle> REQUIRED(emptyBottle);
    Ref<SoundClip> FIELD(okBtnSound);
    Ref<SoundClip> FIELD(levelCompleteSound);
    Ref<SoundClip> FIELD(levelFailSound);

    LiquidPuzzleManager() : Puzzle({.id = "Togo-LiquidPuzzle", .resetsToStart = false}) {}
    void ResetGame() override;
    void CheckIfCorrectInput();
    bool IsBottleFlying() const { return mFlight.IsRunning(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override { TellStory("togo_puzzle_skip"); }
    void Closed() override { mFlight.Stop(); }

    void PourAway();
    void SetColliderStatus(bool on);
    Routine FailLevel();
    Routine WinLevel();
    void Land(int level);

    std::vector<Ref<LiquidPuzzlePipe>> mPipes;
    int mCurrentLevel = 0;
    RoutineTicket mFlight, mFailure;
};

} // namespace com::quarrow::ozc::liquidpuzzle
