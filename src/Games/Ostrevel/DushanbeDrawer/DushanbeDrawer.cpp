/*
 * Holds the row as a list of pictures by cell, in which the gap has none, and treats a tap as a
 * swap of two entries of that list. A tap is first tried as a slide, then as a jump; Move plays
 * the motion, swaps the entries, redraws all cells and asks for the win. The cells' own objects
 * keep their places between moves, and only the pictures wander.
 */
#include "DushanbeDrawer.h"

namespace com::quarrow::ozc::dushanbedrawerpuzzle {

COMPONENT(DrawerCell)
COMPONENT(DushanbeDrawerManager)

static constexpr size_t cMiddle = 8;
static constexpr int cRestingOrder = 2, cMovingOrder = 3;

void DrawerCell::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->OnCellClicked(this);
}

bool HoppingBlocks::SetUp() {
    if (cells.size() < 2 * cMiddle || currentEmptyCell != cells[cMiddle])
        return WrongData("cells needs 16 or 17 cells, of which the ninth is currentEmptyCell");
    // Cells past the seventeenth are dropped here, before the indexes are checked, so they need no
    // valid _Index.
    cells.resize(std::min(cells.size(), 2 * cMiddle + 1));
    for (int index = 0; const Ref<DrawerCell>& cell : cells)
        if (cell->_Index != index++)
            return WrongData("the _Index of {} isn't its place in cells", cell->Who());
    return true;
}

void HoppingBlocks::LayOut() {
    mBlocks.clear();
    for (const Ref<DrawerCell>& cell : cells)
        mBlocks.push_back(cell->_Renderer->_Sprite);
    mEmpty = cMiddle;
    ShowBlocks();
}

void HoppingBlocks::OnCellClicked(Ref<DrawerCell> cell) {
    // The order matters: a cell that was dropped from the row has no entry in mBlocks, so it must
    // be turned away before its _Index is used.
    if (!std::ranges::count(cells, cell) || !mBlocks[cell->_Index])
        return;
    if (CheckForNearbyCells(*cell))
        Schedule(Move(cell, blockMovement, 0.1f));
    else if (CheckForSecondLevelCells(*cell))
        Schedule(Move(cell, blockSkip, 0.2f));
}

bool HoppingBlocks::CheckForNearbyCells(const DrawerCell& cell) const {
    return std::ranges::count(cell._FirstPhaseNearbyCells, mEmpty);
}

bool HoppingBlocks::CheckForSecondLevelCells(const DrawerCell& cell) const {
    const std::vector<int>&near = cell._FirstPhaseNearbyCells, &beyond = cell._SecondPhaseNearbyCells;
    // The two lists run in parallel. If cell 6 has 7 first in its near list and 8 first in its far
    // list, and 8 is empty, way is 0 and the block in 7 is the one to be jumped over. It must
    // exist and have another picture than the tapped one.
    size_t way = std::ranges::find(beyond, mEmpty) - beyond.begin();
    if (way >= beyond.size() || way >= near.size() || !AreIndexes({near[way]}, cells.size()))
        return false;
    return mBlocks[near[way]] && mBlocks[near[way]] != mBlocks[cell._Index];
}

// The tapped cell itself moves, with the picture of its block. At the end it jumps back, and the other cell shows the block.
Routine HoppingBlocks::Move(Ref<DrawerCell> cell, Ref<SoundClip> sound, float seconds) {
    Lock busy = Busy();
    PlaySound(sound);
    cell->_Renderer->_Order = cMovingOrder;
    co_await Play(LocalMoveTo(cell->Owner(), cells[mEmpty]->Owner()->LocalPosition(), seconds, {.ease = Ease::Linear}));
    // The swap needs the old mEmpty, so that is updated only afterwards. ShowBlocks then puts the
    // moved cell back in the same step in which the other cell gets its picture.
    std::swap(mBlocks[mEmpty], mBlocks[cell->_Index]);
    mEmpty = cell->_Index;
    ShowBlocks();
    cell->_Renderer->_Order = cRestingOrder;
    if (CheckForWinCondition())
        Completed();
}

void HoppingBlocks::Fill(const Ref<Sprite>& left, const Ref<Sprite>& right) {
    // Eight blocks on the left, the gap, and the rest on the right: eight in a row of 17, seven in
    // a row of 16.
    mBlocks.assign(cMiddle, left);
    mBlocks.push_back(nullptr);
    mBlocks.resize(cells.size(), right);
    mEmpty = cMiddle;
    ShowBlocks();
}

void HoppingBlocks::ShowBlocks() {
    for (const Ref<DrawerCell>& cell : cells) {
        cell->Owner()->SetLocalPosition(cell->_InitialPosition);
        cell->_Renderer->_Sprite = mBlocks[cell->_Index];
    }
}

// The cell before the middle isn't asked: in a row of 16, the eighth pink block has to stay there.
bool HoppingBlocks::CheckForWinCondition() const {
    auto middle = mBlocks.begin() + cMiddle;
    // The end of a range is left out, so the first count covers cells 0 to 6. With eight blocks of
    // each colour, a pink one left in cell 7 still fails, as a yellow one is then right of the
    // middle.
    return !*middle && std::count(mBlocks.begin(), middle - 1, Pink()) == 0 && std::count(middle, mBlocks.end(), Yellow()) == 0;
}

} // namespace com::quarrow::ozc::dushanbedrawerpuzzle
