/*
 * Holds a gateway disk through seven frames of 0.1 seconds and expects it to rest at 130 degrees.
 */
#include "Harness/EngineTest.h"

using GatewayTest = Engine::EngineTest;

TEST_F(GatewayTest, OnASlowPhoneADiskFollowsTheFingerAsFastAndStillStopsInItsPlace) {
    play.RunText("chapter DQ/5\ntap Gateway\nsettle\npress Disk0@2.5,0\nmove Disk0@-2.46,0.43");
    for (int frame = 0; frame < 7; frame++)
        play.Frame(0.1);
    play.RunText("expect Disk0 angle 130");
}
