/*
 * Plays a short and a long clip on a bare puzzle and counts the sources that are heard after
 * resets, skips, pauses and closing. Some tests use the puzzle's own list of sounds, others
 * PlaySound, which follows only clips of more than a second. Each count first lets time pass, so
 * the waits within a test add up.
 */
#include "App/Base/GameMessageKeys.h"
#include "Games/Base/Puzzle.h"
#include "Harness/EngineTest.h"

namespace LastingSoundsTests {

class Machine : public Puzzle {
public:
    Ref<SoundClip> FIELD(_Hum);
    Ref<SoundClip> FIELD(_Long);
    Machine() : Puzzle({.pausesUnder = cAnyCover}) {}
};
COMPONENT(Machine)

class LastingSoundsTest : public EngineTest {
protected:
    void SetUp() override {
        Scene(
            R"({ "name": "Board", "Group": {}, "SoundSource": {}, "LastingSoundsTests.Machine": { "_Hum": "kit/sounds/hum.ogg", "_Long": "kit/sounds/lost.ogg" } })");
        machine = play.Find("Board")->Get<Machine>();
    }
    // Show only brings the puzzle to its opening phase. The message opens it fully, and without
    // that a cover wouldn't pause it.
    void Open() {
        machine->Owner()->SetActive(true);
        machine->Show();
        Post(key_MiniGame_Started, std::string());
    }
    // Counts the playing sources of the whole world, not only those of the board.
    int Heard(double after = 0.1) {
        play.Wait(after);
        return std::ranges::count_if(World::Current().FindComponents<SoundSource>(), &SoundSource::IsPlaying);
    }

    Ref<Machine> machine;
};

TEST_F(LastingSoundsTest, AClipPlaysOverItselfAndOneStopEndsAll) {
    machine->sounds.Play(machine->_Hum);
    machine->sounds.Play(machine->_Hum);
    EXPECT_EQ(Heard(), 2);
    machine->sounds.Stop(machine->_Hum);
    EXPECT_EQ(Heard(), 0);
}

TEST_F(LastingSoundsTest, ALoopStartsOnceAlsoOverASinglePlayOfItsClip) {
    machine->sounds.Play(machine->_Hum);
    machine->sounds.Loop(machine->_Hum);
    machine->sounds.Loop(machine->_Hum);
    // After 1.5 seconds the single play has ended, so the one source left is the loop.
    EXPECT_EQ(Heard(1.5), 1);
}

TEST_F(LastingSoundsTest, PlayUnlessPlayingWaitsForTheClipToEnd) {
    machine->sounds.PlayUnlessPlaying(machine->_Hum);
    machine->sounds.PlayUnlessPlaying(machine->_Hum);
    EXPECT_EQ(Heard(), 1);
    EXPECT_EQ(Heard(1.5), 0);
    machine->sounds.PlayUnlessPlaying(machine->_Hum);
    EXPECT_EQ(Heard(), 1);
}

TEST_F(LastingSoundsTest, AResetEndsAllButTheLoops) {
    Open();
    machine->sounds.Loop(machine->_Hum);
    machine->sounds.Play(machine->_Hum);
    EXPECT_EQ(Heard(), 2);
    // The same clip is in the list twice, so the reset has to tell the entries apart by their loop
    // flag.
    machine->ResetGame();
    EXPECT_EQ(Heard(), 1);
}

TEST_F(LastingSoundsTest, ALoopStandsInAPauseAndEndsWithItsPuzzle) {
    const std::map<std::string, std::function<void()>> endings = {
        {"stop", [&] { machine->sounds.Stop(machine->_Hum); }},
        {"skip", [&] { machine->Skip(); }},
        {"close", [&] { machine->OnBack(); }},
        {"switch off", [&] { machine->Owner()->SetActive(false); }},
    };
    // The rounds share one machine and run in the order of the names. Open also undoes the win
    // that a skip leaves behind.
    for (const auto& [name, end] : endings) {
        SCOPED_TRACE(name);
        Open();
        machine->sounds.Loop(machine->_Hum);
        Post(key_WalkthroughStartClose, true);
        EXPECT_EQ(Heard(), 0);
        Post(key_WalkthroughStartClose, false);
        EXPECT_EQ(Heard(1.5), 1);
        end();
        EXPECT_EQ(Heard(), 0);
    }
}

TEST_F(LastingSoundsTest, ALongSoundEndsWithItsMoveAndAShortOneIsHeardOut) {
    const std::map<std::string, std::function<void()>> endings = {
        {"reset", [&] { machine->ResetGame(); }},
        {"skip", [&] { machine->Skip(); }},
        {"close", [&] { machine->OnBack(); }},
    };
    for (const auto& [name, end] : endings) {
        SCOPED_TRACE(name);
        Open();
        // Three ways to be heard: a long clip that PlaySound follows, one on the board's own
        // source, and a short one that nobody follows. Each ending stops the first two, and the
        // third plays out.
        Puzzle::PlaySound(machine->_Long);
        machine->Get<SoundSource>()->PlayOnce(machine->_Long);
        Puzzle::PlaySound(machine->_Hum);
        EXPECT_EQ(Heard(), 3);
        end();
        EXPECT_EQ(Heard(0.4), 1);
        EXPECT_EQ(Heard(1), 0);
    }
}

TEST_F(LastingSoundsTest, ALongSoundStandsInAPause) {
    Open();
    Puzzle::PlaySound(machine->_Long);
    EXPECT_EQ(Heard(), 1);
    Post(key_WalkthroughStartClose, true);
    // The pause outlasts the clip, so the sound after it proves that the clip stood still.
    EXPECT_EQ(Heard(3), 0);
    Post(key_WalkthroughStartClose, false);
    EXPECT_EQ(Heard(1), 1);
    Post(key_WalkthroughStartClose, true);
    // Closing during a pause must drop the paused sound, or the next opening might bring it back.
    machine->OnBack();
    EXPECT_EQ(Heard(), 0);
    Open();
    EXPECT_EQ(Heard(), 0);
}

TEST_F(LastingSoundsTest, TheSoundOfALossOrAWinIsHeardOut) {
    Open();
    Puzzle::PlaySound(machine->_Long);
    // Unlike ResetGame, Restart leaves long sounds alone, so the sound of a defeat goes on over
    // the new layout.
    machine->Restart();
    EXPECT_EQ(Heard(1), 1);
    EXPECT_EQ(Heard(1.5), 0);
    Puzzle::PlaySound(machine->_Long);
    machine->Completed();
    EXPECT_EQ(Heard(), 1);
    // Once the puzzle is solved, OnBack spares the long sounds too.
    machine->OnBack();
    EXPECT_EQ(Heard(1), 1);
}

} // namespace LastingSoundsTests
