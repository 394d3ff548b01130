/*
 * Runs a game of cutting ropes while a guard comes and goes, as components that talk through
 * shared puzzle states. SHOW resets them, and READY, raised after the start message, lets the hand
 * cut and the guard walk. Holding the pointer long enough raises CUT_CYCLE_COMPLETE, on which Rope
 * and CutProgress each advance a count of their own. The bar raises COMPLETED when it has grown to
 * the end; the guard raises CAUGHT when cutting and his presence coincide.
 */
#include "RopeCutting.h"

namespace com::quarrow::ozc::lacuttingropepuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(RopeCutter, OnAnimationComplete)
COMPONENT(GuardController, OnGuardEnter, OnGuardExit)
COMPONENT(Rope)
COMPONENT(CutProgress)
COMPONENT(MessageController)

using enum PuzzleState;

// INIT comes only at the first start, while a reset and a replay begin at SHOW. Whatever a new try
// needs renewed must therefore be handled in SHOW.
PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Los angeles-Cuttingropeminigame", .pausesUnder = cAnyCover},
                      {.first = {INIT, SHOW}, .firstAtFullSize = true, .reset = {SHOW}, .replay = {SHOW}}) {}

// ---- The hand with the knife ----

void RopeCutter::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case SHOW: mIsPuzzleRunning = false; return;
    case READY: mIsPuzzleRunning = true; return;
    case CAUGHT:
    case COMPLETED: return EndPuzzle();
    default: return;
    }
}

void RopeCutter::EndPuzzle() {
    // Clearing the flag also makes OnPointerUp ignore the release of a finger that was still down,
    // so no CUTTING_STOP follows the end.
    if (std::exchange(mIsPuzzleRunning, false))
        StopCutting();
    SetShown(hand, false);
}

void RopeCutter::OnPointerDown(PointerEvent&) {
    if (!mIsPuzzleRunning || !Game()->TakesInput())
        return;
    SetShown(hand, true);
    StartCutting();
}

void RopeCutter::OnPointerUp(PointerEvent&) {
    if (!mIsPuzzleRunning)
        return;
    // Letting go early stops the timer, and the time held so far isn't carried over to the next
    // press.
    StopCutting();
    Raise(CUTTING_STOP);
}

void RopeCutter::StartCutting() {
    mCutCycle = After(cuttingCycleDuration, [this] { Raise(CUT_CYCLE_COMPLETE); });
    Get<Animator>()->SetBool("cutting", true);
    Game()->sounds.Loop(sndRopeCutting);
    // Raised last, because the guard may answer with CAUGHT, and EndPuzzle must then find the
    // timer and the sound already started in order to stop them.
    Raise(CUTTING_START);
}

// Leaves the hand visible; OnAnimationComplete hides it when the clip reports its end.
void RopeCutter::StopCutting() {
    Get<Animator>()->SetBool("cutting", false);
    Game()->sounds.Stop(sndRopeCutting);
    mCutCycle.Stop();
}

void RopeCutter::OnAnimationComplete() {
    // If the player has pressed again by then, "cutting" is true once more and the hand stays.
    if (!Get<Animator>()->GetBool("cutting"))
        SetShown(hand, false);
}

// ---- The guard ----

void GuardController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case READY: return SetGuarding(true);
    case CUTTING_START: mIsCutting = true; return CatchIfSeen();
    case CUTTING_STOP: mIsCutting = false; return;
    // Switching the Animator off holds the guard in his pose until SetGuarding switches it on
    // again.
    case CAUGHT: Get<Animator>()->SetEnabled(false); return Rest();
    case SHOW:
    case COMPLETED: Game()->sounds.Stop(sndGuardWalk); return SetGuarding(false);
    default: return;
    }
}

void GuardController::SetGuarding(bool guarding) {
    // Clears what the last try left behind, so that a new one can't begin with the guard already
    // counted as present.
    Rest();
    Get<Animator>()->SetEnabled(true);
    Get<Animator>()->SetBool("guarding", guarding);
}

void GuardController::Rest() { mIsCutting = mIsGuarding = false; }

