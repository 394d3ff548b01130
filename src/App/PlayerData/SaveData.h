#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Data/Record.h"

namespace Quarrow::App {

// What a view keeps of its scene objects, by their ids.
struct GameViewData {
    std::map<std::string, std::shared_ptr<Record>> FIELD(objectsData); // null for an object that keeps nothing
    // Collider on, click on, renderer on, audio on, alpha fade, object active.
    std::map<std::string, std::array<int, 6>> FIELD(serializedObjData);
};

struct ChapterData {
    int FIELD(chapterIndex);
    int FIELD(sceneIndex);
    std::string FIELD(focusedViewID);
    std::vector<std::string> FIELD(completedMiniGames);
    std::map<std::string, GameViewData> FIELD(viewData); // by the views' ids. "" has what the scene no longer has
    // JSON texts of their own, which the inventory writes and reads.
    std::string FIELD(invAllCollectedItems);
    std::string FIELD(inventoryCollectedItems);
    std::string FIELD(inventoryCraftingData);
};

// The chapter in play, as "state.qrd" holds it. The three maps are the flowcharts' own.
struct SaveData {
    std::map<std::string, int> FIELD(integerkvps);
    std::map<std::string, float> FIELD(floatkvps);
    std::map<std::string, std::string> FIELD(stringkvps);
    ChapterData FIELD(currentChapterData);
    std::map<std::string, std::string> FIELD(storyHistories); // JSON texts of their own, by the flowcharts' keys
    bool FIELD(isFinished); // whoever plays the chapter again begins it anew: at its end, nothing is left to do
};

} // namespace Quarrow::App
