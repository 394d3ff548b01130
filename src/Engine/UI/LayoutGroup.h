#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

enum class LayoutWay { Row, Column, Grid };

// Places the active rectangles right below its object one after another, from the upper left.
class LayoutGroup : public Component, public RectListener {
public:
    LayoutWay FIELD(_Way, LayoutWay::Row);
    Vec2 FIELD(_Spacing);
    Vec2 FIELD(_LowPadding); // left and lower, right and upper
    Vec2 FIELD(_HighPadding);
    Vec2 FIELD(_Align, {0, 1});        // where they stand in the room that is left: 0, 1 is the upper left, 0.5, 0.5 the middle
    Vec2 FIELD(_CellSize, {100, 100}); // of a grid, whose rows are as long as its rectangle is wide
    bool FIELD(_FitsContent, false);   // its own rectangle becomes as large as what it holds

    void Arrange(); // at once, for who reads places in the same frame
    void OnRectChanged() override;

private:
    void BaseEnabled() override { Arrange(); }
    void BaseLateFrame() override { Arrange(); }
    bool mIsArranging = false;
};

} // namespace Engine
