#pragma once
// Rubbish appears piece by piece, and the player swipes each towards the bin of its kind. First every kind is shown with its
// direction, to be learnt; then come levels of mixed kinds against a timer. After a mistake, a reset leads through the lesson to
// the first level that isn't cleared. Solved with the last level.
// "DQ_CH1_SC2_PZ2_Dustbin_Mini_Game"
#include "Chapter/Utilities/Swipe.h"
#include "Games/Base/Puzzle.h"

#include <deque>

namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game {

class DustbinPuzzleManager;

enum class EntityColorCode { Nil, Red, Blue, Yellow, Green };

struct LevelData {
    int FIELD(_NumberOfEntity);
};

struct DataForLevel {
    int FIELD(_RepeatingValue);               // how many passes the lesson has before the level of this index
    std::vector<LevelData> FIELD(_LevelData); // the batches of the pass of this index
};

struct EntityData {
    EntityColorCode FIELD(_EntityColorCode);
    Color FIELD(_EntityColor); // the colour of its particles
    SwipeDirection FIELD(_SwipeDirection);
    Ref<Sprite> FIELD(_Sp);
    Vec2 FIELD(_MovePositions); // its bin, in the items' parent
};

struct LevelIndicator {
    float FIELD(_LevelTime);  // seconds for one item
    int FIELD(_LevelMarkers); // steps of the symbol to the level's marker
};

class DustbinPuzzleDatabase : public DataAsset {
public:
    std::vector<LevelData> FIELD(_MemorizeLevelInfo); // one entry for each batch of a pass; batch b is of kind b
    std::vector<DataForLevel> FIELD(_MemorizeLevelData);
    std::vector<DataForLevel> FIELD(_ResetLevelData); // its first entry, if there is one, is the first pass after a failure
    std::vector<LevelData> FIELD(_LevelInfo);
    std::vector<LevelIndicator> FIELD(_LevelIndicatorsInfo);
    std::vector<EntityData> FIELD(_EntityInfo);

    bool CoversEveryLesson() const;
    const DataForLevel& Lesson(int pass, bool afterFailure) const;

private:
    bool IsWhole(const DataForLevel& pass) const; // whether it has items for each batch
};

class DustbinEntiyManager : public Piece<DustbinPuzzleManager> {
public:
    Ref<SpriteRenderer> REQUIRED(spr);
    Ref<Object> FIELD(maskObject); // hides its direction in the levels; its first child, unless given
    Ref<Particles> FIELD(_LevelFailParticles);
    float FIELD(mCustomMoveUpPosMultipler, 5);    // units that it flies after a wrong swipe
    float FIELD(mParticlesGOPosMultiplier, 1.5f); // units by which its particles stay behind then

    void InitEntity(const EntityData& kind, bool masked);
    Routine MoveEntiyToPos(Vec2 bin);
    Routine MoveEntiyToPosForLevelFail(Vec2 way);
    Routine ShakeEntityOnWrongSwipe();

private:
    void SetMaskStatus(bool shown);
};

// The area on which a swipe has to begin. The board's source of swipes calls it.
class DustbinSwipeManager : public Piece<DustbinPuzzleManager>, public PointerDownHandler {
public:
    void GetSwipeDirection(std::string direction); // "N", "S", "E" or "W"

private:
    void OnPointerDown(PointerEvent&) override { mCanSwipe = true; }

    bool mCanSwipe = false;
};

// The timer bar, the symbol on its way down the levels' markers, and the two panels.
class DustbinLevelIndicator : public Piece<DustbinPuzzleManager> {
public:
    Ref<SpriteRenderer> REQUIRED(timeBar);
    Ref<Object> REQUIRED(indicateSymbolT); // its parent stands beside the markers
    std::vector<Ref<SpriteRenderer>> REQUIRED(levelIndicators);
    std::vector<Ref<Label>> FIELD(entityIndicators); // how many items each level has
    Ref<Object> FIELD(_ResetPanel), FIELD(_PuzzleCompletePanel);
    Ref<Label> FIELD(_ResetText_0), FIELD(_ResetText_1), FIELD(_PuzzleCompleteText);
    // The colours from which the texts fade in.
    Color FIELD(_ResetTextColorWithoutAlpha), FIELD(_PuzzleCompleteTextColorWithoutAlpha);
    Ref<Sprite> FIELD(defaultSp), FIELD(checkpointSp);

    void SetDefaultValues(const std::vector<LevelData>& levels);
    void ShowCheckpoint(int levelsCleared); // shows a full bar, and no panel
    void SetLevelIndicatorStatus(bool status, int index) { SetShown(levelIndicators[index], status); }
    void SetIconMoveValue(int level, int steps);
    void OnSuccessfullSwipe();
    void StartLevelTimer(float seconds);
    Routine OnLevelFail();
    Routine OnLevelComplete();

    void OnClickedOnResetPanel();

private:
    void ResetTimer();
    float HeightOf(int marker) const;

    Vec2 mDefaultTimeBarSize, mInitialPos;
    float mIndicatorMoveValue = 0;
    TweenTicket mTimer;
};

class DustbinPuzzleManager : public Puzzle {
public:
    Ref<DustbinPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    Ref<Object> REQUIRED(_EntityParentT);
    Ref<DustbinEntiyManager> REQUIRED(entityTemplate);
    Ref<DustbinLevelIndicator> REQUIRED(_LevelIndicator);
    bool FIELD(_CanResetWhileLearning); // mistakes in the lesson are forgiven
    float FIELD(_ParticleDuration, 2);  // seconds
    Ref<SoundClip> FIELD(_CorrectFeedback), FIELD(_WrongFeedback);

    DustbinPuzzleManager();
    void ResetGame() override;

    bool TakesSwipes() const { return TakesInput() && !mIsLevelFailed; }
    Routine Swipe(SwipeDirection direction);
    void FailLevel();

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override;

    void ResetLevelAndStartLearningPhase();
    void DealPass();
    void DealLevel();
    void MakeEntityReadyForSwipe();
    void CheckForLevelComplete();
    const EntityData& Kind() const { return _PuzzleDatabase->_EntityInfo[mKindsLeft.front()]; }

    std::deque<int> mKindsLeft; // the kinds that are left of this pass or level; the first is on show
    Ref<DustbinEntiyManager> mCurrentEntity;
    int mPass = 0;          // of the lesson
    int mClearedLevels = 0; // the levels that are cleared, and so the one that is played
    bool mIsLearning = true, mIsLevelFailed = false;
    bool mIsRetry = false; // the first pass after a failure is still to be finished

    std::string Wanted() const; // the swipe for the item on show, as plays write it
    SHOWN(Wanted);
    SHOWN(mIsLearning);
};

} // namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game
