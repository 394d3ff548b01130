/*
 * Follows a finger along a rope and judges each collider that it touches. OnDrag splits the
 * finger's way into places, Trace draws each one and looks for a collider there, and Judge passes
 * a point, fails the trace or raises COMPLETED. The states steer the rest: SHOW clears the trace,
 * COMPLETED hides the trail. The next point and the list of wrong ones are the whole progress, and
 * ResetTrace puts both back.
 */
#include "BostonRope.h"

namespace com::quarrow::ozc::bostonropepuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(RopeDraw, PlayPlayerMovementAudio)

using enum PuzzleState;

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Boston-Ropepuzzle"}, {.first = {INIT, SHOW}, .reset = {SHOW}, .replay = {SHOW}}) {}

bool PuzzleStateController::SetUp() {
    Ref<RopeDraw> rope = Owner()->GetBelow<RopeDraw>();
    // The first point is the start and the last the end, so a single one would leave nothing to
    // trace.
    if (!rope || rope->ropePoints.size() < 2)
        return WrongData("it needs a RopeDraw with two ropePoints or more");
    return true;
}

void RopeDraw::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SHOW)
        ResetTrace();
    else if (state == COMPLETED)
        SetShown(drawTrail, false);
}

// ---- The finger ----

void RopeDraw::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesInput();
    mFinger.Begin(event.pressedBoard);
}

void RopeDraw::OnDrag(PointerEvent& event) {
    PlayPlayerMovementAudio(Game()->TakesInput());
    // One event can cover several places, and any of them may end the trace, so input is checked
    // again before each.
    for (Vec2 place : mFinger.MoveTo(event))
        if (Game()->TakesInput())
            Trace(place);
    event.cancelDrag = !Game()->TakesInput(); // after a failure, this finger draws no more
}

void RopeDraw::OnEndDrag(PointerEvent&) { ResetAfter(0); }

void RopeDraw::PlayPlayerMovementAudio(bool play) {
    if (play)
        Game()->sounds.PlayUnlessPlaying(ropeDraw);
}

// ---- The trace ----

void RopeDraw::Trace(Vec2 place) {
    if (m_FingerMovement)
        m_FingerMovement->SetBoardPosition(place);
    // Nothing is drawn until the first point is passed, so the way to the start leaves no line.
    if (mNextPoint > 0)
        DrawTo(place);
    const ColliderList hits = CollidersAt(Owner()->BoardToWorld(place), {ropePathLayer});
    if (!hits.empty())
        Judge(hits.front());
}

void RopeDraw::DrawTo(Vec2 place) {
    if (!drawTrail)
        return;
    // ResetTrace sets the time to 0, so drawing has to set it again.
    drawTrail->_Time = trailDisplayTime;
    drawTrail->Owner()->SetBoardPosition(place);
}

void RopeDraw::Judge(Ref<Collider> hit) {
    // Beside the rope comes first, so it fails the trace even when only the end is left. With 4
    // points, the end is due once mNextPoint is 3.
    if (outofRope && hit->Owner()->IsBelow(outofRope)) {
        Fail();
    } else if (mNextPoint >= std::ssize(ropePoints) - 1) { // all but the last are passed: now any part counts as the end
        Raise(COMPLETED);
    } else if (hit == ropePoints[mNextPoint]) {
        PassPoint();
    } else if (!std::ranges::count(mWrongPoints, hit)) {
        // Each wrong collider counts once, however long the finger stays on it. With a limit of 2,
        // the third one fails; the last point touched early fails at once.
        mWrongPoints.push_back(hit);
        if (hit == ropePoints.back() || std::ssize(mWrongPoints) > maxWrongPoints)
            Fail();
    }
}

void RopeDraw::PassPoint() {
    // A passed point is switched off, or the finger still resting on it would count as a wrong
    // touch.
    ropePoints[mNextPoint++]->SetEnabled(false);
    SetColor(drawTrail, correctFeedBackColor);
    mWrongPoints.clear();
}

void RopeDraw::Fail() {
    SetColor(drawTrail, wrongFeedbackColor);
    ResetAfter(0.3f);
}

void RopeDraw::ResetAfter(float delay) {
    Schedule([this, delay]() -> Routine {
        // The lock keeps input off during the pause, while the trail shows the wrong colour.
        Puzzle::Lock busy = Game()->Busy();
        co_await Seconds(delay);
        ResetTrace();
        if (m_FingerMovement)
            m_FingerMovement->SetBoardPosition(ropePoints.front()->Owner()->BoardPosition());
    });
}

void RopeDraw::ResetTrace() {
    if (drawTrail) {
        // The trail moves before it is cleared, so that the jump back to the start leaves no line.
        drawTrail->Owner()->SetBoardPosition(ropePoints.front()->Owner()->BoardPosition());
        drawTrail->_Time = 0;
        drawTrail->Clear();
    }
    mNextPoint = 0;
    mWrongPoints.clear();
    for (const Ref<Collider>& point : ropePoints)
        point->SetEnabled(true);
}

} // namespace com::quarrow::ozc::bostonropepuzzle
