/*
 * Keeps the player's picture in the active flags of the filled boxes, with no second record. SetUp
 * spawns those boxes, so it has to come before the methods that show or toggle them. A tap is
 * turned into a cell, flips that box and has all counts checked anew.
 */
#include "TirupatiNumberGrid.h"

namespace com::quarrow::bx::TirupatiNumberMatchingPuzzle {

COMPONENT(TirupatiNumberMatchingPuzzleManager, PlayTapOnGridSound)
COMPONENT(BGTouchResponseScript)

using Manager = TirupatiNumberMatchingPuzzleManager;

// One string per row and one character per column, so [3][2] is the only filled box of the fourth
// row. It has to cover the whole grid.
constexpr std::string_view cSkipPicture[] = {"#.#.#.#", "#..#..#", "#...#.#", "..#....", "######."};

bool Manager::SetUp() {
    if (std::ssize(mTopRowOfNumbers) < mFilledBoxes.columns || std::ssize(mLeftColumnOfNumbers) < mFilledBoxes.rows)
        return WrongData("it needs numbers for {} columns and {} rows", mFilledBoxes.columns, mFilledBoxes.rows);
    // Nine counts for seven columns are cut to seven. A shorter list keeps its length, as a plain
    // resize would append zeros.
    for (auto [counts, lines] : {std::pair(&mColumnRequirements, mFilledBoxes.columns), {&mRowRequirements, mFilledBoxes.rows}})
        counts->resize(std::min<size_t>(counts->size(), lines)); // a spare entry could never be met
    for (Cell cell : mFilledBoxes.Cells()) {
        Spawn(mEmptyBoxTemplate, mEmptyBoxesParent, PlaceOf(cell));
        mFilledBoxes[cell] = Spawn(mFilledBoxTemplate, mFilledBoxesParent, PlaceOf(cell));
    }
    return true;
}

void Manager::LayOut() { ShowAll(mFilledBoxes.Values(), false); }

void Manager::ShowSolved() {
    for (Cell cell : mFilledBoxes.Cells())
        mFilledBoxes[cell]->SetActive(cSkipPicture[cell.y][cell.x] == '#');
}

void Manager::OnPointerClickManager(Vec2 world) {
    if (!TakesInput())
        return;
    // A tap outside the boxes changes nothing and makes no sound.
    if (std::optional<Cell> cell = CellAt(mBG->ToLocal(world))) {
        PlayTapOnGridSound();
        mFilledBoxes[*cell]->SetActive(!mFilledBoxes[*cell]->IsActiveSelf());
        CheckCounts();
    }
}

Vec2 Manager::PlaceOf(Cell cell) const {
    return {mTopRowOfNumbers[cell.x]->LocalPosition().x, mLeftColumnOfNumbers[cell.y]->LocalPosition().y};
}

// The left and the top edge belong to a box. The other two belong to its neighbours.
std::optional<Cell> Manager::CellAt(Vec2 place) const {
    Vec2 half = {mGridColumnWidth / 2, mGridRowHeight / 2};
    for (int column = 0; column < mFilledBoxes.columns; column++)
        for (int row = 0; row < mFilledBoxes.rows; row++) {
            Vec2 offset = place - PlaceOf({column, row});
            // With a width of 2 and columns at x 0 and 2, a tap at x 1 is 1 from the first, which
            // is out, and -1 from the second, which is in.
            if (offset.x >= -half.x && offset.x < half.x && offset.y > -half.y && offset.y <= half.y)
                return Cell{column, row};
        }
    return std::nullopt;
}

// Runs after a box is emptied too, since that can be the move that solves it.
void Manager::CheckCounts() {
    std::vector<Cell> filled = mFilledBoxes.Cells();
    std::erase_if(filled, [this](Cell cell) { return !mFilledBoxes[cell]->IsActiveSelf(); });
    if (MeetsCounts(filled, mRowRequirements, mColumnRequirements))
        Completed();
}

} // namespace com::quarrow::bx::TirupatiNumberMatchingPuzzle
