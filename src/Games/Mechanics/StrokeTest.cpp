/*
 * Tests Stroke with letters as points, so that a string spells the path of the finger.
 */
#include "Games/Mechanics/Stroke.h"

#include <gtest/gtest.h>

namespace {

TEST(StrokeTest, ItDrawsNoLineTwice) {
    Stroke<char> stroke;
    // The second a repeats the last point. The later false ones would draw the line between a and
    // b again, once in each direction.
    for (auto [point, drawn] :
         {std::pair{'a', true}, {'a', false}, {'b', true}, {'a', false}, {'c', true}, {'a', true}, {'b', false}, {'d', true}})
        EXPECT_EQ(stroke.Extend(point), drawn) << point;
    EXPECT_EQ(stroke.Points(), (std::vector{'a', 'b', 'c', 'a', 'd'}));
}

TEST(StrokeTest, TheSameLinesMayBeDrawnInAnyOrder) {
    const Stroke<char> kite({'a', 'b', 'c', 'a', 'd'});
    // dabc is a point short. abcdb has the right length, but its line from c to d isn't in the
    // kite.
    for (auto [points, same] : {std::pair{"dabca", true}, {"dacba", true}, {"dabc", false}, {"abcad", true}, {"abcdb", false}}) {
        const std::string_view text = points;
        EXPECT_EQ(Stroke<char>({text.begin(), text.end()}).DrawsSameAs(kite), same) << text;
    }
}

} // namespace
