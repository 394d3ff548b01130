/*
 * Walks a player through the three checklists and checks at each step which hint he gets and
 * whether it costs him stars. Follow asks the view for its hint, compares, and then lets Do change
 * the game so that the next step's hint falls due. The order within a list therefore matters, as
 * each step builds on those before it. Do writes straight to the inventory, the player's data and
 * the scene, without playing a mini-game.
 */
#include "HintViews.h"

#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Flow/Flowchart.h"
#include "Harness/EngineTest.h"

namespace com::Quarrow::ozc::Chapter8 {

// The hint that a player gets, and what he does then: "get bulb", "use bulb", "solve ID", "show Object", "hide Object",
// "destroy Object", or "in Name" to stand before a close-up of that name.
struct Step {
    int hint;
    std::string then;
};
constexpr int cNone = -1; // nothing is shown, and nothing paid

class HintViewsTest : public EngineTest {
protected:
    // The view in focus is written to the player's data before the scene is run. The stars are
    // there for Follow, which watches them fall.
    void SetUp() override {
        play.RunText("chapter OZ/7");
        UserGameData::Instance()->CurrentChapterData()->focusedViewID = "Chapter/Rooms/Room";
        play.RunText("scene checklists.json\nuntil view Room\nstars 200");
    }

    // The beginning of the step tells the verb, and what follows the first space is the name. A
    // step that matches none of the other verbs sets the object's activity: "show" turns it on,
    // anything else turns it off. "in" only renames the popup, which has to be open already.
    void Do(const std::string& step) {
        std::string what = step.substr(step.find(' ') + 1);
        if (step.starts_with("get"))
            Inventory::Instance()->AddToInventoryInstant(what);
        else if (step.starts_with("use"))
            Inventory::Instance()->ConsumeItem(what);
        else if (step.starts_with("solve"))
            UserGameData::Instance()->CurrentChapterData()->completedMiniGames.push_back(what);
        else if (step.starts_with("destroy"))
            Play::Find(what)->Destroy();
        else if (step.starts_with("in"))
            Play::Find("CloseUp")->Child(1)->SetName(what);
        else
            Play::Find(what)->SetActive(step.starts_with("show"));
    }

