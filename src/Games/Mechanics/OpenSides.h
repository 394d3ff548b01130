#pragma once
#include "Games/Mechanics/Grid.h"

#include <algorithm>
#include <set>

namespace Games {

// The sides of a tile through which water, light or a walker passes to the next tile. They are numbered all round. Squares and
// hexagons touch with opposite sides, such as 0 and 2 of a square. Triangles touch with sides of the same number.
class OpenSides {
public:
    OpenSides() : OpenSides(4, {}) {} // a closed square
    OpenSides(int count, const std::vector<int>& open) : mIsOpen(count) {
        for (int side : open)
            mIsOpen[Wrapped(side)] = true;
    }

    bool Has(int side) const { return mIsOpen[Wrapped(side)]; } // of a square, side 4 is side 0 again, and -1 is side 3
    bool Joins(int side, const OpenSides& neighbour) const { return Has(side) && neighbour.Has(Facing(side)); }
    void Turn(int steps) { // side 0 becomes side 1
        std::rotate(mIsOpen.begin(), mIsOpen.begin() + Wrapped(-steps), mIsOpen.end());
    }

private:
    int Count() const { return static_cast<int>(mIsOpen.size()); }
    int Wrapped(int side) const { return (side % Count() + Count()) % Count(); }
    int Facing(int side) const { return Count() % 2 == 0 ? side + Count() / 2 : side; }

    std::vector<bool> mIsOpen;
};

// The neighbours to which a cell's tile is joined. Side 0 faces the next column and side 1 the next row. So if row 0 is at the
// top, Turn(1) turns the tile clockwise.
inline std::vector<Cell> JoinedNeighbours(const GridOf<OpenSides>& tiles, Cell cell) {
    std::vector<Cell> joined;
    for (int side = 0; side < static_cast<int>(cSideSteps.size()); side++)
        if (Cell next = cell + cSideSteps[side]; tiles.Contains(next) && tiles[cell].Joins(side, tiles[next]))
            joined.push_back(next);
    return joined;
}

// All places that can be reached from the sources, including these. nextOf returns the places to which one place leads:
//
//     std::set<Cell> lit = Flood<Cell>({battery}, [this](Cell cell) { return JoinedNeighbours(mTiles, cell); });
template <class Place> std::set<Place> Flood(std::vector<Place> sources, std::function<std::vector<Place>(const Place&)> nextOf) {
    std::set<Place> reached(sources.begin(), sources.end());
    while (!sources.empty()) {
        Place from = sources.back();
        sources.pop_back();
        for (const Place& next : nextOf(from))
            if (reached.insert(next).second)
                sources.push_back(next);
    }
    return reached;
}

} // namespace Games
