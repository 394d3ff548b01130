/*
 * Moves blocks on a lattice of cells and lets their pictures follow. INIT and RESET store the
 * start positions and give each button a callback into BlockController; a released button asks
 * through it, and its levers move only if the answer is true. The controller changes the cells at
 * once, waits for the slides and then raises COMPLETED if enough blocks stand right.
 */
#include "GuwahatiGateLock.h"

#include "Games/Mechanics/LineShift.h"

namespace com::Quarrow::bx::GuwahatiGateLockPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Block)
COMPONENT(ControlButton)
COMPONENT(BlockController)

static const Grid cLock = {5, 5};
static constexpr int cBlocksOfAMove = 3, cBlocksToWin = 3;

static Cell StepOf(MoveDirection direction) {
    // In the order of MoveDirection, whose value is the index.
    constexpr std::array<Cell, 4> cSteps = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};
    return cSteps[static_cast<int>(direction)];
}

void Block::ResetBlock() {
    // Taken from where the object stands now, so it must be back at its start when the state
    // arrives.
    mStartPosition = Owner()->LocalPosition();
    mCell = {m_StartX, m_StartY};
}

void Block::Move(Cell step) {
    mCell += step;
    // Reckoned from the start cell and not from the present position, so rounding errors don't add
    // up. From (1, 2) to (3, 2) with the default distance it is 2 * 1.25 = 2.5 to the right.
    Vec2 way = (mCell - Cell{m_StartX, m_StartY}) * Vec2(m_MoveDistance, m_MoveDistance);
    Play(LocalMoveTo(Owner(), mStartPosition + way, m_MoveDuration));
}

void ControlButton::ResetButtons(Request request) {
    if (m_Stick)
        mStartPosition = m_Stick->LocalPosition();
    Area()->SetEnabled(true);
    mWhenClicked = std::move(request);
}

void ControlButton::ShowSkipped() {
    bool isUpright = StepOf(m_Direction).y != 0;
    if (m_Stick)
        m_Stick->SetLocalPosition(mStartPosition + Vec2(0, isUpright ? m_MoveDistance : 0));
}

void ControlButton::OnPointerUp(PointerEvent& event) {
    // Read before SetPressed clears mIsPressed.
    bool counts = mIsPressed && !event.forced && Game()->TakesInput();
    SetPressed(false);
    if (counts && mWhenClicked && mWhenClicked(m_Direction, m_Index))
        Move();
}

void ControlButton::SetPressed(bool pressed) {
    mIsPressed = pressed;
    SetPicture(Get<SpriteRenderer>(), pressed ? m_PressedSprite : m_NormalSprite);
}

void ControlButton::Move() {
    Vec2 way = StepOf(m_Direction) * Vec2(m_MoveDistance, m_MoveDistance);
    for (const Ref<Object>& lever : {m_Stick, m_PairStick})
        if (lever)
            Play(LocalMoveTo(lever, lever->LocalPosition() + way, m_MoveDuration));
}

void BlockController::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetBoard();
    else if (state == PuzzleState::SKIP)
        ShowSkipped();
}

void BlockController::ResetBoard() {
    mSoundIndex = 0;
    for (const Ref<Block>& block : m_Blocks)
        block->ResetBlock();
    for (const Ref<ControlButton>& button : m_ControlButtons)
        button->ResetButtons(std::bind_front(&BlockController::OnControlButtonClick, this));
}

void BlockController::ShowSkipped() {
    for (const Ref<Block>& block : m_Blocks)
        block->Owner()->SetLocalPosition(block->m_CorrectPosition);
    for (const Ref<ControlButton>& button : m_ControlButtons)
        button->ShowSkipped();
}

bool BlockController::OnControlButtonClick(MoveDirection direction, int index) {
    std::vector<Ref<Block>> blocks = MovableBlocks(StepOf(direction), index);
    if (blocks.size() != cBlocksOfAMove)
        return false;
    if (!m_BlockMoveSounds.empty())
        Puzzle::PlaySound(m_BlockMoveSounds[mSoundIndex++ % m_BlockMoveSounds.size()]);
    for (const Ref<Block>& block : blocks)
        block->Move(StepOf(direction));
    Schedule(JudgeAfterMove());
    return true;
}

// A block at the far edge stays. If another would run into it, none moves.
std::vector<Ref<Block>> BlockController::MovableBlocks(Cell step, int index) const {
    // The cell (index, index) lies both in that row and in that column, so the step alone decides
    // which of the two is meant.
    std::vector<Cell> line = LineThrough(cLock, {index, index}, step);
    std::vector<Ref<Block>> movable;
    // The cells where the blocks of the line will stand. Take a row and a step to the right: with
    // blocks at x = 0, 1, 2 and 4, the last stays, the ends are 1, 2, 3 and 4, and three can move.
    // With blocks at 1, 2, 3 and 4, the one at 3 would end on 4 too, so the list comes back empty.
    // The order of m_Blocks doesn't matter.
    std::set<Cell> ends;
    for (const Ref<Block>& block : m_Blocks) {
        if (!std::ranges::count(line, block->Place()))
            continue;
        bool stays = block->Place() == line.back();
        if (!ends.insert(stays ? block->Place() : block->Place() + step).second)
            return {};
        if (!stays)
            movable.push_back(block);
    }
    return movable;
}

Routine BlockController::JudgeAfterMove() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(m_MoveDuration);
    if (std::ranges::count_if(m_Blocks, &Block::IsCorrectPosition) == cBlocksToWin)
        Raise(PuzzleState::COMPLETED);
}

} // namespace com::Quarrow::bx::GuwahatiGateLockPuzzle
