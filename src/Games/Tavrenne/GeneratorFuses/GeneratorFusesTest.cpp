/*
 * Checks that the shown volts keep up with the needle when frames are long.
 */
#include "GeneratorFuses.h"

#include "Harness/EngineTest.h"

using GeneratorFusesTest = EngineTest;

TEST_F(GeneratorFusesTest, OnASlowPhoneTheNumberIsThereWithTheNeedle) {
    play.RunText("puzzle KH2_CH3_SC1_PZ2_Generator_Fuse_Puzzle\nswipe Row2/Fuse right");
    // Counting one volt in each of these twelve frames would reach 12, not 17.
    for (int frame = 0; frame < 12; frame++)
        play.Frame(0.1);
    play.RunText("expect Right/Volts _Text 17");
}
