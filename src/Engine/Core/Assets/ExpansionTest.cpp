/*
 * Checks Expand by comparing what it makes of short forms with the same content written in full,
 * with n standing for 3. Forms that can't be repeated must log an error and leave an empty list.
 */
#include "Engine/Core/Assets/Expansion.h"
#include "Engine/Core/Assets/Reader.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

class ExpansionTest : public EngineTest {
protected:
    Json Expanded(const char* text) {
        std::vector<std::shared_ptr<Asset>> uses;
        Reader reader("short.json", uses);
        return Expand(Json::parse(text), {{"n", 3}}, reader);
    }
};

// Where a text holds two ranges, the right one changes fastest, and a range may run downwards:
// {n-1..1} gives 2, then 1. A row is centred on "at": two copies with a step of [2, 1] around [5,
// 5, 9] land at x 4 and 6 and y 4.5 and 5.5, while z stays 9.
TEST_F(ExpansionTest, WhatIsSaidInShortIsSpeltOut) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(["First", "Holder{0..2}", "Last"])", R"(["First", "Holder0", "Holder1", "Holder2", "Last"])"},
        {R"("{A..B}{n-1..1}")", R"(["A2", "A1", "B2", "B1"])"},
        {R"({"Lamp{1..2}": "{1..n}"})", R"({"Lamp1": [1, 2, 3], "Lamp2": [1, 2, 3]})"},
        {R"(["{1 + n*2}", "{-(n+1)/8}", "x{(0-1)%n}", "{n-1-1}"])", R"([7, -0.5, "x2", 1])"},
        {R"(["{$n} {b}{0}{w=1} {n/0} {n+} {...} }{", "{{n}}"])", R"(["{$n} {b}{0}{w=1} {n/0} {n+} {...} }{", "{3}"])"},
        {R"({"repeat": [[4, "a"], [5, "b"]], "each": "{value.1}{value.0}/{count}"})", R"(["a4/2", "b5/2"])"},
        {R"({"repeat": 2, "as": "y", "each": {"repeat": "{n}", "each": "{y*n + i}"}})", "[[0, 1, 2], [3, 4, 5]]"},
        {R"([{"repeat": 0, "name": "None"}])", "[]"},
        {R"({"repeat": 2, "row": [2, 1], "at": [5, 5, 9]})", R"([{"at": [4, 4.5, 9]}, {"at": [6, 5.5, 9]}])"},
        {R"({"repeat": 3, "grid": [2, 2, 4], "each": [0, 0]})", "[[-1, 2], [1, 2], [-1, -2]]"},
        {R"({"repeat": 3, "grid": [2, 1], "each": "{column}{row}"})", R"(["00", "10", "01"])"},
        {R"({"repeat": 3, "row": "{6/count}", "each": [0, 0]})", "[[-2, 0], [0, 0], [2, 0]]"},
    };
    for (const auto& [written, meant] : cases)
        EXPECT_EQ(Expanded(written), Json::parse(meant)) << written;
}

// Four copies are 90 degrees apart, so the second sits a quarter turn after the top, at (2, 0),
// with the angle -90. The position is compared with a tolerance, the angle exactly.
TEST_F(ExpansionTest, ARingGoesClockwiseFromTheTop) {
    Json second = Expanded(R"({"repeat": 4, "ring": 2, "turn": "{angle}"})")[1];
    EXPECT_NEAR(second["at"][0].get<float>(), 2, 1e-5);
    EXPECT_NEAR(second["at"][1].get<float>(), 0, 1e-5);
    EXPECT_EQ(second["turn"], -90);
}

// The grid is reported although its count is 0, so a mistake shows even where no copy is made.
TEST_F(ExpansionTest, WhatCantBeRepeatedIsLogged) {
    File("list.json", "{}");
    const std::pair<const char*, const char*> cases[] = {
        {R"({"repeat": -1})", "repeat takes a count"},
        {R"({"repeat": "list.json[gone]"})", "list.json[gone]"},
        {R"({"repeat": "gone.json"})", "There is no file gone.json"},
        {R"({"repeat": 0, "grid": "wide"})", "a grid is written"},
        {R"("{0..2000000000}")", "it repeats more than"},
    };
    for (const auto& [written, error] : cases) {
        play.ExpectError(error);
        EXPECT_EQ(Expanded(written), Json::array()) << written;
    }
}

} // namespace
