/*
 * Plays a strict lesson through scripted swipes after changing the loaded data in place, then
 * questions the data check directly.
 */
#include "Dustbin.h"

#include "Harness/EngineTest.h"

namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game {

using DustbinTest = EngineTest;

TEST_F(DustbinTest, AStrictLessonOfTwoPassesFailsAndOnlyItsFirstPassIsShortened) {
    play.RunStep("puzzle DQ_CH1_SC2_PZ2_Dustbin_Mini_Game");
    Ref<DustbinPuzzleManager> game = world.FindComponent<DustbinPuzzleManager>();
    game->_CanResetWhileLearning = false;
    game->_PuzzleDatabase->_MemorizeLevelData[0]._RepeatingValue = 2;
    // Four swipes finish the short pass and seven of the next eight follow, so the lesson ends
    // only with the last left. Each wait of 0.6 outlasts the 0.5 seconds of an item's flight and
    // fade.
    play.RunText(R"(swipe Area down
                    until Again active within 0.3
                    settle
                    tap Again
                    for up right down left up up right right down down left: swipe Area {}; wait 0.6
                    expect Board mIsLearning true
                    swipe Area left
                    until Board mIsLearning false within 0.6)");

    game->_PuzzleDatabase->_MemorizeLevelData[0]._RepeatingValue = 4; // there are data for three
    EXPECT_FALSE(game->_PuzzleDatabase->CoversEveryLesson());
}

} // namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game
