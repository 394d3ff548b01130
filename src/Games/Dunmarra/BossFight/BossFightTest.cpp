/*
 * Plays the fight with presses and drags like a player's. One step catches balls and another draws
 * the symbol; both read the manager, the net and the balls to decide where the finger goes. The
 * tests then check where the balls arrive and in which order the symbols are asked for.
 */
#include "Harness/EngineTest.h"
#include "Net.h"
#include "Projectiles.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

static Ref<BossMinigameManager> Fight() { return Play::Find("Board")->Get<BossMinigameManager>(); }

// Until all nodes are lit, the finger follows the nearest ball as a person would: where it was a quarter of a second ago.
PLAY_STEP("boss-catch") {
    Ref<BossMinigameManager> fight = Fight();
    Ref<DragOnNet> net = fight->mNetDragScript;
    play.Until([&] { return fight->WantsProjectiles(); }, "the balls");
    play.Press(net->Owner()->Position());
    while (!net->HaveAllProjectilesBeenCollected()) {
        if (fight->IsAnaBeaten())
            FailPlay("Ana has lost");
        // Balls are children of the manager and go when they arrive, so child 0 is the one longest
        // in flight. With none in flight, the finger stays on the net.
        Ref<Object> ball = fight->mProjectileManager->Owner()->Child(0);
        const Vec2 seen = ball ? ball->Position() : net->Owner()->Position();
        play.Wait(0.25);
        play.MoveTo(seen);
    }
    play.Release();
}

// Draws the symbol that is seen on Doc's chest. Like a person's, the finger passes a little below the nodes.
PLAY_STEP("boss-draw", "forwards | backwards") {
    Ref<DragOnNet> net = Fight()->mNetDragScript;
    play.Until([&] { return net->TakesStrokes(); }, "a symbol");
    auto symbol = std::ranges::find_if(net->mPatternsOnChest, &Object::IsActive) - net->mPatternsOnChest.begin();
    std::vector<Play::Place> way;
    for (int node : Fight()->mMinigameData->_SolutionsForLevels.at(symbol)._Sol)
        way.push_back(net->mNodesOnNet[node]->Position() - Vec2{0, 0.28f});
    if (words.at(0) == "backwards")
        std::ranges::reverse(way);
    play.Drag(way);
}

using BossFightTest = EngineTest;

TEST_F(BossFightTest, BallsArriveInTheRectangleAndNeverTwiceInOneThird) {
    play.RunText("puzzle DQ_CH8_SC4_PZ7_Boss_MiniGame");
    const Box area = Fight()->mMinigameData->PlayRectangle().Widened(0.05f);
    // The last zone starts at 0 in the manager too, so even the first ball must not arrive in the
    // left third.
    std::vector<int> thirds = {0};
    for (int thrown = 0; thrown < 7; thrown++) { // Ana outlasts so many
        play.RunText("until Balls/*[0] active");
        Ref<Object> ball = Play::Find("Balls/*[0]");
        Vec2 last;
        for (; ball; play.Frame(0.005))
            last = ball->LocalPosition();
        EXPECT_TRUE(area.Contains(last));
        thirds.push_back(static_cast<int>(3 * (last.x - area.min.x) / area.Size().x));
    }
    EXPECT_EQ(std::ranges::adjacent_find(thirds), thirds.end());
}

TEST_F(BossFightTest, TheSymbolsOfAGradeGoRound) {
    // Four hearts let three wrong strokes pass before a slash. The turn runs 0, 1, 2, 3, and in a
    // grade of three symbols turn 3 asks for the first again.
    play.RunText("puzzle DQ_CH8_SC4_PZ7_Boss_MiniGame with Hall/Net._Hearts [\"Timer/Hearts/Heart{0..2}\", "
                 "\"Timer/Hearts/Spent0\"]\nboss-catch");
    std::vector<int> asked;
    for (int stroke = 0; stroke < 4; stroke++) {
        play.RunText("until Net TakesStrokes true");
        asked.push_back(Fight()->CurrentSymbol());
        // Two nodes are the fewest that end the drawing. A shorter stroke would be cleared, and
        // the same symbol would stay.
        play.RunText("drag Node0@0,0 to Node1@0,0");
    }
    EXPECT_EQ(std::set(asked.begin(), asked.end()), (std::set{8, 9, 10}));
    EXPECT_EQ(asked[3], asked[0]);
}

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
