/*
 * Plays the shed chapter through script commands and direct calls, then checks the bag, the strip,
 * the crafting panel, the hints and the saved chapter. Each test begins with a settled chapter.
 * Give adds items without a flight, Fly starts a flight and notes its completion in landed, and
 * Restart starts the chapter again from what was saved. An error that a test provokes is announced
 * with ExpectError before the step that causes it.
 */
#include "Chapter/HUD/Inventory/Inventory.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/CraftingIngredientSlot.h"
#include "Chapter/HUD/Inventory/InventoryUI.h"
#include "Chapter/SceneObjects/CollectibleObject.h"
#include "Flow/EventDispatcher.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

// The chapter of content/shed has started.
class InventoryTest : public AppTest {
protected:
    // Restart runs this again, so anything added here must leave the save as it is.
    void SetUp() override { play.RunText("chapter KH/0\nsettle"); }
    void Restart() {
        play.Kill();
        SetUp();
    }

    static Ref<Inventory> Bag() { return Inventory::Instance(); }
    static ChapterData& Saved() { return *UserGameData::Instance()->CurrentChapterData(); }
    // Three separate holds that a flight or a panel could leave behind. Tests ask this at their
    // end to see that each was given back.
    static bool IsFree() {
        return !Bag()->IsBusy() && Pointer::Current().HasSceneInput() && !Flow::EventDispatcher::Current().pIsIgnored();
    }
    // The scroll offset in rows: 3 means that three rows lie above the view.
    static float TopRow() { return Bag()->pUI()->contentParent->AnchoredPosition().y / 168; }

    void Give(std::initializer_list<std::string> ids) {
        for (const std::string& id : ids)
            Bag()->AddToInventoryInstant(id);
        play.Settle();
    }
    // Doesn't settle, unlike Give. The ids run from stone0 up to count - 1.
    void GiveStones(int count) {
        for (int i = 0; i < count; i++)
            Bag()->AddToInventoryInstant(fmt::format("stone{}", i));
    }
    // Returns while the item is still in the air, so a test can look at the strip in mid-flight. A
    // completion that ran twice, or out of turn, would show in landed.
    void Fly(const std::string& id) {
        Bag()->AddToInventory(id, true, play.Find("Shed"), 0.2f, [this, id] { landed += id + " "; }, true);
    }
    // Its pictures and its counter: "2 2/3".
    std::string Shown(int slot) {
        // Both labels are read, so a wrong text in the other one shows too. A stack gives "1 X2",
        // and a single item gives "1 " with nothing after the space.
        std::string well = fmt::format("Window/Slots/*[{}]/Recess/", slot);
        return fmt::format("{} {}{}", play.Find(well + "Pictures")->ChildCount(), play.FieldText(well + "Parts", "_Text"),
                           play.FieldText(well + "Count", "_Text"));
    }

    std::string landed;
};

TEST_F(InventoryTest, AStackCountsUpWhenItsFlightLandsAndDownWhenItIsUsed) {
    // The second hook adds nothing, as only the coin stacks.
    Give({"coin", "hook", "coin", "hook"});
    Fly("coin");
    // The third coin is still flying, and the counter waits for it to land.
    EXPECT_EQ(Shown(0), "1 X2");
    play.Settle();
    EXPECT_EQ(Shown(0), "1 X3");
    Restart();
    EXPECT_EQ(Shown(0), "1 X3");
    play.RunText("expect holds coin*3 hook\nrepeat 2: select coin; call Pay Run");
    EXPECT_EQ(Shown(0), "1 X1");
    // A stack counts as consumed only when its last unit is used: 3 coins less 2 leave one.
    EXPECT_FALSE(Bag()->WasConsumed("coin"));
    play.RunText("select coin\ncall Pay Run\nexpect holds hook\nexpect Story variables[steps] 3");
    EXPECT_TRUE(Bag()->WasConsumed("coin"));
    EXPECT_EQ(Bag()->GetCorrectedSlotIndex("hook"), 0);
    EXPECT_EQ(Shown(0) + Shown(1), "1 0 ");
}

