/*
 * Runs a search for differences over several levels. A tap goes from its spot to
 * CheckForCorrectSpots, which ticks the difference on both photos or sends a cross to the next
 * free slot. The clock and the row of misses share SpotDifferenceTimer, and either can end in
 * FailLevel. The visible fail panel is itself the mark of a lost level, so LayOutLevel has to hide
 * it before taps count again.
 */
#include "TiranaPhotos.h"

namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle {

COMPONENT(SpotedObjects)
COMPONENT(TiranaSpotTheDifferenceLevelManager)
COMPONENT(SpotDifferenceTimer, AfterDialogComplete, StartTimer)
COMPONENT(TiranaSpotTheDifferenceManager, OnLevelFailPanelClicked)

static constexpr int cDifferences = 10; // the differences on each level. Further entries of its lists don't count
static constexpr float cFadeSeconds = 0.25f, cWrongSpotWaitTime = 0.5f, cWrongSpotMoveTime = 0.5f, cNextLevelSeconds = 2;

void SpotedObjects::OnPointerClick(PointerEvent& event) { Game()->CheckForCorrectSpots(this, event.board); }

bool TiranaSpotTheDifferenceLevelManager::IsWhole() const {
    // Later code indexes both spot lists without a check, so the first ten entries must exist and
    // not be null. The ticks aren't tested here.
    return std::ranges::all_of(std::array{&spotedObjectsLeft, &spotedObjectsRight}, [](const auto* spots) {
        return spots->size() >= cDifferences && !std::ranges::count(*spots | std::views::take(cDifferences), nullptr);
    });
}

// ---- The clock and the slots ----

void SpotDifferenceTimer::StartTimer(bool isResuming) {
    if (!isResuming) // a clock that was held goes on by itself
        ResetTimer();
}

void SpotDifferenceTimer::ResetTimer() {
    // The old countdown has to end first, or two would run side by side and the older could fail
    // the new level.
    mRun.Stop();
    mRun = Schedule(ReduceTime());
}

Routine SpotDifferenceTimer::ReduceTime() {
    // The flag is never cleared, so once the dialog is over, later countdowns wait only for the
    // game to run.
    co_await Until([this] { return mCanStartTimer && Game()->IsRunning(); });
    Game()->Schedule(Game()->Rest(0.5)); // the second tap of a double tap on what lay over the photos is no miss
    // Zero is shown for a second too: with a _PuzzleTime of 60 the label goes from 01:00 to 00:00
    // in 61 steps before the level is lost.
    for (int left = _PuzzleTime; left >= 0; left--) {
        SetText(timerText, fmt::format("{:02}:{:02}", left / 60, left % 60));
        // The full time appears without a sound, since no second has passed yet.
        if (left < _PuzzleTime)
            Puzzle::PlaySound(timerRunningSound);
        co_await UnscaledSeconds(1);
    }
    Game()->FailLevel();
}

void SpotDifferenceTimer::IncrementWrongIndexAndReset() {
    mMisses++;
    SetWrongPlaceHolder();
    // With five slots, the fifth miss loses the level, after its slot has turned red.
    if (mMisses >= _WrongPlaceHolders.size())
        Game()->FailLevel();
}

void SpotDifferenceTimer::ClearWrongPlaceHolders() {
    mMisses = 0;
    SetWrongPlaceHolder();
}

void SpotDifferenceTimer::SetWrongPlaceHolder() {
    for (size_t slot = 0; slot < _WrongPlaceHolders.size(); slot++)
        _WrongPlaceHolders[slot]->_Sprite = slot < mMisses ? _CrossRedSprite : _CrossBlackSprite;
}

// ---- The board ----

TiranaSpotTheDifferenceManager::TiranaSpotTheDifferenceManager()
    : Puzzle({.id = "Tirana_SpotTheDifference_Puzzle", .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool TiranaSpotTheDifferenceManager::SetUp() {
    // Empty entries go first, so that the number of levels and the number of allowed misses count
    // real ones only.
    std::erase(_LevelManager, nullptr);
    std::erase(_SpotDifferenceTimer->_WrongPlaceHolders, nullptr);
    for (const Ref<TiranaSpotTheDifferenceLevelManager>& level : _LevelManager)
        if (!level->IsWhole())
            return WrongData("{} needs {} differences on each photo", level->Who(), cDifferences);
    if (_SpotDifferenceTimer->_WrongPlaceHolders.empty())
        return WrongData("_WrongPlaceHolders needs slots");
    return mLevels.SetUp(this, _LevelManager.size(), [this] { LayOutLevel(); });
}

void TiranaSpotTheDifferenceManager::Opened() {
    // A board that was left with a lost level begins that level anew when it is opened again.
    if (HasFailed())
        LayOutLevel();
}

void TiranaSpotTheDifferenceManager::ShowInfo(const std::string& text) { SetText(infoText, text); }

void TiranaSpotTheDifferenceManager::LayOutLevel() {
    ShowOnly(_LevelManager, &Level());
    for (const auto* ticks : {&Level().TickLeft, &Level().TickRight})
        for (const Ref<SpriteRenderer>& tick : *ticks)
            SetLit(tick, false);
    for (const auto* spots : {&Level().spotedObjectsLeft, &Level().spotedObjectsRight})
        for (const Ref<SpotedObjects>& spot : *spots | std::views::take(cDifferences))
            spot->_IsSpotted = false;
    SetShown(wrongSpot, false);
    _SpotDifferenceTimer->ResetTimer();
    _SpotDifferenceTimer->ClearWrongPlaceHolders();
    _LevelFailPanel->SetActive(false);
    // ShowTexts puts this number into the text, so it has to be set before.
    mRemainingSpots = cDifferences;
    ShowTexts();
}

void TiranaSpotTheDifferenceManager::CheckForCorrectSpots(Ref<SpotedObjects> spot, Vec2 place) {
    if (!TakesInput() || HasFailed() || spot->_IsSpotted)
        return;
    // Differences have the numbers 0 to 9. A spot with another number, such as 10, is a decoy and
    // counts as a miss.
    if (!AreIndexes({spot->_Index}, cDifferences)) {
        PlaySound(wrongSelection);
        Schedule(MoveWrongSpot(place));
        return;
    }
    PlaySound(numberChanging);
    After(0.5, [this] { PlaySound(correctSelection); });
    Schedule(ShowTicks(spot->_Index));
    // Both photos' spots are marked, so a tap on the twin can't count the same difference again.
    Level().spotedObjectsLeft[spot->_Index]->_IsSpotted = Level().spotedObjectsRight[spot->_Index]->_IsSpotted = true;
    mRemainingSpots--;
    if (mRemainingSpots > 0)
        ShowTexts();
    else
        WinLevel();
}

Routine TiranaSpotTheDifferenceManager::ShowTicks(int index) {
    Lock busy = Busy();
    for (const auto* ticks : {&Level().TickLeft, &Level().TickRight}) {
        Ref<SpriteRenderer> tick = EntryOf(*ticks, index);
        SetAlpha(tick, 0);
        SetShown(tick, true);
        // The fades aren't awaited one by one, so both ticks appear together, and the single wait
        // below covers both.
        Play(FadeTo(tick, 1, cFadeSeconds));
    }
    co_await Seconds(cFadeSeconds);
}

Routine TiranaSpotTheDifferenceManager::MoveWrongSpot(Vec2 place) {
    Lock busy = Busy();
    Ref<Object> cross = wrongSpot ? wrongSpot->Owner() : nullptr;
    if (cross)
        cross->SetBoardPosition(place);
    SetAlpha(wrongSpot, 0);
    SetShown(wrongSpot, true);
    Play(FadeTo(wrongSpot, 1, cFadeSeconds));
    co_await Seconds(cWrongSpotWaitTime);
    // The slot is read before the miss is counted: after two misses, the cross flies to the slot
    // with index 2, which then turns red.
    co_await Play(BoardMoveTo(cross, _SpotDifferenceTimer->NextWrongPlaceHolder()->BoardPosition(), cWrongSpotMoveTime,
                              {.ease = Ease::Linear}));
    SetShown(wrongSpot, false);
    // The miss counts only when the cross lands, one second after the tap: half a second of
    // waiting and half a second of flight.
    _SpotDifferenceTimer->IncrementWrongIndexAndReset();
}

// ---- How a level ends ----

void TiranaSpotTheDifferenceManager::WinLevel() {
    PlaySound(levelWin);
    ShowInfo(_LevelComplete.GetLocalized());
    // The clock must not run out during the pause before the next level.
    _SpotDifferenceTimer->StopTimer();
    mLevels.Win(cNextLevelSeconds);
}

void TiranaSpotTheDifferenceManager::FailLevel() {
    if (HasFailed()) // a cross may land after the time is up
        return;
    PlaySound(levelFail);
    _LevelFailPanel->SetActive(true);
    // For half a second a click on the panel is ignored, so that a tap meant for the photos
    // doesn't restart the level unseen.
    mUnread = Play(Timer(0.5f));
    // When the time is up, this call comes from the clock's own routine, so stopping it is left to
    // the end.
    _SpotDifferenceTimer->StopTimer();
}

void TiranaSpotTheDifferenceManager::OnLevelFailPanelClicked() {
    if (IsRunning() && !mUnread.IsRunning()) // a cross may still be on its way
        Restart();
}

void TiranaSpotTheDifferenceManager::ShowSolved() {
    SetShown(wrongSpot, false);
    _LevelFailPanel->SetActive(false);
    // Each call is a routine of its own, so all ten pairs of ticks fade in at the same time.
    for (int index = 0; index < cDifferences; index++)
        Schedule(ShowTicks(index));
    ShowInfo(_LevelComplete.GetLocalized());
}

void TiranaSpotTheDifferenceManager::Solved() {
    _SpotDifferenceTimer->StopTimer();
    mLevels.StartOver();
}

} // namespace com::quarrow::ozc::tiranaspotthedifferencepuzzle
