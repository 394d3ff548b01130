/*
 * Loads small scenes and templates written as JSON and checks the objects that come out. Each test
 * first writes the files that the scene needs with File, then loads it with Scene, and looks up
 * the result by path. Expected errors are announced before the load that logs them. The classes at
 * the top exist only as targets for the content, and some share a name on purpose, to test how
 * namespaces are searched.
 */
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

class Bulb : public DataAsset {
public:
    int FIELD(hours, 0);
    std::vector<int> FIELD(sizes);
};
DATA_ASSET(Bulb)

class Lamp : public Component {
public:
    // The default of 1 is also what remains when a value is refused.
    int FIELD(_Power, 1);
    Ref<Object> FIELD(_Switch);
    Ref<Bulb> FIELD(_Bulb);
    std::vector<Ref<Object>> FIELD(_Wires);
    std::string FIELD(_Label);
};
COMPONENT(Lamp)

class Fitting : public Component {};
// Its base class is deliberately left without COMPONENT, and a field refers to that base.
// ABaseClassThatContentDoesNotKnowIsToldOf needs both.
class Socket : public Fitting {
public:
    Ref<Fitting> FIELD(_Next);
};
COMPONENT(Socket)

namespace Attic {
class Trunk : public Component {
public:
    bool FIELD(_IsOpen, false);
};
COMPONENT(Trunk)
class Button : public Component {};
// Shares its name with Engine::Button, so that a test can tell which namespace was tried first.
COMPONENT(Button)
class Lamp : public Component {};
// Shares its name with the Lamp above, which has no namespace.
COMPONENT(Lamp)
} // namespace Attic

using SceneFileTest = EngineTest;

TEST_F(SceneFileTest, ACopiedTemplateRefersToItsOwnParts) {
    // "Switch" is a path from the template's root, whose name is left out. It must lead into each
    // copy, not into the template or the first copy.
    File("lamp.json", R"({"name": "Lamp", "Lamp": {"_Power": 40, "_Switch": "Switch"}, "children": [{"name": "Switch"}]})");
    Scene(R"({"objects": [
        {"template": "lamp.json", "name": "Left"},
        {"template": "lamp.json", "name": "Right", "Lamp": {"_Power": 60}, "children": {"Switch": {"at": [1, 2]}}}
    ]})");
    EXPECT_EQ(At<Lamp>("Left")->_Power, 40);
    EXPECT_EQ(At<Lamp>("Right")->_Power, 60);
    EXPECT_EQ(At<Lamp>("Left")->_Switch, play.Find("Left/Switch"));
    EXPECT_EQ(At<Lamp>("Right")->_Switch, play.Find("Right/Switch"));
    // "children" written as an object changes the copied Switch instead of adding another.
    EXPECT_EQ(play.Find("Right/Switch")->LocalPosition(), Vec2(1, 2));
}

TEST_F(SceneFileTest, ACopyGivesValuesChangesChildrenAndAddsItsOwn) {
    // "{watts}" has to fit both a number and a text field. "Lamp/{part}" begins with the root's
    // name in the template, although the copies are called Plain and Bright. "#room" and "Socket"
    // exist only in the scene that uses it.
    File("lamp.json", R"({"name": "Lamp", "with": {"watts": 40, "part": "Switch"}, "children": [{"name": "{part}"}],
        "Lamp": {"_Power": "{watts}", "_Label": "{watts}", "_Switch": "#room", "_Wires": ["Lamp/{part}", "Socket"]}})");
    // A template between the two: it sets watts itself and must pass on the part that the scene
    // gives.
    File("bright.json", R"({"template": "lamp.json", "with": {"watts": 100}})");
    Scene(R"({"name": "Room", "id": "room", "children": [
        {"template": "lamp.json", "name": "Plain", "Lamp": {"_Wires": ["./Shade", "Socket", "."]},
         "change": {"Switch": {"at": [1, 2]}}, "children": [{"name": "Shade"}]},
        {"template": "bright.json", "name": "Bright", "with": {"part": "Cord"}},
        {"name": "Socket"}
    ]})");
    using Objects = std::vector<Ref<Object>>;
    EXPECT_EQ(At<Lamp>("Room/Plain")->_Label, "40");
    EXPECT_EQ(At<Lamp>("Room/Plain")->_Switch, play.Find("Room"));
    // The copy's three wires replace the template's two. "./Shade" is written after the field that
    // refers to it.
    EXPECT_EQ(At<Lamp>("Room/Plain")->_Wires,
              (Objects{play.Find("Room/Plain/Shade"), play.Find("Room/Socket"), play.Find("Room/Plain")}));
    EXPECT_EQ(play.Find("Room/Plain/Switch")->LocalPosition(), Vec2(1, 2));
    EXPECT_EQ(At<Lamp>("Room/Bright")->_Power, 100);
    // The part Cord goes through bright.json to lamp.json, where it wins over Switch both in the
    // child's name and in the path.
    EXPECT_EQ(At<Lamp>("Room/Bright")->_Wires, (Objects{play.Find("Room/Bright/Cord"), play.Find("Room/Socket")}));
}

