/*
 * Checks how component fields are filled from JSON content, read back as text, copied and reported
 * when they are wrong. A test builds a scene from a string, which makes the components registered
 * with COMPONENT, then compares FieldText or the objects themselves with what is expected.
 * Expected errors are announced to play before the step that causes them. Later tests cover
 * references that are unset, destroyed or of an interface type, and the names under which
 * component classes are registered.
 */
#include "Engine/Core/Objects/LayerMask.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Text/Label.h"
#include "Harness/EngineTest.h"

#include <algorithm>
#include <set>

using namespace Engine;

namespace {

enum class Shape { Round, Square };
// The values have gaps and start below zero, so neither a position in the list nor an unsigned
// number could stand for a coin. Content may give the name or the number: -1 reads as None and
// 1000 as Thousand.
enum class Coin { None = -1, Hundred = 100, Thousand = 1000 };

} // namespace
// A specialisation has to stand in a namespace that encloses Engine::Codec, so the unnamed
// namespace is closed before it and opened again after it.
template <> struct Engine::Codec<Coin> : Engine::EnumCodec<Coin, Coin::Thousand> {};
namespace {

struct Slot {
    int FIELD(_Index, 1);
    std::vector<Ref<Object>> FIELD(_Coins);
};

// Has fields of many different types, so that one class serves the tables of cases below. The
// defaults matter: a refused value has to leave them, and the tables spell them out. Changing one
// here means changing the expected texts too.
class Shelf : public Component {
public:
    bool FIELD(_Open, true);
    int FIELD(_Count, 3);
    uint8_t FIELD(_Small, 4);
    float FIELD(_Width, 0.2f);
    std::string FIELD(_Title, "shelf");
    Vec2 FIELD(_Size, {1, 2});
    Color FIELD(_Tint, {1, 0, 0, 1});
    Shape FIELD(_Shape, Shape::Square);
    std::vector<int> FIELD(_Code, {1, 2});
    Slot FIELD(_Slot);
    std::map<std::string, float> FIELD(_Prices);
    std::map<Shape, int> FIELD(_Shapes);
    Ref<Shelf> FIELD(_Next);
    std::vector<Coin> FIELD(_Coins);
    std::array<int, 3> FIELD(_Three, {7, 8, 9});
    std::optional<int> FIELD(_Limit, 5);
    uint32_t FIELD(_Wait, 6);
    TimeSpan FIELD(_Span);
    LayerMask FIELD(_Layers);
};
COMPONENT(Shelf)

struct WithoutFields {
    int count = 1;
    std::string name;
};
// True if not one of the types can be a field. The fold joins the refusals with &&, so a single
// type that is accepted makes it false.
template <class... T> constexpr bool cAllRefused = (!CanBeField<T>() && ...);
// Checked while compiling. A container is refused for what it holds: std::vector<short> fails
// because of short, although std::vector<int> is a field of Shelf.
static_assert(cAllRefused<short, char, uint64_t, Object*, std::set<int>, std::pair<int, int>, std::chrono::seconds, WithoutFields,
                          std::vector<short>, std::map<short, int>, std::optional<std::set<int>>, std::array<Box, 2>>);

using FieldTest = EngineTest;

TEST_F(FieldTest, ContentSetsFieldsByName) {
    struct Case {
        const char *field, *json, *read;
    };
    // Some values are converted rather than copied. 7.0 counts as whole, a lone 9 becomes a list
    // of one, and null empties a list or map. With keyData and valueData the entries pair up by
    // position, so salt, the third key beside two values, is dropped. A short array replaces just
    // the front: [1, 2] over {7, 8, 9} gives [1,2,9].
    const Case cases[] = {
        {"_Open", "false", "false"},
        {"_Count", "-7", "-7"},
        {"_Count", "7.0", "7"},
        {"_Count", "-2147483648", "-2147483648"},
        {"_Width", "0.3", "0.3"},
        {"_Title", R"("Ä \"b\"")", "Ä \"b\""},
        {"_Size", "[0.5, -1]", "[0.5,-1.0]"},
        {"_Tint", R"("#0000ff")", "[0.0,0.0,1.0,1.0]"},
        {"_Tint", "[0, 0.5, 1, 0]", "[0.0,0.5,1.0,0.0]"},
        {"_Shape", R"("Round")", "Round"},
        {"_Code", "[4, 5, 6]", "[4,5,6]"},
        {"_Code", "9", "[9]"},
        {"_Code", "null", "[]"},
        {"_Slot", R"({"_Coins": ["Shelf", "Other"]})", R"({"_Index":1,"_Coins":["Shelf","Other"]})"},
        {"_Prices", R"({"tea": 1.5})", R"({"tea":1.5})"},
        {"_Prices", "null", "{}"},
        {"_Prices", R"({"keyData": ["tea", "rum", "salt"], "valueData": [1.5, 2]})", R"({"rum":2.0,"tea":1.5})"},
        {"_Shapes", R"([["Square", 2]])", R"([["Square",2]])"},
        {"_Next", R"("Other")", "Other"},
        {"_Next", R"("")", "null"},
        {"_Coins", R"(["None", "Hundred", "Thousand", -1, 1000])", R"(["None","Hundred","Thousand","None","Thousand"])"},
        {"_Three", "[1, 2]", "[1,2,9]"},
        {"_Limit", "null", "null"},
        {"_Limit", "2", "2"},
        {"_Wait", "4000000000", "4000000000"},
        {"_Span", R"("08:00:00")", "08:00:00"},
        {"_Span", R"("-2.03:04:05.0670000")", "-2.03:04:05.067"},
    };
    // Both objects have a Shelf, so that a reference to Other finds a component of the type that
    // _Next needs.
    for (const Case& item : cases) {
        Scene(R"({"objects": [{"name": "Shelf", "Shelf": {")" + std::string(item.field) + "\": " + item.json +
              R"(}}, {"name": "Other", "Shelf": {}}]})");
        EXPECT_EQ(play.FieldText("Shelf", item.field), item.read) << item.field << ": " << item.json;
    }
}

