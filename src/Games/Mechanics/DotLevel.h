#pragma once
#include "Games/Mechanics/Grid.h"

namespace Games {

// A level of a OneLinePuzzle: dots on some places of a grid. Places are numbered row by row, from the top left.
class DotLevel : public DataAsset {
public:
    struct LevelGrid {
        std::vector<bool> FIELD(column); // true where this row has a dot
        int FIELD(_size, 0);             // only ClearGrid needs it

        void CreateGrid(int size);
        void ClearGrid();
    };

    int FIELD(rows, 0);
    int FIELD(columns, 0);
    int FIELD(startIndex, 0);
    int FIELD(destinationIndex, 0);
    std::vector<LevelGrid> FIELD(board); // its rows

    // ---- For whoever makes levels ----
    void CreateLevelBoard();
    void Clear();

    Grid Places() const { return {columns, rows}; }
    bool HasDot(Cell cell) const;
    std::vector<Cell> Dots() const;
    bool IsPlayable() const; // it begins and ends on two of its dots
    // The dot that a move from the line's last dot reaches: the dot before it, or else the nearest free one. The destination bars
    // the way while another dot is free.
    std::optional<Cell> Neighbor(const std::vector<Cell>& line, Cell step) const;
};

} // namespace Games
