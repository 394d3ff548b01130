/*
 * Keeps the dots of a level as rows of flags and finds where a line can go next. The board is
 * stored apart from rows and columns and may not match them, so HasDot checks both, and the other
 * queries ask it instead of reading the board.
 */
#include "Games/Mechanics/DotLevel.h"

namespace Games {

void DotLevel::LevelGrid::CreateGrid(int size) {
    _size = size;
    column.assign(std::max(size, 0), false);
}

void DotLevel::LevelGrid::ClearGrid() { std::fill_n(column.begin(), std::min<ptrdiff_t>(_size, std::ssize(column)), false); }

void DotLevel::CreateLevelBoard() {
    board.resize(std::max(rows, 0));
    for (LevelGrid& row : board)
        row.CreateGrid(columns);
}

void DotLevel::Clear() {
    for (LevelGrid& row : board)
        row.ClearGrid();
}

bool DotLevel::HasDot(Cell cell) const {
    return Places().Contains(cell) && cell.y < std::ssize(board) && cell.x < std::ssize(board[cell.y].column) &&
           board[cell.y].column[cell.x];
}

std::vector<Cell> DotLevel::Dots() const {
    std::vector<Cell> dots = Places().Cells();
    std::erase_if(dots, [this](Cell cell) { return !HasDot(cell); });
    return dots;
}

bool DotLevel::IsPlayable() const {
    return columns > 0 && startIndex != destinationIndex && HasDot(Places().CellOf(startIndex)) &&
           HasDot(Places().CellOf(destinationIndex));
}

// The line must not be empty, nor the step zero.
std::optional<Cell> DotLevel::Neighbor(const std::vector<Cell>& line, Cell step) const {
    for (Cell cell = line.back() + step; Places().Contains(cell); cell += step) {
        // This comes before the dots of the line are skipped, or a step back would never be found.
        if (line.size() > 1 && cell == line[line.size() - 2])
            return cell;
        if (!HasDot(cell) || std::ranges::count(line, cell))
            continue;
        // Of 6 dots, a line of 4 is refused the destination (5 < 6) and a line of 5 may take it.
        // The search ends here, so that no move passes over it.
        if (Places().IndexOf(cell) == destinationIndex && line.size() + 1 < Dots().size())
            break;
        return cell;
    }
    return {};
}

} // namespace Games
