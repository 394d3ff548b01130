/*
 * Checks that wrong taps reported through the two bound methods cost time but no health.
 */
#include "CompassFight.h"

#include "Harness/EngineTest.h"

namespace quarrow::ch3::fighting_minigame {

using CompassFightTest = EngineTest;

TEST_F(CompassFightTest, TheWrongTapsOfControlsCostTimeButNotTheRound) {
    play.RunText("puzzle DQ_CH3_SC1_PZ4_Fighting_MiniGame \n until Board TakesTaps true");
    world.FindComponent<FightingMinigameManager>()->WomanNotAttackonClickWrongSymbol(play.Find("Layout1/Symbol0")->Get<Symbol>());
    // Uncovering and covering take half a second each, hence the limit of 1.2. The second miss in
    // a row brings the penalty, whose bar shrinks for half a second.
    play.RunText(R"(expect sound wrong
                    until Board TakesTaps true within 1.2
                    call Board WrongTapped
                    expect Time _Color red
                    until Board TakesTaps true within 0.6
                    expect Doz Health 100)");
}

} // namespace quarrow::ch3::fighting_minigame