// A Vec2 takes three numbers and drops the last, so [3, 4, 5] is read without an error. The next
// test shows that four numbers, or a third that is no number, are refused.
TEST_F(FieldTest, AVectorMayHaveAThirdNumber) {
    Scene(R"({"name": "Shelf", "Shelf": {"_Size": [3, 4, 5]}})");
    EXPECT_EQ(play.FieldText("Shelf", "_Size"), "[3.0,4.0]");
}

TEST_F(FieldTest, AWrongValueIsNamedAndLeavesTheDefault) {
    struct Case {
        const char *field, *json, *error, *read;
    };
    // A refused single value leaves the default, but containers keep what could be read: [4, "x",
    // 6] gives [4,0,6] and four items for _Three keep the first three. Limits follow the type: 300
    // is too much for uint8_t and 1e39 for a float. Round has the number 0, so the keys "Round"
    // and 0 are the same key written twice.
    const Case cases[] = {
        {"_Open", "1", "Shelf._Open: expected true or false", "true"},
        {"_Count", "3.5", "Shelf._Count: expected a whole number", "3"},
        {"_Count", "1e20", "Shelf._Count: expected a whole number", "3"},
        {"_Small", "300", "Shelf._Small: expected a whole number", "4"},
        {"_Width", "\"wide\"", "Shelf._Width: expected a number", "0.2"},
        {"_Title", "[]", "Shelf._Title: expected a text", "shelf"},
        {"_Size", "[1]", "Shelf._Size: expected [x, y]", "[1.0,2.0]"},
        {"_Size", "[3, 4, 5, 6]", "Shelf._Size: expected [x, y]", "[1.0,2.0]"},
        {"_Size", R"([3, 4, "z"])", "Shelf._Size: expected a number", "[1.0,2.0]"},
        {"_Tint", "\"reddish\"", "Shelf._Tint: expected a colour", "[1.0,0.0,0.0,1.0]"},
        {"_Shape", "\"Oval\"", "Shelf._Shape: expected one of Round, Square", "Square"},
        {"_Shape", "40", "Shelf._Shape: expected one of Round, Square", "Square"},
        {"_Three", "[1, 2, 3, 4]", "Shelf._Three: expected at most 3 items", "[1,2,3]"},
        {"_Width", "1e39", "Shelf._Width: expected a number", "0.2"},
        {"_Tint", R"([0, "x", 0, 0])", "Shelf._Tint: expected a", "[1.0,0.0,0.0,1.0]"},
        {"_Shapes", R"([["Round", 1], [0, 2]])", "Shelf._Shapes[0]: the key is written twice", R"([["Round",1]])"},
        {"_Prices", R"({"keyData": ["tea", "tea"], "valueData": [1, 2]})", R"(Shelf._Prices["tea"]: the key is written twice)",
         R"({"tea":2.0})"},
        {"_Wait", "-1", "Shelf._Wait: expected a whole number", "6"},
        {"_Span", R"("08:61:00")", "Shelf._Span: expected a time span", "00:00:00"},
        {"_Code", R"([4, "x", 6])", "Shelf._Code[1]: expected a whole number", "[4,0,6]"},
        {"_Layers", "256", "Shelf._Layers: expected a list of layer names", R"(["Default"])"},
        {"_Slot", R"({"_Index": null})", "Shelf._Slot._Index: expected a whole number", R"({"_Index":1,"_Coins":[]})"},
        {"_Slot", R"({"_Indxe": 1})", "Shelf._Slot._Indxe (the class has _Index)", R"({"_Index":1,"_Coins":[]})"},
        {"_Slot", "5", "Shelf._Slot: expected {", R"({"_Index":1,"_Coins":[]})"},
        {"_Prices", "5", "Shelf._Prices: expected {", "{}"},
        {"_Next", R"("Nowhere")", "Shelf._Next: there is no object Nowhere", "null"},
        {"_Next", R"("Other")", "Shelf._Next: Other has no Shelf", "null"},
        {"_Next", "7", "Shelf._Next: expected the path of an object", "null"},
    };
    // Here Other has no Shelf, unlike in the test of good values, so that a path which leads to an
    // object can still fail for want of the component.
    for (const Case& item : cases) {
        play.ExpectError(std::string("scene.json: Shelf: ") + item.error);
        Scene(R"({"objects": [{"name": "Shelf", "Shelf": {")" + std::string(item.field) + "\": " + item.json +
              R"(}}, {"name": "Other"}]})");
        EXPECT_EQ(play.FieldText("Shelf", item.field), item.read) << item.field << ": " << item.json;
        // One wrong value must not end the loading: the object after it is still made.
        EXPECT_TRUE(world.Find("Other"));
    }
}

