/*
 * Checks how position, angle, scale and tilt combine between an object and its parents. The tests
 * set a placement on one side, local or world, and read it on the other, or change the parent and
 * see what stays. Results that pass through rotations are mostly compared with a tolerance, simple
 * ones exactly.
 */
#include "Harness/EngineTest.h"

#include <cmath>

using namespace Engine;

namespace {

using PlacementTest = EngineTest;

// Sines and cosines round, so a distance below 0.0001 counts as equal.
static bool Near(Vec2 a, Vec2 b) { return Distance(a, b) < 1e-4f; }

TEST_F(PlacementTest, AnglesAreKeptBelowAWholeTurnAndOtherwiseUnchanged) {
    Ref<Object> object = Object::Create("Hand");
    // Pairs of what is set and what is read: 725 - 720 = 5, and -60 + 360 = 300. As a float, -1e-9
    // + 360 rounds to 360, which is a whole turn and must give 0.
    const std::pair<float, float> angles[] = {{300, 300}, {-60, 300}, {360, 0}, {725, 5}, {0.1f, 0.1f}, {-1e-9f, 0}};
    for (auto [set, read] : angles) {
        object->SetLocalAngle(set);
        EXPECT_EQ(object->LocalAngle(), read);
    }
    object->SetAngle(30);
    // A zero vector has no direction, so the angle stays.
    object->TurnRightTowards({});
    EXPECT_EQ(object->Angle(), 30);
    // Up is a quarter turn ahead of right: when up points left, at 180, the angle is 90.
    object->TurnUpTowards({-1, 0});
    EXPECT_EQ(object->Angle(), 90);
}

TEST_F(PlacementTest, AScaleOfZeroGivesZeroNotNonsense) {
    Ref<Object> board = Object::Create("Board"), coin = Object::Create("Coin", board);
    coin->SetLocalPosition({3, 4});
    board->SetPosition({1, 1});
    board->SetScale({0, 2});
    // The board squeezes x away: 1 + 3 * 0 = 1, and 1 + 4 * 2 = 9.
    EXPECT_EQ(coin->Position(), Vec2(1, 9));
    // Going back, x can't be recovered and gives 0 instead of a division by zero; y is (9 - 1) / 2
    // = 4.
    EXPECT_EQ(board->ToLocal({5, 9}), Vec2(0, 4));
    coin->SetPosition({5, 3});
    EXPECT_EQ(coin->LocalPosition(), Vec2(0, 1));
    coin->SetParent(nullptr);
    // The sum is NaN if either part is.
    EXPECT_FALSE(std::isnan(coin->Position().x + coin->Scale().x));
}

TEST_F(PlacementTest, ANewParentKeepsTheWorldPlacementOrTheLocalOne) {
    Scene(R"({"objects": [
        {"name": "Left", "at": [1, 2, 3], "turn": 90, "scale": 2, "children": [{"name": "Coin", "at": [1, 0, 1], "turn": 30}]},
        {"name": "Right", "at": [-4, 0, 5], "turn": 10, "scale": [0.5, 0.5]}
    ]})");
    Ref<Object> coin = play.Find("Left/Coin"), right = play.Find("Right");
    // Scaled by 2, the place (1, 0) becomes (2, 0), turned by 90 it is (0, 2), and with Left at
    // (1, 2) it is (1, 4).
    EXPECT_TRUE(Near(coin->Position(), {1, 4}));
    coin->SetParent(right);
    EXPECT_TRUE(Near(coin->Position(), {1, 4}));
    // The angles add up to 90 + 30, and the depths below to 3 + 1.
    EXPECT_NEAR(coin->Angle(), 120, 1e-4);
    EXPECT_EQ(coin->Depth(), 4);
    EXPECT_TRUE(Near(coin->WorldScale(), {2, 2}));
    coin->SetLocalPosition({7, 8});
    coin->SetParent(play.Find("Left"), Keep::LocalPlacement);
    EXPECT_EQ(coin->LocalPosition(), Vec2(7, 8));
    // The coin is a child of Left at this point, so the move would close a circle and is refused.
    play.Find("Left")->SetParent(coin); // below itself
    play.ExpectError("Left can't be moved below itself");
    EXPECT_FALSE(play.Find("Left")->Parent());
}

