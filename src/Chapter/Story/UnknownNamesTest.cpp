/*
 * Loads one chapter with a block of resolvable names and a block of misspelt ones, and compares
 * the whole collected warning text. Because the comparison is exact, a superfluous warning about a
 * good name fails it just as a missing one does.
 */
#include "Harness/App/AppTest.h"

using namespace Quarrow;

using UnknownNamesTest = AppTest;

TEST_F(UnknownNamesTest, EachGetsAWarning) {
    SignIn();
    std::string warnings;
    // Listening starts before the scene is built, so warnings from any moment up to IsDone are
    // collected, one to a line.
    LogListener log([&](LogLevel level, const std::string& text) { warnings += level == LogLevel::Warning ? text + "\n" : ""; });
    // In Good, "rung" and "An earlier one" are known because commands other than conditions
    // mention them, and "$helped" counts as "helped" once its dollar sign is cut off. The empty
    // handler and the empty drop zone are skipped, "left,right" passes for its comma, and "Card"
    // isn't looked up, since its parameter is neither an item's nor a mini-game's.
    Scene(R"({ "template": "chapter/chapter.json",
        "Inventory": { "inventoryData": { "_ItemList": [{ "id": "left" }, { "id": "right" }] } },
        "children": [
            { "template": "chapter/story.json", "Flowchart": { "variables": { "open": false, "count": 0 } }, "children": [
                { "name": "Good", "MiniGameClosedHandler": "Broome-Lockpuzzle", "MiniGameCompletedHandler": "",
                  "MessageReceived": "bell", "Block": [
                    { "SetVariable": "rung", "to": true }, { "IsTutorialEnabled": "$helped" },
                    { "MarkMiniGameCompleted": "An earlier one" },
                    { "If": ["not open", "count < $count", "rung", "helped", "inv_selected == left", "current_view_id == a"] },
                    "End",
                    { "IfExt": [{ "parameter": "INVENTORY_ITEM_COLLECTED", "itemId": "left" },
                                { "parameter": "MINIGAME_COMPLETED", "itemId": "An earlier one" },
                                { "parameter": "OPEN_POPUP_NAME", "itemId": "Card" }] }, "End" ] },
                { "name": "Bad", "MiniGameClosedHandler": "Broom", "Block": [
                    { "If": ["not opne", "count < $cuont"] }, { "ElseIf": "rang" }, "End",
                    { "IfExt": [{ "parameter": "INVENTORY_ITEM_SELECTED", "itemId": "lfet" },
                                { "parameter": "MINIGAME_COMPLETED", "itemId": "A later one" }] }, "End" ] } ] },
            { "name": "House", "SubScene": {}, "children": [
                { "template": "chapter/view.json", "name": "Hall", "children": [
                    { "name": "Any", "ItemDropZone": {} }, { "name": "Both", "ItemDropZone": "left,right" },
                    { "name": "Hook", "ItemDropZone": "rihgt" } ] } ] } ] })");
    play.RunStep("until Chapter IsDone true");
    // The order is that of the passes in WarnOfUnknownNames: variables, then IfExt expressions,
    // drop zones and last the handlers, which is why Broom ends the list though it stands first in
    // Bad. "count < $cuont" gives one warning, as its left name exists.
    EXPECT_EQ(warnings, "Flow.If on Chapter/Story/Bad: this scene has no variable opne\n"
                        "Flow.If on Chapter/Story/Bad: this scene has no variable cuont\n"
                        "Flow.ElseIf on Chapter/Story/Bad: this scene has no variable rang\n"
                        "Storyflow.Extension.IfExt on Chapter/Story/Bad: this scene has no item lfet\n"
                        "Storyflow.Extension.IfExt on Chapter/Story/Bad: this scene has no mini-game A later one\n"
                        "Quarrow.Common.ItemDropZone on Chapter/House/Hall/Hook: this scene has no item rihgt\n"
                        "Storyflow.Extension.MiniGameClosedHandler on Chapter/Story/Bad: this scene has no mini-game Broom\n");
}
