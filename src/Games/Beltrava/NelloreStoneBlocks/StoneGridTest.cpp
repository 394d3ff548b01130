/*
 * Checks the stones' grid with three columns and two rows of cells two units wide: filling order,
 * places, and what a set does inside and outside.
 */
#include "NelloreStoneBlocks.h"

#include "Harness/EngineTest.h"

namespace Quarrow::Chapter2::StoneBlock {

using StoneGridTest = EngineTest;

TEST_F(StoneGridTest, ItFillsByColumnsStoresOnlyInsideAndTellsOfEverySet) {
    Scene(R"({ "objects": [{ "name": "Parent", "at": [2, 1], "GridObject": {} }], "namespace": "Quarrow.Chapter2.StoneBlock" })");
    Ref<Object> parent = play.Find("Parent");
    using Number = std::shared_ptr<int>;
    // The numbers tell the order of creation: column 0 gets 0 and 1, column 1 gets 2 and 3, so 3
    // lies in cell (1, 1).
    int made = 0;
    Grid<Number> grid(3, 2, 2, {}, parent, [&](auto&, int, int) { return std::make_shared<int>(made++); });
    EXPECT_EQ(parent->LocalPosition(), Vec2());
    EXPECT_EQ(grid.GetWorldPosition(1, 0), Vec2(2, 0));
    EXPECT_EQ(*grid.GetWorldposValue({3.9f, 2}), 3);

    std::vector<Cell> told;
    grid.GridValueChnged.Listen(parent->Get<GridObject>(), [&](auto*, auto cell) { told.push_back({cell.x, cell.y}); });
    grid.SetValue({4, 0}, std::make_shared<int>(7));
    // -0.1 has to round down to column -1, not to 0. The event comes though nothing is stored.
    grid.SetValue({-0.1f, 2}, std::make_shared<int>(8));
    EXPECT_EQ(*grid.GetValue(2, 0), 7);
    EXPECT_EQ(grid.GetValue(-1, 1), nullptr);
    EXPECT_EQ(told, (std::vector<Cell>{{2, 0}, {-1, 1}}));
}

} // namespace Quarrow::Chapter2::StoneBlock