void GuardController::OnGuardEnter() {
    mIsGuarding = true;
    CatchIfSeen();
}

void GuardController::OnGuardExit() {
    mIsGuarding = false;
    Game()->sounds.Play(sndGuardWalk);
}

// Called when either condition begins, so it makes no difference whether the knife or the guard
// comes first. Rest drops both flags on CAUGHT.
void GuardController::CatchIfSeen() {
    if (mIsCutting && mIsGuarding)
        Raise(CAUGHT);
}

// ---- The ropes ----

void Rope::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: mRopes = Owner()->GetAllBelow<Skeleton>(); return Reset();
    case SHOW: return Reset();
    // Raised before the call, so cuts are numbered from 1, as CutRope expects.
    case CUT_CYCLE_COMPLETE: return CutRope(++mCutProgress);
    case COMPLETED: return CutAll();
    default: return;
    }
}

// Uncut ropes show the first moment of their cut.
void Rope::Reset() {
    mCutProgress = 0;
    for (const Ref<Skeleton>& rope : mRopes) {
        // A speed of 0 also marks the rope as uncut, which CutAll relies on.
        rope->_Speed = 0;
        rope->Set(animationFullCut);
    }
}

void Rope::CutRope(int cut) {
    // Ropes 0 to 2 fall in one cut each, ropes 3 and 4 in two. Cut 5 reads entry 4, the second
    // half of rope 3.
    const std::array<std::pair<int, std::string>, 7> cuts = {{{0, animationFullCut},
                                                              {1, animationFullCut},
                                                              {2, animationFullCut},
                                                              {3, animationHalfCut1},
                                                              {3, animationHalfCut2},
                                                              {4, animationHalfCut1},
                                                              {4, animationHalfCut2}}};
    // Cuts beyond the table, or for a rope that the scene doesn't have, change nothing.
    if (cut > std::ssize(cuts) || cuts[cut - 1].first >= std::ssize(mRopes))
        return;
    auto [rope, animation] = cuts[cut - 1];
    mRopes[rope]->_Speed = 1;
    mRopes[rope]->Set(animation);
}

// What the player has cut stays so. Else it would be whole again for a moment.
void Rope::CutAll() {
    // After cut 4 rope 3 hangs by half and cut 5 finishes it; after cut 6 the same holds for rope
    // 4 and cut 7.
    if (mCutProgress == 4 || mCutProgress == 6) // a rope is half cut
        CutRope(mCutProgress + 1);
    for (const Ref<Skeleton>& rope : mRopes)
        if (rope->_Speed == 0) {
            // Ropes not yet touched are cut at double speed.
            rope->_Speed = 2;
            rope->Set(animationFullCut);
        }
}

// ---- The bar ----

void CutProgress::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case SHOW: mCutProgress = 0; return ResetProgress();
    case CUT_CYCLE_COMPLETE:
        mCutProgress++;
        mGrowth = Schedule(ShowCut());
        return;
    case CAUGHT: return mGrowth.Stop(); // the last cut doesn't win any more
    case COMPLETED: Schedule(SmoothProgress(1)); return;
    default: return;
    }
}

Routine CutProgress::ShowCut() {
    // With 6 cuts required, the third fills the bar to a half. The win waits for the bar, so the
    // guard can still catch the player while the last piece grows.
    co_await SmoothProgress(Ratio(mCutProgress, cutRequired));
    if (mCutProgress == cutRequired)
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
        // Takes back an offer to retry that may still stand.
        mRetry.Withdraw();
        Puzzle::PlaySound(sndSuccess);
        return;
    default: return;
    }
}

Routine MessageController::ShowStartMessage() {
    co_await ShowFor(startMessage, startMessgaeDisplayDuration);
    // Hand and guard both wait for this, so nobody can cut or be caught while the message shows.
    Raise(READY);
}

void MessageController::OnPointerClick(PointerEvent&) {
    // TakesInput is asked first, so a tap that is refused leaves the offer standing.
    if (Game()->TakesInput() && mRetry.Accept())
        Game()->Restart();
}

} // namespace com::quarrow::ozc::lacuttingropepuzzle