TEST_F(InventoryTest, AFileMayHideACounterUntilItIsNeeded) {
    play.RunStep("expect Slots/*[0]/Recess/Parts inactive"); // it may lie on a badge, which has no place in an empty slot
    // SetImage has to switch this counter on again, and must leave the one for parts off.
    play.Find("Slots/*[0]/Recess/Count")->SetActive(false);
    Give({"coin", "coin"});
    play.RunText("expect Slots/*[0]/Recess/Count active\nexpect Slots/*[0]/Recess/Parts inactive");
}

TEST_F(InventoryTest, APictureStandsWhereTheSlotsEmptyOneDoes) {
    // With the parent moved 50 aside, the copy meets the blank only if SetParent keeps its place
    // on the screen.
    play.Find("Slots/*[0]/Recess/Pictures")->SetLocalPosition({50, 0});
    Give({"coin"});
    play.RunStep("expect Slots/*[0]/Recess/Pictures/Blank at Slots/*[0]/Recess/Blank");
}

TEST_F(InventoryTest, AStripThatHidesItselfComesBackAfterAMiniGame) {
    // Without a raycaster, the object that gets hidden is HUD/Inventory itself. It has to hear the
    // closing message while inactive, which is why its observers last until it is destroyed.
    Bag()->pUI()->mRaycaster = nullptr;
    play.RunText("post 15000 lock\nexpect HUD/Inventory inactive\npost 15007\nexpect HUD/Inventory active");
}

TEST_F(InventoryTest, ABoardIsntCoveredByWhatWasOpenBefore) {
    Give({"letter", "rod"});
    play.RunText("select letter\nuntil Inspect active\npost 15000 lock\nexpect Inspect inactive\nexpect selected letter");
    play.RunText("post 15001 lock\npost 15007\nwait 0.5\nselect rod\nexpect Crafting active");
    // The rod stays selected because MiniGameLoading passes false to HideCraftingPanel.
    play.RunText("post 15000 lock\nexpect Crafting inactive\nexpect selected rod");
}

TEST_F(InventoryTest, ABoardCutsNoFinaleOff) {
    Bag()->pUI()->mRaycaster = Bag()->pUI()->Owner(); // so the panel is hidden with the strip
    // Initialize has already run and gave a CanvasGroup to the earlier strip only. SetScrollInput
    // needs one on this strip too.
    Bag()->pUI()->Owner()->Add<CanvasGroup>();
    Give({"rod", "thread", "hook"});
    // The board opens right after the hook completes the recipe, so the panel is hidden in the
    // middle of its finale. The angle has to arrive all the same.
    play.RunText("select rod\nfor thread hook: select {}; tap Crafting\npost 15000 lock\nwait 1\npost 15007\nsettle");
    play.RunText("expect holds angle\nexpect Crafting inactive");
    EXPECT_TRUE(IsFree());
}

TEST_F(InventoryTest, TheLastPartTurnsASetIntoItsItem) {
    Give({"red", "hook", "blue"});
    Restart();
    EXPECT_EQ(Shown(0), "2 2/3");
    // Parts of a set share a slot, so selecting one selects those that are held with it.
    play.RunText("select red\nselect red\nexpect selected red,blue\nexpect Story variables[inv_selected] red,blue");
    Fly("gold");
    play.RunText("expect holds jewel hook\nexpect Info/Text _Text Jewel\nexpect selected nothing");
    // The bag holds the jewel as soon as gold takes off, but the slot keeps the pictures of red
    // and blue until gold lands.
    EXPECT_EQ(play.Find("Window/Slots/*[0]/Recess/Pictures")->ChildCount(), 2);
    play.Settle();
    EXPECT_EQ(Shown(0), "1 ");
    // The history keeps the parts in the order they came, followed by the item they turned into.
    EXPECT_EQ(Saved().invAllCollectedItems, R"(["red","hook","blue","gold","jewel"])");
}

