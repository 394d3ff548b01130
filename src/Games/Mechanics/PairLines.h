#pragma once
#include "Games/Mechanics/Grid.h"

#include <algorithm>

namespace Games {

// The kinds of cells. Content names them.
enum class TileType {
    none,          // any line may enter, even if that breaks another line
    endPoint,      // the line of a pair begins or ends here
    interseptor,   // a crossing: two lines may pass, straight and at right angles
    blocker,       // no line may enter
    leftSideCorner // if a line passes here, no other line may enter
};

struct TileDetail {
    std::string FIELD(tileId); // both ends of a pair have the same
    int FIELD(r, 0);           // row 0 is at the top
    int FIELD(c, 0);
    bool FIELD(isGem, false); // which of two ways an end glows
    Ref<Sprite> FIELD(sprite);
    TileType FIELD(type, TileType::none);
    Color FIELD(color); // the colour of the line from this end
};

// Lines on a grid, each of which joins the two ends of a pair. A line follows the finger, cell by cell, and is cut where the
// finger goes back onto it. It stops
// - beside a cell that it can't enter, until the finger is beside its tip again
// - before a foreign end, until the finger is back on the line
// - at its own end and at the edge of the grid, until the finger is back on one of its last two cells
class PairLines {
public:
    struct Rules {
        bool joinsAhead = true;     // a line that is let go one cell before its end, and leads straight to it, takes the end
        bool breaksOutside = false; // a line that is let go outside the grid is lost, unless it has reached its end
    };
    struct Line {
        std::string id;
        std::vector<Cell> cells;

        bool Has(Cell cell) const { return std::ranges::count(cells, cell); }
    };

    PairLines() = default;
    PairLines(const Grid& grid, const std::vector<TileDetail>& tiles, Rules rules); // if two tiles name a cell, the first counts

    // ---- The finger ----
    bool Begin(Cell cell);   // false if no line can begin here
    void MoveTo(Cell cell);  // the next cell under the finger. It may be outside the grid
    bool Finish();           // returns whether the line joins its pair. If not, it is removed
    void Drop();             // removes the line, because the drag was interrupted
    bool EraseAt(Cell cell); // for a tap: removes the line on this cell, or the upper one of two

    bool IsDrawing() const { return !mDrawn.cells.empty(); }
    bool AreAllJoined() const { return std::ssize(mJoined) >= mPairs; }
    const std::vector<Line>& Joined() const { return mJoined; } // the lowest first
    const Line& Drawn() const { return mDrawn; }                // the one that the player is drawing. Else it has no cells
    const TileDetail& At(Cell cell) const { return mTiles[cell]; }

private:
    bool IsEnd(Cell cell) const { return mTiles.Contains(cell) && At(cell).type == TileType::endPoint; }
    bool IsTaken(Cell cell) const;
    bool Admits(Cell cell) const;
    bool HasReachedEnd() const { return mDrawn.cells.size() > 1 && IsEnd(mDrawn.cells.back()); }
    bool Extend(Cell cell);
    bool ExtendAhead();
    void Enter(Cell cell);
    void Stray(Cell cell);

    GridOf<TileDetail> mTiles;
    Rules mRules;
    int mPairs = 0;
    std::vector<Line> mJoined;
    Line mDrawn;

    Cell mFinger;
    struct Strayed { // what the finger has done since it left the line
        bool outside = false;
        int foreignEnds = 0;
    } mStrayed;
};

} // namespace Games
