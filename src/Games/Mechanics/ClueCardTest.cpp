/*
 * Plays a clue card in a small puzzle by script and checks what is shown, hidden or locked along
 * the way. SetUp fills the parts, a test may change some, and Toggle hands them to the card and
 * lets time pass. The waits are matched to the parts' seconds, so the two must change together.
 */
#include "Games/Mechanics/ClueCard.h"

#include "Harness/EngineTest.h"

namespace Trial {

class Note : public Puzzle {
public:
    ClueCard clue;
};
COMPONENT(Note)

class ClueCardTest : public EngineTest {
protected:
    void SetUp() override {
        play.RunStep("puzzle Trial-Note");
        note = world.FindComponent<Note>();
        parts = {.card = Part("Slip"), .popup = Part("Clue"), .target = Part("Reading"), .layer = Part("Dark")};
    }
    Ref<Object> Part(const std::string& name) { return play.Find(name); }
    void Toggle(double thenWait) {
        note->clue.Toggle(note, parts);
        play.Wait(thenWait);
    }

    Ref<Note> note;
    ClueCard::Parts parts;
};

TEST_F(ClueCardTest, ItGrowsOntoItsTargetAndTheBackKeyShrinksIt) {
    using enum ClueCard::Stage;
    std::vector<ClueCard::Stage> stages;
    note->clue.StageChanged.Listen(note, [&](ClueCard::Stage stage) { stages.push_back(stage); });
    Toggle(0.5);
    play.RunText("expect Slip inactive \n expect Dark active \n expect PuzzleBar/Reset inactive");
    EXPECT_FALSE(Pointer::Current().IsSceneBlocked());
    // At 0.5 of 1 second the clue still grows. Had this call been taken, the clue wouldn't lie
    // open at Reading after 1.1 seconds.
    Toggle(0.6); // refused while it moves
    play.RunText("expect Clue at Reading \n expect Clue angle -20 \n expect Clue scale 1");
    // Close returns later than Reset, only once the popup is closed. From then on the back key
    // closes the puzzle itself.
    play.RunText("back \n wait 0.5 \n expect Dark inactive \n expect PuzzleBar/Reset active \n expect PuzzleBar/Close inactive");
    play.RunText("wait 0.6 \n expect Clue inactive \n expect Slip active \n back \n until minigame closed within 3");
    EXPECT_EQ(stages, (std::vector{Growing, Open, Shrinking, Away}));
}

TEST_F(ClueCardTest, AQuickOneGoesToAPlaceAndGetsItsDarkLayerThere) {
    parts.target = nullptr;
    parts.stopsSceneInput = parts.cardStays = true;
    parts.layerComes = ClueCard::Layer::WhenOpen;
    parts.seconds = 0.6f;
    parts.place = {0, -1};
    parts.scale = 2;
    // 0.5 of 0.6 seconds is just before the end and the next wait passes it, so WhenOpen is seen
    // from both sides.
    Toggle(0.5);
    play.RunText("expect Dark inactive \n expect Slip active \n expect not Slip enabled BoxCollider");
    EXPECT_TRUE(Pointer::Current().IsSceneBlocked());
    play.RunText("wait 0.2 \n expect Dark active \n expect Clue scale 2 \n expect Clue angle 0");
    EXPECT_NEAR(Part("Clue")->LocalPosition().y, -1, 0.01);
    EXPECT_FALSE(Pointer::Current().IsSceneBlocked());
    Toggle(0.7);
    play.RunText("expect Clue inactive \n expect Slip enabled BoxCollider");
}

TEST_F(ClueCardTest, PutAwayInMidMoveLeavesNothingRunningOrLocked) {
    parts.stopsSceneInput = true;
    parts.layerComes = ClueCard::Layer::FadesIn;
    Toggle(0.3);
    note->clue.PutAway();
    // The wait outlasts the 0.7 seconds that the move had left, so a tween still running would
    // have changed the scale.
    play.RunText("wait 1 \n expect Clue scale 0 \n expect Dark inactive \n expect PuzzleBar/Close active");
    EXPECT_FALSE(Pointer::Current().IsSceneBlocked());
    Toggle(0);
    EXPECT_LT(Part("Dark")->Get<Drawable>()->_Color.a, 0.1);
    play.Wait(1.1);
    EXPECT_NEAR(Part("Dark")->Get<Drawable>()->_Color.a, 0.7, 0.01);
}

TEST_F(ClueCardTest, AResetHidesAClueThatTheContentLeftShown) {
    parts.start = Part("Reading");
    parts.popup->SetActive(true);
    // No Toggle came before, so Reset has only the parts it is given to work from.
    note->clue.Reset(parts);
    play.RunText("expect Clue inactive \n expect Slip angle -20");
}

} // namespace Trial
