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
    Grid grid = {M_y, M_x};
    M_Blocks = GridOf<Ref<PuzzleBlock>>(grid);
    M_BlockPositions = GridOf<Vec2>(grid);
    std::vector<int> starts, targets;
    for (const Ref<PuzzleBlock>& block : PuzzleBlocks) {
        if (!block->Get<SpriteRenderer>())
            return Game()->WrongData("{} of PuzzleBlocks needs a picture", block->Owner()->Name());
        starts.push_back(block->InitialId);
        targets.push_back(block->TargetId);
    }
    if (!IsPermutation(starts, grid.Count()) || !IsPermutation(targets, grid.Count()))
        return Game()->WrongData("PuzzleBlocks needs each cell once as InitialId, and once as TargetId");
    for (const Ref<PuzzleBlock>& block : PuzzleBlocks)
        if (block->Target() != grid.CellOf(block->TargetId))
            return Game()->WrongData("{} needs the TargetColumn and TargetRow of its TargetId", block->Owner()->Name());
    for (Cell cell : grid.Cells())
        M_BlockPositions[cell] = PuzzleBlocks[grid.IndexOf(cell)]->Owner()->LocalPosition();
    return true;
}

void BlockManagerVision::ResetGame() {
    Arrange(&PuzzleBlock::InitialId);
    checkForHighlight();
    ShowAll(PuzzleBlocks, true);
    final_Picture->_Color.a = 0;
}

void BlockManagerVision::Arrange(int PuzzleBlock::* rank) {
    for (const Ref<PuzzleBlock>& block : PuzzleBlocks) {
        Cell cell = M_Blocks.CellOf((*block).*rank);
        M_Blocks[cell] = block;
        block->Owner()->SetLocalPosition(M_BlockPositions[cell]);
    }
    ExtraTemplate->Owner()->SetActive(false);
}

Routine BlockManagerVision::MoveSprite(Ref<PuzzleBlock> block, SwipeDirection direction) {
    Games::Puzzle::Lock busy = Game()->Busy(), hidden = Game()->Hide(Buttons::Both);
    Games::Puzzle::PlaySound(swipeSound);
    int rank = std::ranges::find(M_Blocks.Values(), block) - M_Blocks.Values().begin();
    std::vector<Cell> line = ShiftLine(M_Blocks, M_Blocks.CellOf(rank), M_Blocks.StepOf(direction));
    Ref<Object> wrapped = M_Blocks[line.front()]->Owner(), copy = ExtraTemplate->Owner();
    Vec2 way = StepOfSwipe(direction) * M_MaxBoundaryOffset, entry = M_BlockPositions[line.front()];

    ExtraTemplate->_Sprite = wrapped->Get<SpriteRenderer>()->_Sprite;
    copy->SetLocalPosition(entry - way);
    copy->SetActive(true);
    Play(LocalMoveTo(copy, entry, M_Lerptime));
    for (Cell cell : line | std::views::drop(1))
        Play(LocalMoveTo(M_Blocks[cell]->Owner(), M_BlockPositions[cell], M_Lerptime));
    CheckForCompletion();
    co_await Play(LocalMoveTo(wrapped, wrapped->LocalPosition() + way, M_Lerptime));

    wrapped->SetLocalPosition(entry);
    checkForHighlight();
    copy->SetActive(false);
    FadeAnim();
}

void BlockManagerVision::checkForHighlight() {
    for (Cell cell : M_Blocks.Cells())
        M_Blocks[cell]->SetHighlight(IsHome(cell));
}

void BlockManagerVision::FadeAnim() {
    if (!Game()->IsSolved())
        return;
    Play(FadeTo(final_Picture, 1, 0.5f));
    ShowAll(PuzzleBlocks, false);
}

void BlockManagerVision::CheckForCompletion() {
    if (std::ranges::all_of(M_Blocks.Cells(), [this](Cell cell) { return IsHome(cell); }))
        Game()->Completed();
}

} // namespace DQ_CH5_S1_PZ5_Vision_Puzzle
