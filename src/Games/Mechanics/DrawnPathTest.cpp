#include "Games/Mechanics/DrawnPath.h"

#include <gtest/gtest.h>

namespace {

TEST(DrawnPathTest, OnlyTheStopBeforeTheHeadTakesItBack) {
    using enum DrawnPath<char>::Step;
    DrawnPath<char> path;
    path.Begin('a');
    for (auto [stop, step] : {std::pair{'a', Refused},
                              {'b', Forward},
                              {'c', Forward},
                              {'a', Refused},
                              {'c', Refused},
                              {'b', Back},
                              {'a', Back},
                              {'c', Forward}})
        EXPECT_EQ(path.StepTo(stop), step) << stop;
    EXPECT_FALSE(path.Extend('a'));
    EXPECT_EQ(path.Stops(), (std::vector{'a', 'c'}));
}

} // namespace
