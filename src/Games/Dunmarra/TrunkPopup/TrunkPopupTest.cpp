/*
 * Checks the lookup with two pins, on one object that carries the flowchart, the collection and
 * the component: slot 2 holds number 1, which is valid, and slot 8 holds 3, one past the end.
 */
#include "TrunkPopup.h"

#include "Harness/EngineTest.h"

using namespace Engine;

using TrunkPopupTest = EngineTest;
using com::quarrow::dq::ch3::trunkpopup::Trunkpopup;

TEST_F(TrunkPopupTest, ASlotsNumberBecomesItsPinAndAWrongOneChangesNothing) {
    Scene(R"({ "name": "Trunk", "Flowchart": { "variables": { "pin2index": 1, "pin8index": 3 } }, "ObjectCollection": "./Pin2",
        "com.quarrow.dq.ch3.trunkpopup.Trunkpopup": { "pins": "./Pin{1..2}", "flowchart": ".", "objectCollection": "." },
        "children": [ { "name": "Pin1" }, { "name": "Pin2" } ] })");
    play.ExpectError("slot 8 holds pin 3");
    play.RunText("call Trunk SetPin2Value \n call Trunk SetPin8Value");
    // Still Pin1 after the second call, so the failed lookup wrote nothing.
    EXPECT_EQ(At<Flow::Flowchart>("Trunk")->Get<Ref<Object>>("cuurentpin"), play.Find("Pin1"));
    EXPECT_EQ(At<Trunkpopup>("Trunk")->GetActiveObjectName(), "Pin2");
    At<Flow::ObjectCollection>("Trunk")->items.clear();
    EXPECT_EQ(At<Trunkpopup>("Trunk")->GetActiveObjectName(), "");
}
