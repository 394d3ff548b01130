#include "Harness/EngineTest.h"

#include <cmath>

namespace {

using PlacementTest = EngineTest;

static bool Near(Vec2 a, Vec2 b) { return Distance(a, b) < 1e-4f; }

TEST_F(PlacementTest, AnglesAreKeptBelowAWholeTurnAndOtherwiseUnchanged) {
    Ref<Object> object = Object::Create("Hand");
    const std::pair<float, float> angles[] = {{300, 300}, {-60, 300}, {360, 0}, {725, 5}, {0.1f, 0.1f}, {-1e-9f, 0}};
    for (auto [set, read] : angles) {
        object->SetLocalAngle(set);
        EXPECT_EQ(object->LocalAngle(), read);
    }
    object->SetAngle(30);
    object->TurnRightTowards({});
    EXPECT_EQ(object->Angle(), 30);
    object->TurnUpTowards({-1, 0});
    EXPECT_EQ(object->Angle(), 90);
}

TEST_F(PlacementTest, AScaleOfZeroGivesZeroNotNonsense) {
    Ref<Object> board = Object::Create("Board"), coin = Object::Create("Coin", board);
    coin->SetLocalPosition({3, 4});
    board->SetPosition({1, 1});
    board->SetScale({0, 2});
    EXPECT_EQ(coin->Position(), Vec2(1, 9));
    EXPECT_EQ(board->ToLocal({5, 9}), Vec2(0, 4));
    coin->SetPosition({5, 3});
    EXPECT_EQ(coin->LocalPosition(), Vec2(0, 1));
    coin->SetParent(nullptr);
    EXPECT_FALSE(std::isnan(coin->Position().x + coin->Scale().x));
}

TEST_F(PlacementTest, ANewParentKeepsTheWorldPlacementOrTheLocalOne) {
    Scene(R"({"objects": [
        {"name": "Left", "at": [1, 2, 3], "turn": 90, "scale": 2, "children": [{"name": "Coin", "at": [1, 0, 1], "turn": 30}]},
        {"name": "Right", "at": [-4, 0, 5], "turn": 10, "scale": [0.5, 0.5]}
    ]})");
    Ref<Object> coin = play.Find("Left/Coin"), right = play.Find("Right");
    EXPECT_TRUE(Near(coin->Position(), {1, 4}));
    coin->SetParent(right);
    EXPECT_TRUE(Near(coin->Position(), {1, 4}));
    EXPECT_NEAR(coin->Angle(), 120, 1e-4);
    EXPECT_EQ(coin->Depth(), 4);
    EXPECT_TRUE(Near(coin->WorldScale(), {2, 2}));
    coin->SetLocalPosition({7, 8});
    coin->SetParent(play.Find("Left"), Keep::LocalPlacement);
    EXPECT_EQ(coin->LocalPosition(), Vec2(7, 8));
    play.Find("Left")->SetParent(coin); // below itself
    play.ExpectError("Left can't be moved below itself");
    EXPECT_FALSE(play.Find("Left")->Parent());
}

TEST_F(PlacementTest, ATiltedPieceNarrowsWithAllThatIsOnIt) {
    Ref<Object> card = Object::Create("Card"), picture = Object::Create("Picture", card);
    picture->SetLocalPosition({2, 3});
    const std::pair<Vec2, Vec2> tilts[] = {{{0, 60}, {1, 3}}, {{0, 90}, {0, 3}}, {{0, 180}, {-2, 3}}, {{180, 0}, {2, -3}}};
    for (auto [tilt, place] : tilts) {
        card->SetTilt(tilt);
        EXPECT_TRUE(Near(picture->Position(), place)) << tilt.x << " " << tilt.y;
        EXPECT_EQ(card->Scale(), Vec2(1, 1));
    }
}

} // namespace
