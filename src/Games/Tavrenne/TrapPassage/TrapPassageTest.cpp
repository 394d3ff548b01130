/*
 * Plays the level through the engine's test harness. Begin() opens the puzzle and waits until Liam
 * can be moved. From there a test can set characters and the stone straight onto cells instead of
 * walking them, let CheckAfterMove() respond as after a step, and play on until the expected state
 * comes.
 */
#include "TrapPassage.h"

#include "Harness/EngineTest.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

static Ref<TrapPassageMinigameManager> Passage() { return Play::Find("Board")->Get<TrapPassageMinigameManager>(); }

// Taps a character's arrows one after another. Like a person, it needs a moment for each.
PLAY_STEP("passage-walk", "CHARACTER ARROW...") {
    // Waits at most 200 frames of 0.05, which is 10 seconds, and gives up early when the try is
    // over.
    auto untilItTakesInput = [&] {
        for (int frames = 0; frames < 200 && Passage()->IsCrossing() && !Passage()->TakesInput(); frames++)
            play.Frame(0.05);
    };
    for (const std::string& arrow : words.Part(1)) {
        untilItTakesInput();
        play.Frame(0.1);
        play.Frame(0.1);
        play.Tap(words.at(0) + "/" + arrow);
    }
    untilItTakesInput();
}

class TrapPassageTest : public EngineTest {
protected:
    void Begin() {
        play.RunText("puzzle KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame\nlisten\nuntil Liam/Right active");
        game = Passage();
    }

    void Put(const std::string& name, Cell cell) {
        Play::Find(name)->Get<PlayersManager>()->Init(PlayerStates::WITHOUT_TORCH, cell);
        game->CheckAfterMove();
    }

    // Liam stands with the key one step from the cell that opens the door.
    void BringTheKey() {
        Put("Liam", {1, 7});
        play.RunText("until Liam _State WITH_KEY");
        // Moved without Init(), which Put() would call with WITHOUT_TORCH although he has the key.
        game->m_LiamPlayerManager->SetPlayerGridPos({3, 10});
        game->CheckAfterMove();
    }

    Ref<TrapPassageMinigameManager> game;
};

TEST_F(TrapPassageTest, TheSnakeKeepsItsSpacingAtAnyFrameRate) {
    Begin();
    const std::vector<Ref<SnakeSegmentManager>> snake = Play::Find("Snake")->GetAllBelow<SnakeSegmentManager>();
    ASSERT_EQ(snake.size(), 7);
    for (int frame = 0; frame < 400; frame++) {
        // Frames of 0.1 and 0.007 seconds are mixed. A corner's radius equals the spacing, so the
        // chord there is 2 sin(0.5), about 0.96 of it: a spacing of 0.3 would give 0.288, still
        // within 0.008 of 0.294.
        play.Frame(frame % 3 ? 0.1 : 0.007);
        for (size_t i = 1; i < snake.size(); i++) // in a corner, the chord is a little shorter than the arc
            ASSERT_NEAR(Distance(snake[i - 1]->Owner()->LocalPosition(), snake[i]->Owner()->LocalPosition()), 0.294f, 0.008f);
    }
}

TEST_F(TrapPassageTest, SpikesKillWhoStandsOnThemWhenAKeyIsLeft) {
    Begin();
    game->_StoneManager->Init({5, 4});
    Put("Leela", {5, 8});
    Put("Liam", {3, 7});
    play.RunText("expect Liam/Up inactive");
    // Only with this third piece in place can Liam step up to {2, 7}. AshokAndEle then leaves its
    // cell, and the spikes rise under him.
    Put("AshokAndEle", {1, 9});
    play.RunText("passage-walk Liam Up\npassage-walk AshokAndEle Down\nuntil Liam _State DEAD within 0.1");
}

TEST_F(TrapPassageTest, TheStoneIsLostToTheThirdFireballOrTheSnakeAndComesBackOnAFreeCell) {
    Begin();
    game->_StoneManager->Init({4, 6});
    play.RunText("for ONE_HIT TWO_HIT REMOVED: until Stone _State {} within 6");
    // Liam blocks {4, 4}, so the stone comes back at {4, 5}. Later his step off that cell both
    // frees it and sets off the check.
    Put("Liam", {4, 4});
    play.RunText("expect Stone _State INTACT\nexpect Stone m_CurrentGridPos 4,5");
    game->_StoneManager->Init({4, 8});
    play.RunText("until Stone inactive within 7\npassage-walk Liam Up\nexpect Stone m_CurrentGridPos 4,4");
}

TEST_F(TrapPassageTest, TwoAtTheDoorLeaveInTurnAndASkipPlacesTheThird) {
    Begin();
    BringTheKey();
    // Set without a check, so that the one after Leela is put down finds both at the door.
    game->m_LiamPlayerManager->SetPlayerGridPos({4, 10});
    Put("Leela", {3, 10});
    play.RunText(R"(until Board mPlayersAtGoal 2
        expect Liam m_CurrentGridPos 3,12
        expect Leela m_CurrentGridPos 4,12
        stars 100
        wait 5
        tap Skip
        until AshokAndEle m_CurrentGridPos 4,11 within 3
        expect Liam m_CurrentGridPos 3,12)");
}

TEST_F(TrapPassageTest, ATorchBelowAGolemCanBeTaken) {
    Begin();
    game->m_BlueGolem->Freeze();
    Play::Find("BlueSconce")->SetParent(game->m_BlueGolem->Owner());
    Put("Liam", {1, 5});
    play.RunText("until Liam _State WITH_TORCH within 1");
}

TEST_F(TrapPassageTest, WhoDiesOnTheWayOutDoesNotArrive) {
    Begin();
    BringTheKey();
    play.RunText("tap Liam/Down\nuntil DoorOpened active");
    game->m_LiamPlayerManager->SetStatesOFPlayerWhenSpikesAreOutUnderIt();
    // Three seconds outlast the walk but not the 3.5 before the restart, which would clear both
    // values.
    play.RunText("wait 3\nexpect Liam _State DEAD\nexpect Board mPlayersAtGoal 0");
}

TEST_F(TrapPassageTest, ADeathInTheSlowFirstStepDoesNotSlowTheNextTry) {
    Begin();
    game->ResetGame();
    // Liam is now 0.3 seconds into his walk in. The steps below show that neither that move nor
    // its slow pace carries over.
    play.Wait(0.3);
    game->m_LiamPlayerManager->SetStatesOFPlayerWhenSpikesAreOutUnderIt();
    play.RunText("wait 1\nexpect Liam at Passage@-4.56,0.8");
    play.RunText("until Liam/Right active\ntap Liam/Right\nuntil Liam m_CurrentGridPos 3,2 within 0.5");
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
