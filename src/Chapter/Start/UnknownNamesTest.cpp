/*
 * Loads a made-up chapter full of right and wrong names and compares all the warnings it logs with
 * one expected text. The scene holds pairs to tell apart: the block Good and its neighbours use
 * names that exist, while Bad, Hook, Rod and the inventory hold misspelt or doubled ones. A
 * listener gathers the warnings into one string, so it has to exist before the scene loads. The
 * comparison is exact, so a warning too many, one too few or a changed order fails the test.
 */
#include "App/Economy/EconomyManager.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using UnknownNamesTest = AppTest;

TEST_F(UnknownNamesTest, AChapterWarnsOfNamesThatNothingHasAndOfIdsThatTwoHave) {
    SignIn();
    // Makes the id known without a mini-game in this scene. The block Good asks for it with
    // MINIGAME_COMPLETED, and the expected text has no warning about that.
    App::EconomyManager::Instance()->puzzleData->_Data.push_back({"Of another scene"});
    std::string warnings;
    // Keeps warnings only, one to a line, and drops logs of other levels. It starts after SignIn,
    // so what signing in logs can't get into the comparison.
    LogListener log([&](LogLevel level, const std::string& text) { warnings += level == LogLevel::Warning ? text + "\n" : ""; });
    // Some entries are here because they must stay silent. The itemId "Card" belongs to
    // OPEN_POPUP_NAME and "old" to ANY_INVENTORY_ITEM_SELECTED, so neither is looked up as an
    // item. "left,right" counts as two ids, an empty ItemDropZone names none, and "Old item" is
    // inactive, so it gets no warning although it lies in no view, unlike the active item before
    // it.
    Scene(R"({ "template": "chapter/chapter.json",
        "Inventory": { "inventoryData": {
            "_ItemList": [{ "id": "left" }, { "id": "right" }, { "id": "left" },
                { "id": "cane", "craftingRecipe": { "Ingredients": [{ "itemId": "hok" }, { "itemId": "left" }], "OutputItemId": "rdo" } }],
            "_Sets": [{}, { "id": "pair", "_Items": ["left", "rigth"] }] } },
        "children": [
            { "template": "chapter/story.json", "children": [
                { "name": "Good", "MiniGameClosedHandler": "Broome-Lockpuzzle", "MiniGameCompletedHandler": "", "Block": [
                    { "GetOpenPopupName": "$popup" }, { "If": ["popup == Card", "inv_selected ==", "loading"] }, "End",
                    { "IfExt": [{ "parameter": "INVENTORY_ITEM_COLLECTED", "itemId": "left" },
                                { "parameter": "MINIGAME_COMPLETED", "itemId": "Of another scene" },
                                { "parameter": "OPEN_POPUP_NAME", "itemId": "Card" },
                                { "parameter": "ANY_INVENTORY_ITEM_SELECTED", "itemId": "old" }] }, "End" ] },
                { "name": "Bad", "MiniGameClosedHandler": "Broom", "Block": [
                    { "ShowAd": true, "delay": 1 }, { "Say": "Yes?", "id": 1 }, { "Menu": "No.", "id": 1 }, { "Say": "Well?", "id": 1 },
                    { "If": ["not popup", "popop == Card"] },
                    { "IfExt": [{ "parameter": "INVENTORY_ITEM_SELECTED", "itemId": "lfet" },
                                { "parameter": "MINIGAME_COMPLETED", "itemId": "Broome" }] }, "End" ] } ] },
            { "template": "chapter/item.json", "with": { "item": "left", "picture": "disc" } },
            { "template": "chapter/item.json", "name": "Old item", "active": false, "with": { "item": "left", "picture": "disc" } },
            { "name": "House", "SubScene": {}, "children": [
                { "template": "chapter/view.json", "name": "Hall", "children": [
                    { "name": "Any", "UUID": "a", "ItemDropZone": {}, "ParticlesController": { "sprite": "." } }, { "name": "Both", "UUID": "a", "ItemDropZone": "left,right" },
                    { "name": "Hook", "ItemDropZone": "rihgt" }, { "name": "Rod", "CollectibleObject": "rodd" } ] } ] } ] })");
    // The string is compared only when the chapter is done, so that warnings logged during its
    // start are in it as well.
    play.RunStep("until Chapter IsDone true");
    // The id 1 is on two Say commands and a Menu, yet one warning is expected, for the Says: a
    // menu's text doesn't clash with theirs. "Broome" is reported although "Broome-Lockpuzzle" is
    // known, so part of an id isn't enough. The set "pair" is reported for its own id and for
    // "rigth" in its list, but not for "left".
    EXPECT_EQ(warnings, "scene.json: Chapter/Story/Bad: Block.commands[0]: ShowAd does nothing\n"
                        "scene.json: Chapter/Story/Bad: Block.commands: an If has no End, so it lasts to the block's end\n"
                        "scene.json: Chapter/House/Hall/Any: ParticlesController does nothing\n"
                        "Chapter/House/Hall/Both: another thing has the UUID a too\n"
                        "Quarrow.Common.CollectibleObject on Chapter/Item isn't saved, because it lies in no view\n"
                        "Quarrow.Common.AddressedSprite on Chapter/Item isn't loaded, because it lies in no view\n"
                        "Chapter/Story: \"popop == Card\" asks for a variable that doesn't exist\n"
                        "Flow.Say on Chapter/Story/Bad: another text has the id 1 too\n"
                        "Storyflow.Extension.MiniGameClosedHandler on Chapter/Story/Bad: there is no item or mini-game Broom\n"
                        "Quarrow.Common.CollectibleObject on Chapter/House/Hall/Rod: there is no item or mini-game rodd\n"
                        "Quarrow.Common.ItemDropZone on Chapter/House/Hall/Hook: there is no item or mini-game rihgt\n"
                        "Storyflow.Extension.IfExt on Chapter/Story/Bad: there is no item or mini-game lfet\n"
                        "Storyflow.Extension.IfExt on Chapter/Story/Bad: there is no item or mini-game Broome\n"
                        "Quarrow.Common.Inventory on Chapter: two items have the id left\n"
                        "Quarrow.Common.Inventory on Chapter: there is no item or mini-game rdo\n"
                        "Quarrow.Common.Inventory on Chapter: there is no item or mini-game hok\n"
                        "Quarrow.Common.Inventory on Chapter: there is no item or mini-game pair\n"
                        "Quarrow.Common.Inventory on Chapter: there is no item or mini-game rigth\n");
}
