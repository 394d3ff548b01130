#pragma once
// A dance to music. Balls come along a row to a line, where the player taps red ones, taps each of the small purple ones, and
// keeps a finger on yellow bars until they have passed. Hits fill a bar. It is solved when the bar is full after the third wave;
// otherwise a tap starts the dance again. A tutorial comes first.
#include "App/Localization/LocaleString.h"
#include "DanceEntity.h"
#include "Engine/Core/Assets/TextFile.h"

namespace Brackmoor::Sound {
class Audio;
}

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
    Ref<DanceEntity> _CurrentEntitySelected; // what is on it
    DanceMove Wanted() const { return _CurrentEntitySelected ? _CurrentEntitySelected->Wanted() : DanceMove::None; }

private:
    void OnOverlapEnter(const Overlap& overlap) override;
    void OnOverlapLeave(const Overlap& overlap) override;
    void Enter(Ref<DanceEntity> entity);
    void Enter(Ref<DancePart> part);
    void Leave(Ref<DanceEntity> entity);
    void Leave(Ref<DancePart> part);
};

class DanceGame : public Puzzle {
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

    std::vector<Ref<Skeleton>> FIELD(_SkeletonAnimations); // the dancers
    Ref<Object> FIELD(_PuzzleElements);                    // shown from the first wave on
    Ref<Object> FIELD(_UIElements);                        // hidden when it is solved
    Ref<Object> FIELD(_BarFill);                           // its scale is the bar
    Ref<Object> FIELD(_BarPointer);                        // stands at the end of the bar
    Ref<SpriteRenderer> FIELD(_EndingLine);                // the line: at rest, or as the last hit or miss has left it
    Ref<SpriteRenderer> FIELD(_EndingLineNormal);          // if there is none, taps don't glow
    Ref<SpriteRenderer> FIELD(_EndingLineGlow);
    std::vector<Ref<SpriteRenderer>> FIELD(_VisualFeedbacks); // one of each kind cheers every few hits
    std::vector<Ref<SpriteRenderer>> FIELD(_TextFeedbacks);
    std::vector<Ref<Object>> FIELD(_FeedbacksPositions);
    Ref<SpriteRenderer> FIELD(_ComboFeedback);
    Ref<Object> FIELD(_BlackOverlay); // lies behind the words of a lost game, and behind its countdown
    Ref<Label> FIELD(_PanelText);
    Ref<Label> FIELD(_TimerText);

    LocaleString FIELD(_WaveText);
    LocaleString FIELD(_LevelFailText);
    LocaleString FIELD(_TryAgainText);
    LocaleString FIELD(_SequenceCompleteText);
    LocaleString FIELD(_SequenceFailText);
    LocaleString FIELD(_TutorialHeading);
    LocaleString FIELD(_RedBallText);
    LocaleString FIELD(_PurpleBallText);
    LocaleString FIELD(_YellowBallText);

    Ref<SoundClip> FIELD(_BGMClip); // the music
    Ref<SoundClip> FIELD(_BGM);     // isn't heard, but without it only the tutorial has music
    Ref<SoundClip> FIELD(_HitSound);
    Ref<SoundClip> FIELD(_MissSound);
    Ref<SoundClip> FIELD(_TextFeedbackSound);
    Ref<SoundClip> FIELD(_LevelCompleteSound);
    Ref<SoundClip> FIELD(_LevelFailSound);
    Ref<SoundClip> FIELD(_TimerSound);

    // ---- What the player does; wired to the detectors ----
    virtual void OnMultiTap(int count, int highest);
    virtual void OnFingerHeldDown();
    void OnFingerHeldUp();

    // ---- For its tutorial ----
    bool IsTutorialRunning() const { return mStage == Stage::Tutorial; }
    void StartGameAfterTutorial();

    // ---- For plays ----
    DanceMove Wanted() const;
    SHOWN(Wanted);
    bool IsDancing() const; // true in the tutorial, and in a wave that isn't over
    SHOWN(IsDancing);

