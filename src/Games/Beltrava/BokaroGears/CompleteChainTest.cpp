/*
 * Sends four parts round a square and checks their places at two moments.
 */
#include "BokaroGears.h"

#include "Harness/EngineTest.h"

using CompleteChainTest = EngineTest;

// Nothing on the board starts it: it is there for a story or a clip.
TEST_F(CompleteChainTest, ThePartsFollowEachOtherRoundTheLoop) {
    Scene(
        R"({ "name": "Loop", "CompleteChain": { "m_ChainParts": ["./A", "./B", "./C", "./D"], "m_RotateDuration": 4, "delay": 1 },
        "namespace": "com.Quarrow.bx.BokaroGearPuzzle", "children": [
        { "name": "A" }, { "name": "B", "at": [2, 0] }, { "name": "C", "at": [2, 2] }, { "name": "D", "at": [0, 2] } ] })");
    // The loop is 8 units long and takes 4 seconds. After 1.5 seconds A has gone 3 units, to (2,
    // 1). B starts at A's place one second later and has gone 1 unit, to (1, 0).
    play.RunText("call Loop Startt \n wait 1.5");
    EXPECT_NEAR(play.Find("Loop/A")->Position().y, 1, 0.1);
    EXPECT_NEAR(play.Find("Loop/B")->Position().x, 1, 0.1);
    // At 5 seconds A is 2 units into its second round, at (2, 0), and D, which started at 3, has
    // gone 4 units, to (2, 2).
    play.RunText("wait 3.5");
    EXPECT_NEAR(play.Find("Loop/A")->Position().x, 2, 0.1);
    EXPECT_NEAR(play.Find("Loop/D")->Position().x, 2, 0.1);
}