TEST_F(InventoryTest, BrokenSetsStayInTheirParts) {
    play.ExpectError("Item id unknown not found");
    // One error is expected, for the id unknown, and all three parts have to be held after it.
    Give({"stray2", "stray3", "stray9"});
    play.RunStep("expect holds stray2 stray3 stray9");
}

TEST_F(InventoryTest, EachCompletionRunsOnceWhateverBecomesOfTheItem) {
    for (const char* error : {"No item with item id [unknown]", "shed/none.png", "No empty slot found for item... thread"})
        play.ExpectError(error);
    // There is nothing to fly, so the completion runs and the input is free without settling.
    Fly("unknown");
    EXPECT_TRUE(IsFree());
    Fly("ghost");
    Fly("coin");
    // Added while others fly, so the flight of a second hook brings something that is already
    // held. Its completion has to run too.
    Bag()->AddToInventoryInstant("hook");
    EXPECT_FALSE(Pointer::Current().HasSceneInput());
    Fly("hook");
    play.Settle();
    // Ghost, coin and hook hold three slots and the 16 stones fill the rest, so thread finds none.
    GiveStones(16);
    Fly("thread");
    play.Settle();
    EXPECT_EQ(landed, "unknown ghost coin hook thread ");
    EXPECT_TRUE(IsFree());
    for (const char* item : {"thread", "unknown"}) {
        At<CollectibleObject>("Thread")->itemId = item;
        play.RunText("tap Thread\nsettle\nexpect Thread active"); // it isn't lost
        EXPECT_FALSE(Bag()->WasCollected(item));
    }
    for (const char* name : {"Thread", "Coin1"}) // these were only in the way
        At<CollectibleObject>(name)->itemId = "";
    // An object without an item id needs no slot, so both finish although the strip is still full.
    play.RunText("tap Thread\ncall Rewards Run\nsettle\nexpect Thread inactive\nexpect Coin1 _Collected true");
}

TEST_F(InventoryTest, TheStoryWaitsForEachFlight) {
    // The variable steps tells how far the story is: 0 with the first item in the air, 1 when two
    // coins are held, and 2 when the hook is there as well.
    play.RunText("call Rewards Run\nwait 0.05\nexpect Flying at Well +- 0.6\nexpect Story variables[steps] 0");
    play.RunText("until Story variables[steps] 1\nexpect holds coin*2");
    play.RunText(R"(settle
        expect Story variables[steps] 2
        expect holds coin*2 hook
        expect Coin1 _Collected true
        expect not Coin2 enabled SpriteRenderer)");
    EXPECT_TRUE(IsFree());
}

TEST_F(InventoryTest, AStoryThatIsCutOffInAFlightCountsNothingTwice) {
    // One coin is held at the kill. If the story gave it again after the start, the count would
    // come to 3.
    play.RunText("call Rewards Run\nwait 0.5\nexpect holds coin\nkill\nchapter KH/0\nuntil Flying active\nexpect holds coin*2");
    Restart();
    play.RunStep("until holds coin*2 hook within 3");
    Restart();
    // Three seconds leave time for a gift that is wrongly repeated to arrive.
    play.RunText("wait 3\nexpect holds coin*2 hook");
}

TEST_F(InventoryTest, BrokenPanelsCloseAgain) {
    for (const char* error : {"shed/none.png", "shed/none.json", "Not able to instantiate", "wreck can't be crafted"})
        play.ExpectError(error);
    Give({"ghost", "wreck"});
    // It isn't enough that the close-up is gone: the hint button has to be usable as well.
    play.RunText("select ghost\nwait 0.5\nexpect Inspect inactive\nexpect Bar/Hint _Interactable true");
    play.RunText("select wreck\nsettle\nexpect Crafting inactive\nexpect selected nothing");
    EXPECT_TRUE(IsFree());
}

