/*
 * Reads samples of stored records into their types, writes them out again and compares the two
 * field by field. One helper does the round trip, and the single test calls it with a sample for
 * each type. The check goes both ways: a field of the sample that doesn't come back is an error,
 * and so is one that the type writes but the sample lacks.
 */
#include "App/PlayerData/UserGameData.h"
#include "App/PlayerData/Wallet.h"
#include "Chapter/HUD/Inventory/InventoryContents.h"
#include "Chapter/Scene/History/CommandHistory.h"
#include "Harness/EngineTest.h"

#include <nlohmann/json.hpp>

using namespace Quarrow;

// Players have such records. If a field is renamed or gets another type, they lose what it holds. So change it back, and not the
// text here.
template <class T> static void ExpectThatAllIsRead(const std::string& stored) {
    // flatten() makes one level of paths and values, so that the loops reach nested fields too:
    // the 2 of chapterIndex is found at /currentChapterData/chapterIndex. An empty list or object
    // would become null there, so a list in a sample needs an element. If the text can't be read
    // as the type, value() throws and the types after it aren't checked.
    const Json old = Json::parse(stored).flatten(), read = Json::parse(ToJson(FromJson<T>(stored).value())).flatten();
    // A path that is missing after the round trip gives null, which differs from the sample's
    // value.
    for (const auto& [field, value] : old.items())
        EXPECT_EQ(read.value(field, Json()), value) << field << " would be lost of " << stored;
    for (const auto& [field, value] : read.items())
        EXPECT_TRUE(old.contains(field)) << field << " is new. Add it to " << stored;
}

using OldSavesTest = EngineTest;

TEST_F(OldSavesTest, NothingThatPlayersHaveIsLost) {
    ExpectThatAllIsRead<UserWallet>(R"({"stars": 9, "keys": 1})");
    ExpectThatAllIsRead<UserProgression>(R"({"dataVersion": 7, "savedTime": 5, "titleId": "KH", "lastPlayedChapter": 1,
        "lastUnlockedChapter": 2, "lastCompletedChapter": 1, "lastChapterScene": 1, "completedChaptersCount": 2,
        "completedChapters": [0, 1], "completedGameHints": [3], "chapterWaklkthroughData": [{"id": "KH_1"}], "isLocal": true,
        "puzzleData": [{"id": "Lock", "hintUnlocked": 1, "walkthruUnlocked": 1, "skipUnlocked": 1}]})");
    ExpectThatAllIsRead<UnlockedGamesData>(R"({"version": 2, "experiencePopupShown": true, "gameSelectedFromExpPopup": "KH",
        "unlockedGamesList": [{"titleId": "KH", "isUnlocked": true}]})");
    ExpectThatAllIsRead<HexmoorGameSelectionData>(
        R"({"version": 1, "isFirstTime": true, "continue_gameID": "KH", "recommended_gameID": "BX"})");
    ExpectThatAllIsRead<RewardedGames>(R"({"gameTitleIDs": ["KH"]})");
    // A story history is stored as text within the text, so it is compared here as one string. Its
    // own fields are checked by the CommandHistory sample.
    ExpectThatAllIsRead<SaveData>(R"({"integerkvps": {"knocks": 3}, "floatkvps": {"heat": 0.5}, "stringkvps": {"name": "Ana"},
        "storyHistories": {"Story": "{}"}, "isFinished": true, "currentChapterData": {"chapterIndex": 2, "sceneIndex": 1,
        "focusedViewID": "Hall", "completedMiniGames": ["Lock"], "invAllCollectedItems": "[]", "inventoryCollectedItems": "[]",
        "inventoryCraftingData": "null", "viewData": {"Hall": {"serializedObjData": {"Lamp": [1, 0, 1, 0, 2, 1]}, "objectsData": {
            "Key": {"$type": "Quarrow.Common.CollectibleObject.CollectibleData", "collected": true},
            "Lock": {"$type": "Quarrow.Common.ItemDropZone.ItemDropData", "wasDropped": true},
            "Chest": {"$type": "Quarrow.Common.InteractiveObject.InteractiveData", "state": 1},
            "Clock": {"$type": "Quarrow.Common.MultiStateObject.MultiStateData", "state": 1}}}}}})");
    ExpectThatAllIsRead<InventoryContents::CollectedItemData>(R"({"item": "key", "whichSlot": 1, "collectCount": 1,
        "multiPartItem": true, "CraftedItem": true, "craftingCompleted": true, "multiPartAllCollected": true, "setIndex": 1})");
    ExpectThatAllIsRead<InventoryContents::CraftingStateData>(
        R"({"baseItem": "cane", "addedItems": ["hook"], "completed": true})");
    // marks maps a block id to a list and is written as pairs: /executingBlocks/0/marks/0/0 is
    // block 1, and /executingBlocks/0/marks/0/1/1 is the 8 in its list.
    ExpectThatAllIsRead<Storyflow::Extension::CommandHistory>(R"({"ints": {"a": 1}, "floats": {"b": 0.5}, "bools": {"c": true},
        "strs": {"d": "e"}, "flowchartName": "Story", "chosen": [4], "executingBlocks": [{"blockId": 1, "portraitCommand": 2,
        "previousSayCommand": 3, "previousDialogTriggerStartCommand": 0, "called": 5, "next": 6, "talks": true,
        "marks": [[1, [7, 8]]], "commandList": [{"blockId": 1, "commandIndex": 2, "executionOrder": 0, "executing": true}],
        "changed": {"met": true}}]})");
}
