#pragma once
#include "Games/Mechanics/Grid.h"

namespace Games {

// What a cell of a game of PairLines is. Content names these.
enum class TileType {
    none,          // any line may take it, also from another line
    endPoint,      // where the line of a pair begins or ends
    interseptor,   // a crossing, which carries a second line straight across the first
    blocker,       // no line may enter
    leftSideCorner // a cell that no other line can take away
};

struct TileDetail {
    std::string FIELD(tileId); // of an end: its pair
    int FIELD(r, 0);           // row 0 is at the top
    int FIELD(c, 0);
    bool FIELD(isGem, false); // for ends that can glow in two ways
    Ref<Sprite> FIELD(sprite);
    TileType FIELD(type, TileType::none);
    Color FIELD(color); // of the line from this end
};

// Lines on a grid, each of which joins the two ends of a pair. A line grows with the finger, cell by cell, and a step back onto
// it cuts it there. Where the finger goes on and the line can't follow, it waits until the finger is back on its last two cells.
class PairLines {
public:
    struct Rules {
        bool joinsAhead = true;     // a line that is let go one cell short of its other end, and points at it, takes it
        bool breaksOutside = false; // one that is let go outside the grid is lost, unless it has reached its end
    };
    struct Line {
        std::string id;
        std::vector<Cell> cells;

        bool Has(Cell cell) const { return std::ranges::count(cells, cell); }
    };

    PairLines() = default;
    PairLines(const Grid& grid, const std::vector<TileDetail>& tiles, Rules rules); // of two tiles for a cell, the first counts

    // ---- The finger ----
    bool Begin(Cell cell);   // false, unless it is an end without a line
    void MoveTo(Cell cell);  // the next one under the finger, which may lie outside
    bool Finish();           // whether the line joins its pair. Otherwise it goes
    void Drop();             // the press was cut short
    bool EraseAt(Cell cell); // a tap: the upper of two joined lines

    bool IsDrawing() const { return !mDrawn.cells.empty(); }
    bool AreAllJoined() const { return std::ssize(mJoined) >= mPairs; }
    const std::vector<Line>& Joined() const { return mJoined; } // the lowest first
    const Line& Drawn() const { return mDrawn; }                // empty when there is none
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
    struct Strayed { // since the finger left the line
        bool off = false, outside = false;
        int foreignEnds = 0;
    } mStrayed;
};

} // namespace Games
