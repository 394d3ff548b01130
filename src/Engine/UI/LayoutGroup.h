#pragma once
#include "Engine/UI/UIRect.h"

namespace Engine {

enum class LayoutWay { Row, Column, Grid };

// Arranges the active children of its object one after another, beginning at the upper left.
class LayoutGroup : public Component, public RectListener {
public:
    LayoutWay FIELD(_Way, LayoutWay::Row);
    Vec2 FIELD(_Spacing);
    Vec2 FIELD(_LowPadding); // _LowPadding is left and lower, _HighPadding right and upper
    Vec2 FIELD(_HighPadding);
    Vec2 FIELD(_Align, {0, 1}); // where the children are if there is room to spare: 0, 1 is the upper left, 0.5, 0.5 the middle
    Vec2 FIELD(_CellSize, {100, 100}); // the size of a grid's cells. A row has as many cells as fit
    bool FIELD(_FitsContent, false);   // whether its own rectangle gets as large as its content

    void Arrange(); // arranges them at once. Call it if you read their places in the same frame
    void OnRectChanged() override;

private:
    void BaseEnabled() override { Arrange(); }
    void BaseLateFrame() override { Arrange(); }
    bool mIsArranging = false;
};

} // namespace Engine
