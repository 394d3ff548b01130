/*
 * Checks that the painting puzzle can be finished by activating a bulb that was missing.
 */
#include "Harness/EngineTest.h"

using BayBreezePaintingTest = Engine::EngineTest;

TEST_F(BayBreezePaintingTest, ABulbThatThePlayerHasYetToFindCountsOnceItIsPutIn) {
    play.RunText(R"(
        puzzle Bay-Breeze-Ct-PainntingPuzzle with Bulb5.active false Bulb5.initClickCount 2
        expect Painting/Leaves _Sprite puzzles/Ostrevel/BayBreezePainting/leaves.svg
        tap Bulb0 Bulb0 Bulb0 Bulb1 Bulb1 Bulb1 Bulb2 Bulb2 Bulb2 Bulb3 Bulb3 Bulb4 Bulb4 Bulb4 Bulb4
        settle
        expect running)");
    // No tap follows: Bulb5 already starts on its right colour, so its Started has to find the
    // win.
    play.Find("Bulb5")->SetActive(true);
    play.RunText(R"(
        until solved within 1
        expect Painting/Leaves _Sprite puzzles/Ostrevel/BayBreezePainting/leaves.svg:yellow)");
}