TEST_F(InventoryTest, ACraftedItemFliesInAndClosesThePanel) {
    Give({"rod", "coin", "thread", "hook"});
    // The coin is no ingredient, so it stays in the bag. The thread completes the recipe, and from
    // then on a tap on Close must not cut the finale off.
    play.RunText(R"(select rod
        select coin
        tap Crafting
        select hook
        tap Crafting
        select thread
        tap Crafting
        tap Crafting/Close@0,0
        expect Crafting active
        settle
        expect holds coin angle
        expect Crafting inactive
        expect Overlay inactive)");
    EXPECT_TRUE(IsFree());
    Restart();
    play.RunStep("expect holds coin angle");
    // A leftover entry with both ingredients would make another angle at the next start, even
    // without a rod, as a case in OddSavesAreMendedOrLeftOut shows.
    EXPECT_EQ(Saved().inventoryCraftingData, "[]");
}

TEST_F(InventoryTest, AnIngredientIsTakenOnceAndOnlyWhenEnoughAreHeld) {
    Give({"purse", "coin", "hook"});
    // Two coins must be held, so a single one is refused and stays in the bag.
    play.RunText("select purse\nselect coin\ntap Crafting\nexpect holds purse coin hook\ntap Crafting/Close");
    Give({"coin", "coin"});
    // The panel takes one coin although two must be held: 3 less 1 leaves 2. The second tap finds
    // the coin already in and takes nothing.
    play.RunText("select purse\nrepeat 2: select coin; tap Crafting\nexpect holds purse coin*2 hook");
    play.ExpectError("No item with item id [unknown]"); // what it makes
    // The hook completes the recipe, but its result isn't in the table. The panel has to close and
    // release the input anyway.
    play.RunText("select hook\ntap Crafting\nsettle\nexpect Crafting inactive");
    EXPECT_TRUE(IsFree());
}

TEST_F(InventoryTest, ARecipeAndALoneSlotCountWithoutThePanel) {
    // GetItem reads the chapter's table, so the purse needn't be held.
    Ref<InventoryCraftingRecipe> recipe = Bag()->GetItem("purse")->craftingRecipe;
    Ref<Object> socket = play.Find("Socket");
    socket->Get<CraftingIngredientSlot>()->SetData(0, "coin", 2, false);
    Give({"hook", "coin"});
    EXPECT_FALSE(recipe->CanCraft(*Bag()));
    play.RunText("select coin\ncall Socket OnClicked\nexpect not message 8001");
    Give({"coin"});
    play.RunText("select coin\ncall Socket OnClicked\nexpect message 8001 coin\nexpect Socket/Need _Text \"2/ 2\"");
    ASSERT_TRUE(recipe->CanCraft(*Bag()));
    // Unlike the panel, Craft takes the full count, here both coins and the hook. Nothing is held
    // afterwards because the result is only returned, not added.
    recipe->Craft(*Bag());
    play.RunStep("expect holds nothing");
}

TEST_F(InventoryTest, TheStripScrollsToWhatMatters) {
    GiveStones(6);
    Fly("coin");
    play.Wait(0.1);
    // The coin goes to slot 6, and three rows fit above it in the view: 6 - 3 = 3.
    EXPECT_FLOAT_EQ(TopRow(), 3); // the seventh slot is the last row
    play.Settle();
    // Seven occupied slots make a list of 8 rows. With 4 seen at once, 4 is the farthest.
    EXPECT_FLOAT_EQ(TopRow(), 4); // it has scrolled as far as it goes
    // This scrolls to (168 - 20) * 3 = 444, or about 2.6 rows, so slot 2 is cut off at the top.
    // Selecting it scrolls back just to its edge.
    Bag()->pUI()->ScrollToViewOnConsumeItem(3, true);
    Post(key_inventory_item_selected, 2); // partly above
    EXPECT_FLOAT_EQ(TopRow(), 2);
    play.RunText("drag Window/Slots/*[3]/Recess by 0,-1\nexpect selected nothing");
    EXPECT_LT(TopRow(), 2);
    play.Wait(3);
    Bag()->ConsumeItem("coin");
    EXPECT_GE(TopRow(), 2);
    Bag()->ConsumeItem("stone5");
    EXPECT_FLOAT_EQ(TopRow(), 0);
}

