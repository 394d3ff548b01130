/*
 * Keeps each line as a list of cells and decides at every step of the finger whether the drawn
 * line grows, is cut or stays. A drag is Begin, then MoveTo for each cell, then Finish or Drop.
 * Steps that don't fit are noted in mStrayed, which limits the later ones until the finger is back
 * on the line. Enter breaks joined lines while the player is still drawing, and Drop doesn't bring
 * them back.
 */
#include "Games/Mechanics/PairLines.h"

#include <ranges>

namespace Games {

PairLines::PairLines(const Grid& grid, const std::vector<TileDetail>& tiles, Rules rules) : mTiles(grid), mRules(rules) {
    // Goes from last to first, so that the first tile for a cell is written last and stays.
    for (const TileDetail& tile : tiles | std::views::reverse)
        if (Cell cell{tile.c, tile.r}; grid.Contains(cell))
            mTiles[cell] = tile;
    mPairs = static_cast<int>(std::ranges::count(mTiles.Values(), TileType::endPoint, &TileDetail::type)) / 2;
}

// ---- The finger ----

bool PairLines::Begin(Cell cell) {
    if (!IsEnd(cell) || IsTaken(cell))
        return false;
    mDrawn = {At(cell).tileId, {cell}};
    mFinger = cell;
    mStrayed = {};
    return true;
}

void PairLines::MoveTo(Cell cell) {
    if (!IsDrawing() || cell == std::exchange(mFinger, cell))
        return;
    std::vector<Cell>& cells = mDrawn.cells;
    const bool rests = HasReachedEnd() || mStrayed.outside;
    const auto on = std::ranges::find(cells, cell);
    // The distance to the end is 1 for the tip and 2 for the cell before it. A resting line
    // accepts only these two.
    if (on != cells.end() && (!rests || cells.end() - on <= 2)) {
        cells.erase(on + 1, cells.end());
        mStrayed = {};
    } else if (rests || mStrayed.foreignEnds > 0 || !Extend(cell)) {
        Stray(cell);
    }
}

bool PairLines::Finish() {
    const bool joins = IsDrawing() && (HasReachedEnd() || ExtendAhead());
    if (joins)
        mJoined.push_back(mDrawn);
    Drop();
    return joins;
}

void PairLines::Drop() { mDrawn = {}; }

bool PairLines::EraseAt(Cell cell) {
    // New lines are added at the back, so the search from there finds the upper one first.
    const auto upper = std::ranges::find_if(mJoined | std::views::reverse, [cell](const Line& line) { return line.Has(cell); });
    if (upper == mJoined.rend())
        return false;
    mJoined.erase(upper.base() - 1);
    return true;
}

// ---- A step ----

bool PairLines::IsTaken(Cell cell) const {
    return std::ranges::any_of(mJoined, [cell](const Line& line) { return line.Has(cell); });
}

bool PairLines::Admits(Cell cell) const {
    if (!mTiles.Contains(cell) || mDrawn.Has(cell))
        return false;
    switch (At(cell).type) {
    case TileType::endPoint: return At(cell).tileId == mDrawn.id && !IsTaken(cell);
    case TileType::leftSideCorner: return !IsTaken(cell);
    case TileType::blocker: return false;
    default: return true;
    }
}

bool PairLines::Extend(Cell cell) {
    const Cell head = mDrawn.cells.back();
    if (!Admits(cell))
        return false;
    if (std::ranges::count(cSideSteps, cell - head)) {
        Enter(cell);
        return true;
    }
    if (!std::ranges::count(cAllSteps, cell - head))
        return false;
    for (Cell corner : {Cell{cell.x, head.y}, Cell{head.x, cell.y}}) // the finger has passed between two cells
        if (Admits(corner) && !IsEnd(corner)) {
            Enter(corner);
            Enter(cell);
            return true;
        }
    std::vector<Cell>& cells = mDrawn.cells;
    if (cells.size() < 2 || !std::ranges::count(cSideSteps, cell - cells[cells.size() - 2]))
        return false;
    cells.pop_back(); // the line went one cell too far, and the finger comes back over one that it can't enter
    Enter(cell);
    return true;
}

bool PairLines::ExtendAhead() {
    const std::vector<Cell>& cells = mDrawn.cells;
    if (!mRules.joinsAhead || cells.size() < 2 || mStrayed.foreignEnds > 1 || (mStrayed.outside && mRules.breaksOutside))
        return false;
    // One more step in the last direction: after 10 20 this is 30.
    const Cell ahead = cells.back() * 2 - cells[cells.size() - 2];
    if (!IsEnd(ahead) || !Admits(ahead))
        return false;
    Enter(ahead);
    return true;
}

static bool RunsAcross(const std::vector<Cell>& cells, Cell at, Cell step) {
    const auto here = std::ranges::find(cells, at);
    const Cell back = *here - *(here - 1);
    return back == *(here + 1) - *here && back.Dot(step) == 0; // a crossing is never an end
}

// Breaks the other lines on this cell, unless it is a crossing that can carry both.
void PairLines::Enter(Cell cell) {
    const Cell step = cell - mDrawn.cells.back();
    // If the drawn line turns on the crossing, the other line is still kept here. But the next
    // cell then lies on that line too, and entering it breaks it.
    std::erase_if(mJoined, [&](const Line& line) {
        return line.Has(cell) && (At(cell).type != TileType::interseptor || !RunsAcross(line.cells, cell, step));
    });
    mDrawn.cells.push_back(cell);
}

void PairLines::Stray(Cell cell) {
    mStrayed.outside |= !mTiles.Contains(cell);
    mStrayed.foreignEnds += IsEnd(cell) && At(cell).tileId != mDrawn.id;
}

} // namespace Games