    // ---- For its line ----
    Ref<DanceLine> CurrentTargetObject() const { return IsTutorialRunning() ? _TutorialTargetObject : _TargetObject; }
    void ShowVerdict(Ref<DanceEntity> entity, DanceEntity::Verdict verdict, Ref<DancePart> part = {});
    void ShowEntityFeedback(Ref<DanceEntity> entity);
    void ShowEntityFeedback(Ref<DanceEntity> entity, Ref<DancePart> part);
    void ResetLineUI() { ShowLineUIFeedback("Line_normal"); }
    void AddEntityToReached() { mReached++; }

protected:
    explicit DanceGame(PuzzleRules rules);

    bool SetUp() override;
    void LayOut() override;
    void Solved() override;

private:
    static constexpr int cWaves = 3;
    enum class Stage { Waiting, Tutorial, Waves, Lost };

    // ---- In which the two games differ ----
    virtual bool CheckIfDialogsCompleted() const { return true; } // it waits for the story
    virtual Ref<Sprite> GetSprite(const std::string& key) const = 0;
    virtual Ref<Label> WaveLabel() const = 0;
    virtual Ref<Label> SequenceLabel() const = 0;
    virtual float ExtraPoints() const { return 0; } // the points for each hit, as a part of the usual ones
    virtual void OnTutorialHit(Ref<DanceEntity>) {}
    virtual void OnBarFull() {} // called as the last wave ends

    void Enabled() override;
    void BaseDisabled() override;
    void Opened() override { Paused(false); }
    void ShowTexts() override;
    void Paused(bool paused) override;
    void ShowSolved() override;
    void Closed() override { Paused(true); }
    void Destroyed() override { StopBGMSound(0); }

    Ref<DanceEntity> TemplateFor(const std::string& token) const;
    std::vector<std::string> SplitLevelMap(int level) const;
    Routine StartMinigameEntitiesAfterDialogs();
    Routine PlayWaves(float wait);
    void GenerateMovingEntities();
    void MoveEntities();
    bool HasPassed(Ref<DanceEntity> entity, Ref<Object> point) const;
    void FadeMinigameSoundOnLevelComplete();
    void DestroyReachedEntities();
    void ShowLevelFailPanel(bool overlay, bool text);
    Routine StartTimerSequence();
    void ResetMinigameAfterAudioComplete();
    void ShowWaveText(float delay);
    void HideWaveText();
    void DisplaySequenceText(const std::string& text);

    Ref<Sprite> EntitySprite(Ref<DanceEntity> entity, bool wasHit) const;
    float Fill() const;
    bool IsBarFull() const { return Fill() >= 1; }
    void SetPoints(int points);
    void ShowFill(float fill);
    void ShowVisualAndTextFeedbacks();
    void ResetAllFeedbacks();
    void ShowTapFeedback();
    void ShowHeldFeedback(float xScale, bool hideGlow);
    void ResetTapUI();
    void ShowLineUIFeedback(const std::string& key);
    void StartAnimationsAfterDialogs(bool start);
    void PlayBGMSound(float fadeSeconds);
    void StopBGMSound(float fadeSeconds);

    Stage mStage = Stage::Waiting;
    int mLevelIndex = 0;
    SHOWN(mLevelIndex);
    int mPoints = 0;
    SHOWN(mPoints);
    std::vector<Ref<DanceEntity>> mEntities;          // of this wave
    std::vector<Ref<DanceEntity>> mEntitiesToDestroy; // of earlier waves
    int mReached = 0;                                 // how many have left the line
    int mHitsToCombo = 4;                             // goes on from game to game
    TweenTicket mCombo, mTapGlow, mHeldGlow, mWaveTitle;
    Vec2 mWaveTextInitialPos;
    std::shared_ptr<Brackmoor::Sound::Audio> mMusic;
};

} // namespace Games
