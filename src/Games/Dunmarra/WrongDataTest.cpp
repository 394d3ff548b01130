/*
 * Checks that boards with wrong settings log an error and take no input. Each row of cFaults names
 * a board and the fields that spoil it; the test lays them over the board's template, expects the
 * error and then starts the puzzle.
 */
#include "App/Base/GameMessageKeys.h"
#include "Games/Base/Puzzle.h"
#include "Harness/EngineTest.h"

namespace {

struct Fault {
    // The fields are the inside of a JSON object, without its braces, since the test adds them.
    const char *board, *entryClass, *fields, *error;
};

// The errors follow from the values. In Toolbox the 10 stands at index 2, hence wheel 2. In Ropes
// the 5 comes twice and the 6 is missing. Gear{5..1} lists the gears backwards, so Gear5 stands
// first, where the id 1 is due.
const Fault cFaults[] = {
    {"AccessCard", "Quarrow.DQ.DQ_CH1_SC3_PZ6_Accesscard_Puzzle.AccessCardPuzzleManager",
     R"("_JsonDataFile": "off-the-grid.json", "_MaxLevel": 2)", "level 1 in _JsonDataFile breaks off or leaves the grid"},
    {"CoffeeMachine", "com.quarrow.ch1.coffeemachinepuzzle.CoffeeMachineManager", R"("machineButtonAnswerTypes": ["ESPRESSO"])",
     "need three entries"},
    {"Piano", "com.quarrow.dq.piano.PuzzleManager", R"("answerKeys": [])", "needs a melody"},
    {"HexagonSwap", "com.quarrow.dq.VisionPuzzleSwap.VisionPuzzleSwapManager",
     R"("pieceDict": { "pieceData": [{ "solnIndex": 1 }, { "solnIndex": 1 }] })", "one that belongs there"},
    {"Toolbox", "com.quarrow.dq.ToolboxPuzzle.ToolboxPuzzleManager", R"("solutionSequence": [1, 2, 10, 3])", "wheel 2"},
    {"StairsGate", "com.quarrow.dq.StairsGatePuzzle.StairsGatePuzzleManager", R"("latchCount": 5)", "latch 3"},
    {"Ropes", "com.quarrow.dq.RopePuzzle.RopePuzzleManager", R"("ropePullOrder": [0, 1, 2, 3, 4, 5, 5])", "7 ropes once"},
    {"FortuneCards", "com.quarrow.dq.CardPuzzle.CardPuzzleManager", R"("incorrectMoveLimit": 4)", "failureMessages"},
    {"GiftBoxes", "Quarrow.DQ.Puzzles.DQ_CH3_SC2_PZ6_Gift_Box_Puzzle.GiftBoxPuzzleManager",
     R"("giftBoxPuzzleBoxHandlers": "./Box0")", "one thing more"},
    {"GearTower", "Quarrow.DQ.Puzzles.CH2_SC3_PZ7_Trunk_Box_Puzzle.TrunkBoxPuzzleManager",
     R"("mGearScriptsArray": ["./Box/Gear{5..1}"])", "Gear5 needs the mGearID 1"},
    {"Cupboard", "quarrow.dunmarra.puzzle_ch2.cupboard.CupboardPuzzle", R"("animationDelaytime": [1, 1, 1])",
     "animationDelaytime 4"},
    {"RingDrawer", "Quarrow.DQ.Puzzles.CH3_SC2_PZ8_Drawer_Puzzle.DrawerPuzzleManager",
     R"("mDials": ["./Lock/Centre", "./Lock/Ring{3..1}"])", "Ring3 needs the mDialIndex 1"},
    {"TornPicture", "com.quarrow.dq.ColorPuzzle.ColorPuzzleManager", R"("levelFlipStates": ["./Leaf{0..2}"])", "four frames"},
};

struct WrongDataTest : EngineTest, testing::WithParamInterface<Fault> {};

TEST_P(WrongDataTest, IsLoggedAndTheBoardTakesNoInput) {
    const Fault& fault = GetParam();
    Scene(fmt::format(R"({{ "template": "puzzles/Dunmarra/{}/board.json", "active": true, "{}": {{ {} }} }})", fault.board,
                      fault.entryClass, fault.fields));
    play.ExpectError(fault.error);
    Ref<Puzzle> puzzle = world.FindComponent<Puzzle>();
    // Shown and started like a playable board, so that the false below doesn't just come from a
    // puzzle that wasn't started.
    puzzle->Show();
    Post(key_MiniGame_Started, puzzle->pId());
    EXPECT_FALSE(puzzle->TakesInput());
}

// The board's name becomes part of the test's name, so it has to be unique among the rows and made
// of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Dunmarra, WrongDataTest, testing::ValuesIn(cFaults), [](auto& row) { return row.param.board; });

} // namespace
