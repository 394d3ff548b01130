/*
 * Runs the puzzle through states that its components raise and hear. A tap starts the kick
 * animation, its end raises KICK, and the last needed kick also raises STICK_DROP, on which Stick
 * starts its fall and raises COMPLETED. PlayerKick and HitProgress count separately, each against
 * its own hitRequired, so the two values must agree for the bar to fill in step with the kicks.
 */
#include "WoodPlank.h"

namespace com::quarrow::ozc::newyorkwoodplankpuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(PlayerKick)
COMPONENT(HitProgress)
COMPONENT(Stick)

// A skip is the same ending: the stick completes it as it drops.
PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Newyork-WoodPlankPuzzle", .skipCompletes = false}, {.skip = PuzzleState::STICK_DROP}) {}

// ---- The explorer ----

void PlayerKick::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT: return kickAnimation->_Completed.Listen(this, &PlayerKick::OnAnimationCompleted);
    case PuzzleState::RESET: mHits = 0; return Stand();
    case PuzzleState::STICK_DROP: return Stand();
    default: return;
    }
}

// Clearing the flag means that an animation ending after a reset or the drop no longer counts as a
// kick.
void PlayerKick::Stand() {
    mIsAnimating = false;
    kickAnimation->Rest();
}

void PlayerKick::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput() || mIsAnimating)
        return;
    kickAnimation->_Speed = 1;
    mIsAnimating = true;
    Puzzle::PlaySound(playerKickSound);
    kickAnimation->Set(animationName);
}

void PlayerKick::OnAnimationCompleted(std::string) {
    // Tests and clears the flag in one go: an ending without a kick under way is ignored, and the
    // next tap is free to start one.
    if (!std::exchange(mIsAnimating, false))
        return;
    mHits++;
    Raise(PuzzleState::KICK);
    if (mHits >= hitRequired)
        Raise(PuzzleState::STICK_DROP);
}

// ---- The bar ----

void HitProgress::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::RESET: mHits = 0; return ResetProgress();
    case PuzzleState::KICK: Puzzle::PlaySound(progressAudio); return GrowTo(++mHits);
    // Goes straight to full, because a skip can arrive early: after 2 of 5 kicks the bar grows
    // from there to 5 of 5.
    case PuzzleState::STICK_DROP: Puzzle::PlaySound(stickDropAudio); return GrowTo(hitRequired);
    default: return;
    }
}

// The bar always grows for a second. With a longer progressDuration, it only grows faster at first.
void HitProgress::GrowTo(int hits) {
    // The earlier growth has to end first, or two routines would drive the bar at once.
    mGrowth.Stop();
    mGrowth = Schedule(SmoothProgress(Ratio(hits, hitRequired), progressDuration));
}

// ---- The stick ----

void Stick::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::STICK_DROP)
        Drop();
}

void Stick::Drop() {
    if (stickAnimation) {
        stickAnimation->_Speed = 1;
        stickAnimation->Set(m_FallAnimationState);
    }
    // Raised without waiting for the fall to end, and also when there is no stickAnimation.
    Raise(PuzzleState::COMPLETED);
}

} // namespace com::quarrow::ozc::newyorkwoodplankpuzzle