TEST_F(InventoryTest, AFingerThatSlidesOnAShortStripTaps) {
    Give({"coin"});
    // One item makes a list of 4 rows, as many as are seen at once, so there is nothing to scroll
    // and the slide has to count as a tap. The second one deselects.
    const std::string tap = "drag Slots/*[0]/Recess by 0,-0.4\n";
    play.RunText(tap + "expect selected coin\n" + tap + "expect selected nothing");
}

TEST_F(InventoryTest, ASelectedSlotGrowsOverItsNeighbours) {
    GiveStones(2);
    Bag()->pUI()->slotSelectedScale = {2, 2};
    // The tap is off the middle of slot 0, where its enlarged picture reaches. If the neighbour
    // caught it, stone1 would be selected instead of nothing.
    const std::string tapBeside = "select stone0\nsettle\ntap Slots/*[0]/Recess@0,-60\nexpect selected nothing";
    play.RunText(tapBeside);
    // The same must hold when each slot has a canvas of its own, first as added and then with
    // equal orders, which can't decide between the two.
    const Ref<Canvas> canvases[] = {play.Find("Slots/*[0]")->Add<Canvas>(), play.Find("Slots/*[1]")->Add<Canvas>()};
    play.RunText(tapBeside);
    for (const Ref<Canvas>& canvas : canvases)
        canvas->_Order = 11; // in front of the HUD's
    play.RunText(tapBeside);
}

TEST_F(InventoryTest, AChapterWithoutItemsHasNoStrip) {
    Bag()->inventoryData = nullptr;
    Bag()->Initialize(nullptr, Bag()->pUI());
    play.RunStep("expect Strip inactive"); // its file may show it
}

TEST_F(InventoryTest, TheStripLeavesForABoardButTakesItsReward) {
    Post(key_MiniGame_Loading, std::string("Any"));
    play.RunStep("expect Strip inactive");
    // AddToInventory calls ShowStrip once the flying picture is active and again when it is
    // switched off, which makes the strip come and go.
    Fly("coin");
    play.RunText("wait 0.1\nexpect Strip active\nsettle\nexpect Strip inactive");
    Post(key_MiniGame_Closed);
    play.RunStep("expect Strip active");
    EXPECT_EQ(Shown(0), "1 ");
    // The name that came with the loading message is kept after the board has closed.
    EXPECT_EQ(HintSystem::Instance()->GetPreviousMiniGame(), "Any");
}

TEST_F(InventoryTest, ASpecialItemHasItsOwnSlotAndOutlastsTheStrip) {
    Give({"hook", "map"});
    Restart();
    play.RunStep("expect holds hook");
    EXPECT_EQ(Saved().inventoryCraftingData, "null");
    // Empties the strip and marks the hook as consumed, but the map keeps its picture in the
    // special slot.
    Bag()->ConsumeAllItems();
    EXPECT_EQ(Saved().inventoryCollectedItems, "[]");
    EXPECT_EQ(play.Find("Special/Recess/Pictures")->ChildCount(), 1);
    EXPECT_TRUE(Bag()->WasConsumed("hook"));
}

TEST_F(InventoryTest, OddSavesAreMendedOrLeftOut) {
    // One saved entry. The doubled braces are fmt's way to write a single one.
    auto held = [](const char* id, int slot) {
        return fmt::format(R"({{"item":"{}","whichSlot":{},"collectCount":1}})", id, slot);
    };
    // Each case gives three saved strings, what has to be held after a start, and the error to
    // expect, if any. A broken history or recipe list doesn't cost the items. Gaps close up: a
    // hook in slot 4 and a coin in slot 2 become coin, hook. Two entries of a coin merge into
    // coin*2, and an unknown item is left out. A rod saved with hook and thread becomes an angle,
    // while a coin that its recipe doesn't use goes back to the bag.
    struct {
        std::string items, history, recipes, holds, error;
    } cases[] = {
        {"[{", "[]", "null", "nothing", "its items are lost"},
        {"null", "", "", "nothing", ""},
        {"[" + held("hook", 0) + "]", "true", "null", "hook", "its past items are lost"},
        {"[" + held("hook", 4) + "," + held("coin", 2) + "]", "[]", "{", "coin hook", "its recipes are lost"},
        {"[" + held("red", 1) + "," + held("blue", 2) + "," + held("hook", 0) + "]", "[]", "", "hook red,blue", ""},
        {"[" + held("hook", 99) + "," + held("coin", 0) + "," + held("rod", -1) + "]", "[]", "", "hook coin rod", ""},
        {"[" + held("old", 0) + "," + held("hook", 1) + "]", "[]", R"([{"baseItem":"old"}])", "hook", ""},
        {"[" + held("coin", 0) + "," + held("hook", 1) + "," + held("coin", 2) + "]", "[]", "", "coin*2 hook", ""},
        {"[" + held("coin", 3) + "]", "[]", R"([{"baseItem":"rod","addedItems":["hook","thread"]}])", "coin angle", ""},
        {"[" + held("rod", 0) + "]", "[]", R"([{"baseItem":"rod","addedItems":["hook","thread"]}])", "angle", ""},
        {"[" + held("rod", 0) + "]", "[]", R"([{"baseItem":"rod","addedItems":["hook","coin"]}])", "rod coin", ""},
        {"[" + held("rod", 0) + "]", "[]", R"([{"baseItem":"rod","addedItems":["hook","thread","coin"]}])", "coin angle", ""},
    };
    for (const auto& [items, history, recipes, holds, error] : cases) {
        SCOPED_TRACE(items);
        Saved().inventoryCollectedItems = items;
        Saved().invAllCollectedItems = history;
        Saved().inventoryCraftingData = recipes;
        // Restart reads the save, so the edited strings have to be written to it first.
        UserGameData::Instance()->SaveSceneState();
        play.Frame();
        if (!error.empty())
            play.ExpectError(error);
        Restart();
        play.RunStep("expect holds " + holds);
    }
}

// The player may be back in an old version of the chapter for a visit, or an item may be missing for a day.
TEST_F(InventoryTest, ItemsComeBackAfterAVisitToAVersionThatDoesntKnowThem) {
    Give({"red", "coin", "coin", "rod", "gold", "map"});
    // Records the hook as already put into the rod, to see whether that survives the visit too.
    Bag()->SaveCraftingState(*Bag()->GetItem("rod"), "hook");
    play.Frame();
    // From the next start the chapter knows only thread and blue, until the file is removed again.
    File("shed/items.json", R"({ "_ItemList": [{ "id": "thread" }, { "id": "blue" }] })");
    Restart();
    play.RunStep("expect holds nothing");
    EXPECT_TRUE(Bag()->WasCollected("coin") && !Bag()->WasConsumed("coin"));
    // The two coins are kept in the save, yet the count is -1 while the table doesn't know them.
    EXPECT_EQ(Bag()->GetItemCollectCount("coin"), -1);
    Give({"thread", "blue"});
    // What is used up during the visit must stay used up afterwards.
    Bag()->ConsumeItem("thread");
    play.Frame();
    std::filesystem::remove(Folder() / "shed/items.json");
    Restart();
    // Red and gold from before the visit and blue from during it make the three parts of the
    // jewel.
    play.RunStep("expect holds jewel coin*2 rod"); // the set is complete now
    EXPECT_TRUE(Bag()->WasCraftingIngredientAdded(*Bag()->GetItem("rod"), "hook"));
    EXPECT_EQ(play.Find("Special/Recess/Pictures")->ChildCount(), 1);

    File("shed/items.json", "{}");
    Restart();
    // This has to reach the items that the empty table doesn't know, or they would come back with
    // the old table.
    Bag()->ConsumeAllItems();
    play.Frame();
    std::filesystem::remove(Folder() / "shed/items.json");
    Restart();
    play.RunStep("expect holds nothing");
}

