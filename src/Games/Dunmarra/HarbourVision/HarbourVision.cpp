/*
 * Shifts the lines of a picture in blocks and finds out when it is whole. mBlocks tells which
 * block is on which cell, and mBlockPositions where each cell lies; Init fills the positions, so
 * it has to succeed before blocks are arranged or moved. A swipe starts MoveSprite, which changes
 * the grid at once and lets the pictures follow. So the check for completion comes before the
 * slide ends, and the highlights after it.
 */
#include "HarbourVision.h"

#include "Games/Mechanics/LineShift.h"

namespace DQ_CH5_S1_PZ5_Vision_Puzzle {

COMPONENT(PuzzleBlock)
COMPONENT(BlockManagerVision)
COMPONENT(VisionPuzzleManager)

void PuzzleBlock::OnPointerUp(PointerEvent& event) {
    SwipeDirection direction = DirectionOfSwipe(event.screen - event.pressed, 0.1f, DiagonalSwipe::None);
    if (!event.forced && direction != SwipeDirection::None && Game()->TakesInput())
        Schedule(Game()->blockManager->MoveSprite(this, direction));
}

bool BlockManagerVision::Init() {
    if (M_x < 1 || M_y < 1)
        return Game()->WrongData("M_x and M_y have to tell how many lines there are, and places in a line");
    Grid grid = {M_y, M_x};
    mBlocks = GridOf<Ref<PuzzleBlock>>(grid);
    mBlockPositions = GridOf<Vec2>(grid);
    // With M_x = 2 and M_y = 3 there are 6 cells, and blocks after the sixth are dropped from the
    // list.
    PuzzleBlocks.resize(std::min<size_t>(PuzzleBlocks.size(), grid.Count()));
    std::vector<int> starts, targets;
    for (const Ref<PuzzleBlock>& block : PuzzleBlocks) {
        starts.push_back(block->InitialId);
        // A target outside the grid becomes -1, which no permutation holds, so it can't pass for a
        // cell of another line.
        targets.push_back(grid.Contains(block->Target()) ? grid.IndexOf(block->Target()) : -1);
    }
    if (!IsPermutation(starts, grid.Count()) || !IsPermutation(targets, grid.Count()))
        return Game()->WrongData("PuzzleBlocks needs each cell once as InitialId, and once as TargetColumn and TargetRow");
    // The order of the list gives the positions, not InitialId, so they are read before Arrange
    // moves a block.
    for (Cell cell : grid.Cells())
        mBlockPositions[cell] = PuzzleBlocks[grid.IndexOf(cell)]->Owner()->LocalPosition();
    return true;
}

void BlockManagerVision::ResetGame() {
    Arrange(&PuzzleBlock::InitialId);
    checkForHighlight();
    ShowAll(PuzzleBlocks, true);
}

void BlockManagerVision::SkipGame() {
    SetShown(ExtraTemplate, false);
    Arrange(&PuzzleBlock::TargetId);
}

void BlockManagerVision::Arrange(int PuzzleBlock::* rank) {
    for (const Ref<PuzzleBlock>& block : PuzzleBlocks) {
        Cell cell = mBlocks.CellOf((*block).*rank);
        mBlocks[cell] = block;
        block->Owner()->SetLocalPosition(mBlockPositions[cell]);
    }
}

Routine BlockManagerVision::MoveSprite(Ref<PuzzleBlock> block, SwipeDirection direction) {
    Puzzle::Lock busy = Game()->Busy(), hidden = Game()->Hide(Buttons::Both);
    Puzzle::PlaySound(swipeSound);
    int rank = std::ranges::find(mBlocks.Values(), block) - mBlocks.Values().begin();
    // From here on the grid has the new order, while the pictures still lie in the old one. If A B
    // C is swiped to the right, line.front() is the first cell and now holds C.
    std::vector<Cell> line = ShiftLine(mBlocks, mBlocks.CellOf(rank), mBlocks.StepOf(direction));
    Ref<Object> wrapped = mBlocks[line.front()]->Owner();
    Vec2 way = StepOfSwipe(direction) * M_MaxBoundaryOffset, entry = mBlockPositions[line.front()];

    SlideCopyIn(*wrapped, entry - way, entry);
    // The wrapped block is left out, as it would slide back across the whole line.
    for (Cell cell : line | std::views::drop(1))
        Play(LocalMoveTo(mBlocks[cell]->Owner(), mBlockPositions[cell], M_Lerptime));
    CheckForCompletion();
    co_await Play(LocalMoveTo(wrapped, wrapped->LocalPosition() + way, M_Lerptime));

    // The block jumps to where its copy has arrived, and only then is the copy hidden, so the cell
    // never looks empty.
    wrapped->SetLocalPosition(entry);
    checkForHighlight();
    SetShown(ExtraTemplate, false);
    FadeAnim();
}

void BlockManagerVision::SlideCopyIn(const Object& wrapped, Vec2 from, Vec2 to) {
    Ref<SpriteRenderer> picture = wrapped.GetBelow<SpriteRenderer>();
    if (!ExtraTemplate || !picture)
        return;
    ExtraTemplate->_Sprite = picture->_Sprite;
    ExtraTemplate->Owner()->SetLocalPosition(from);
    SetShown(ExtraTemplate, true);
    Play(LocalMoveTo(ExtraTemplate->Owner(), to, M_Lerptime));
}

void BlockManagerVision::checkForHighlight() {
    for (Cell cell : mBlocks.Cells())
        mBlocks[cell]->SetHighlight(IsHome(cell));
}

void BlockManagerVision::FadeAnim() {
    if (!Game()->IsSolved())
        return;
    Play(FadeTo(final_Picture, 1, 0.5f));
    ShowAll(PuzzleBlocks, false);
}

void BlockManagerVision::CheckForCompletion() {
    if (std::ranges::all_of(mBlocks.Cells(), [this](Cell cell) { return IsHome(cell); }))
        Game()->Completed();
}

} // namespace DQ_CH5_S1_PZ5_Vision_Puzzle
