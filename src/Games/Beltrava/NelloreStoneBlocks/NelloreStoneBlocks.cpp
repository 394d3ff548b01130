/*
 * Builds a chamber of stones from the level's data, slides them by swipes and shows the solved
 * board. SetUp makes the grid with its marks, then adds the stones in the order of the data, and
 * LayOut puts them at their start. mChamber knows where each block lies, and the stones follow it,
 * tied to it by their block number. A swipe goes from OnEndDrag to Move, which asks the chamber
 * first and then moves the stone.
 */
#include "NelloreStoneBlocks.h"

namespace Quarrow::Chapter2::StoneBlock {

DATA_ASSET(Level)
COMPONENT(GridObject)
COMPONENT(GridVisuals)
COMPONENT(StoneDrag)
COMPONENT(GridHandler, ResetPositions, CompletePuzzle)

void GridVisuals::SetGrid(Grid<Ref<GridObject>>& grid) const {
    for (Cell cell : grid.Shape().Cells()) {
        Ref<Object> node = grid.GetValue(cell.x, cell.y)->Owner();
        node->SetScale(0.75f);
        node->SetBoardPosition(grid.Shape().PlaceOf(cell));
    }
}

// ---- A block ----

void StoneDrag::OnEndDrag(PointerEvent& event) {
    if (!event.forced && Game()->TakesInput())
        Schedule(Game()->Move(this, DirectionOfSwipe(event.screen - event.pressed, 0, DiagonalSwipe::Horizontal)));
}

bool StoneDrag::IsAtTheDoor() const {
    // The stone may be off by up to half a unit on either axis, the limit included.
    Vec2 way = m_DoorTransform->LocalPosition() - Owner()->LocalPosition();
    return std::abs(way.x) <= 0.5f && std::abs(way.y) <= 0.5f;
}

void StoneDrag::SolvePuzzle() {
    if (!m_DoorTransform)
        return;
    Owner()->SetLocalPosition(m_DoorTransform->LocalPosition());
    Play(LocalMoveXTo(Owner(), Owner()->LocalPosition().x - 5, 2));
}

// ---- The chamber ----

bool GridHandler::SetUp() {
    if (width < 1 || height < 1 || cellsize <= 0)
        return WrongData("width, height and cellsize have to be above 0");
    Grid<Ref<GridObject>> grid(width, height, cellsize, origin_pos->LocalPosition(), parent,
                               [this](auto&, int, int) { return Spawn(gridVisuals->nodeTemplate, gridVisuals->parent); });
    gridVisuals->SetGrid(grid);
    mChamber = GridBlocks(grid.Shape());
    return std::ranges::all_of(level->gridDatas, [this](const GridDatas& entry) { return AddStone(entry); });
}

bool GridHandler::AddStone(const GridDatas& entry) {
    // Count is read before Add, so it is the number that the new block gets. An entry that makes
    // no block uses up no number.
    const int count = entry.number_of_cells_to_occupy, block = mChamber.Count();
    if (count != 1 && count != 2 && count != 4)
        return true;
    std::vector<Cell> cells;
    // The data has the row first, the cell the column: [2, 1] becomes x 1, y 2. Too short a list
    // is caught below.
    for (auto [row, column] : entry.cell_to_occupy | std::views::take(count))
        cells.push_back({column, row});
    if (std::ssize(cells) < count || !mChamber.Add(cells))
        return WrongData("block {} needs {} free cells in cell_to_occupy", block, count);
    Ref<StoneDrag> original = entry.object_to_instantiate ? entry.object_to_instantiate->Get<StoneDrag>() : nullptr;
    if (!original || (count == 4 && !original->m_DoorTransform))
        return WrongData("block {} needs a StoneDrag as object_to_instantiate, and the treasure an m_DoorTransform", block);

    Ref<StoneDrag> stone = mStones.emplace_back(Spawn(original, parent));
    stone->block = block;
    stone->isContainsCollectibleitem = count == 4;
    return true;
}

void GridHandler::LayOut() {
    mShowsSolved = {};
    mChamber.LayOut();
    for (const Ref<StoneDrag>& stone : mStones) {
        stone->Owner()->SetBoardPosition(mChamber.PlaceOf(stone->block));
        stone->Owner()->SetActive(true);
    }
}

void GridHandler::ShowSolved() {
    // Starting from the layout keeps a second call from adding the offset twice. Blocks are
    // numbered from 0, so 3 is the fourth one made.
    LayOut();
    for (const Ref<StoneDrag>& stone : mStones)
        if (stone->block == 3)
            stone->SolvePuzzle();
        else if (stone->block >= 4 && stone->block <= 7)
            stone->Owner()->SetBoardPosition(stone->Owner()->BoardPosition() + Vec2(4.5f, -1.49f));
}

void GridHandler::ResetPositions() {
    if (!IsSolved())
        return;
    CancelPending();
    LayOut();
}

void GridHandler::CompletePuzzle() {
    CancelPending();
    ShowSolved();
    // Taken after ShowSolved, whose LayOut would release it again.
    mShowsSolved = Busy();
}

// A block covers a fifth of its way in each fixed step, and rests for one more.
Routine GridHandler::Move(Ref<StoneDrag> stone, SwipeDirection direction) {
    // The start has to be read before Slide, which changes the block's place in the chamber. On a
    // way from x 2 to x 3 the stone stands at 2.2, 2.4, 2.6, 2.8, 3 and 3. Without room the move
    // ends at once, with no lock and no sound.
    const Vec2 start = mChamber.PlaceOf(stone->block);
    if (!mChamber.Slide(stone->block, mChamber.grid.StepOf(direction)))
        co_return;
    Lock busy = Busy();
    for (float fraction : {0.2f, 0.4f, 0.6f, 0.8f, 1.0f, 1.0f}) {
        stone->Owner()->SetBoardPosition(Lerp(start, mChamber.PlaceOf(stone->block), fraction));
        co_await NextFixedStep();
    }
    PlaySound(dragsound);
    if (stone->isContainsCollectibleitem && stone->IsAtTheDoor()) {
        stone->SolvePuzzle();
        Completed();
    }
}

} // namespace Quarrow::Chapter2::StoneBlock
