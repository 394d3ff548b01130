/*
 * Checks which instance survives when scenes replace each other, for the three kinds of singleton,
 * and that references to one variable share its value. Most tests load a room, load another in its
 * place and then look at what is left.
 */
#include "App/Base/Singleton.h"

#include "App/Base/SharedValues.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace SingletonTests {

struct Clock : AppSingleton<Clock> {};
struct Lamp : SceneSingleton<Lamp> {};
struct Mail : Singleton<Mail> {};
struct Door : Component {
    IntegerReference FIELD(_Code);
};
COMPONENT(Clock)
COMPONENT(Lamp)
COMPONENT(Mail)
COMPONENT(Door)

struct SingletonTest : EngineTest {
    // The new room replaces the last one, so Room("") removes whatever is not kept across scenes.
    void Room(const std::string& children) {
        Scene(R"({"namespace": "SingletonTests", "name": "Room", "children": [)" + children + "]}");
    }
};

TEST_F(SingletonTest, TheAppsInstanceStaysAndTheScenesGoes) {
    Room(R"({"name": "First", "Clock": {}}, {"name": "Old", "Lamp": {}})");
    Room(R"({"name": "Second", "Clock": {}}, {"name": "New", "Lamp": {}}, {"name": "Spare", "Lamp": {}})");
    // The second Clock finds the first alive and destroys its own object. The old Lamp went with
    // its room, so New could take its place, and Spare came too late.
    EXPECT_EQ(Clock::Instance()->Owner()->Name(), "First");
    EXPECT_EQ(world.FindComponents<Clock>().size(), 1u);
    EXPECT_EQ(Lamp::Instance()->Owner()->Name(), "New");
    Room("");
    EXPECT_FALSE(Lamp::Instance());
}

TEST_F(SingletonTest, OnACanvasTheAppsInstanceKeepsItsPlaceThereWhenTheCanvasHasGone) {
    Room(R"({"name": "UI", "Canvas": {"_SortingLayer": "uilayer", "_Order": 90, "_DesignSize": [960, 540]}, "children": [
             {"name": "Inner", "Canvas": {}, "children": [
               {"name": "Corner", "at": [-30, 20], "UIRect": {"_Anchors": "BottomRight"}, "Clock": {}}]}]})");
    Room("");
    play.Frame();
    Ref<Object> corner = Clock::Instance()->Owner();
    // The bottom right corner of 960 by 540 with the offset (-30, 20) is (930, 20), which at twice
    // the size is (1860, 40) on the screen.
    EXPECT_LT(Distance(Camera::UI()->WorldToScreen(corner->Position()), {1860, 40}), 0.1);
    // Inner sets no layer or order, so both have to come from the canvas named UI.
    EXPECT_EQ(corner->GetAbove<Canvas>()->_SortingLayer, "uilayer");
    EXPECT_EQ(corner->GetAbove<Canvas>()->_Order, 90);
}

TEST_F(SingletonTest, AServiceInTheSceneIsKeptBeforeItsFirstUseAndOutlivesItsDuplicates) {
    Room(R"({"name": "Box", "Mail": {}}, {"name": "Spare", "Mail": {}})");
    Room("");
    Ref<Mail> first = Mail::Instance();
    EXPECT_EQ(first->Owner()->Name(), "Box");
    EXPECT_EQ(Mail::Instance(), first);
    // The slot remembers that it was taken, so no new service is made in place of the destroyed
    // one.
    first->Owner()->Destroy();
    EXPECT_FALSE(Mail::Instance());
}

TEST_F(SingletonTest, AServiceIsMadeAtItsFirstUseAndIsGoneWhenTheAppQuits) {
    EXPECT_EQ(Mail::Instance()->Owner()->Name(), "SingletonTests.Mail (Singleton)");
    world.Quit();
    EXPECT_FALSE(Mail::Instance());
}

TEST_F(SingletonTest, ReferencesToOneVariableFollowIt) {
    File("code.json", R"({"Value": 4})");
    Room(
        R"({"repeat": 2, "name": "Door{i}", "Door": {"_Code": {"UseConstant": false, "Variable": "code.json"}}}, {"name": "Gate", "Door": 9})");
    // Both doors hold the same asset: 4 + 3 through the first is read as 7 through the second. The
    // gate's bare 9 is a constant and stays.
    At<Door>("Room/Door0")->_Code.Variable->ApplyChange(3);
    EXPECT_EQ(At<Door>("Room/Door1")->_Code, 7);
    EXPECT_EQ(At<Door>("Room/Gate")->_Code, 9);
}

} // namespace SingletonTests
