#include "Harness/EngineTest.h"

namespace {

class Bulb : public DataAsset {
public:
    int FIELD(hours, 0);
};
DATA_ASSET(Bulb)

class Lamp : public Component {
public:
    int FIELD(_Power, 1);
    Ref<Object> FIELD(_Switch);
    Ref<Bulb> FIELD(_Bulb);
};
COMPONENT(Lamp)

using SceneFileTest = EngineTest;

TEST_F(SceneFileTest, ACopiedTemplateRefersToItsOwnParts) {
    File("lamp.json", R"({"name": "Lamp", "Lamp": {"_Power": 40, "_Switch": "Switch"}, "children": [{"name": "Switch"}]})");
    Scene(R"({"objects": [
        {"template": "lamp.json", "name": "Left"},
        {"template": "lamp.json", "name": "Right", "Lamp": {"_Power": 60}, "children": {"Switch": {"at": [1, 2]}}}
    ]})");
    EXPECT_EQ(At<Lamp>("Left")->_Power, 40);
    EXPECT_EQ(At<Lamp>("Right")->_Power, 60);
    EXPECT_EQ(At<Lamp>("Left")->_Switch, play.Find("Left/Switch"));
    EXPECT_EQ(At<Lamp>("Right")->_Switch, play.Find("Right/Switch"));
    EXPECT_EQ(play.Find("Right/Switch")->LocalPosition(), Vec2(1, 2));
}

TEST_F(SceneFileTest, WhatIsKeptAcrossScenesKeepsItsData) {
    File("bulb.json", R"({"hours": 7})");
    Scene(
        R"({"objects": [{"name": "Written", "Lamp": {"_Bulb": {"hours": 5}}}, {"name": "Read", "Lamp": {"_Bulb": "bulb.json"}}]})");
    for (const char* name : {"Written", "Read"})
        play.Find(name)->KeepAcrossScenes();
    Scene(R"({"name": "Other"})");
    EXPECT_EQ(At<Lamp>("Written")->_Bulb->hours, 5);
    EXPECT_EQ(At<Lamp>("Read")->_Bulb->hours, 7);
}

TEST_F(SceneFileTest, WrongDataIsNamedAndTheRestLoads) {
    play.ExpectError("scene.json: Room/Lamp: Lamp._Power: expected a whole number");
    play.ExpectError("scene.json: Room/Lamp: Lamp._Switch: there is no object Nowhere");
    play.ExpectError("scene.json: Room/Lamp: Fan: there is no such component or property");
    Scene(R"({"name": "Room", "children": [
        {"name": "Lamp", "Lamp": {"_Power": 1.5, "_Switch": "Nowhere"}, "Fan": {}},
        {"name": "Door"}
    ]})");
    EXPECT_EQ(At<Lamp>("Room/Lamp")->_Power, 1);
    EXPECT_TRUE(play.Find("Room/Door"));
}

} // namespace
