#pragma once
#include "Harness/App/AppTest.h"

namespace Quarrow {

// For tests in a chapter: that of Chapter/content/trial/house.json has started in its hall.
class ChapterTest : public AppTest {
protected:
    void SetUp() override { play.RunStep("chapter KH/0"); }

    void Run(const std::string& block); // runs a block of its story
    int Count(const std::string& variable) const;
    static bool IsIgnoring();
};

} // namespace Quarrow
