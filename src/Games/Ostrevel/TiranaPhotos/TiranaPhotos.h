#pragma once
// Two photos of the same place, which differ in ten things. The player taps these on either photo, against a clock. Each miss
// leaves a cross that flies to a slot: a full row, or the end of the time, loses the level, and a tap begins it anew. Solved with
// the last level. "Tirana_SpotTheDifference_Puzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle {

class TiranaSpotTheDifferenceManager;

class SpotedObjects : public Piece<TiranaSpotTheDifferenceManager>, public PointerClickHandler {
public:
    int FIELD(_Index, 0); // the number of the difference. Any other number means that it is none

    bool _IsSpotted = false;

private:
    void OnPointerClick(PointerEvent& event) override;
};

// A level's two photos. The entries of all lists go by the difference.
class TiranaSpotTheDifferenceLevelManager : public Component {
public:
    std::vector<Ref<SpotedObjects>> FIELD(spotedObjectsLeft);
    std::vector<Ref<SpotedObjects>> FIELD(spotedObjectsRight);
    std::vector<Ref<SpriteRenderer>> FIELD(TickLeft);
    std::vector<Ref<SpriteRenderer>> FIELD(TickRight);

    bool IsWhole() const;
};

// The clock, and the slots for misses.
class SpotDifferenceTimer : public Piece<TiranaSpotTheDifferenceManager> {
public:
    int FIELD(_PuzzleTime, 0);                                  // seconds for a level
    std::vector<Ref<SpriteRenderer>> FIELD(_WrongPlaceHolders); // a level is lost after as many misses
    Ref<Sprite> FIELD(_CrossBlackSprite);                       // a free slot
    Ref<Sprite> FIELD(_CrossRedSprite);
    Ref<SoundClip> FIELD(timerRunningSound);
    Ref<Label> FIELD(timerText);

    void AfterDialogComplete() { mCanStartTimer = true; } // called by content. No clock runs before
    void StartTimer(bool isResuming);                     // called by content

    void ResetTimer();
    void StopTimer() { mRun.Stop(); }
    void IncrementWrongIndexAndReset();
    void ClearWrongPlaceHolders();
    Ref<Object> NextWrongPlaceHolder() const { return _WrongPlaceHolders[mMisses]->Owner(); }

private:
    Routine ReduceTime();
    void SetWrongPlaceHolder();

    size_t mMisses = 0;
    bool mCanStartTimer = false;
    RoutineTicket mRun;
};

class TiranaSpotTheDifferenceManager : public Puzzle {
public:
    Ref<SpotDifferenceTimer> REQUIRED(_SpotDifferenceTimer);
    Ref<Object> REQUIRED(_LevelFailPanel); // lies over the photos; a tap on it calls OnLevelFailPanelClicked
    std::vector<Ref<TiranaSpotTheDifferenceLevelManager>> FIELD(_LevelManager); // the levels in their order
    Ref<SpriteRenderer> FIELD(wrongSpot);                                       // the cross of a miss
    Ref<Label> FIELD(infoText);
    Ref<SoundClip> FIELD(wrongSelection);
    Ref<SoundClip> FIELD(correctSelection);
    Ref<SoundClip> FIELD(numberChanging);
    Ref<SoundClip> FIELD(levelWin);
    Ref<SoundClip> FIELD(levelFail);
    LocaleString FIELD(_SpotDifference); // contains {0} for the differences that are left
    LocaleString FIELD(_LevelComplete);

    TiranaSpotTheDifferenceManager();

    void CheckForCorrectSpots(Ref<SpotedObjects> spot, Vec2 place);
    void FailLevel();
    void OnLevelFailPanelClicked();

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void Opened() override;
    void ShowTexts() override { ShowInfo(_SpotDifference.Format(mRemainingSpots)); }
    void ShowSolved() override;
    void Solved() override;

    void LayOutLevel();
    void ShowInfo(const std::string& text);
    Routine ShowTicks(int index);
    Routine MoveWrongSpot(Vec2 place);
    void WinLevel();
    TiranaSpotTheDifferenceLevelManager& Level() const { return *_LevelManager[mLevels.Current()]; }
    bool HasFailed() const { return _LevelFailPanel->IsActiveSelf(); }

    int mRemainingSpots = 0;
    LevelRun mLevels;
    TweenTicket mUnread; // the fail panel has just appeared, perhaps under a finger that was still searching
};

} // namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle
