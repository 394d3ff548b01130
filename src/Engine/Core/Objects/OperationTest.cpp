/*
 * Checks wired calls by what they leave in one shared text. The operations of Door append a word
 * or two to it, a scene in JSON wires them to events, and opening a door raises the event.
 * Comparing the whole text checks the target, the arguments and the order at once. Expected errors
 * are announced before the step that causes them.
 */
#include "Harness/EngineTest.h"

#include <fmt/format.h>

using namespace Engine;

namespace {

enum class Mood { Calm, Angry };

// Has operations with different kinds of parameters: numbers, an enum, references, an optional
// value and several at once.
class Door : public Component {
public:
    Event<> FIELD(_OnOpened);
    Event<int, std::string> FIELD(_OnKnocked);

    void Open() {
        // Written before the event is raised, so a door's own name comes before what its wires
        // add.
        sSaid += Owner()->Name() + " opens ";
        _OnOpened.Raise();
    }
    void SetState(int state) { sSaid += "state " + std::to_string(state) + " "; }
    void SetMood(Mood mood) { sSaid += mood == Mood::Angry ? "angry " : "calm "; }
    // Parameter types are compared without const and reference, so this fits the values of
    // _OnKnocked.
    void Hear(int times, const std::string& who) { sSaid += who + std::to_string(times) + " "; }
    void PointAt(Ref<Object> other) { sSaid += "at " + other->Name() + " "; }
    void Ring(std::optional<int> times) { sSaid += times ? std::to_string(*times) + " rings " : "a ring "; }
    void Guide(int times, Ref<Object> to, const std::string& say, Vec2 at) {
        sSaid += fmt::format("{} {} {} {} ", times, to->Name(), say, at.y);
    }
    // Missing from the COMPONENT list below, so a wire to it has to fail.
    void Secret() {}

    static inline std::string sSaid;
    // Empties the text too, so each check sees only what was said since the last one.
    static std::string Said() { return std::exchange(sSaid, ""); }
};
COMPONENT(Door, Open, SetState, SetMood, Hear, PointAt, Ring, Guide)

class Gate : public Door {
public:
    // Hides the one of Door, which isn't virtual. The word "gate" shows which of the two was
    // found.
    void SetState(int) { sSaid += "gate "; }
};
COMPONENT(Gate, SetState)

class Portal : public Gate {};
COMPONENT(Portal)

using OperationTest = EngineTest;

// Portal lists no operations itself: SetMood comes from Door, two classes up, and SetState from
// Gate, which is nearer.
TEST_F(OperationTest, AClassOffersTheOperationsOfItsBasesTheNearestFirst) {
    Scene(R"json({"name": "Way", "Portal": {"_OnOpened": ["-> SetMood(Angry)", "-> SetState(1)"]}})json");
    At<Portal>("Way")->Open();
    EXPECT_EQ(Door::Said(), "Way opens angry gate ");
}

TEST_F(OperationTest, AnOptionalArgumentMayBeLeftOut) {
    // The second wire has no brackets and the event carries no values, so Run passes an empty
    // optional.
    Scene(R"json({"name": "Way", "Door": {"_OnOpened": ["-> Ring(2)", "-> Ring"]}})json");
    At<Door>("Way")->Open();
    EXPECT_EQ(Door::Said(), "Way opens 2 rings a ring ");
}

TEST_F(OperationTest, ContentWiresEventsToNamedOperations) {
    // Front's wires name Back before it appears in the scene. "Back" and "../Back" reach the same
    // sibling.
    Scene(R"json({"name": "House", "children": [
        {"name": "Front", "Door": {
            "_OnOpened": ["Back -> Open", "-> SetState(3)", "-> SetMood(Angry)"],
            "_OnKnocked": ["Back -> Hear", "Back -> Open", "../Back -> SetState(4)", "Back -> SetState"]}},
        {"name": "Back", "Door": {}}
    ]})json");
    At<Door>("House/Front")->Open();
    EXPECT_EQ(Door::Said(), "Front opens Back opens state 3 angry ");
    play.ExpectError("House/Back -> SetState takes other values than this event carries");
    // Hear takes both values, Open takes none, and SetState(4) brings its own. The last wire has
    // no argument, and a single int doesn't fit an int and a string.
    At<Door>("House/Front")->_OnKnocked.Raise(2, "postman");
    EXPECT_EQ(Door::Said(), "postman2 Back opens state 4 ");

    // A copy's wires lead to its own parts.
    Ref<Object> copy = play.Find("House")->Copy();
    // The new name tells the copy's door from the original, which would still say "Back opens".
    copy->Child("Back")->SetName("Cellar");
    copy->Child("Front")->Get<Door>()->Open();
    EXPECT_EQ(Door::Said(), "Front opens Cellar opens state 3 angry ");
}

