/*
 * Checks which states a StateController raises when its host shows, resets, skips and reopens the
 * puzzle, and when a skip counts as solved. One puzzle changes the rules and the other keeps the
 * defaults, and a listener on OnStateChange observes them.
 */
#include "Games/Base/StateController.h"

#include "App/Base/GameMessageKeys.h"
#include "Harness/EngineTest.h"

namespace StateTrial {

// Without PAUSE and RESUME here, RaisePause does nothing, so OnBack and the second opening add no
// such states to the list.
enum class State { INIT, READY, RESET_PRESSED, RESET, RESTART, SKIP, COMPLETED };
using enum State;

class Unusual : public StateController<State> {
public:
    Unusual()
        : StateController(
              {.skipCompletes = false},
              {.first = {INIT, READY}, .firstAtFullSize = true, .reset = {RESET_PRESSED, RESET}, .replay = {RESTART}}) {}
};
COMPONENT(Unusual)

class Usual : public StateController<State> {};
COMPONENT(Usual)

using StateControllerTest = EngineTest;

TEST_F(StateControllerTest, ItsRulesSayWhichStatesTheHostsCallsBecome) {
    Scene(R"({ "name": "Board", "Group": {}, "StateTrial.Unusual": {} })");
    Ref<Unusual> game = world.FindComponent<Unusual>();
    std::vector<State> heard;
    game->OnStateChange.Listen(game, [&](State state) { heard.push_back(state); });

    // With firstAtFullSize, LayOut raises nothing yet. INIT and READY wait for the message that
    // the game has started.
    game->Show();
    EXPECT_TRUE(heard.empty());
    Post(key_MiniGame_Started, std::string());
    game->ResetGame();
    game->Skip();
    EXPECT_FALSE(game->IsSolved());
    game->Raise(COMPLETED);
    EXPECT_TRUE(game->IsSolved());
    game->OnBack();
    game->Show();
    Post(key_MiniGame_Started, std::string());
    EXPECT_EQ(heard, (std::vector{INIT, READY, RESET_PRESSED, RESET, SKIP, COMPLETED, RESTART}));
}

// A part may restore the look of the whole board, and would take the sign of the win away.
TEST_F(StateControllerTest, ASkipSolvesThePuzzleWhenAllPartsHaveHeardIt) {
    Scene(R"({ "name": "Board", "Group": {}, "StateTrial.Usual": {} })");
    Ref<Usual> game = world.FindComponent<Usual>();
    game->Show();
    Post(key_MiniGame_Started, std::string());
    // It listens only after the opening, so INIT is not among the states it checks. Solving before
    // SKIP is raised would fail here.
    game->OnStateChange.Listen(game, [&](State) { EXPECT_FALSE(game->IsSolved()); });
    game->Skip();
    EXPECT_TRUE(game->IsSolved());
}

} // namespace StateTrial
