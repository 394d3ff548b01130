/*
 * Checks the text helpers and searches on small tables of values, and the moving and scaling of a
 * card on a laid-out board. The display cases share one label, whose text is set again before each
 * edit.
 */
#include "Chapter/MiniGames/PuzzleUtils.h"

#include "Chapter/Scene/TransformUtils.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace {

using namespace PuzzleUtils;
using PuzzleUtilsTest = EngineTest;

TEST_F(PuzzleUtilsTest, DisplaysAreEditedByCharacters) {
    // Each case has a text, the edit made to it and the text expected after. Those with ° catch an
    // edit that counts bytes instead of characters.
    const struct {
        std::string before;
        std::function<void(Label&)> edit;
        std::string after;
    } cases[] = {
        {"", [](Label& text) { ClearLastChar(text); }, ""},
        {"4°", [](Label& text) { ClearLastChar(text); }, "4"},
        {":", [](Label& text) { ClearLastCharWithLastCharCheck(text, ':'); }, ":"},
        {"1:", [](Label& text) { ClearLastCharWithLastCharCheck(text, ':'); }, "1"},
        {"12", [](Label& text) { ClearLastCharWithLastCharCheck(text, ':'); }, "12"},
        {"1234", [](Label& text) { ClearCharFromIndexWithCount(text, 2, 2); }, "1234"},
        {"1°34", [](Label& text) { ClearCharFromIndexWithCount(text, 1, 2); }, "14"},
        {"°2", [](Label& text) { AddCharInIndex(text, ':', 1); }, "°:2"},
        {"1:", [](Label& text) { AddCharWithLastCharCheck(text, ':', ':'); }, "1:"},
        {"", [](Label& text) { AddCharWithLastCharCheck(text, ':', ':'); }, ":"},
    };
    Scene(R"({"name": "Display", "Label": {}})");
    Ref<Label> display = At<Label>("Display");
    for (const auto& [before, edit, after] : cases) {
        display->_Text = before;
        edit(*display);
        EXPECT_EQ(display->_Text, after) << before;
    }
}

TEST_F(PuzzleUtilsTest, SearchesSettleTiesEachTheirWay) {
    using Numbers = std::vector<float>;
    EXPECT_EQ(GetNearestValue(Numbers{1, 3}, 2), 1);
    EXPECT_EQ(GetNearestValue(Numbers{5, 2, 5}, 4), 0);
    EXPECT_EQ(GetNearestValue(Numbers{}, 4), 0);
    EXPECT_EQ(GetLowestValue(Numbers{3, 1, 1}), 1);
    EXPECT_EQ(GetLowestValue(Numbers{}), 0);
}

TEST_F(PuzzleUtilsTest, ACardReachesItsPlaceOnABoardThatShrinksMeanwhile) {
    // Mirror flips From, so its turn of 20 shows as 360 - 20 = 340, the angle the card must start
    // with.
    Scene(
        R"({"name": "Board", "Group": {}, "children": [{"name": "To", "at": [2, 2], "turn": 30},
              {"name": "Mirror", "scale": [-1, 1], "children": [{"name": "From", "at": [4, 0], "turn": 20}]},
              {"name": "Card", "children": [{"name": "Pin", "at": [1, 0]}]}]})");
    TransformUtils::ScaleAroundParent(At<Component>("Board"), play.Find("To"), play.Find("From"), play.Find("Card"), 0.01f, 2, 1);
    play.RunText("expect Card at From\nexpect Card angle 340\nwait 0.5");
    // The board shrinks while the card is under way, so the card must end where To is by then and
    // not where it was at the start.
    play.Find("Board")->SetScale(0.5f);
    play.RunText("wait 0.6\nexpect Card at To\nexpect Card angle 30\nexpect Card scale 2");

    // Pin lies beside the card's origin, so scaling the card about that origin would move it.
    // Scaling around Pin must leave it in place.
    Vec2 pin = play.Find("Pin")->Position();
    TransformUtils::ScaleAround(*play.Find("Card"), *play.Find("Pin"), {5, 5});
    EXPECT_NEAR(Distance(play.Find("Pin")->Position(), pin), 0, 1e-4);
}

} // namespace
