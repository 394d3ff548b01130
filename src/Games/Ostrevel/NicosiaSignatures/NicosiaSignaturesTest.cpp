/*
 * Runs the spot methods of the signature manager on a board with ten circles on each side. The
 * board has no pages of words, as these methods don't use them.
 */
#include "Harness/EngineTest.h"

using NicosiaSignaturesTest = Engine::EngineTest;

TEST_F(NicosiaSignaturesTest, TheTenthSpotOfAPictureCompletes) {
    Scene(R"({ "name": "Board", "Group": {}, "com.quarrow.ozc.nicosiasignaturepuzzle.NicosiaSignatureManager": {
            "_DifferenceText": "./Text", "RemainingText": "./Text", "InteractionText": "./End",
            "greenCircleLeft": "./Left{0..9}", "greenCircleRight": "./Right{0..9}" },
        "children": [{ "name": "Text", "Label": "" }, { "name": "End", "Label": "" },
            { "repeat": 10, "name": "Left{i}", "active": false, "SpriteRenderer": "tick" },
            { "repeat": 10, "name": "Right{i}", "active": false, "SpriteRenderer": "tick" }] })");
    // Spot -1 is ignored, and 3 and 13 count once, so ten becomes nine. After the reset spot 3 and
    // eight others make nine without a message, and spot 9 completes. The colour is checked after
    // a reset because the circle stays active and only its alpha drops to 0. Spot 1 changes
    // nothing at the end, since FinishPuzzle has already marked it as found.
    play.RunText(R"(call Board ResetPuzzle
        expect Text _Text "10 words left"
        call Board CheckForCorrectSpots -1
        call Board CheckForCorrectSpots 3
        call Board CheckForCorrectSpots 13
        expect Text _Text "9 words left"
        expect Right3 active
        expect Right4 inactive
        call Board ResetPuzzle
        settle
        expect Right3 _Color #ffffff00
        call Board CheckForCorrectSpots 3
        for 0 1 2 4 5 6 7 8: call Board CheckForCorrectSpots {}
        expect not message 15012
        call Board CheckForCorrectSpots 9
        expect message 15012 Nicosia-SignaturePuzzle
        expect End _Text "Level Complete"
        call Board ResetPuzzle
        call Board FinishPuzzle
        expect Text _Text "0 words left"
        call Board CheckForCorrectSpots 1
        expect Text _Text "0 words left")");
}
