/*
 * Turns cells into places and back by arithmetic on the pitch and the middle of cell 0, 0. Only
 * Neighbours drops cells outside the grid; CellAt and CellsUnder can return them.
 */
#include "Games/Mechanics/Grid.h"

namespace Games {

Grid Grid::Centred(int columns, int rows, Vec2 pitch, Vec2 middle) {
    // For 4 columns, 2 rows, pitch {1, -3} and middle {10, 0}, the corner is {8, 3}, and cell 0, 0
    // lies at {8.5, 1.5}.
    return FromCorner(columns, rows, pitch, middle - Cell{columns, rows} * pitch / 2);
}

Grid Grid::FromCorner(int columns, int rows, Vec2 pitch, Vec2 corner) { return {columns, rows, pitch, corner + pitch / 2}; }

std::vector<Cell> Grid::Neighbours(Cell cell, std::span<const Cell> steps, int distance) const {
    std::vector<Cell> inside;
    for (Cell step : steps)
        if (Cell neighbour = cell + step * distance; Contains(neighbour))
            inside.push_back(neighbour);
    return inside;
}

Cell Grid::StepOf(SwipeDirection direction) const {
    Vec2 way = StepOfSwipe(direction) * pitch;
    return {(way.x > 0) - (way.x < 0), (way.y > 0) - (way.y < 0)};
}

std::vector<Cell> Grid::Cells() const { return CellsOfRectangle({}, {columns, rows}); }

Cell Grid::CellAt(Vec2 place) const {
    // A cast alone would round towards 0 and put a place just left of the grid into column 0. With
    // floor it gets column -1.
    auto along = [](float way, float length) { return static_cast<int>(std::floor(Ratio(way, length) + 0.5f)); };
    return {along(place.x - first.x, pitch.x), along(place.y - first.y, pitch.y)};
}

std::vector<Cell> Grid::CellsUnder(Vec2 middle, Cell size) const {
    return CellsOfRectangle(CellAt(middle - (size - Cell{1, 1}) * pitch / 2), size);
}

std::vector<Cell> CellsOfRectangle(Cell corner, Cell size) {
    std::vector<Cell> cells;
    for (int y = 0; y < size.y; y++)
        for (int x = 0; x < size.x; x++)
            cells.push_back(corner + Cell{x, y});
    return cells;
}

} // namespace Games