TEST_F(FieldTest, MisspeltFieldsAreOneErrorAfterTheOthersAndUnusedOnesAWarning) {
    std::vector<std::string> lines;
    // Errors and warnings go into one list, because the test is about their order as well as their
    // text.
    LogListener log([&](LogLevel level, const std::string& line) {
        lines.push_back((level == LogLevel::Warning ? "warning: " : "") + line);
    });
    play.ExpectError("");
    Scene(R"({"objects": [{"name": "A", "Shelf": {"_Colour": 1, "_Nxet": 1, "m_slot": {"_Depth": 2}, "_Slot": {"_Depth": 2}}},
                          {"name": "B", "Shelf": {"_Colour": 1, "_Open": 1, "_Opens": 1}}]})");
    // _Nxet is close to _Next and counts as misspelt, while _Colour is like no field of Shelf and
    // gets a mere warning. _Opens is close to _Open, but B sets _Open as well, so it is a warning
    // too. The misspelt names are gathered and come last, after the lines of B, although A was
    // written first.
    EXPECT_EQ(lines,
              (std::vector<std::string>{
                  "warning: scene.json: A: Shelf._Colour: nothing reads this field",
                  "warning: scene.json: A: Shelf.m_slot: nothing reads this field", // it sets _Slot too, so it means another
                  "warning: scene.json: A: Shelf._Slot._Depth: nothing reads this field",
                  "scene.json: B: Shelf._Open: expected true or false",
                  "warning: scene.json: B: Shelf._Opens: nothing reads this field",
                  "there are no such fields:\n  scene.json: A: Shelf._Nxet (the class has _Next)",
              }));
}

// Puts a required reference inside a struct in a list, so the check has to go down into the items
// to find it.
struct Hook {
    Ref<Object> REQUIRED(_Coat);
    Ref<Object> FIELD(_Hat);
};