TEST_F(PlacementTest, ATiltedPieceNarrowsWithAllThatIsOnIt) {
    Ref<Object> card = Object::Create("Card"), picture = Object::Create("Picture", card);
    picture->SetLocalPosition({2, 3});
    // A tilt around y shrinks x by its cosine: 2 * cos 60 = 1, and at 180 it is mirrored to -2. A
    // tilt around x does the same to y.
    const std::pair<Vec2, Vec2> tilts[] = {{{0, 60}, {1, 3}}, {{0, 90}, {0, 3}}, {{0, 180}, {-2, 3}}, {{180, 0}, {2, -3}}};
    for (auto [tilt, place] : tilts) {
        card->SetTilt(tilt);
        EXPECT_TRUE(Near(picture->Position(), place)) << tilt.x << " " << tilt.y;
        // The narrowing must not be written into the scale.
        EXPECT_EQ(card->Scale(), Vec2(1, 1));
    }
}

TEST_F(PlacementTest, DirectionsAndNewParentsAgreeWithThePicture) {
    for (std::string above : {R"("scale": [-1, 1])", R"("scale": [2, -2], "turn": 20)", R"("scale": -1)", R"("tilt": [0, 180])",
                              R"("tilt": [180, 0], "scale": [-1, 1], "turn": 70)", R"("turn": 10)"}) {
        SCOPED_TRACE(above);
        Scene(R"({"name": "Arm", )" + above + R"(, "children": [{"name": "Hand", "at": [1, 2], "turn": 30, "tilt": [0, 60]}]})");
        Ref<Object> hand = play.Find("Arm/Hand");
        // Taken before any move, as the picture that each new parent has to preserve.
        const Matrix seen = hand->ToWorld();
        EXPECT_TRUE(Near(hand->Right(), seen.x.Normalized()));
        EXPECT_TRUE(Near(hand->Up(), seen.y.Normalized()));
        // First out of the arm and then back below it.
        for (Ref<Object> parent : {Ref<Object>(), play.Find("Arm")}) {
            hand->SetParent(parent);
            EXPECT_TRUE(Near(hand->ToWorld().x, seen.x) && Near(hand->ToWorld().y, seen.y) &&
                        Near(hand->Position(), seen.origin));
        }
        // Back below the arm, the hand must have no leftover of the arm's mirroring or size in its
        // own scale.
        EXPECT_TRUE(Near(hand->Scale(), {1, 1}));
        // An uneven scale bends directions, so adding up angles wouldn't do. The expected axes are
        // (-4, 3) / 5 and (3, 4) / 5.
        play.Find("Arm")->SetScale(play.Find("Arm")->Scale() * Vec2{3, 1}); // stretched as well
        hand->TurnRightTowards({-4, 3});
        EXPECT_TRUE(Near(hand->ToWorld().x.Normalized(), {-0.8f, 0.6f}));
        hand->TurnUpTowards({3, 4});
        EXPECT_TRUE(Near(hand->ToWorld().y.Normalized(), {0.6f, 0.8f}));
    }
}

TEST_F(PlacementTest, WhatIsMirroredIsNotTurned) {
    for (Vec2 scale : {Vec2{-1, 1}, Vec2{1, -1}, Vec2{-1, -1}}) {
        Ref<Object> room = Object::Create("Room"), board = Object::Create("Board", room), coin = Object::Create("Coin");
        room->SetScale(scale);
        coin->SetParent(board);
        EXPECT_EQ(coin->LocalAngle(), 0);
        // The coin takes the same signs as the room, and they cancel out: -1 * -1 = 1. Mirroring
        // both axes equals a half turn, but it must still show in the scale and not in the angle.
        EXPECT_EQ(coin->Scale(), scale);
        board->SetLocalAngle(10);
        coin->SetAngle(30);
        EXPECT_TRUE(Near(coin->ToWorld().x, Direction(30)));
        EXPECT_EQ(coin->Angle(), 30);
    }
}

TEST_F(PlacementTest, APlaceOnABoardHoldsAtAnySize) {
    Scene(R"({"name": "Board", "at": [7, 3], "Group": {}, "children": [
        {"name": "Tray", "at": [1, 0], "scale": 2, "children": [{"name": "Coin"}]}]})");
    Ref<Object> coin = play.Find("Board/Tray/Coin");
    // At size 0 the world place no longer tells where the coin is on the board, so the board
    // position can't be derived from it.
    for (float size : {1.0f, 0.001f, 0.0f}) {
        play.Find("Board")->SetScale(size);
        coin->SetLocalPosition({1, 1});
        // Through the tray: 1 + 2 * 1 = 3 and 0 + 2 * 1 = 2. The board's own place and size don't
        // count.
        EXPECT_EQ(coin->BoardPosition(), Vec2(3, 2));
        coin->SetBoardPosition({5, -1});
        // The way back: (5 - 1) / 2 = 2 and (-1 - 0) / 2 = -0.5.
        EXPECT_EQ(coin->LocalPosition(), Vec2(2, -0.5f));
        EXPECT_TRUE(Near(coin->BoardToWorld({5, -1}), coin->Position()));
    }
}

} // namespace
