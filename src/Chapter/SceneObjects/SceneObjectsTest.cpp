/*
 * Plays short scenes with the things of a chapter's views and checks the states they end in. Some
 * steps run as text commands of the play, others set fields or call methods directly on what At
 * finds. The cases cover the ends of a state list, the refusal while an item flies, drop zones and
 * their items, and the ids of copied and moved objects.
 */
#include "Chapter/Scene/ChapterTest.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/InteractiveObject.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/SceneObjects/MultiStateObject.h"
#include "Chapter/SceneObjects/UUID.h"

using namespace Quarrow;

namespace {

using SceneObjectsTest = ChapterTest;

TEST_F(SceneObjectsTest, StepsAtTheEndsOfTheList) {
    // Both things start at from. Incrementing from 1 brings both to 0 when looping; without
    // looping the lamp stays at 1, while the drawer goes on to 2.
    struct Case {
        StateOp op;
        bool loops;
        int from, multi, interactive;
    };
    Ref<MultiStateObject> lamp = At<MultiStateObject>("Lamp");
    Ref<InteractiveObject> drawer = At<InteractiveObject>("Drawer");
    for (Case step : {Case{StateOp::Increment, true, 1, 0, 0}, Case{StateOp::Increment, false, 1, 1, 2},
                      Case{StateOp::Decrement, true, 0, 1, 1}, Case{StateOp::Decrement, false, 0, 0, 0}}) {
        lamp->_StateOpOnInteraction = drawer->_StateOpOnInteraction = step.op;
        lamp->_LoopState = drawer->_LoopState = step.loops;
        lamp->_CurrentState = drawer->_ObjectState = step.from;
        lamp->ToNextState();
        drawer->UpdateState();
        EXPECT_EQ(GameScene::Instance()->GetState_MultiStateObject("Lamp"), step.multi);
        EXPECT_EQ(drawer->_ObjectState, step.interactive);
    }
    // The drawer isn't a MultiStateObject, so this query answers -1 instead of a state.
    EXPECT_EQ(GameScene::Instance()->GetState_MultiStateObject("Drawer"), -1);
}

TEST_F(SceneObjectsTest, NothingChangesWhileAnItemFlies) {
    play.ExpectError("Calling DoInteraction while collection is in progress");
    play.RunText("call Hall/Key CollectItem\ncall Lamp ToNextState\ncall Drawer DoInteraction");
    play.RunText("expect Lamp _CurrentState 0\nexpect Drawer _ObjectState 0");
    EXPECT_FALSE(At<ItemDropZone>("Lock")->Accepts("key"));
    play.RunStep("chapter KH/0"); // he leaves before it has landed
    EXPECT_TRUE(At<ItemDropZone>("Lock")->Accepts("key"));
}

TEST_F(SceneObjectsTest, AZoneTakesItsItemOnceAndForGood) {
    // Ids are matched with their case. Accepts alone uses nothing up; CompleteDrop does.
    EXPECT_FALSE(At<ItemDropZone>("Lock")->Accepts("Key"));
    ASSERT_TRUE(At<ItemDropZone>("Lock")->Accepts("key"));
    At<ItemDropZone>("Lock")->CompleteDrop();
    play.RunText("quit\nchapter KH/0\nexpect Hall/Lock _WasDropped true");
    EXPECT_FALSE(At<ItemDropZone>("Hall/Lock")->Accepts("key"));
}

TEST_F(SceneObjectsTest, AZoneCanLeaveTheItemForAnother) {
    At<ItemDropZone>("Slit")->_ConsumeItemOnDrop = false;
    At<ItemDropZone>("Lock")->_ExpectedItemId = "coin";
    play.RunText("call Reveal Run\ntap Door Study/Coin\nsettle\nselect coin\ntap Slit\nexpect Slit inactive\nexpect holds coin");
    play.RunText("tap HUD/Safe/Back\nsettle\nexpect selected coin\ntap Lock\nexpect Lock inactive\nexpect holds nothing");
}

TEST_F(SceneObjectsTest, ACopyGetsAnIdOfItsOwnAndAMovedObjectKeepsIts) {
    Ref<UUID> key = At<UUID>("Hall/Key");
    // Asking registers the key as holder of its id, so the copy made next has to take another.
    std::string id = key->ID();
    EXPECT_NE(key->Owner()->Copy()->Get<UUID>()->ID(), id);
    key->Owner()->SetParent(play.Find("Study"));
    EXPECT_EQ(key->ID(), id);
}

} // namespace