class Wardrobe : public Component {
public:
    Ref<Object> REQUIRED(_Door);
    std::vector<Ref<Object>> REQUIRED(_Drawers);
    std::vector<Hook> FIELD(_Hooks);
    Ref<Shelf> FIELD(_Shelf);

    // Uses _Shelf without asking whether it is set. On A it never was and on B its object is gone
    // by then, which gives the two different messages expected below.
    void Started() override { _Shelf->_Count++; }
};
COMPONENT(Wardrobe)

TEST_F(FieldTest, AnUnsetReferenceIsNamed) {
    File("wardrobe.json", R"({"Wardrobe": {"_Hooks": [{"_Coat": "."}]}})");
    // A sets in the scene what the template leaves open, so it has no line here. C leaves the same
    // fields open, and its errors name wardrobe.json, where its Wardrobe comes from. Spare is
    // inactive and has no line either.
    for (const char* error : {"scene.json: B: Wardrobe._Door: it has to be set", "scene.json: B: Wardrobe._Drawers: it has",
                              "scene.json: B: Wardrobe._Hooks._Coat: it has", "wardrobe.json: C: Wardrobe._Door: it has",
                              "wardrobe.json: C: Wardrobe._Drawers: it has"})
        play.ExpectError(error);
    Scene(R"({"objects": [
        {"name": "A", "template": "wardrobe.json", "Wardrobe": {"_Door": ".", "_Drawers": [".", null, null]}},
        {"name": "B", "Wardrobe": {"_Drawers": [null, "."], "_Hooks": [{"_Hat": "."}], "_Shelf": "C"}},
        {"name": "C", "template": "wardrobe.json", "Shelf": {}},
        {"name": "Spare", "active": false, "Wardrobe": {"_Owner": "."}}]})");
    // The nulls in a required list are taken out, so [".", null, null] leaves one drawer. A list
    // with nothing but nulls would thus count as unset.
    EXPECT_EQ(At<Wardrobe>("A")->_Drawers.size(), 1);
    // Has to come before the first frame, since Started runs in that frame and is meant to find
    // the reference of B already destroyed.
    play.Find("C")->Destroy();
    play.ExpectError("Wardrobe on A: _Shelf: a call on something that was never set: Shelf");
    play.ExpectError("Wardrobe on B: _Shelf: a call on something that is destroyed: Shelf");
    play.Frame();
}

// An unset reference in OPTIONAL or REQUIRED can still be used: it leads to a part that is never
// active. The difference is that a missing REQUIRED one is reported and makes IsComplete false.
class Notice : public Component {
public:
    Ref<Label> OPTIONAL(_Title);
    Ref<Label> REQUIRED(_Text);
    Ref<Object> OPTIONAL(_Seal);
};
COMPONENT(Notice)

TEST_F(FieldTest, AMissingPartIsNeverSeenAndKeepsNothingFromWorking) {
    Scene(R"({"name": "A", "active": false, "Notice": {}})");
    Ref<Notice> notice = At<Notice>("A");
    notice->_Title->_Text = "A"; // code may set it before its object is activated
    // Expected here and not before Scene, because the check waits until the object is activated.
    play.ExpectError("scene.json: A: Notice._Text: it has to be set");
    notice->Owner()->SetActive(true);
    // The copy gets a part of its own for _Title. If the two shared one, writing "B" would change
    // the text of the first notice as well.
    Ref<Notice> copy = notice->Owner()->Copy()->Get<Notice>();
    copy->_Title->_Text = "B";
    EXPECT_EQ(notice->_Title->_Text, "A");
    std::vector<Ref<Object>> ribbons;
    // A component added by code has no content file, so the message says "Added by code" where the
    // name of the file would be.
    play.ExpectError("Added by code: A: Notice._Text: it has to be set");
    for (const Ref<Notice>& each : {notice, copy, notice->Owner()->Add<Notice>()}) {
        EXPECT_FALSE(each->IsComplete());
        // Does to each missing part what game code might do to a real one. None of it may show:
        // the part stays inactive, even after Destroy, and whatever is created below it is
        // inactive too.
        for (const Ref<Object>& part : {each->_Title->Owner(), each->_Text->Owner(), each->_Seal}) {
            part->SetActive(true);
            part->SetParent(each->Owner());
            part->SetSiblingIndex(0);
            part->Destroy();
            play.Frame();
            EXPECT_FALSE(part->IsActive());
            ribbons.push_back(Object::Create("Ribbon", part));
            EXPECT_FALSE(ribbons.back()->IsActive());
            // The timer is on a ribbon below the part and must not go off, neither while the
            // notice lives nor after it is destroyed. The wait of 5 at the end gives it the time
            // to do so.
            ribbons.back()->Add<Label>()->After(5, [] { FAIL() << "it ends with the part"; });
        }
        // SetParent above was called with this owner, yet the part has not become its child.
        EXPECT_EQ(each->Owner()->ChildCount(), 0);
    }
    copy->Owner()->Destroy();
    notice->Owner()->Destroy();
    play.Wait(5);
    // Comparing with nullptr counts the ribbons that are destroyed. All of them have to be, which
    // shows that the parts and what is below them end with their notices.
    EXPECT_EQ(std::ranges::count(ribbons, nullptr), std::ssize(ribbons));
}

