/*
 * Counts each cleared chain twice: towards the goal of its colour, and as one move used.
 * SymbolCollect raises the goal, moves its bar and schedules the win once all goals of the level
 * are reached. MoveCounter takes off a move, warns when five are left and fails the level when
 * none is left and a goal is still open. Both look up their numbers by the game's current level,
 * so that must be set before they are reset.
 */
#include "Goals.h"

#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

DATA_ASSET(TurnCount)
COMPONENT(SymbolCollect, OnSymbolDestroyed)
COMPONENT(MoveCounter, OnSymbolDestroyed)

static constexpr const char* cBlinking = "com.Quarrow.DQ.Match3Puzzle_Moves_Left_Scaling";

// ---- One goal, and those of a level ----

bool SymbolStatus::UpdateStatus(int count) {
    if (Completed())
        return false;
    // What goes beyond the goal is lost: with 3 of 5 collected, a chain of 4 gives 5, and 0
    // remain. A colour that isn't wanted counts as completed and never gets here.
    m_CollectedSymbol = std::min(m_CollectedSymbol + count, m_SymbolsRequired);
    ShowCount(Remaining());
    return true;
}

// The three blue dials of the tutorial's first chain count in the first level. The bar shows them already.
void SymbolStatus::Reset(bool afterTut, bool isBlue) {
    m_CollectedSymbol = afterTut && isBlue ? 3 : 0;
    if (m_CollectedSymbol == 0)
        ShowFill(0);
    ShowCount(Remaining());
    SetFaded(false);
}

// Only the pictures change. m_CollectedSymbol stays as it was, so Completed still goes by what was
// really collected.
void SymbolStatus::Skip() {
    ShowFill(1);
    ShowCount(m_SymbolsRequired);
    SetFaded(true);
}

void SymbolStatus::SetFaded(bool faded) const {
    SetAlpha(mTracker, faded ? 0.5f : 1);
    SetAlpha(m_ProgressBar, faded ? 0.5f : 1);
    SetAlpha(m_CollectCount, faded ? 0 : 1);
}

void SymbolStatus::ShowCount(int count) const { SetText(m_CollectCount, count); }

void SymbolStatus::ShowFill(float part) const {
    if (m_ProgressBar)
        m_ProgressBar->_FillAmount = part;
}

void LevelStatus::Reset(bool afterTut) {
    SetShown(Main, true);
    for (size_t color = 0; color < m_SymbolsStatus.size(); color++)
        if (m_SymbolsStatus[color].IsValid())
            m_SymbolsStatus[color].Reset(afterTut, color == 2);
}

void LevelStatus::Skip() {
    SetShown(Main, true); // they are hidden between two levels
    for (SymbolStatus& goal : m_SymbolsStatus)
        if (goal.IsValid()) // also one that was just reached, and hasn't faded yet
            goal.Skip();
}

// ---- The goals on the board ----

std::string SymbolCollect::Fault() {
    if (m_LevelsStatus.size() < cLevels)
        return "m_LevelsStatus needs three levels";
    // Every colour gets an entry, so that at(color) finds one. Those added here have no sprite and
    // so count as completed, which keeps them from holding up the win.
    for (LevelStatus& level : m_LevelsStatus)
        level.m_SymbolsStatus.resize(cColors);
    return "";
}

void SymbolCollect::Reset(bool afterTut) {
    // A bar that is still filling would go on after the reset and show the old progress again.
    for (const SymbolStatus& goal : Level().m_SymbolsStatus)
        if (goal.IsValid())
            TweensOf(goal.m_ProgressBar).Kill();
    Level().Reset(afterTut);
}

const SymbolStatus* SymbolCollect::OpenGoal(int color) const {
    const SymbolStatus& goal = Level().m_SymbolsStatus.at(color);
    return goal.Completed() ? nullptr : &goal;
}

