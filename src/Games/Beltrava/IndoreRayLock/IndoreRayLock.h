#pragma once
// A needle between light blocks. Each button turns it by its own number of steps. Then the needle sends out a ray, and the first
// block that it meets is switched on or off. Solved when a ray has lit the last dark block.
// "Indore-RayLockPuzzle"
#include "Games/Base/StateController.h"

namespace com::Quarrow::bx::IndoreRayLockPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Indore-RayLockPuzzle"}) {}
};

class LightBlock : public Component {
public:
    bool FIELD(m_InitialState, false); // lit at the start

    void ResetBlock(bool initialize);
    void ToggleLight() { SetOn(!On()); }
    bool On() const { return mRenderer->IsEnabled(); }
    void SetOn(bool on) { SetDrawn(mRenderer, on); }

private:
    Ref<SpriteRenderer> mRenderer; // the renderer of a child, if the block also has a picture of its own
};

class Needle : public Piece<PuzzleStateController> {
public:
    float FIELD(m_RotateDuration, 0.25f); // seconds a step
    LayerMask FIELD(m_BlockLayerMask);
    Event<> onRotationComplete; // after a ray that has met a block

    void ResetNeedle(bool initialize);
    Routine Rotate(int steps, float angle);

private:
    void OnRotationCompleted();

    float mDefaultRotation = 0;
};

class LightBlockController : public StateListener<PuzzleState> {
public:
    Ref<Needle> REQUIRED(m_Needle);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetPuzzle(bool initialize);
    void Skip();
    void OnNeedleRotationCompleted();

    std::vector<Ref<LightBlock>> mLightBlocks;
};

class Rotator : public StateListener<PuzzleState>, public PointerDownHandler, public PointerUpHandler, public PointerExitHandler {
public:
    Color FIELD(m_PressedColor, {1, 1, 1, 1});
    int FIELD(m_RotationCount, 0); // the steps of a press, which its label shows
    float FIELD(m_Angle, 0);       // degrees a step
    Ref<Needle> REQUIRED(m_Needle);
    Ref<SoundClip> FIELD(m_ClickSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerDown(PointerEvent&) override { SetSelected(Game()->TakesInput()); }
    void OnPointerExit(PointerEvent&) override { SetSelected(false); }
    void OnPointerUp(PointerEvent& event) override;
    void SetSelected(bool selected);

    bool mIsSelected = false;
};

} // namespace com::Quarrow::bx::IndoreRayLockPuzzle
