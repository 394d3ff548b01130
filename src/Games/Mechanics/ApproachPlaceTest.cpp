/*
 * Checks that the move pauses with its group, reaches the exact place in spite of rounding, and
 * also ends there when it is stopped early.
 */
#include "Games/Mechanics/ApproachPlace.h"

#include "Engine/Core/Time/Group.h"
#include "Harness/EngineTest.h"

using ApproachPlaceTest = EngineTest;

TEST_F(ApproachPlaceTest, ItStandsWithItsBoardAndArrivesAlsoFarFromTheOrigin) {
    Scene(R"({ "name": "Board", "Group": {}, "children": [{ "name": "Tile", "at": [400, 0] }] })");
    Ref<Group> board = At<Group>("Board");
    Ref<Object> tile = play.Find("Board/Tile");
    // The expected 419 fits frames of 1/60 second: each covers 6 / 60 = 0.1 of the way, so 100
    // left becomes 90, then 81.
    RoutineTicket move = board->Schedule(ApproachPlace(tile, {500, 0}, 6, 1e-5f));
    play.Frame();
    play.Frame();
    board->HoldGroup(true);
    play.Wait(1);
    EXPECT_NEAR(tile->LocalPosition().x, 419, 0.01f); // twice a tenth of what was left
    board->HoldGroup(false);
    play.Wait(3);
    EXPECT_FALSE(move.IsRunning());
    EXPECT_EQ(tile->LocalPosition(), Vec2(500, 0));
    move = board->Schedule(ApproachPlace(tile, {400, 0}, 6, 1e-5f));
    play.Frame();
    move.Stop();
    EXPECT_EQ(tile->LocalPosition(), Vec2(400, 0)) << "a skip leaves it half-way";
}
