/*
 * Folds the question ids of the board down to four values, one fewer than SetUp needs, and expects
 * the error to be logged and the game not to open.
 */
#include "TruthGame.h"

#include "Harness/EngineTest.h"

namespace com::quarrow::dq::truthMiniGame {

using TruthGameTest = EngineTest;

TEST_F(TruthGameTest, TooFewDifferentQuestionsAreLoggedAndNoneIsAsked) {
    Scene(R"({ "template": "puzzles/Dunmarra/TruthGame/board.json", "active": true })");
    Ref<TruthMiniQuestionManager> game = world.FindComponent<TruthMiniQuestionManager>();
    for (Question& question : game->Questions)
        question.questionId %= 4;
    game->Show();
    play.RunStep("expect error \"Questions has 4 different ids\"");
    EXPECT_FALSE(game->IsOpening());
}

} // namespace com::quarrow::dq::truthMiniGame
