/*
 * Checks what a reset, a skip and a close do to clips that are running on a puzzle's board. The
 * fixture builds a board from JSON, opens it and starts an Animator clip and a Skeleton clip, each
 * of which calls Bang after 1 second. The tests begin half a second into both, act on the puzzle,
 * and then read angles and count bangs to see whether the clips were rewound, stopped or
 * continued.
 */
#include "App/Base/GameMessageKeys.h"
#include "Games/Base/Puzzle.h"
#include "Harness/EngineTest.h"

namespace PuzzleClipsTests {

class Yard : public Puzzle {
public:
    void Bang() { bangs++; }
    int bangs = 0;
    std::string found;

private:
    bool SetUp() override {
        LayOut();
        return true;
    }
    // An opening runs this twice, from SetUp and as a hook, and then calls Opened by itself: three
    // entries in found. A reset adds one.
    void LayOut() override {
        RestoreLook();
        Opened();
    }
    void Opened() override { found += Owner()->Child("Cart")->IsActive() ? "cart " : "nothing "; }
};
COMPONENT(Yard, Bang)

// A gate and a guard, each half way through a clip that would end in a bang.
class PuzzleClipsTest : public EngineTest {
protected:
    void SetUp() override {
        Scene(R"({ "name": "Board", "Group": {}, "PuzzleClipsTests.Yard": {},
            "Animator": { "_FromAny": { "to": "Open", "when": "open" }, "_States": [
                { "name": "Empty", "clip": { "tracks": { "Cart": { "active": [[0, false], [0.3, false]] } } },
                  "next": { "to": "Shut", "after": 1 } },
                { "name": "Shut", "clip": { "tracks": { "Cart": { "active": [[0, true]] } } } },
                { "name": "Open", "clip": { "tracks": { "Gate": { "turn": [[0, 0], [1, 90]] } }, "events": [[1, "-> Bang"]] } }] },
            "children": [
                { "name": "Gate", "turn": 5 }, { "name": "Cart" },
                { "name": "Guard", "Skeleton": { "_Animation": "idle", "_Animations": { "idle": { "length": 9 },
                    "strike": { "tracks": { ".": { "turn": [[0, 0], [1, 90]] } }, "events": [[1, ".. -> Bang"]] } } } },
                { "name": "Cat", "Skeleton": { "_Animation": "idle", "_Animations": { "idle": { "length": 9 } } } },
                { "name": "Dog", "active": false, "Skeleton": { "_Animation": "idle", "_Animations": { "idle": { "length": 9 } } } }
            ] })");
        yard = At<Yard>("Board");
        guard = At<Skeleton>("Board/Guard");
        yard->Show();
        // No host opens this board, so the test itself reports its full size. Until then the
        // board's clock stands still.
        Post(key_MiniGame_Started, std::string());
        yard->Get<Animator>()->SetTrigger("open");
        guard->Set("strike");
        // A second strike waits behind the first, so a reset or a skip has to drop the queue too.
        guard->Queue("strike");
        play.Wait(0.5);
    }

    void ExpectSceneryToGoOn() {
        EXPECT_EQ(At<Skeleton>("Board/Cat")->Current(), "idle");
        yard->Owner()->Child("Dog")->SetActive(true);
        EXPECT_EQ(At<Skeleton>("Board/Dog")->Current(), "idle");
    }

    Ref<Yard> yard;
    Ref<Skeleton> guard;
};

TEST_F(PuzzleClipsTest, AResetRewindsThem) {
    yard->ResetGame();
    play.Wait(3);
    EXPECT_EQ(yard->bangs, 0);
    EXPECT_EQ(play.Find("Board/Gate")->Angle(), 5);
    EXPECT_EQ(guard->Owner()->Angle(), 0);
    EXPECT_EQ(guard->Current(), "idle");
    ExpectSceneryToGoOn();

    yard->Get<Animator>()->SetTrigger("open");
    guard->Set("strike");
    play.Wait(3);
    EXPECT_EQ(yard->bangs, 2);
}

TEST_F(PuzzleClipsTest, ThePuzzleFindsWhatTheyShowOnlyLater) {
    EXPECT_EQ(yard->found, "cart cart cart ");
    yard->ResetGame();
    EXPECT_EQ(yard->found, "cart cart cart cart ");
    play.Frame();
    // Empty hides the cart only when the Animator advances, so LayOut still found it. Its keys end
    // at 0.3 seconds, and the wait of 0.5 reaches Shut.
    EXPECT_FALSE(play.Find("Board/Cart")->IsActive());
    play.Wait(0.5);
    EXPECT_TRUE(play.Find("Board/Cart")->IsActive());
    yard->ResetGame();
    yard->Skip();
    EXPECT_TRUE(play.Find("Board/Cart")->IsActive()) << "the solved board shows it at once";
}

TEST_F(PuzzleClipsTest, ASkipStopsThemWhereTheyStand) {
    yard->Skip();
    play.Wait(3);
    EXPECT_EQ(yard->bangs, 0);
    // Half of the 90 degrees. The tolerance of 2 degrees is about 0.02 seconds of the clip.
    EXPECT_NEAR(play.Find("Board/Gate")->Angle(), 45, 2);
    EXPECT_NEAR(guard->Owner()->Angle(), 45, 2);
    ExpectSceneryToGoOn();
}

TEST_F(PuzzleClipsTest, TheyGoOnAfterAClose) {
    yard->OnBack();
    yard->Owner()->SetActive(false);
    play.Wait(3);
    yard->Owner()->SetActive(true);
    yard->Show();
    EXPECT_NEAR(play.Find("Board/Gate")->Angle(), 45, 2);
    Post(key_MiniGame_Started, std::string());
    // 0.5 + 0.6 = 1.1 seconds, just past both events. The 3 seconds while it was closed don't
    // count.
    play.Wait(0.6);
    EXPECT_EQ(yard->bangs, 2);
}

} // namespace PuzzleClipsTests