    // Each hint is paid for once.
    void Follow(int view, const std::vector<Step>& steps) {
        // With cNone in the set from the start, a step that shows nothing must leave the stars
        // alone. The set lasts for one call, so a second walk through the same view must not
        // repeat a number that the first has paid for.
        std::set<int> paid{cNone};
        for (const Step& step : steps) {
            SCOPED_TRACE(fmt::format("{} {}", step.hint, step.then));
            int stars = EconomyManager::Instance()->Stars();
            play.RunText(fmt::format("call View{} ShowHint\nwait 1.1", view));
            // The insertion tells whether the number is new in this walk: of two steps with hint
            // 5, the first must cost stars and the second must not.
            EXPECT_EQ(EconomyManager::Instance()->Stars() < stars, paid.insert(step.hint).second);
            // The fall in stars alone wouldn't tell which hint was bought.
            if (step.hint != cNone)
                EXPECT_TRUE(UserGameData::Instance()->IsGameHintUnlocked(HintSystem::Instance()->GetID(view, step.hint)));
            Do(step.then);
        }
    }
};

TEST_F(HintViewsTest, TheFlatsHintsLeadFromOneThingToTheNext) {
    // The last step asks once more when no row is left. What it does afterwards is no longer
    // looked at.
    Follow(1, {{0, "get shrug"},
               {1, "get shrug_button"},
               {2, "get phone"},
               {3, "hide sofa"},
               {4, "get bulb"},
               {5, "use bulb"},
               {6, "solve Bay-Breeze-Ct-PainntingPuzzle"},
               {7, "solve Bay-St-FishTankCupboard"},
               {8, "get glass_cleaner"},
               {9, "use glass_cleaner"},
               {10, "get door_buttons_together"},
               {11, "use door_buttons_together"},
               {12, "solve Lebanon-DoorLockPuzzle"},
               {13, "get phone_box_puzzle_key"},
               {14, "use phone_box_puzzle_key"},
               {15, "solve Liberia-PhoneBoxLockPuzzle"},
               {16, "get knobs"},
               {17, "get glass_door_key"},
               {18, "show door"},
               {19, "get usb"},
               {20, "use usb"},
               {21, "get usb_2"},
               {cNone, "get evidence"}});
}

TEST_F(HintViewsTest, TheCorridorsHintsLeadFromOneThingToTheNext) {
    // 5, 6 and 9 return because several rows share them, and they must cost stars only the first
    // time.
    Follow(2, {{0, "get phone_box_puzzle_key"},
               {1, "get glass_door_key"},
               {2, "show plugged"},
               {3, "use phone_box_puzzle_key"},
               {4, "get knobs"},
               {5, "use knobs"},
               {5, "solve Baycoast-CupboardLockPuzzle"},
               {6, "hide popup"},
               {7, "use glass_door_key"},
               {6, "get access_card"},
               {8, "use access_card"},
               {9, "solve Liechtenstein-CircuitSwitchBoxPuzzle"},
               {6, "get blade"},
               {9, "use blade"},
               {10, "get usb"},
               {11, "use usb"},
               {12, "solve Bayside-Kr-AdminSystemPasswordPuzzle"},
               {13, "destroy failed"},
               {14, "solve Lithuania-FilesPuzzle"},
               {15, "get usb_2"},
               {16, "hide popup"}});
}

TEST_F(HintViewsTest, TheServerRoomsHintsLeadFromOneThingToTheNext) {
    // Hint 7 can't come up in this order, since the wire is taken before the spare server is used.
    Follow(3, {{0, "show switches"},
               {1, "solve Liechtenstein-CircuitSwitchBoxPuzzle"},
               {2, "get spare_server_box_key"},
               {3, "use spare_server_box_key"},
               {4, "get spare_server"},
               {5, "get blade"},
               {6, "use blade"},
               {8, "get wire"},
               {9, "hide broken"},
               {10, "use spare_server"},
               {11, "use wire"},
               {12, "solve Madagascar-ServerHeckPuzzle"},
               {13, "hide broken"}});
}

TEST_F(HintViewsTest, WhoHasReplacedTheServerIsSentForTheWires) {
    // Each item is both collected and used, which passes over hints 2 to 6 and, later on, hint 10.
    for (std::string item : {"spare_server_box_key", "spare_server", "blade"})
        for (std::string done : {"get ", "use "})
            Do(done + item);
    Do("solve Liechtenstein-CircuitSwitchBoxPuzzle");
    Follow(3, {{7, "get wire"}, {9, "hide broken"}, {11, "use wire"}});
}

TEST_F(HintViewsTest, ACloseUpHasHintsOfItsOwn) {
    Flow::Flowchart::BroadcastStoryMessage("open");
    play.Wait(0.5);
    Follow(3, {{cNone, "in Ralford-EmergencyBulbPopup"}});
    // The shrug is never collected here, so hint 0 of the scene table would be due all along, but
    // the open popup keeps it back. The last step stands before the cupboard, for which view 1 has
    // no branch.
    Follow(1, {{cNone, "get shrug_button"},
               {100, "use shrug_button"},
               {101, "get bulb"},
               {cNone, "in BirchWay-ClockPopup"},
               {110, "use bulb"},
               {cNone, "in Lebanon-DoorLockPopup"},
               {130, "in Beasley-AquariumPopup"},
               {cNone, "get glass_cleaner"}, // it would point from the cleaner, which he hasn't got
               {120, "use glass_cleaner"},
               {122, "get door_button_1"},
               {123, "get door_button_2"},
               {cNone, "get door_buttons_together"},
               {121, "in Lebanon-DoorLockPopup"},
               {131, "use door_buttons_together"},
               {cNone, "in BakerIsland-KeyholePopup"},
               {cNone, "get glass_door_key"},
               {18, "in BellaWay-RecordingDevicePopup"},
               {140, "get usb"},
               {cNone, "in BlueSprings-CupboardPopup"},
               {cNone, "hide sofa"}});
    // View 2 starts at the cupboard popup, whose name the walk before has left in place.
    Follow(2, {{100, "get evidence"},
               {101, "get blade"},
               {102, "get spare_server_box_key"},
               {103, "get access_card"},
               {cNone, "in ThomasAve-MonitorScreenPopup"},
               {110, "get usb_2"},
               {cNone, "hide popup"}});
}

} // namespace com::Quarrow::ozc::Chapter8