TEST_F(InventoryTest, AnItemWithoutASlotWaitsForOne) {
    play.ExpectError("No empty slot");
    Give({"coin", "coin"});
    File("shed/items.json", R"({ "_ItemList": { "repeat": 20, "id": "stone{i}" } })");
    Restart();
    // The coins are unknown to this table and take no slot, so the stones can fill the strip. When
    // the coins are known again, there is no room for them.
    GiveStones(19);
    play.Frame();
    std::filesystem::remove(Folder() / "shed/items.json");
    Restart();
    EXPECT_FALSE(Bag()->WasConsumed("coin"));
    Bag()->ConsumeItem("stone0");
    Bag()->RefreshUI();
    Give({"coin"});
    Restart();
    // The two coins that waited and the one given after stone0 made room: 2 + 1.
    EXPECT_EQ(Bag()->GetItemCollectCount("coin"), 3);
}

TEST_F(InventoryTest, AHintThatCantBePaidOffersStars) {
    // One star is less than the hint costs, so no pointer appears and the star isn't taken.
    play.RunText("stars 1\ntap Bar/Hint\nuntil Offer active within 2\nexpect Hints/Pointer inactive\nexpect stars 1");
    EXPECT_EQ(EconomyManager::Instance()->consumeStarOriginPoint, EconomyManager::ConsumeStarOriginPoint::GameHint);
    // The first number goes into the higher byte: 3 * 256 + 5 = 773.
    EXPECT_EQ(HintSystem::Instance()->GetID(3, 5), 0x0305);
}

TEST_F(InventoryTest, TheStoryCanShowTheOtherKindsOfHintAndGiveAPackedId) {
    Give({"hook", "rod"});
    // The hook is in slot 0 and the rod in slot 1, where both hints point. They cost 2 stars each:
    // 9 - 4 = 5.
    play.RunText(R"(stars 9
        call "Ring round the cane" Run
        expect Hints/Pointer at Slots/*[1]/Recess
        expect Box/Text _Text Here
        call "Glow at the well" Run
        expect SlotPointer at Slots/*[1]/Recess
        expect Hints/Glow at Well
        expect stars 5)");
    EXPECT_TRUE(UserGameData::Instance()->IsGameHintUnlocked(131845));
}

TEST_F(InventoryTest, TheOtherKindsOfHint) {
    Give({"hook", "coin"});
    play.RunStep("stars 20");
    Ref<HintSystem> hints = HintSystem::Instance();
    hints->ShowGlowHint(1, "coin", "water", "Pay", 1, "[800]");
    play.RunText("expect SlotPointer at Slots/*[1]/Recess\nexpect Hints/Glow at Well\nexpect Box/Text _Text Combine");
    // The double space has to reach the box unchanged.
    hints->HighlightInventoryItem(2, "hook", "Two  words", "[99999]");
    play.RunText(
        "expect Hints/Pointer at Slots/*[0]/Recess\nexpect Box/Text _Text \"Two  words\"\nuntil Box inactive within 3.5");
    // The rod isn't held, so these two cost nothing and aren't reported. The two hints before them
    // took the stars from 20 to 16.
    hints->HighlightInventoryItem(3, "rod", "", "");
    hints->PointToInventoryItem(4, "rod", "", "");
    play.RunText("expect stars 16\nselect coin\nexpect selected coin");
    EXPECT_EQ(TimesSent("Firebase SceneHint*"), 2);
}
