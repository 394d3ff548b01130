/*
 * Tests plays by running short ones against a small scene and looking at what they did or how they
 * failed. Toy counts taps and measures drags in values that a play can read, so the checks are
 * written as steps too. Saver leaves traces in the data folder, which tell a quit app from a
 * killed one. FailureOf sets up the scene before each play and turns an exception into its
 * message, so an empty text means that all steps held.
 */
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Drawing/Screen.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

// Tells plays what the finger did to it.
class Toy : public Component, public PointerClickHandler, public BeginDragHandler, public DragHandler {
public:
    int FIELD(_Value, 0);
    std::vector<int> FIELD(_Code);
    std::string FIELD(_Note);

    // Takes a number and a text, so that calls with quotes, brackets and "#" can show how a word
    // reaches a method.
    void Add(int amount, const std::string& note) {
        _Value += amount;
        _Note = note;
    }
    // A move, a pause, and then it counts.
    void Hop() {
        // The pause begins only when the move is complete, so "settle" must notice work that
        // starts while it waits. The value counts after 1.5 seconds.
        Play(LocalMoveXTo(Owner(), 7, 1, {.complete = [this] { After(0.5, [this] { _Value++; }); }}));
    }
    // Work that "settle" mustn't wait for: a turn without end, a move of 40 seconds, a wait of 30
    // and a repeating call. A test settles within 2 seconds while they all run.
    void Tick() {
        Play(LocalTurnTo(Owner(), 90, 1, {.loops = -1}));
        Play(LocalMoveYTo(Owner(), 1, 40));
        After(30, [this] { _Value = -1; });
        Every(0.1, [] {});
    }
    // Each move is short but starts the next, so there is no moment without one and "settle" has
    // to give up.
    void HopForEver() {
        Play(LocalMoveXTo(Owner(), 7, 1, {.complete = [this] { HopForEver(); }}));
    }
    void Announce() {
        // The 2 seconds lie between the limits in the tests: 2.1 is long enough for the message,
        // and 1 isn't.
        After(2, [] { Post(77, "done", 3); });
    }

private:
    void OnPointerClick(PointerEvent&) override {
        mTaps++;
        // Of the objects on the board, only Bell has a sound.
        if (Ref<SoundSource> sound = Get<SoundSource>())
            sound->Play();
    }
    // Keeps the length of the first movement, which shows that a slide begins with its small step
    // of 25 pixels.
    void OnBeginDrag(PointerEvent& event) override { mFirstStep = event.moved.Length(); }
    void OnDrag(PointerEvent& event) override {
        Vec2 middle = Camera::Main()->WorldToScreen(Owner()->Position());
        // Adds up the turn between the last point and this one, seen from the middle of the
        // object. Because small turns are summed, the total can pass a full circle and reach -400.
        mTurned += ShortestTurn((event.screen - event.moved - middle).Angle(), (event.screen - middle).Angle());
        // One unit is 100 pixels here: Card0 at -6,0 is pressed at 360,540px, and Under at 4,1 at
        // 1360,640px.
        mDragged += event.moved / 100;
    }
    void AppFocus(bool focused) override { _Note = focused ? "here" : "away"; }
    bool IsTapped() const { return mTaps > 0; }

    int mTaps = 0;
    float mFirstStep = 0, mTurned = 0;
    Vec2 mDragged;
    // Shown values aren't fields, but plays can read them by name, even the result of a method
    // such as IsTapped.
    SHOWN(mTaps);
    SHOWN(mFirstStep);
    SHOWN(mTurned);
    SHOWN(mDragged);
    SHOWN(IsTapped);
};
COMPONENT(Toy, Add, Hop, Tick, HopForEver, Announce)

class Saver : public Component {
    // Both methods write when the app quits, and neither may run when it is killed. Destroyed also
    // deletes a file, to show that changes other than writing are kept or left out alike.
    void AppQuitting() override { DataFolder::Current().Write("quitting", "yes"); }
    void Destroyed() override {
        DataFolder::Current().Write("destroyed", "yes");
        DataFolder::Current().Delete("deep/earlier");
    }
};
COMPONENT(Saver)

class PlayTest : public EngineTest {
protected:
    // Lid lies in front of Half and Under. It is 1.5 wide, so the ends of Half, which is 3 wide,
    // stay free, but the small Under is wholly covered. The two objects named Mark make a plain
    // name ambiguous, and the cards have the values 3, 5 and 8 for the filters.
    void Board() {
        Scene(R"({"name": "Board", "Toy": {"_Value": 5, "_Code": [2, 0]}, "children": [
            {"name": "Cards", "children": [
                {"name": "Card0", "at": [-6, 0], "BoxCollider": {"_Size": [2, 2]}, "Toy": 3},
                {"name": "Card1", "at": [-3, 0], "BoxCollider": {"_Size": [2, 2]}, "Toy": 5, "turn": 90, "children": [{"name": "Mark"}]},
                {"name": "Card2", "at": [0, 0], "BoxCollider": {"_Size": [2, 2]}, "Toy": 8, "children": [{"name": "Mark"}]}]},
            {"name": "Half", "at": [4, 0], "BoxCollider": {"_Size": [3, 1]}, "Toy": {}},
            {"name": "Under", "at": [4, 1], "scale": 0.5, "BoxCollider": {"_Size": [1, 1]}, "Toy": {}},
            {"name": "Lid", "at": [4, 0, -1], "BoxCollider": {"_Size": [1.5, 4]}, "Toy": {}},
            {"name": "Bell", "at": [0, 3], "BoxCollider": {"_Size": [1, 1]}, "Toy": {},
             "SoundSource": "gallery/chime.ogg"},
            {"name": "Letter", "at": [-6, 3], "Label": "To <link=a>you</link> or <link=b>Ελένη</link>"}]})");
    }
    void SetUp() override { AddContent("tests/gallery/content"); }

    // Loads the board again for each play, so the steps can count on its first values whatever ran
    // before.
    std::string FailureOf(const std::string& steps) {
        Board();
        try {
            play.RunText(steps);
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    }
};