TEST_F(OperationTest, ACallCanPassSeveralArguments) {
    // [2010] is valid JSON but goes to a string, so it stays text. The quotes keep the comma of
    // "a, b" within one argument and then come off. Of [1, 2] only y is said, hence the 2.
    Scene(
        R"json({"name": "Way", "Door": {"_OnOpened": ["-> Guide(3, ./Lamp, [2010], [1, 2])", "-> Guide(1, ., \"a, b\", [0, 5])"]},
                  "children": [{"name": "Lamp"}]})json");
    At<Door>("Way")->Open();
    EXPECT_EQ(Door::Said(), "Way opens 3 Lamp [2010] 2 1 Way a, b 5 ");
    play.ExpectError("Guide takes 4 arguments");
    Scene(R"json({"name": "Way", "Door": {"_OnOpened": "-> Guide(3, .)"}})json");
}

TEST_F(OperationTest, EveryObjectAndComponentCanBeSwitched) {
    Scene(R"json({"name": "House",
        "Door": {"_OnOpened": ["Plain -> SetActive(false)", "Lamp -> BoxCollider.SetEnabled(false)"]},
        "children": [{"name": "Plain"}, {"name": "Lamp", "SpriteRenderer": {}, "BoxCollider": {}}]})json");
    // Only the copy is opened, so the original's Plain must stay active. The class in front of
    // SetEnabled has to pick the collider, although the renderer comes first.
    Ref<Object> copy = play.Find("House")->Copy();
    copy->Get<Door>()->Open();
    EXPECT_EQ(Door::Said(), "House opens ");
    EXPECT_FALSE(copy->Child("Plain")->IsActive());
    EXPECT_FALSE(copy->Child("Lamp")->Get<BoxCollider>()->IsEnabled());
    EXPECT_TRUE(copy->Child("Lamp")->Get<SpriteRenderer>()->IsEnabled());
    EXPECT_TRUE(play.Find("House/Plain")->IsActive());
}

TEST_F(OperationTest, AFixedArgumentFollowsIntoACopy) {
    Scene(R"json({"name": "House", "Door": {"_OnOpened": "-> PointAt(./Back)"}, "children": [{"name": "Back"}]})json");
    // Here the reference is an argument and not the target. The original is opened last, to show
    // that relinking the copy left its argument alone.
    Ref<Object> house = play.Find("House"), copy = house->Copy();
    copy->Child("Back")->SetName("Cellar");
    copy->Get<Door>()->Open();
    house->Get<Door>()->Open();
    EXPECT_EQ(Door::Said(), "House opens at Cellar House opens at Back ");
}

TEST_F(OperationTest, WrongWiresAreNamedAndTheOthersWork) {
    // The number in brackets is the wire's place in the list. Place 6 has no error here, because
    // that wire is right and must still run after the wrong ones.
    const char* errors[] = {"Door._OnOpened[0]: there is no object Shed", "Door._OnOpened[1]: no component of . offers Secret",
                            "Door._OnOpened[2]: a call looks like",       "Door._OnOpened[3]: expected a whole number",
                            "Door._OnOpened[4]: Open takes 0 arguments",  "Door._OnOpened[5]: a call looks like"};
    for (const char* error : errors)
        play.ExpectError(std::string("scene.json: House: ") + error);
    // "Open" has no arrow and 5 isn't a text, so both get the same message. The word wide isn't
    // JSON and reaches the int as text.
    Scene(R"json({"name": "House", "Door": {"_OnOpened":
        ["Shed -> Open", "-> Secret", "Open", "-> SetState(wide)", "-> Open(1)", 5, "-> SetState(1)"]}})json");
    At<Door>("House")->Open();
    EXPECT_EQ(Door::Said(), "House opens state 1 ");
}

} // namespace
