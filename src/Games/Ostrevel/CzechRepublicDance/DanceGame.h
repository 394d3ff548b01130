#pragma once
// A dance to music. Balls come along a row to a line, where the player taps red ones, taps each of the small purple ones, and
// keeps a finger on yellow bars until they have passed. Hits fill a bar. It is solved when the bar is full after the third wave;
// otherwise a tap starts the dance again. A tutorial comes first.
//
// DanceEntity decides what counts, DanceGame what comes of it, and DanceShow shows it.
#include "DanceShow.h"
#include "Engine/Core/Assets/TextFile.h"

namespace Games {

class DanceGame;
class DanceTutorial;

class DanceDatabase : public Component {
public:
    Ref<TextFile> FIELD(_LevelJsonFile);
    DanceLevelData FIELD(_LevelData); // the file's, if there is one

    bool GetDatafromJsonFile(); // false when it holds something else
};

struct EntitiesCollection {
    std::string FIELD(_EntityType); // a token
    Ref<DanceEntity> FIELD(_Entity);
};

// The line that the entities cross, with a trigger. The game has one, and its tutorial another.
class DanceLine : public Piece<DanceGame>, public OverlapHandler {
public:
    Ref<DanceEntity> _CurrentEntitySelected; // what is on it, or came last in a tutorial with rules of its own
    DanceMove Wanted() const { return _CurrentEntitySelected ? _CurrentEntitySelected->Wanted() : DanceMove::None; }

private:
    void OnOverlapEnter(const Overlap& overlap) override;
    void OnOverlapLeave(const Overlap& overlap) override;
};

class DanceGame : public DanceShow {
public:
    Ref<DanceDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<EntitiesCollection> FIELD(_EntitiesToGenerate);
    Ref<DanceLine> REQUIRED(_TargetObject);
    Ref<DanceLine> REQUIRED(_TutorialTargetObject);
    Ref<DanceTutorial> REQUIRED(_TutorialManager);
    Ref<Object> REQUIRED(movingEntititesParent); // where the first entity of a row begins, with the others to the right of it
    Ref<Object> REQUIRED(destinationTransform);  // where they all go
    Ref<Object> REQUIRED(_PointToCheckNextWave); // a wave is over when its last entity gets here, beyond the line
    float FIELD(_TweenTimeScaleForLevel1, 2.2f); // units a second
    float FIELD(_TweenTimeScaleForLevel2, 2.5f);
    float FIELD(_TweenTimeScaleForLevel3, 3.2f);
    Ref<Object> FIELD(_PuzzleElements); // shown from the first wave on

    LocaleString FIELD(_TutorialHeading);
    LocaleString FIELD(_RedBallText);
    LocaleString FIELD(_PurpleBallText);
    LocaleString FIELD(_YellowBallText);

    // ---- What the player does; wired to the detectors ----
    void OnMultiTap(int count, int highest);
    void OnFingerHeldDown();
    void OnFingerHeldUp();

    // ---- For its line ----
    Ref<DanceLine> CurrentTargetObject() const { return IsTutorialRunning() ? _TutorialTargetObject : _TargetObject; }
    bool IsJudging() const;
    void OnLeftLine(Ref<DancePart> part);
    void OnLeftLine(Ref<DanceEntity> entity);

    // ---- For its tutorial ----
    bool IsTutorialRunning() const { return mStage == Stage::Tutorial; }
    void StartGameAfterTutorial();

    // ---- For plays ----
    DanceMove Wanted() const;
    SHOWN(Wanted);
    bool IsDancing() const; // true in the tutorial, and in a wave that isn't over
    SHOWN(IsDancing);

protected:
    explicit DanceGame(PuzzleRules rules);

    bool SetUp() override;
    void LayOut() override;
    void Solved() override;

private:
    static constexpr int cWaves = 3;
    static constexpr float cFullBar = 24; // hits
    enum class Stage { Waiting, Tutorial, Waves, Lost };

    // ---- In which the two games differ ----
    virtual bool CheckIfDialogsCompleted() const { return true; } // it waits for the story
    virtual float ExtraPoints() const { return 0; }               // the points for each hit, as a part of the usual ones
    virtual void OnBarFull() {}                                   // called as the last wave ends

    void ShowTexts() override;

    Ref<DanceEntity> TemplateFor(const std::string& token) const;
    std::vector<std::string> SplitLevelMap(int level) const;
    Routine StartMinigameEntitiesAfterDialogs();
    Routine PlayWaves(float wait);
    void GenerateMovingEntities();
    void MoveEntities();
    bool HasPassed(Ref<DanceEntity> entity, Ref<Object> point) const;
    void FadeMinigameSoundOnLevelComplete();
    void DestroyReachedEntities();
    Routine StartTimerSequence();

    void ApplyVerdict(Ref<DanceEntity> entity, DanceEntity::Verdict verdict, Ref<DancePart> part = {});
    float Fill() const;
    bool IsBarFull() const { return Fill() >= 1; }
    void SetPoints(int points);

    Stage mStage = Stage::Waiting;
    int mLevelIndex = 0;
    SHOWN(mLevelIndex);
    int mPoints = 0;
    SHOWN(mPoints);
    std::vector<Ref<DanceEntity>> mEntities;          // of this wave
    std::vector<Ref<DanceEntity>> mEntitiesToDestroy; // of earlier waves
    int mReached = 0;                                 // how many have left the line
};

} // namespace Games