// Each text is a play of its own and must end without a failure. Together they cover paths,
// gestures, messages, quoting, loops, settling and sounds.
TEST_F(PlayTest, StepsDoWhatTheySay) {
    for (const char* steps : {
             "tap Card0 Cards/*[2] Card*[_Value=3] # three\n expect Card0 mTaps 2\n expect Card2 IsTapped true",
             "tap Cards/*[_Value>3][1]\n expect Card2 mTaps 1",
             "tap Card*[_Value=${Board._Value}]\n expect Card1 mTaps 1\n expect Card1 _Value ${Board._Value}",
             "tap Card${Board._Code[0]}\n expect Card2 mTaps 1",
             "tap Half\n expect Half mTaps 1",
             "tap Under@0,0\n expect Lid mTaps 1",
             "tap Card1@0,3\n expect Card0 mTaps 1",
             "drag Card0 to Letter@Ελένη\n expect Card0 mDragged 1,3 +- 0.5",
             "drag Card2 by 2,-1\n expect Card2 mDragged 2,-1 +- 0.01\n expect Card2 mFirstStep 25 +- 0.1",
             "swipe Card2 down 3\n expect Card2 mDragged 0,-3 +- 0.01",
             "turn Card2 by -400\n expect Card2 mTurned -400 +- 0.1",
             "turn Card2@0.5,0 by 90\n expect Card2 mDragged -0.5,0.5 +- 0.01",
             "call Board Announce\n hold Card0 2.1\n expect message 77 done 3\n expect not message 77",
             "call Board Announce\n expect not message 77\n until message 77 within 2.1",
             "for 1 2 3 1: post {} x\n expect not message 3 then 2\n expect message 2 x then 3 then 1\n expect message 1",
             "post 1\n post 2\n expect not message 1 then 1\n expect message 1 then 2\n expect not message 2",
             R"(call Board Add 0 [1, {"a": "] # \""}] # one word)"
             "\n"
             R"(expect Board _Note "[1, {\"a\": \"] # \\\"\"}]")",
             "call Board Add 2 12\n expect Board _Value 7\n expect Board _Note 12",
             "call Board Add 0 \"a # b\"\n expect Board _Note \"a # b\"\n call Board Add 0 #fff\n expect Board _Note #fff",
             "repeat 3: tap Card0; call Board Add 1 x\n expect Card0 mTaps 3\n expect Board _Value 8",
             "for 0 2 2: tap Card{}; call Board Add {} x\n expect Card2 mTaps 2\n expect Board _Value 9",
             "repeat until Card0 _Value > 20: call Card0 Add ${Card0._Value} x\n expect Card0 _Value 24",
             "call Bell Tick\n call Card0 Hop\n settle within 2\n expect Card0 _Value 4\n expect Card0 at 7,0",
             "expect Card1 angle -270\n expect Under scale 0.5\n expect Half at Lid\n expect Half enabled BoxCollider",
             "tap Bell\n expect sound chime\n expect not sound chime\n tap Bell Card0\n expect not sound chime",
             "focus lost\n expect Board _Note away\n focus gained\n expect Board _Note here",
         })
        EXPECT_EQ(FailureOf(steps), "");
}