TEST(ComponentTypeDeathTest, TwoClassesOfOneNameEndTheProgram) {
    // COMPONENT has registered Shelf already, so a second registration under that name has to end
    // the program. EXPECT_DEATH runs it in a child process, and the other tests go on.
    EXPECT_DEATH(ComponentType::Register(DescribeComponent<Shelf>(TypeName<Shelf>(), {})), "Two classes are called Shelf");
}

class IBell {
public:
    virtual int Ring() = 0;
};
INTERFACE(IBell)

class DoorBell : public Component, public IBell {
public:
    int Ring() override { return ++mRings; }
    // Counts the calls on this one bell, which lets the test tell the bell of the copy from that
    // of the original.
    int mRings = 0;
};
COMPONENT(DoorBell)

class Visitor : public Component {
public:
    Ref<IBell> FIELD(_Bell);
};
COMPONENT(Visitor)

TEST_F(FieldTest, AFieldCanReferToAnInterface) {
    // The path names the object, and the component on it that implements IBell is found from
    // there, though IBell itself is no component.
    Scene(R"({"name": "House", "DoorBell": {}, "children": [{"name": "Visitor", "Visitor": {"_Bell": "House"}}]})");
    Ref<Object> copy = play.Find("House")->Copy();
    // The reference inside the copied tree has to lead to the copied bell. If it still led to the
    // original, mRings of the copy would stay 0 and the Ring of the original below would return 2.
    EXPECT_EQ(copy->Child("Visitor")->Get<Visitor>()->_Bell->Ring(), 1);
    EXPECT_EQ(copy->Get<DoorBell>()->mRings, 1);
    EXPECT_EQ(At<Visitor>("House/Visitor")->_Bell->Ring(), 1);
    play.Find("House")->Destroy();
    EXPECT_TRUE(copy->Child("Visitor")->Get<Visitor>()->_Bell);
}

} // namespace

namespace Cellar {
// Shares its short name with the class in Harbour. Both can be registered because the name
// includes the namespace, whereas two classes with the same full name end the program.
class Barrel : public Component {};
COMPONENT(Barrel)
} // namespace Cellar
namespace Harbour {
class Barrel : public Component {};
COMPONENT(Barrel)
} // namespace Harbour

TEST_F(FieldTest, ComponentsAreKnownByTheirFullNames) {
    // The "namespace" of the scene completes the bare "Barrel" to Harbour.Barrel. A name that is
    // written in full, such as Cellar.Barrel, is found regardless of it.
    Scene(R"({"namespace": "Harbour", "name": "A", "Barrel": {}, "Cellar.Barrel": {}})");
    const std::vector<Component*>& components = play.Find("A")->Components();
    ASSERT_EQ(components.size(), 2u);
    EXPECT_EQ(components[0]->Type().name, "Harbour.Barrel");
    EXPECT_EQ(components[1]->Type().name, "Cellar.Barrel");
    // The search text is in lower case and starts with a dot, and still finds Shelf, which has no
    // namespace in its name.
    std::string shelf = DescribeComponents(".shelf");
    EXPECT_TRUE(shelf.starts_with("Shelf\n    _Open: bool = true\n    _Count: int = 3\n"));
    EXPECT_NE(shelf.find("    _Title: std.string = shelf\n"), std::string::npos);
}
