/*
 * Tests that an opening which fails for want of a piece doesn't spoil the next one. The puzzle
 * gathers its dials anew in SetUp at each opening, which takes both Show and the posted message.
 */
#include "Games/Mechanics/Stepping.h"

#include "App/Base/GameMessageKeys.h"
#include "Harness/EngineTest.h"

namespace SteppingTests {

class Dial : public SteppingPiece {
    void ShowFace() override {}
};
COMPONENT(Dial)

class Safe : public SteppingPuzzle {
    bool SetUp() override {
        // Dial1 is inactive at first and isn't gathered, which is why the expected error speaks of
        // one piece.
        for (const Ref<Dial>& dial : Owner()->GetAllBelow<Dial>())
            Add(dial, {.target = 1});
        return NeedsRight(2);
    }
};
COMPONENT(Safe)

using SteppingTest = EngineTest;

TEST_F(SteppingTest, ABoardThatLacksAPieceCanBePlayedOnceTheStoryHasAddedIt) {
    Scene(R"({ "name": "Board", "Group": {}, "SteppingTests.Safe": {}, "children": [
        { "name": "Dial0", "SteppingTests.Dial": {} }, { "name": "Dial1", "active": false, "SteppingTests.Dial": {} } ] })");
    Ref<Safe> safe = At<Safe>("Board");
    auto open = [&] {
        safe->Show();
        Post(key_MiniGame_Started, std::string());
    };
    play.ExpectError("needs 2 pieces, and has 1");
    open();
    EXPECT_FALSE(safe->TakesInput());
    safe->OnBack();

    play.Find("Board/Dial1")->SetActive(true);
    open();
    // One right dial doesn't solve it, so the board still takes input until the second has stepped
    // as well.
    safe->StepAndJudge(*At<Dial>("Board/Dial0"), nullptr);
    EXPECT_TRUE(safe->TakesInput());
    safe->StepAndJudge(*At<Dial>("Board/Dial1"), nullptr);
    EXPECT_TRUE(safe->IsSolved());
}

} // namespace SteppingTests