// Compares only a part of each message, so its other words may change. Some cases lie just outside
// a tolerance: 91 degrees against 90 with 0.5 allowed, and 3.2 against 3 with 0.1. A missing
// object fails even after "not", so a misspelt name can't make a play pass.
TEST_F(PlayTest, AFailureTellsWhy) {
    for (const auto& [steps, why] : std::vector<std::pair<std::string, std::string>>{
             {"\n\nwait", "line 3: wait: it is written: wait SECONDS"},
             {"wait 1s", "it is written: wait SECONDS"},
             {"release now", "it is written: release"},
             {"drag Card0 via Card1 Card2", "it is written: drag PLACE to PLACE"},
             {"repeat 3 tap Card0", "it is written: repeat COUNT : STEP..."},
             {"expect Card0 visible", "it is written: OBJECT active"},
             {"jump", "there is no such step; these are known: back, call"},
             {"type \"Ana", "a quotation mark is missing"},
             {"type [1, 2", "a bracket is missing"},
             {"tap Under", "Board/Under is covered by Board/Lid"},
             {"tap Letter@me", "Board/Letter has no link \"me\""},
             {"tap Mark", "Mark may be Board/Cards/Card1/Mark or Board/Cards/Card2/Mark"},
             {"tap Card*[_Value=4]", "there is no object"},
             {"tap Card0\nexpect Card0 _Value < 3", "found: 3\n  the last press hit Board/Cards/Card0 at 360,540px"},
             {"expect Card0 _Value 3.2 +- 0.1", "found: 3"},
             {"expect Card1 angle 91", "found: 90"},
             {"expect Card1 at Card2", "found: -3.000,0.000"},
             {"expect not Card0 active", "it doesn't hold"},
             {"expect not Nothing active", "there is no object Nothing"},
             {"expect Board _Code[2] 0", "Board has no _Code[2]"},
             {"expect not sound chyme", "there is no sound chyme"},
             {"until Nothing active within 1", "waited 1 s for it; found: there is no object Nothing"},
             {"call Board Announce\nuntil message 77 within 1", "waited 1 s"},
             {"call Board Add 1", "Add takes 2 values"},
             {"repeat until Board _Value 0: seed 1", "after 1000 rounds; found: 5"},
             {"call Card0 HopForEver\nsettle within 5", "hasn't settled after 5 s: a tween of Toy on Board/Cards/Card0"},
         })
        EXPECT_PRED_FORMAT2(testing::IsSubstring, why, FailureOf(steps)) << steps;
}

TEST_F(PlayTest, BlockedInputIsToldOfAndStandingTimeHangsNothing) {
    Board();
    // While scene input is blocked, nothing is found under the finger, so Under counts as free
    // although Lid covers it. The tap goes through without reaching any Toy.
    Pointer::Current().SetSceneInput(false);
    // With time standing still, the move of Card0 can't end. "wait" and "settle" must return all
    // the same, and "until" must give up with an exception.
    world.SetTimeScale(0);
    play.RunText("call Card0 Hop\n tap Under\n wait 1\n settle\n expect Under mTaps 0");
    EXPECT_PRED_FORMAT2(testing::IsSubstring, "hit nothing at 1360,640px, while scene input was blocked", play.LastTaps());
    EXPECT_THROW(play.RunStep("until Under gone"), std::runtime_error);
}

TEST_F(PlayTest, ItCanBeStoppedInTheMiddleOfADrag) {
    Board();
    // The drag goes 600 pixels: a press, a first step of 25 and 16 steps of about 36, each with a
    // frame. The fifth frame is therefore well inside it.
    play.BeforeEachFrame([frames = 0]() mutable {
        if (++frames == 5)
            throw Play::Stop();
    });
    // Stop comes out as itself and not as a failure of the play, and no release is fed on the way,
    // so the finger is still down.
    EXPECT_THROW(play.RunText("repeat 2: drag Card0 to Card2"), Play::Stop);
    EXPECT_TRUE(Pointer::Current().IsPressed());
    EXPECT_TRUE(play.Holds("Card0 mDragged 0.8,0 +- 0.3"));

    play.RunText("move Card1\n release");
    // The press and the later move to Card1 are the two touches. The slide that was stopped never
    // got as far as recording itself, and a release records nothing.
    ASSERT_EQ(play.Touches().size(), 2u);
    EXPECT_EQ(play.Touches()[0].aimedAt, play.Find("Card0"));
    EXPECT_EQ(play.Touches()[1].aimedAt, play.Find("Card1"));
}

TEST_F(PlayTest, AQuitAppSavesAndAKilledOneDoesNot) {
    // Runs the same steps for both endings, so that the checks below differ only by isKilled.
    for (bool isKilled : {true, false}) {
        Scene(R"({"name": "App", "Saver": {}})");
        DataFolder::Current().Write("deep/earlier", "yes");
        Preferences::Current().Set("late", 1);
        play.RunText("screen 800 600\n clock to 2030-01-01T00:00:00Z\n clock by 2 days");
        // Set right before the end with no step between, so this value is kept only if quitting
        // saves it.
        Preferences::Current().Set("late", 2);
        play.RunStep(isKilled ? "kill" : "quit");

        // Either way, the old world is gone and the play goes on in an empty one.
        EXPECT_TRUE(world.Roots().empty());
        EXPECT_EQ(DataFolder::Current().Read("deep/earlier").has_value(), isKilled);
        EXPECT_EQ(DataFolder::Current().Read("quitting").has_value(), !isKilled);
        EXPECT_EQ(DataFolder::Current().Read("destroyed").has_value(), !isKilled);
        EXPECT_EQ(Preferences::Current().Int("late", 0) == 2, !isKilled);
        // The size of the screen and the clock belong to the device, so they outlast both endings.
        // The clock stands on the third day, 2 days after the one it was set to.
        EXPECT_EQ(Screen::Current().Size(), (Vec2{800, 600}));
        EXPECT_EQ(WallClock::Current().Now(), std::chrono::sys_days(std::chrono::year(2030) / 1 / 3));
        // Shows that messages still reach the play in the new world.
        play.RunText("post 5\n expect message 5");
    }
}

} // namespace
