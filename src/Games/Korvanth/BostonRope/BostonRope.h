#pragma once
// The player traces a rope with one finger, through all its points in their order. Leaving the rope, lifting the finger, reaching
// the end too early or touching too many wrong points starts the trace again. Solved at the rope's end. "Boston-Ropepuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/DrawnPath.h"

namespace com::quarrow::ozc::bostonropepuzzle {

enum class PuzzleState { INIT, SHOW, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    Ref<Object> FIELD(win); // the solved picture

    PuzzleStateController();

private:
    bool SetUp() override;
    void ShowReset() override { SetShown(win, false); }
    void Solved() override { SetShown(win, true); }
};

class RopeDraw : public StateListener<PuzzleState>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    std::vector<Ref<Collider>> REQUIRED(ropePoints); // from start to end
    Ref<TrailRenderer> FIELD(drawTrail);
    Ref<Object> FIELD(m_FingerMovement); // follows the finger, and returns to the start after a failed trace
    Ref<Object> FIELD(outofRope);        // its colliders lie beside the rope
    Color FIELD(correctFeedBackColor, {0, 1, 0});
    Color FIELD(wrongFeedbackColor, {1, 0, 0});
    LayerMask FIELD(ropePathLayer);
    float FIELD(trailDisplayTime, 100000); // seconds
    Ref<SoundClip> FIELD(ropeDraw);
    int FIELD(maxWrongPoints, 2); // how many other colliders may be touched between two points

    void PlayPlayerMovementAudio(bool play);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override;

    void Trace(Vec2 place);
    void Judge(Ref<Collider> hit);
    void PassPoint();
    void DrawTo(Vec2 place);
    void Fail();
    void ResetAfter(float delay);
    void ResetTrace();

    FingerWay mFinger;
    int mNextPoint = 0;
    SHOWN(mNextPoint);
    std::vector<Ref<Collider>> mWrongPoints;
};

} // namespace com::quarrow::ozc::bostonropepuzzle
