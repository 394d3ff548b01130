/*
 * Turns a press into a turn of the needle, a ray and a verdict. Rotator schedules Needle::Rotate,
 * which holds its lock until the ray has been dealt with; a hit block is toggled, and
 * onRotationComplete makes the controller look at all blocks. INIT must come before RESET and
 * SKIP, since it finds the renderers, the blocks and the needle's angle that they use.
 */
#include "IndoreRayLock.h"

namespace com::Quarrow::bx::IndoreRayLockPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(LightBlock)
COMPONENT(Needle)
COMPONENT(LightBlockController)
COMPONENT(Rotator)

// ---- A light block ----

void LightBlock::ResetBlock(bool initialize) {
    if (initialize) {
        std::vector<Ref<SpriteRenderer>> pictures = Owner()->GetAllBelow<SpriteRenderer>(true);
        // If the block's own picture comes first and there are more, the next one is its light. A
        // single picture is taken whoever owns it; with none, at() throws.
        mRenderer = pictures.at(pictures.size() > 1 && pictures[0]->Owner() == Owner() ? 1 : 0);
    }
    SetOn(m_InitialState);
}

// ---- The needle ----

void Needle::ResetNeedle(bool initialize) {
    if (initialize)
        mDefaultRotation = Owner()->LocalAngle();
    Owner()->SetLocalAngle(mDefaultRotation);
}

Routine Needle::Rotate(int steps, float angle) {
    Puzzle::Lock busy = Game()->Busy();
    // The angle is that of the whole turn and is added to the present one: 3 steps of 30 degrees
    // come as 90 and take 3 * 0.25 = 0.75 seconds.
    co_await Play(LocalTurnTo(Owner(), angle, m_RotateDuration * steps, {}, Turn::Additive));
    OnRotationCompleted();
}

void Needle::OnRotationCompleted() {
    std::vector<RayHit> hits = CollidersAlong(Owner()->Position(), -Owner()->Right(), 100, {m_BlockLayerMask});
    // The front hit alone counts. If it isn't a light block, nothing is toggled and nothing
    // judged.
    Ref<LightBlock> block = hits.empty() ? nullptr : PieceOf(*hits.front().collider)->Get<LightBlock>();
    if (!block)
        return;
    // Before the event, whose listener reads the blocks' new state.
    block->ToggleLight();
    onRotationComplete.Raise();
}

// ---- All blocks ----

void LightBlockController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetPuzzle(state == PuzzleState::INIT);
    else if (state == PuzzleState::SKIP)
        Skip();
}

void LightBlockController::ResetPuzzle(bool initialize) {
    m_Needle->ResetNeedle(initialize);
    if (initialize) {
        m_Needle->onRotationComplete.Listen(this, &LightBlockController::OnNeedleRotationCompleted);
        mLightBlocks = Owner()->GetAllBelow<LightBlock>();
    }
    for (const Ref<LightBlock>& block : mLightBlocks)
        block->ResetBlock(initialize);
}

void LightBlockController::Skip() {
    m_Needle->ResetNeedle(false);
    for (const Ref<LightBlock>& block : mLightBlocks)
        block->SetOn(true);
}

void LightBlockController::OnNeedleRotationCompleted() {
    if (std::ranges::all_of(mLightBlocks, &LightBlock::On))
        Raise(PuzzleState::COMPLETED);
}

// ---- A button ----

void Rotator::OnPuzzleStateChanged(PuzzleState state) {
    SetSelected(false);
    if (state == PuzzleState::INIT)
        SetText(Owner()->GetBelow<Label>(), m_RotationCount);
}

void Rotator::SetSelected(bool selected) {
    mIsSelected = selected;
    SetColor(Get<SpriteRenderer>(), selected ? m_PressedColor : Color(1, 1, 1, 1));
}

void Rotator::OnPointerUp(PointerEvent& event) {
    // Read before SetSelected clears the flag.
    bool counts = mIsSelected && !event.forced && Game()->TakesInput();
    SetSelected(false);
    if (!counts)
        return;
    Puzzle::PlaySound(m_ClickSound);
    Schedule(m_Needle->Rotate(m_RotationCount, m_Angle * m_RotationCount));
}

} // namespace com::Quarrow::bx::IndoreRayLockPuzzle