TEST_F(SceneFileTest, ATemplateThatAFieldNamesRefersToItsOwnCopyOfTheBoard) {
    // The board and its spare refer to each other, so a copy of one has to lead to the matching
    // copy of the other.
    File("board.json", R"({"templates": [{"name": "Spare", "Lamp": {"_Switch": "#board"}}],
                           "name": "Board", "id": "board", "Lamp": {"_Switch": "Spare"}})");
    Scene(R"({"name": "Host", "Lamp": {"_Switch": "board.json"}})");
    // Twice, because a second copy could still refer to the first one's board.
    for (int i = 0; i < 2; i++) {
        Ref<Object> board = At<Lamp>("Host")->_Switch->Copy(play.Find("Host"));
        Ref<Object> spare = board->Get<Lamp>()->_Switch->Copy(board);
        EXPECT_EQ(spare->Get<Lamp>()->_Switch, board);
    }
}

TEST_F(SceneFileTest, OneListMakesObjectsAndTables) {
    // Hall has no watts, so the 60 of the template's "with" applies.
    File("list.json", R"({"lamps": [{"id": "Desk", "watts": 25}, {"id": "Hall"}]})");
    File("bulb.json", R"({"hours": 1, "sizes": {"repeat": "list.json[lamps]", "each": "{i + 1}"}})");
    Scene(R"({"templates": [{"name": "Any", "with": {"watts": 60}, "Lamp": {"_Power": "{watts}", "_Bulb": "bulb.json"}}],
              "name": "Room", "children": [{"repeat": "list.json[lamps]", "template": "Any", "name": "{id}", "row": 2}]})");
    EXPECT_EQ(At<Lamp>("Room/Desk")->_Power, 25);
    EXPECT_EQ(At<Lamp>("Room/Hall")->_Power, 60);
    // One size for each of the two entries, i + 1 for i = 0 and 1.
    EXPECT_EQ(At<Lamp>("Room/Hall")->_Bulb->sizes, (std::vector{1, 2}));
    // An x of 1 fits two objects that are 2 apart and centred on 0: (1 - 0.5) * 2.
    EXPECT_EQ(play.Find("Room/Hall")->LocalPosition(), Vec2(1, 0));
}

TEST_F(SceneFileTest, TheFilesOfAFolderAreAList) {
    // Only a.json and b.json may become entries. The broken file is logged, and the text file, the
    // hidden one and the subfolder are passed over.
    File("lamps/b.json", R"({"id": "Desk", "watts": 25})");
    File("lamps/c.json", R"({"id": "Half)");
    File("lamps/notes.txt", "no entry");
    File("lamps/._a.json", "hidden");
    File("lamps/old/d.json", R"({"id": "Cellar", "watts": 5})");
    File("more/lamps/a.json", R"({"id": "Hall", "watts": 60})");
    // The same file name as in the first folder: this one must replace it, not add a second Desk.
    File("more/lamps/b.json", R"({"id": "Desk", "watts": 40})");
    Assets::Current().AddFolder(Folder() / "more");
    play.ExpectError("lamps/c.json");
    // The folder "none/" doesn't exist. It gives no objects, and no error is expected for it.
    Scene(R"({"name": "Room", "children": [{"repeat": "lamps/", "name": "{i}{id}", "Lamp": "{watts}"}, {"repeat": "none/"}]})");
    EXPECT_EQ(play.Find("Room")->ChildCount(), 2);
    // The numbers show the order by file name across both folders, and 40 instead of 25 shows
    // which b.json was read.
    play.RunText("expect Room/0Hall _Power 60 \n expect Room/1Desk _Power 40");
}

TEST_F(SceneFileTest, ATemplateFileTriesTheNamespaceOfItsCopyLast) {
    // Trunk exists only in Attic, but Button also in Engine.
    File("inner.json", R"({"Trunk": {}, "Button": {}})");
    File("outer.json", R"({"template": "inner.json"})");
    // The namespace stands two templates further out than the names that need it.
    Scene(R"({"namespace": "Attic", "name": "Box", "template": "outer.json"})");
    EXPECT_TRUE(At<Attic::Trunk>("Box"));
    // Attic comes last, so the common Engine::Button is found before Attic's.
    EXPECT_TRUE(At<Engine::Button>("Box"));
}

