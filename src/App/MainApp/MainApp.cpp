/*
 * Sets up the app when its component comes up, and keeps track of the selected game and chapter.
 * InstanceCreated prepares the covers, the resource system and the scene listeners; Started then
 * deals with the device and the tutorial preference. The game is held here as SelectedGameMode,
 * but the chapter's index lives in UserGameData, where the loading code reads it too.
 */
#include "App/MainApp/MainApp.h"

#include "App/Loading/AppCover.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

COMPONENT(MainApp, LoadMenu, LoadMainMenu, LoadGameSelectionScreen, SetSelectedGame, SetPopupIndex, PlayChapter)

// An enum can be written by its name, here the game's id, and by its number, the index. So one value serves all three fields.
MainApp::MainApp() {
    for (const char* name : {"SelectedGameID", "SelectedGameIndex"})
        DeclareField(this, name, Need::None, &SelectedGameMode);
}

// ---- Life ----

static std::string EnvironmentOf(BuildType type) {
    // A build type without a case of its own counts as "Live".
    switch (type) {
    case BuildType::DEV: return "Dev";
    case BuildType::QA: return "Qa";
    case BuildType::STAGING: return "Stage";
    default: return "Live";
    }
}

void MainApp::InstanceCreated() {
    for (const Ref<AppCover>& cover : World::Current().FindComponents<AppCover>(true))
        if (!cover->WasActive()) // or else it would end with this scene
            cover->Owner()->SetActive(true);
    Ref<ResourceSystem> resources = ResourceSystem::Instance();
    resources->Env = EnvironmentOf(_BuildType);
    resources->VersionString = Device::Current().AppVersion();
    World::Current().SceneLoaded.Listen(this, [](const std::string& scene) { LogInfo("The scene {} is open", scene); });
    // The boot scene's name is captured now, since SceneName() may give another one by the time a
    // scene is unloaded.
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
    Device& device = Device::Current();
    LogInfo("Device {}, {}", device.Model(), device.System());
    device.KeepScreenOn();
    // A missing preference counts as 1 and is then written, so later starts find a stored value.
    // Only exactly 1 enables the tutorial.
    IsTutorialEnabled = Preferences::Current().Int("IsTutorialEnabled", 1) == 1;
    if (!Preferences::Current().Has("IsTutorialEnabled"))
        Preferences::Current().Set("IsTutorialEnabled", 1);
}

// ---- The selected game ----

void MainApp::SetSelectedGame(int gameIndex) {
    // An unknown index leaves the previous selection as it was. A listed game's id must have a
    // game mode, because value() relies on one.
    const GameListData::GameInfo* game = GlobalData::Instance()->GameListData.WithIndex(gameIndex);
    if (!game)
        return LogError("The game list has no game with the index {}", gameIndex);
    SelectedGameMode = GameModeOf(game->id).value();
}

const GameListData::GameInfo* MainApp::SelectedGame() const {
    return GlobalData::Instance()->GameListData.WithId(GameIdOf(SelectedGameMode));
}

void MainApp::PlayChapter(int chapterIndex) { UserGameData::Instance()->mSelectedChapterIndex = chapterIndex; }

const GameChapterData* MainApp::GetCurrentChapterDetails() const {
    // PlayChapter stores its index unchecked, so the range is checked here: with 3 chapters, 0 to
    // 2 are valid. The pointer leads into currentGameDetails and must not be kept beyond a change
    // of those details.
    const GameDetailData& game = GlobalData::Instance()->currentGameDetails;
    int chapter = UserGameData::Instance()->mSelectedChapterIndex;
    return chapter >= 0 && chapter < game.chapterCount() ? &game.chapters[chapter] : nullptr;
}

} // namespace Quarrow::App
