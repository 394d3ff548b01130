#include "App/MainApp/MainApp.h"

#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

COMPONENT(MainApp, LoadMenu, LoadMainMenu, LoadGameSelectionScreen, SetSelectedGame, SetPopupIndex, PlayChapter)

// ---- Life ----

static std::string EnvironmentOf(BuildType type) {
    switch (type) {
    case BuildType::DEV: return "Dev";
    case BuildType::QA: return "Qa";
    case BuildType::STAGING: return "Stage";
    default: return "Live";
    }
}

void MainApp::InstanceCreated() {
    Ref<ResourceSystem> resources = ResourceSystem::Instance();
    resources->Env = EnvironmentOf(_BuildType);
    resources->VersionString = Device::Current().AppVersion();
    Pointer::Current().SetMultiTouch(false);
    World::Current().SceneUnloaded.Listen(this, [this, boot = World::Current().SceneName()](const std::string& scene) {
        if (scene == boot && eventSystemGO)
            eventSystemGO->SetActive(false);
    });
}

void MainApp::DuplicateCreated() {
    LogError("There can't be two instances of MinApp");
    Owner()->Destroy();
}

void MainApp::Started() {
    Device::Current().KeepScreenOn();
    IsTutorialEnabled = Preferences::Current().Int("IsTutorialEnabled", 1) == 1;
    if (!Preferences::Current().Has("IsTutorialEnabled"))
        Preferences::Current().Set("IsTutorialEnabled", 1);
}

// ---- The selected game ----

void MainApp::SetSelectedGame(int gameIndex) {
    const GameListData::GameInfo* game = GlobalData::Instance()->GameListData.WithIndex(gameIndex);
    if (!game)
        return LogError("The game list has no game with the index {}", gameIndex);
    SelectedGameIndex = gameIndex;
    UserGameData::pInstance()->SelectedGameId = SelectedGameID = game->id;
    SelectedGameMode = GameModeOf(game->id).value();
}

std::string MainApp::GetCurrentSelectedGameName() const {
    static const std::map<std::string, std::string> cNames{{"OZC", "Ostrevel"}, {"OZ", "Ostrevel"}, {"KH", "Korvanth"},
                                                           {"BX", "Beltrava"},  {"NW", "Nimbrel"},  {"DQ", "Dunmarra"},
                                                           {"KH2", "Tavrenne"}};
    return cNames.contains(SelectedGameID) ? cNames.at(SelectedGameID) : "Nil";
}

const GameChapterData* MainApp::GetCurrentChapterDetails() const {
    const GameDetailData& game = GlobalData::Instance()->currentGameDetails;
    return mCurrentChapter >= 0 && mCurrentChapter < game.chapterCount() ? &game.chapters[mCurrentChapter] : nullptr;
}

} // namespace Quarrow::App