TEST_F(SceneFileTest, AClassWithoutANamespaceHidesNoOther) {
    // The other Lamp matches the written name exactly, but the file's namespace goes first.
    Scene(R"({"namespace": "Attic", "name": "Box", "Lamp": {}})");
    EXPECT_TRUE(At<Attic::Lamp>("Box"));
}

TEST_F(SceneFileTest, ABaseClassThatContentDoesNotKnowIsToldOf) {
    play.ExpectError("Fitting) to its source file");
    // The plain value is for the first field, _Next, and "." is the Box itself.
    Scene(R"({"name": "Box", "Socket": "."})");
}

TEST_F(SceneFileTest, ATemplateThatContainsItselfIsRefused) {
    // The circle closes at the third step, a, b, a. That object stays empty, and the two before it
    // are kept.
    File("a.json", R"({"name": "A", "children": [{"template": "b.json"}]})");
    File("b.json", R"({"name": "B", "children": [{"template": "a.json"}]})");
    play.ExpectError("the template a.json contains itself");
    Scene(R"({"template": "a.json"})");
    EXPECT_TRUE(play.Find("A/B"));
}

TEST_F(SceneFileTest, AFolderSaysItsNamespacesOnce) {
    File("more/namespaces.json", R"(["Attic"])");
    Assets::Current().AddFolder(Folder() / "more");
    // The scene names no namespace itself. The clip sets _IsOpen at time 0, while its default is
    // false, so the track must have found Trunk too.
    Scene(
        R"({"name": "Box", "Trunk": {}, "Animator": {"_States": {"clip": {"tracks": {".": {"Trunk._IsOpen": [[0, true]]}}}}}})");
    EXPECT_TRUE(At<Attic::Trunk>("Box")->_IsOpen) << "in clips too";
}

TEST_F(SceneFileTest, WhatIsKeptAcrossScenesKeepsItsData) {
    File("bulb.json", R"({"hours": 7})");
    // One bulb is written in the scene itself and the other has its own file, because the two are
    // held in different ways.
    Scene(
        R"({"objects": [{"name": "Written", "Lamp": {"_Bulb": {"hours": 5}}}, {"name": "Read", "Lamp": {"_Bulb": "bulb.json"}}]})");
    for (const char* name : {"Written", "Read"})
        play.Find(name)->KeepAcrossScenes();
    // Loading another scene leaves the first, which drops the assets that no staying object refers
    // to.
    Scene(R"({"name": "Other"})");
    EXPECT_EQ(At<Lamp>("Written")->_Bulb->hours, 5);
    EXPECT_EQ(At<Lamp>("Read")->_Bulb->hours, 7);
}

TEST_F(SceneFileTest, WrongDataIsNamedAndTheRestLoads) {
    play.ExpectError("scene.json: Room/Lamp: Lamp._Power: expected a whole number");
    play.ExpectError("scene.json: Room/Lamp: Lamp._Switch: there is no object Nowhere");
    play.ExpectError("scene.json: Room/Lamp: Fan: there is no such component or property");
    play.ExpectError("Trunk: there is no such component or property, but in other namespaces: Attic.Trunk");
    // The error is logged for the second object and names the one that had the id before.
    play.ExpectError("scene.json: Room/Door: Room/Lamp has the id a too");
    play.ExpectError("two templates are called Bulb");
    Scene(R"({"templates": [{"name": "Bulb"}, {"name": "Bulb"}], "name": "Room", "children": [
        {"name": "Lamp", "id": "a", "Lamp": {"_Power": 1.5, "_Switch": "Nowhere"}, "Fan": {}, "Trunk": {}},
        {"name": "Door", "id": "a"}
    ]})");
    // 1.5 was refused, so the default stays.
    EXPECT_EQ(At<Lamp>("Room/Lamp")->_Power, 1);
    EXPECT_TRUE(play.Find("Room/Door"));

    // The scene is loaded by a name, but the log must show the file's address. A mistake inside
    // doesn't make loading fail.
    File("hall.json", R"({"name": "Hall", "Fan": {}})");
    Assets::Current().AddNames({{"HALL", {"hall.json"}}});
    play.ExpectError("hall.json: Hall: Fan");
    EXPECT_TRUE(world.LoadScene("HALL"));
}

} // namespace
