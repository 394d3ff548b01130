/*
 * Runs the tutorial's help beside a puzzle. Opened hides the buttons and starts the timer, Frame
 * counts and shows the help that is due, and the message key_IsTutorialTimerRunning stops or
 * resumes the count through OnTimerRunning. Solved and Closed end the help.
 */
#include "Games/Mechanics/GuidedPuzzle.h"

#include "App/Base/GameMessageKeys.h"
#include "Tutorials/TutorialHandler.h"

namespace Games {

GuidedPuzzle::GuidedPuzzle(PuzzleRules rules, GuideRules guide)
    : Puzzle(std::move(rules)), mGuideRules(std::move(guide)), mTimer(mGuideRules.early) {}

Ref<TutorialHandler> GuidedPuzzle::Guide() const { return IsTutorialMode() ? TutorialHandler::Instance() : nullptr; }

void GuidedPuzzle::Opened() {
    // Drops what an earlier opening in tutorial mode may have set.
    mRules.pausesUnder.clear();
    if (!IsTutorialMode())
        return;
    mRules.pausesUnder = cAnyCover;
    // Held until Closed assigns an empty lock.
    mNoWayOut = Hide(Buttons::Both);
    if (!HasPuzzleHint())
        mTimer.Forgo(HelpTimer::Help::Hint);
    if (Guide()) {
        Guide()->DisableButtonsForPuzzle();
        Guide()->DisablePuzzleButtonInteraction();
    }
    ClearTutorialObjects();
    Observe(key_IsTutorialTimerRunning, &GuidedPuzzle::OnTimerRunning);
    OnTimerRunning(true);
}

void GuidedPuzzle::Frame() {
    // No time passes for the help while the puzzle is neither running nor, if the rules allow it,
    // opening.
    if (!IsRunning() && !(IsOpening() && mGuideRules.countsWhileOpening))
        return;
    std::optional<HelpTimer::Help> help = mTimer.Count(World::Current().FrameTime());
    if (!help || !Guide())
        return;
    switch (*help) {
    case HelpTimer::Help::Store: return Guide()->ShowStoreTutorial(true);
    case HelpTimer::Help::Hint: return Guide()->ShowPuzleHintTutorial();
    case HelpTimer::Help::Skip: return Guide()->ShowPuzleSkipTutorial();
    }
}

void GuidedPuzzle::OnTimerRunning(bool running) {
    // While the timer stands, IsTutorialRunning is true, and TakesMoves refuses the player's
    // moves.
    mEnableClickOnTutorial = running;
    mTimer.SetRunning(running);
    if (!running && IsRunning())
        Pointer::Current().EndPress(); // otherwise, the end of the present move would hide the hand again
}

void GuidedPuzzle::Paused(bool paused) {
    if (paused && Guide())
        Guide()->HideTutorialMarker();
    Post(key_IsTutorialTimerRunning, !paused);
}

void GuidedPuzzle::OnPuzzleHint() {
    // The player has found the hint, so the timer never points at it again, not even after a
    // Rewind.
    if (IsTutorialMode())
        mTimer.Forgo(HelpTimer::Help::Hint);
    ClearTutorialObjects();
    Puzzle::OnPuzzleHint();
}

void GuidedPuzzle::Solved() {
    EndHelp();
    if (Guide())
        Guide()->ShowNextTutorialPointAfterDelay(mGuideRules.nextStepAfter);
}

void GuidedPuzzle::Closed() {
    if (!IsSolved()) // after a win, the hand already belongs to the tutorial's next step
        EndHelp();
    // The next opening counts from the full time, but the store and the hint don't come again once
    // they have been shown.
    mTimer.Rewind();
    mNoWayOut = {};
}

void GuidedPuzzle::EndHelp() {
    mTimer.SetRunning(false);
    // The timer may have been stopped by a help. Without this line, TakesMoves would stay false.
    mEnableClickOnTutorial = true;
    ClearTutorialObjects();
}

void GuidedPuzzle::ClearTutorialObjects() {
    if (Guide())
        Guide()->RemoveHintsTutorialPopup();
}

} // namespace Games
