/*
 * Spawns a ball for each entry of ballDict and lets the player pot them one by one into a holder.
 * LayOut hides the balls and starts the break, after which InitBalls puts them on the table. A tap
 * runs Pot, which plays the cue and stacks the ball. The last ball calls ValidateSolution, which
 * completes the puzzle or, through RackAgain, returns to LayOut. The balls' isPocketed flags and
 * mPottedValues carry the state between these steps.
 */
#include "AligarhSnooker.h"

namespace Quarrow::Puzzles::AligarhSnookerPuzzle {

COMPONENT(Ball)
COMPONENT(AligarhSnookerPuzzleManager)

const std::string cBreak = "Complete03";

void Ball::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

bool AligarhSnookerPuzzleManager::SetUp() {
    if (solutionSequence.empty() || ballDict.size() < solutionSequence.size())
        return WrongData("solutionSequence needs a ball or more, and ballDict at least as many");
    // ShowSolved looks up a ball for each of these values and uses the result untested, so a value
    // without a ball must be refused here.
    for (int value : solutionSequence)
        if (!std::ranges::count(ballDict, value, &BallData::ballValue))
            return WrongData("solutionSequence names {}, which is the value of no ball", value);
    for (const BallData& data : ballDict)
        mBalls.emplace_back(Spawn(ballTemplate, puzzleTransform))->data = data;
    return true;
}

void AligarhSnookerPuzzleManager::LayOut() {
    mPottedValues.clear();
    ballHolderRender->_Color = {1, 1, 1};
    for (const Ref<Ball>& ball : mBalls) {
        // The break animation draws the balls itself, in its slots, so the real ones stay hidden
        // until InitBalls. All slots are shown again because Pot hides them one at a time.
        ball->Owner()->SetActive(false);
        cueAnimation->ShowSlot(ball->data.animSlotName, true);
    }
    Schedule(PlayStartingAnim());
}

// During the break, and until a ball is potted, there is nothing to reset.
void AligarhSnookerPuzzleManager::ResetGame() {
    // The break's name stays current after it has ended, until PlayCue sets the animation of the
    // first potted ball.
    if (cueAnimation->Current() != cBreak)
        Puzzle::ResetGame();
}

void AligarhSnookerPuzzleManager::ShowSolved() {
    cueAnimation->Owner()->SetActive(false);
    // List and flags are both emptied first, so that the heights in the holder count from 0 and
    // the order holds nothing of the player's own attempt.
    mPottedValues.clear();
    for (const Ref<Ball>& ball : mBalls)
        ball->isPocketed = false;
    for (int value : solutionSequence)
        MoveBallToPocketHolder(*std::ranges::find(mBalls, value, &Ball::ballValue));
    // The balls that the solution doesn't name go on top, in the order of ballDict, where they
    // don't affect the verdict.
    for (const Ref<Ball>& ball : mBalls)
        if (!ball->isPocketed)
            MoveBallToPocketHolder(ball);
    ValidateSolution();
}

Routine AligarhSnookerPuzzleManager::PlayStartingAnim() {
    // Both locks live as long as the routine, so no ball can be tapped before InitBalls has placed
    // them. The buttons are hidden only at the opening, not when the table is racked again.
    Lock busy = Busy(), noButtons = IsOpening() ? Hide(Buttons::Both) : Lock();
    co_await PlayCue(cBreak, initialBreak, 1.25f);
    InitBalls();
}

void AligarhSnookerPuzzleManager::InitBalls() {
    for (const Ref<Ball>& ball : mBalls) {
        ball->isPocketed = false;
        ball->ballRender->_Sprite = ball->data.ballImg;
        ball->Owner()->SetParent(puzzleTransform, Keep::LocalPlacement);
        ball->Owner()->SetLocalPosition(ball->data.initPosn);
        ball->Owner()->SetActive(true);
    }
}

void AligarhSnookerPuzzleManager::Tap(Ref<Ball> ball) {
    if (TakesInput() && !ball->isPocketed)
        Schedule(Pot(ball));
}

Routine AligarhSnookerPuzzleManager::Pot(Ref<Ball> ball) {
    Lock busy = Busy(), noClose = Hide(Buttons::Close);
    ball->Owner()->SetActive(false);
    co_await PlayCue(ball->data.animName, pocketingBall, 1);
    // The slot is hidden only after the ball's own animation, which still has to show it. Later
    // animations then play without this ball.
    cueAnimation->ShowSlot(ball->data.animSlotName, false);
    MoveBallToPocketHolder(ball);
    if (CountPocketed() == std::ssize(mBalls))
        ValidateSolution();
}

// The sound comes delay seconds after the animation starts, to fall in with the stroke. The cue is
// hidden when both the delay and the animation are over.
Routine AligarhSnookerPuzzleManager::PlayCue(std::string animation, Ref<SoundClip> sound, float delay) {
    cueAnimation->Owner()->SetActive(true);
    cueAnimation->Set(animation);
    co_await Seconds(delay);
    PlaySound(sound);
    co_await Until([this] { return !cueAnimation->IsOnItsWay(); });
    cueAnimation->Owner()->SetActive(false);
}

void AligarhSnookerPuzzleManager::MoveBallToPocketHolder(Ref<Ball> ball) {
    ball->ballRender->_Sprite = ball->data.ballImg;
    ball->Owner()->SetParent(ballHolderRender->Owner(), Keep::LocalPlacement);
    // CountPocketed doesn't include this ball yet, as its flag is set below. With the default
    // values the first ball lies at -2.05 and the third at -2.05 + 1 * 2 = -0.05.
    ball->Owner()->SetLocalPosition({0, pocketStartYPosn + ballSpacing * CountPocketed()});
    ball->Owner()->SetActive(true);
    ball->isPocketed = true;
    if (!std::ranges::count(mPottedValues, ball->data.ballValue))
        mPottedValues.push_back(ball->data.ballValue);
}

int AligarhSnookerPuzzleManager::CountPocketed() const {
    return static_cast<int>(std::ranges::count_if(mBalls, &Ball::isPocketed));
}

void AligarhSnookerPuzzleManager::ValidateSolution() {
    // Only as many values as the solution has are compared. With the default 2, 6, 1, 3, 5 those
    // must come first, and balls of other values may follow in any order.
    bool isRight = std::ranges::equal(solutionSequence, mPottedValues | std::views::take(solutionSequence.size()));
    PlaySound(isRight ? puzzleComplete : incorrectOrder);
    ballHolderRender->_Color = isRight ? Color{0, 1, 0} : Color{1, 0, 0};
    if (isRight)
        Completed();
    else
        Schedule(RackAgain());
}

Routine AligarhSnookerPuzzleManager::RackAgain() {
    Lock busy = Busy();
    // The red holder stays for a second, with input locked, before LayOut makes it white again.
    co_await Seconds(1);
    LayOut();
}

} // namespace Quarrow::Puzzles::AligarhSnookerPuzzle