void SymbolCollect::OnSymbolDestroyed(int color, int count) {
    SymbolStatus& goal = Level().m_SymbolsStatus.at(color);
    if (goal.UpdateStatus(count)) {
        ShowProgress(goal);
        if (goal.Completed())
            Schedule(FadeTracker(goal));
    }
    if (AreAllSymbolsCollected() && !IsTutorialOn())
        Schedule(Game()->levels->WinLevel());
}

void SymbolCollect::ShowProgress(const SymbolStatus& goal) {
    Game()->PlayTrailEffectOnDialsMatchSound();
    // Without the cast, 3 of 5 would be divided as integers and give 0 instead of 0.6.
    const float part = static_cast<float>(goal.m_CollectedSymbol) / goal.m_SymbolsRequired;
    Play(FillTo(goal.m_ProgressBar, part, 1, {.ease = Ease::Linear}));
}

// The goal is passed by value, because the routine goes on after its caller has returned. The wait
// of one second lets the bar fill up before it fades.
Routine SymbolCollect::FadeTracker(SymbolStatus goal) {
    co_await Seconds(1);
    Play(FadeTo(goal.m_CollectCount, 0, 0));
    Play(FadeTo(goal.mTracker, 0.5f, 1, {.ease = Ease::Linear}));
    Play(FadeTo(goal.m_ProgressBar, 0.5f, 1, {.ease = Ease::Linear}));
}

void SymbolCollect::HideLevel() {
    for (const SymbolStatus& goal : Level().m_SymbolsStatus)
        if (goal.IsValid())
            goal.SetFaded(true);
    SetShown(Level().Main, false);
}

// ---- The moves ----

void MoveCounter::ResetPuzzle() {
    PutAway();
    mMovesLeft = m_TurnCount->Count.at(Game()->m_CurrentLevel);
    ShowMoves();
}

void MoveCounter::PutAway() {
    StopBlinking();
    m_LevelFailed->SetActive(false);
}

void MoveCounter::ShowMoves() { SetText(m_MoveCountLabel, mMovesLeft); }

// A chain costs one move whatever its length, and none in the tutorial. The check for failure is
// scheduled each time and decides for itself a frame later.
void MoveCounter::OnSymbolDestroyed(int, int) {
    if (!IsTutorialOn())
        mMovesLeft--;
    ShowMoves();
    if (mMovesLeft == 5) {
        StopBlinking();
        mBlinking = Schedule(Blink());
    }
    Schedule(FailWithoutMoves());
}

Routine MoveCounter::Blink() {
    Ref<Object> label = LabelObject();
    for (;;) {
        co_await Play(ScaleTo(label, 0.8f, 0.8f, {.id = cBlinking}));
        co_await Seconds(0.2);
        Game()->PlayMovesLeftBlinkingSound();
        co_await Play(ScaleTo(label, 1, 0.8f, {.id = cBlinking}));
        co_await Seconds(0.2);
    }
}

void MoveCounter::StopBlinking() {
    // The routine goes first, so that it can't start another tween. The label may have been caught
    // at any size between 0.8 and 1, and is set back to 1.
    mBlinking.Stop();
    Tweens(cBlinking).Kill();
    SetShown(m_MoveCountLabel, true);
    Play(ScaleTo(LabelObject(), 1, 0));
}

// The goals count the same chain first: the last move may reach them all.
Routine MoveCounter::FailWithoutMoves() {
    co_await NextFrame();
    if (mMovesLeft > 0 || m_SymbolCollectScript->AreAllSymbolsCollected())
        co_return;
    // Set before the pause, so that no new chain can be started in it and Settle neither waits for
    // a hint nor shuffles.
    Game()->m_LevelTransition = true;
    StopBlinking();
    co_await Seconds(0.3);
    Game()->PlayLevelFailedSound();
    m_LevelFailed->SetActive(true);
}

} // namespace com::Quarrow::DQ::Match3Puzzle
