#pragma once
#include "Games/Mechanics/Grid.h"

namespace Quarrow::Chapter2::StoneBlock {

// Square cells from a corner upwards and to the right, each of which holds a reference. Outside there is none, and nothing is
// stored.
template <class T> class Grid {
public:
    struct OnGridValueChanged {
        int x, y;
    };
    Event<Grid*, OnGridValueChanged> GridValueChnged;

    // It moves the parent to the middle of the board, and fills its cells column by column.
    Grid(int width, int height, float cellsize, Vec2 origin_pos, Ref<Object> parent,
         const std::function<T(Grid&, int x, int y)>& CreateCustomObject)
        : mCells(Games::Grid::FromCorner(width, height, {cellsize, cellsize}, origin_pos)) {
        parent->SetLocalPosition({});
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                SetValueInGrid(x, y, CreateCustomObject(*this, x, y));
    }

    const Games::Grid& Shape() const { return mCells; }
    Vec2 GetWorldPosition(int x, int y) const { return mCells.PlaceOf({x, y}) - mCells.pitch / 2; } // its lower left corner
    Cell GetGridPosition(Vec2 worldPosition) const { return mCells.CellAt(worldPosition); }
    Cell GetVector2GridPosition(Vec2 worldposition) const { return GetGridPosition(worldposition); }

    T GetValue(int x, int y) const { return mCells.Contains({x, y}) ? mCells[{x, y}] : T{}; }
    T GetWorldposValue(Vec2 worldpos) const {
        auto [x, y] = GetGridPosition(worldpos);
        return GetValue(x, y);
    }

    void SetValueInGrid(int x, int y, T value) {
        if (mCells.Contains({x, y}))
            mCells[{x, y}] = std::move(value);
    }
    // Raises GridValueChnged, even if the place is outside.
    T SetValue(Vec2 worldposition, T value) {
        auto [x, y] = GetGridPosition(worldposition);
        SetValueInGrid(x, y, value);
        OnTriggerChangeEvent(x, y);
        return value;
    }
    void OnTriggerChangeEvent(int x, int y) { GridValueChnged.Raise(this, {x, y}); }

private:
    GridOf<T> mCells;
};

} // namespace Quarrow::Chapter2::StoneBlock
