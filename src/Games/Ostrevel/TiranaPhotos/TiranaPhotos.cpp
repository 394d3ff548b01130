#include "TiranaPhotos.h"

namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle {

COMPONENT(SpotedObjects)
COMPONENT(TiranaSpotTheDifferenceLevelManager)
COMPONENT(SpotDifferenceTimer, AfterDialogComplete, StartTimer)
COMPONENT(TiranaSpotTheDifferenceManager, OnLevelFailPanelClicked)

static constexpr int cDifferences = 10; // and the index of what is none
static constexpr float cFadeSeconds = 0.25f, cWrongSpotWaitTime = 0.5f, cWrongSpotMoveTime = 0.5f, cNextLevelSeconds = 2;

void SpotedObjects::OnPointerClick(PointerEvent& event) { Game()->CheckForCorrectSpots(this, event.board); }

bool TiranaSpotTheDifferenceLevelManager::IsWhole() const {
    return spotedObjectsLeft.size() == cDifferences && spotedObjectsRight.size() == cDifferences &&
           TickLeft.size() == cDifferences && TickRight.size() == cDifferences;
}

// ---- The clock and the slots ----

void SpotDifferenceTimer::StartTimer(bool isResuming) {
    if (!isResuming) // a clock that was held goes on by itself
        ResetTimer();
}

void SpotDifferenceTimer::ResetTimer() {
    mRun.Stop();
    mRun = Schedule(ReduceTime());
}

Routine SpotDifferenceTimer::ReduceTime() {
    co_await Until([this] { return canStartTimer && Game()->IsRunning(); });
    for (int left = _PuzzleTime; left >= 0; left--) {
        timerText->_Text = fmt::format("{:02}:{:02}", left / 60, left % 60);
        if (left < _PuzzleTime)
            Puzzle::PlaySound(timerRunningSound);
        co_await UnscaledSeconds(1);
    }
    Game()->FailLevel();
}

void SpotDifferenceTimer::IncrementWrongIndexAndReset() {
    _WrongIndex++;
    SetWrongPlaceHolder();
    if (_WrongIndex >= _WrongPlaceHolders.size())
        Game()->FailLevel();
}

void SpotDifferenceTimer::ClearWrongPlaceHolders() {
    _WrongIndex = 0;
    SetWrongPlaceHolder();
}

void SpotDifferenceTimer::SetWrongPlaceHolder() {
    for (size_t slot = 0; slot < _WrongPlaceHolders.size(); slot++)
        _WrongPlaceHolders[slot]->_Sprite = slot < _WrongIndex ? _CrossRedSprite : _CrossBlackSprite;
}

// ---- The board ----

TiranaSpotTheDifferenceManager::TiranaSpotTheDifferenceManager()
    : Puzzle({.id = "Tirana_SpotTheDifference_Puzzle", .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool TiranaSpotTheDifferenceManager::SetUp() {
    for (const Ref<TiranaSpotTheDifferenceLevelManager>& level : _LevelManager)
        if (!level->IsWhole())
            return WrongData("{} needs {} entries in each list", level->Who(), cDifferences);
    for (const Ref<SpotedObjects>& spot : Owner()->GetAllBelow<SpotedObjects>(true))
        if (!AreIndexes({spot->_Index}, cDifferences + 1))
            return WrongData("{} needs an _Index from 0 to {}", spot->Who(), cDifferences);
    if (_SpotDifferenceTimer->_WrongPlaceHolders.empty())
        return WrongData("_WrongPlaceHolders needs slots");
    return mLevels.SetUp(this, _LevelManager.size(), [this] { LayOutLevel(); });
}

void TiranaSpotTheDifferenceManager::Opened() {
    if (HasFailed())
        LayOutLevel();
}

void TiranaSpotTheDifferenceManager::ShowTexts() { infoText->_Text = _SpotDifference.Format(mRemainingSpots); }

void TiranaSpotTheDifferenceManager::LayOutLevel() {
    ShowOnly(_LevelManager, &Level());
    for (const auto* ticks : {&Level().TickLeft, &Level().TickRight})
        ShowAll(*ticks, false);
    for (const auto* spots : {&Level().spotedObjectsLeft, &Level().spotedObjectsRight})
        for (const Ref<SpotedObjects>& spot : *spots)
            spot->_IsSpotted = false;
    wrongSpot->Owner()->SetActive(false);
    _SpotDifferenceTimer->ResetTimer();
    _SpotDifferenceTimer->ClearWrongPlaceHolders();
    _LevelFailPanel->SetActive(false);
    mRemainingSpots = cDifferences;
    ShowTexts();
}

void TiranaSpotTheDifferenceManager::CheckForCorrectSpots(Ref<SpotedObjects> spot, Vec2 place) {
    if (!TakesInput() || HasFailed() || spot->_IsSpotted)
        return;
    if (spot->_Index == cDifferences) {
        PlaySound(wrongSelection);
        Schedule(MoveWrongSpot(place));
        return;
    }
    PlaySound(numberChanging);
    After(0.5, [this] { PlaySound(correctSelection); });
    Schedule(ShowTicks(spot->_Index));
    Level().spotedObjectsLeft[spot->_Index]->_IsSpotted = Level().spotedObjectsRight[spot->_Index]->_IsSpotted = true;
    mRemainingSpots--;
    if (mRemainingSpots > 0)
        ShowTexts();
    else
        WinLevel();
}

Routine TiranaSpotTheDifferenceManager::ShowTicks(int index) {
    Lock busy = Busy();
    for (const Ref<SpriteRenderer>& tick : {Level().TickLeft[index], Level().TickRight[index]}) {
        tick->_Color.a = 0;
        tick->Owner()->SetActive(true);
        Play(FadeTo(tick, 1, cFadeSeconds));
    }
    co_await Seconds(cFadeSeconds);
}

Routine TiranaSpotTheDifferenceManager::MoveWrongSpot(Vec2 place) {
    Lock busy = Busy();
    wrongSpot->Owner()->SetBoardPosition(place);
    wrongSpot->_Color.a = 0;
    wrongSpot->Owner()->SetActive(true);
    Play(FadeTo(wrongSpot, 1, cFadeSeconds));
    co_await Seconds(cWrongSpotWaitTime);
    co_await Play(BoardMoveTo(wrongSpot->Owner(), _SpotDifferenceTimer->NextWrongPlaceHolder()->BoardPosition(),
                              cWrongSpotMoveTime, {.ease = Ease::Linear}));
    wrongSpot->Owner()->SetActive(false);
    _SpotDifferenceTimer->IncrementWrongIndexAndReset();
}

// ---- How a level ends ----

void TiranaSpotTheDifferenceManager::WinLevel() {
    PlaySound(levelWin);
    infoText->_Text = _LevelComplete.GetLocalized();
    _SpotDifferenceTimer->StopTimer();
    mLevels.Win(cNextLevelSeconds);
}

void TiranaSpotTheDifferenceManager::FailLevel() {
    if (HasFailed()) // a cross may land after the time is up
        return;
    PlaySound(levelFail);
    _LevelFailPanel->SetActive(true);
    _SpotDifferenceTimer->StopTimer();
}

void TiranaSpotTheDifferenceManager::OnLevelFailPanelClicked() {
    if (TakesInput())
        LayOutLevel();
}

void TiranaSpotTheDifferenceManager::ShowSolved() {
    wrongSpot->Owner()->SetActive(false);
    _LevelFailPanel->SetActive(false);
    for (int index = 0; index < cDifferences; index++)
        Schedule(ShowTicks(index));
    infoText->_Text = _LevelComplete.GetLocalized();
}

void TiranaSpotTheDifferenceManager::Solved() {
    _SpotDifferenceTimer->StopTimer();
    mLevels.StartOver();
}

} // namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle
