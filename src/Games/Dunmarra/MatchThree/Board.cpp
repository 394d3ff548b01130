/*
 * Turns the dials that a finger passes into a chain, then clears it, refills the board and looks
 * for the next move. OnSwipeItemSelect grows or shortens mConnectedDials. OnSwipeExit either drops
 * the chain or schedules ClearConnectedDials, which reports it, breaks the vines beside it, lets
 * dials fall and ends in Settle. A lock held through that routine keeps DropChain away from dials
 * that are vanishing. IsMoveAvailable fills mPossibleMove, which the hint shows after a wait and
 * the next touch on a dial empties, so it has to run again before each new wait.
 */
#include "Levels.h"

namespace com::Quarrow::DQ::Match3Puzzle {

COMPONENT(BoardController)

// Any picture may be missing.
void BoardController::SetUp() {
    // Lists that are too short get empty entries here, so that the lookups with at() by colour
    // don't throw. The extra entry at index 6 is the highlight of wildcards, or the one colour of
    // all lines. It must run before MakeDial, which spawns dials from this template.
    m_MatchTrailParticleEffect.resize(cColors);
    m_DialTemplate->m_SpriteData.resize(cColors);
    m_DialTemplate->mCollectionEffectMats.resize(cColors);
    m_DialTemplate->m_Highlights.resize(cColors + 1);
    if (m_DialTemplate->m_Line)
        m_DialTemplate->m_Line->m_Colors.resize(cColors + 1);
}

// ---- The chain ----

bool BoardController::TakesTouches() const {
    return Game()->TakesInput() && !Game()->m_LevelTransition && (!IsTutorialOn() || Game()->m_TutorialManager->WantsChain());
}

void BoardController::OnSwipeItemSelect(Ref<Dial> dial) {
    ScalePossibleMoveToNormal();
    // This comes before the test with Contains below, which would turn the dial away because it is
    // already in the chain.
    if (mConnectedDials.IsStepBack(dial))
        return StepBackTo(dial);
    const bool isFirst = mConnectedDials.Length() == 0;
    if (!dial->Kind.CanBeChained() || mConnectedDials.Contains(dial) ||
        (!isFirst && !mConnectedDials.Head()->IsConnectable(*dial)))
        return;
    if (!isFirst) {
        Game()->PlaySelectSound();
        mConnectedDials.Head()->UpdateLine(dial);
    }
    if (!dial->_IsSwipable) // the tutorial wants another one
        return;
    if (isFirst)
        Game()->PlayTapSound();
    // Fades start only when the chain gets its colour, not with each dial. If a wildcard comes
    // first, the colour is cNoColor before and after, and nothing dims until the first normal dial
    // joins.
    const int colorBefore = ChainColor();
    mConnectedDials.Extend(dial);
    ColorWildcards();
    if (ChainColor() != colorBefore && !IsTutorialOn())
        DimOthers(ChainColor());
    dial->Highlight(true);
}

// Highlight(false) makes a wildcard at the head open again. If the dial taken off was the only
// normal one, the wildcards left in the chain lose their colour too, and so the board is no longer
// dimmed.
void BoardController::StepBackTo(Ref<Dial> dial) {
    mConnectedDials.Head()->Highlight(false);
    mConnectedDials.StepTo(dial);
    dial->ResetLine();
    ColorWildcards();
    if (ChainColor() == cNoColor)
        EndDimming();
}

int BoardController::ChainColor() const {
    std::vector<DialKind> kinds;
    for (const Ref<Dial>& dial : mConnectedDials.Stops())
        kinds.push_back(dial->Kind);
    return ColorOf(kinds);
}

void BoardController::ColorWildcards() {
    const int color = ChainColor();
    for (const Ref<Dial>& dial : mConnectedDials.Stops())
        if (dial->Kind.type == DialType::MULTI_COLOR)
            dial->UpdateMultiColor(color);
}

// It waits a moment, or the whole board would flash when somebody taps quickly. More than three flashes a second can cause a
// seizure.
void BoardController::DimOthers(int color) {
    for (const Ref<Dial>& dial : ActiveDials.Values())
        if (dial->Kind.type != DialType::MULTI_COLOR && dial->Kind != DialKind{DialType::NORMAL, color})
            Play(FadeTo(dial->m_Renderer, 0.5f, 0.15f, {.delay = 0.2f, .id = cTransition}));
}

// Vanishing dials fade under the same id. During a clear this would stop their fade and make them
// opaque again, so call it before the clear starts, or put every dial back afterwards as
// PutEffectsAway does.
void BoardController::EndDimming() {
    Tweens(cTransition).Kill();
    for (const Ref<Dial>& dial : ActiveDials.Values())
        dial->m_Renderer->_Color.a = 1;
}

void BoardController::OnSwipeExit() {
    if (!IsChainValid())
        return DropChain();
    EndDimming();
    if (IsTutorialOn())
        Game()->m_TutorialManager->TutMakePointerDisappear();
    else
        ShowMatchEffect(mConnectedDials.Stops().front());
    Schedule(ClearConnectedDials());
}

bool BoardController::IsChainValid() const {
    if (IsTutorialOn())
        return mConnectedDials.Length() == 3;
    // Three wildcards alone are no match: their colour, 40, is no index into the goals or the
    // trails, which have six entries each.
    return mConnectedDials.Length() >= 3 && ChainColor() != cNoColor;
}

void BoardController::DropChain() {
    if (Game()->IsBusy()) // no chain is being drawn, and dials may be vanishing
        return;
    EndDimming();
    for (const Ref<Dial>& dial : mConnectedDials.Stops())
        dial->Highlight(false);
    mConnectedDials.Clear();
    // The first touch emptied mPossibleMove, so the move has to be found again or the next hint
    // would have nothing to show.
    IsMoveAvailable();
    AwaitHint();
}

// The finger may have been lifted in the pause.
void BoardController::EndPause() {
    if (mConnectedDials.Length() > 0)
        OnSwipeExit();
}

// ---- What a valid chain does ----

// Sparks fly to the goal of this colour, if it wants more dials. This runs before the chain is counted, so that the chain that
// reaches the goal has its sparks too.
void BoardController::ShowMatchEffect(Ref<Dial> first) {
    Ref<Object> trail = m_MatchTrailParticleEffect.at(first->ColorId());
    if (!trail)
        return;
    // The trail of an earlier chain may still be flying: it takes a second, while clear and fall
    // take about 0.39 (twice 0.15 * 1.3). The last flight also left it small and turned, so all of
    // that is set back.
    TweensOf(trail).Kill();
    trail->SetActive(false);
    trail->SetPosition(first->Owner()->Position());
    trail->SetLocalDepth(-3);
    trail->SetScale(1);
    trail->SetLocalAngle(0);
    const SymbolStatus* goal = m_SymbolCollect->OpenGoal(first->ColorId());
    if (!goal || !goal->m_ProgressBar)
        return;
    trail->SetActive(true);
    Play(MoveTo(trail, goal->m_ProgressBar->Owner()->Position(), 1));
    Play(ScaleTo(trail, 0.3f, 1));
    Play(LocalTurnTo(trail, 180, 1, {.complete = [trail] { trail->SetActive(false); }}));
}

Routine BoardController::ClearConnectedDials() {
    Puzzle::Lock busy = Game()->Busy();
    onSymbolDestroyed.Raise(mConnectedDials.Head()->ColorId(), mConnectedDials.Length());
    BreakVines();
    // A copy, because the chain is emptied before the wait and these dials must still be hidden
    // after it. DropDials takes only hidden dials for empty cells.
    const std::vector<Ref<Dial>> cleared = mConnectedDials.Stops();
    std::ranges::for_each(cleared, &Dial::DestroyDial);
    mConnectedDials.Clear();
    co_await Seconds(m_FallDuration * 1.3);
    ShowAll(cleared, false); // their own m_FallDuration may be longer
    DropDials();
    mDraws.CountClear();
    co_await Seconds(m_FallDuration * 1.3);
    co_await Settle();
}

void BoardController::BreakVines() {
    std::set<Cell> beside;
    for (const Ref<Dial>& dial : mConnectedDials.Stops())
        for (Cell cell : ActiveDials.Neighbours(dial->GridPosition))
            beside.insert(cell);
    // Only vines differ from their broken kind, so normal dials, rocks and the wildcards of the
    // chain itself are left alone.
    for (Cell cell : beside)
        if (ActiveDials[cell]->Kind != ActiveDials[cell]->Kind.Broken())
            ActiveDials[cell]->Break();
}

void BoardController::DropDials() {
    for (int x = 0; x < ActiveDials.columns; x++) {
        std::vector<Filling> column;
        for (int y = 0; y < ActiveDials.rows; y++) {
            const Ref<Dial>& dial = ActiveDials[{x, y}];
            column.push_back(!dial->Owner()->IsActiveSelf()      ? Filling::None
                             : dial->Kind.type == DialType::ROCK ? Filling::Rock
                                                                 : Filling::Dial);
        }
        // The drops come lowest first and never lead upwards, so a cell is overwritten only after
        // its own dial was read. A negative row has no dial yet: one is made above the board and
        // falls in from there.
        for (const Drop& drop : DropsIn(column)) {
            Ref<Dial> dial = drop.from >= 0 ? ActiveDials[{x, drop.from}] : Ref<Dial>();
            if (!dial)
                dial = MakeDial(GetRandomColorId(), {x, drop.from});
            ActiveDials[{x, drop.to}] = dial;
            dial->Fall(drop.to - drop.from);
        }
    }
}

Ref<Dial> BoardController::MakeDial(int code, Cell position) {
    Ref<Dial> dial = Spawn(m_DialTemplate, m_DialParent, ActiveDials.PlaceOf(position));
    dial->Init(code, position);
    return dial;
}

Routine BoardController::Settle() {
    if (Game()->m_LevelTransition)
        co_return;
    if (IsTutorialOn()) {
        co_await Game()->m_TutorialManager->GoToNext();
    } else if (IsMoveAvailable()) {
        AwaitHint();
    } else {
        Schedule(ShufflingTextShow(true));
        // The text stays for 0.8 seconds, so the new dials are dealt while it is still shown.
        co_await Seconds(0.2);
        Game()->levels->Deal();
    }
}

// ---- The next move ----

bool BoardController::ResetBaord() {
    mPossibleMove.clear();
    mConnectedDials.Clear();
    // The waits for vines and wildcards start anew, but the preferred colour of the third level
    // carries on.
    mDraws.Reset({m_VineFrequency, m_MultiColorFrequency, m_MultiColorVineFrequency});
    if (IsTutorialOn())
        return true;
    if (!IsMoveAvailable()) {
        if (!m_ShufflingTextParent || !m_ShufflingTextParent->IsActiveSelf())
            Schedule(ShufflingTextShow(false));
        return false;
    }
    Game()->m_LevelTransition = false;
    AwaitHint();
    return true;
}

bool BoardController::IsMoveAvailable() {
    GridOf<int> colors(ActiveDials, -1);
    for (Cell cell : ActiveDials.Cells())
        if (ActiveDials[cell]->Kind.type == DialType::NORMAL)
            colors[cell] = ActiveDials[cell]->ColorId();
    mPossibleMove.clear();
    for (Cell cell : FindMove(colors))
        mPossibleMove.push_back(ActiveDials[cell]);
    return !mPossibleMove.empty();
}

Routine BoardController::ShufflingTextShow(bool playSound) {
    if (playSound)
        Game()->PlayGemsShuffledSound();
    co_await ShowFor(m_ShufflingTextParent, 0.8);
}

void BoardController::AwaitHint() {
    mHint.Stop();
    mHint = Schedule(HighlightPossibleMove());
}

Routine BoardController::HighlightPossibleMove() {
    co_await Seconds(15);
    // The state is tested after the wait, since a level can end within those 15 seconds.
    if (IsTutorialOn() || Game()->m_LevelTransition)
        co_return;
    for (const Ref<Dial>& dial : ActiveDials.Values())
        dial->Highlight(false);
    for (const Ref<Dial>& dial : mPossibleMove)
        dial->Highlight(true);
    mPulse.Stop();
    mPulse = Schedule(ScalePossibleMoveGemsUpAndDown());
}

Routine BoardController::ScalePossibleMoveGemsUpAndDown() {
    auto scaleTo = [this](float scale, float seconds) {
        for (const Ref<Dial>& dial : mPossibleMove)
            Play(ScaleTo(dial->Owner(), scale, seconds, {.ease = Ease::Linear}));
        return Seconds(seconds);
    };
    for (;;) {
        co_await scaleTo(0.75f, 0.375f);
        Game()->PlayGemsHighlightCorrectMoveSound();
        co_await scaleTo(1, 0.75f);
    }
}

void BoardController::ScalePossibleMoveToNormal() {
    mHint.Stop();
    mPulse.Stop();
    // Both routines are stopped first, so that neither starts another tween. Finish puts a falling
    // dial in its final place, where Kill would leave it between two rows. It may also leave a
    // dial at 0.75 of its size, so the scale is set last.
    for (const Ref<Dial>& dial : mPossibleMove) {
        TweensOf(dial->Owner()).Finish(); // it may still be falling: its own m_FallDuration may be longer
        dial->Highlight(false);
        dial->Owner()->SetScale(1);
    }
    mPossibleMove.clear();
}

// A skip may come while dials vanish, fall or swell.
void BoardController::PutEffectsAway() {
    ShowAll(m_MatchTrailParticleEffect, false);
    SetShown(m_ShufflingTextParent, false);
    // The fades have to end before PutBack shows the dials, or a fade that completes later would
    // hide its dial again.
    EndDimming();
    for (Cell cell : ActiveDials.Cells())
        ActiveDials[cell]->PutBack(ActiveDials.PlaceOf(cell));
}

void BoardController::HighlightAllGemsOnGrid() {
    for (const Ref<Dial>& dial : ActiveDials.Values())
        dial->Highlight(true);
}

} // namespace com::Quarrow::DQ::Match3Puzzle
