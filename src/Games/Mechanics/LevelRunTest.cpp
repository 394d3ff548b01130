/*
 * Plays a board of three levels and checks what wins, resets and skips do to the current level.
 * The puzzle notes each level that is built in laidOut, so a test can compare the whole order of
 * builds, repeats included.
 */
#include "Games/Mechanics/LevelRun.h"

#include "Harness/EngineTest.h"

namespace Trial {

class ThreeLevels : public Puzzle {
public:
    LevelRun levels;
    std::vector<int> laidOut;

private:
    bool SetUp() override {
        return levels.SetUp(this, 3, [this] { laidOut.push_back(levels.Current()); });
    }
    void LayOut() override { levels.LayOut(); }
};
COMPONENT(ThreeLevels)

class LevelRunTest : public EngineTest {
protected:
    void SetUp() override {
        play.RunStep("puzzle Trial-Levels");
        game = world.FindComponent<ThreeLevels>();
    }

    Ref<ThreeLevels> game;
};

TEST_F(LevelRunTest, ALevelCountsOnceAndTheLastCompletes) {
    int pauses = 0;
    game->levels.Win(1, [&] { pauses++; });
    play.Wait(0.9);
    // This comes 0.1 s before the first pause ends. The level is won already, so Current() is
    // still 0 and only one pause may be counted.
    game->levels.Win(1, [&] { pauses++; });
    EXPECT_TRUE(game->IsBusy());
    EXPECT_EQ(game->levels.Current(), 0);
    play.Wait(1.2);
    EXPECT_EQ(pauses, 1);
    game->levels.Win(0);
    EXPECT_EQ(game->laidOut, (std::vector{0, 1, 2}));
    EXPECT_TRUE(game->TakesInput());
    game->levels.Win(1);
    EXPECT_TRUE(game->IsSolved());
}

TEST_F(LevelRunTest, AResetInThePauseKeepsTheWinUntilItStartsOver) {
    game->levels.Win(1);
    game->ResetGame();
    EXPECT_TRUE(game->TakesInput());
    play.Wait(2);
    // Of three levels, 7 becomes the last, index 2, and 0 begins again. Hence the 2 and the 0 at
    // the end of laidOut.
    for (int level : {7, 0}) {
        game->levels.StartOver(level);
        game->ResetGame();
    }
    EXPECT_EQ(game->laidOut, (std::vector{0, 1, 2, 0}));
}

TEST_F(LevelRunTest, ASkipEndsAtTheLastLevel) {
    play.RunText("expect LevelNumber _Text \"1 / 3\"");
    game->Skip();
    play.RunText("expect LevelNumber _Text \"3 / 3\"");
}

} // namespace Trial
