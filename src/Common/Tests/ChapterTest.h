#pragma once
#include "Harness/App/AppTest.h"

// For the tests of this folder: the chapter of content/trial/house.json has started in its hall.
class ChapterTest : public AppTest {
protected:
    void SetUp() override { play.RunStep("chapter KH/0"); }

    void Run(const std::string& block); // of its story
    int Count(const std::string& variable) const;
    static bool IsIgnoring();
};
