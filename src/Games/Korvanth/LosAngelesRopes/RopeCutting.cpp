#include "RopeCutting.h"

namespace com::quarrow::ozc::lacuttingropepuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(RopeCutter, OnAnimationComplete)
COMPONENT(GuardController, OnGuardEnter, OnGuardExit)
COMPONENT(Rope)
COMPONENT(CutProgress)
COMPONENT(MessageController)

using enum PuzzleState;

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Los angeles-Cuttingropeminigame", .pausesUnder = cAnyCover},
                      {.first = {INIT, SHOW}, .firstAtFullSize = true, .reset = {SHOW}, .replay = {SHOW}}) {}

// ---- The hand with the knife ----

void RopeCutter::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case SHOW: m_IsPuzzleRunning = false; return;
    case READY: m_IsPuzzleRunning = true; return;
    case CAUGHT:
    case COMPLETED: return EndPuzzle();
    default: return;
    }
}

void RopeCutter::EndPuzzle() {
    if (std::exchange(m_IsPuzzleRunning, false))
        StopCutting();
    SetShown(hand, false);
}

void RopeCutter::OnPointerDown(PointerEvent&) {
    if (!m_IsPuzzleRunning || !Game()->TakesInput())
        return;
    SetShown(hand, true);
    StartCutting();
}

void RopeCutter::OnPointerUp(PointerEvent&) {
    if (!m_IsPuzzleRunning)
        return;
    StopCutting();
    Raise(CUTTING_STOP);
}

void RopeCutter::StartCutting() {
    m_CutCycleRoutine = After(cuttingCycleDuration, [this] { Raise(CUT_CYCLE_COMPLETE); });
    Get<Animator>()->SetBool("cutting", true);
    Game()->sounds.Loop(sndRopeCutting);
    Raise(CUTTING_START);
}

void RopeCutter::StopCutting() {
    Get<Animator>()->SetBool("cutting", false);
    Game()->sounds.Stop(sndRopeCutting);
    m_CutCycleRoutine.Stop();
}

void RopeCutter::OnAnimationComplete() {
    if (!Get<Animator>()->GetBool("cutting"))
        SetShown(hand, false);
}

// ---- The guard ----

void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case SHOW: Game()->sounds.Stop(sndGuardWalk); return SetGuarding(false);
    case READY: return SetGuarding(true);
    case CUTTING_START: return OnCuttingStart();
    case CUTTING_STOP: m_IsCutting = false; return;
    case CAUGHT: Get<Animator>()->SetEnabled(false); return Rest();
    case COMPLETED: Game()->sounds.Stop(sndGuardWalk); return SetGuarding(false);
    default: return;
    }
}

void GuardController::SetGuarding(bool guarding) {
    Rest();
    Get<Animator>()->SetEnabled(true);
    Get<Animator>()->SetBool("guarding", guarding);
}

void GuardController::Rest() { m_IsCutting = m_IsGuarding = false; }

void GuardController::OnCuttingStart() {
    if (m_IsGuarding)
        Raise(CAUGHT);
    else
        m_IsCutting = true;
}

void GuardController::OnGuardEnter() {
    m_IsGuarding = true;
    if (m_IsCutting)
        Raise(CAUGHT);
}

void GuardController::OnGuardExit() {
    m_IsGuarding = false;
    Game()->sounds.Play(sndGuardWalk);
}

// ---- The ropes ----

void Rope::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: m_RopeAnimations = Owner()->GetAllBelow<Skeleton>(); return Reset();
    case SHOW: return Reset();
    case CUT_CYCLE_COMPLETE: return CutRope(++m_CutProgress);
    case COMPLETED: return CutAll();
    default: return;
    }
}

// Uncut ropes show the first moment of their cut.
void Rope::Reset() {
    m_CutProgress = 0;
    for (const Ref<Skeleton>& rope : m_RopeAnimations) {
        rope->_Speed = 0;
        rope->Set(animationFullCut);
    }
}

void Rope::CutRope(int cut) {
    const std::array<std::pair<int, std::string>, 7> cuts = {{{0, animationFullCut},
                                                              {1, animationFullCut},
                                                              {2, animationFullCut},
                                                              {3, animationHalfCut1},
                                                              {3, animationHalfCut2},
                                                              {4, animationHalfCut1},
                                                              {4, animationHalfCut2}}};
    if (cut > std::ssize(cuts) || cuts[cut - 1].first >= std::ssize(m_RopeAnimations))
        return;
    auto [rope, animation] = cuts[cut - 1];
    m_RopeAnimations[rope]->_Speed = 1;
    m_RopeAnimations[rope]->Set(animation);
}

// What the player has cut stays so. Else it would be whole again for a moment.
void Rope::CutAll() {
    if (m_CutProgress == 4 || m_CutProgress == 6) // a rope is half cut
        CutRope(m_CutProgress + 1);
    for (const Ref<Skeleton>& rope : m_RopeAnimations)
        if (rope->_Speed == 0) {
            rope->_Speed = 2;
            rope->Set(animationFullCut);
        }
}

// ---- The bar ----

void CutProgress::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case SHOW: m_CutProgress = 0; return ResetProgress();
    case CUT_CYCLE_COMPLETE:
        m_CutProgress++;
        mGrowth = Schedule(ShowCut());
        return;
    case CAUGHT: return mGrowth.Stop(); // the last cut doesn't win any more
    case COMPLETED: Schedule(SmoothProgress(1)); return;
    default: return;
    }
}

Routine CutProgress::ShowCut() {
    co_await SmoothProgress(Ratio(m_CutProgress, cutRequired));
    if (m_CutProgress == cutRequired)
        Raise(COMPLETED);
}

// ---- The messages ----

void MessageController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: mRetry = RetryOffer(failedMessage, Area()); return;
    case SHOW:
        mRetry.Withdraw();
        Schedule(ShowStartMessage());
        return;
    case CAUGHT:
        mRetry.Make();
        Puzzle::PlaySound(sndFailed);
        return;
    case COMPLETED:
        mRetry.Withdraw();
        Puzzle::PlaySound(sndSuccess);
        return;
    default: return;
    }
}

Routine MessageController::ShowStartMessage() {
    co_await ShowFor(startMessage, startMessgaeDisplayDuration);
    Raise(READY);
}

void MessageController::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput() && mRetry.Accept())
        Game()->Restart();
}

} // namespace com::quarrow::ozc::lacuttingropepuzzle
