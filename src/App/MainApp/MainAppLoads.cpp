#include "App/Analytics/AnalyticsManager.h"
#include "App/MainApp/LeaveChapter.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/ChapterToGoOnWith.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

static const char* const cDependenciesDownloaded = "dependency_downloaded";

// ---- To the menus ----

void MainApp::Report(float value) { LoadingScreen::Instance()->UpdateProgress(value); }

void MainApp::LoadMenu() {
    if (SkipGameSelection)
        LoadMainMenu();
    else if (Preferences::Current().Has(cDependenciesDownloaded))
        LoadGameSelectionScreen();
    else
        Start(DownloadAddressableDependencies());
    AnalyticsManager::LogEvent(EventName::LoadingQueryStart, {{"Loading", "Start"}});
}

// The home page needs no download. It is loaded in the next frame, because the caller may belong to the scene that it replaces.
void MainApp::LoadGameSelectionScreen() {
    After(0, [] { World::Current().LoadScene("GameSelection"); });
}

Routine MainApp::DownloadAddressableDependencies() {
    NetworkManager::StartConnectionCheck(true);
    co_await NetworkManager::UntilCheckFinished();
    auto complete = [this] {
        Preferences::Current().Set(cDependenciesDownloaded, 1);
        LoadGameSelectionScreen();
    };
    auto failed = [this] {
        auto retry = [this](int) { Start(DownloadAddressableDependencies()); };
        Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
        errors->OfferRetry(this, "main_2", &NetworkErrorHandler::ShowAssetDownloadFailedMessage, {retry, nullptr});
    };
    co_await ResourceSystem::Instance()->DownloadData("ozc_common", ProgressSink(LoadingScreen::cBegun, 1), complete, failed);
}

void MainApp::LoadMainMenu() { Start(LoadMainMenuRoutine()); }

// Loading a scene downloads what it lacks, so a retry is the same as a first try.
Routine MainApp::LoadMainMenuRoutine() {
    co_await Until([] { return GlobalData::Instance()->GameListReady; });
    const GameListData::GameInfo* game = SelectedGame();
    if (!game)
        co_return GiveUpLoad(fmt::format("The game list has no game {}", GameIdOf(SelectedGameMode)));
    auto loaded = [this](bool succeeded) {
        if (!succeeded)
            OnError(DownloadDataType::LOAD_MENU);
    };
    co_await ResourceSystem::Instance()->LoadSceneRoutine(game->mainMenuScene, ProgressSink(LoadingScreen::cBegun, 1), loaded);
}

// ---- Failed loads ----

void MainApp::GiveUpLoad(const std::string& why) {
    LogError("{}", why);
    LoadingScreen::Instance()->Hide();
}

void MainApp::OnError(DownloadDataType type) {
    LogInfo("download failed : {}", TextOf(&type, TypeOf<DownloadDataType>()));
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, "main", &NetworkErrorHandler::ShowErrorDownloadFailedMessage,
                       {[this, type](int) { TryAgain(type); }, [this, type](int) { GoBackFrom(type); }});
}

void MainApp::TryAgain(DownloadDataType failed) {
    if (failed == DownloadDataType::LOAD_MENU) {
        LogInfo("Retry callback LoadMainMenu");
        LoadMainMenu();
    } else if (failed == DownloadDataType::GAME_CHAPTER) {
        LogInfo("Retry callback DownloadChapterData");
        StartChapterLoad(UserGameData::Instance()->mSelectedChapterIndex);
    }
}

// A new home page needs the backend, so this prefers what one gets to without: the page if it is still open, the game's menu if
// it has been downloaded, or the chapter that the player is in, if he hasn't just chosen another game.
void MainApp::GoBackFrom(DownloadDataType failed) {
    if (BackToHomePage && BackToHomePage())
        return;
    const GameListData::GameInfo* game = SelectedGame();
    const GameDetailData& details = GlobalData::Instance()->currentGameDetails;
    std::optional<int> chapter = ChapterToGoOnWith(UserGameData::Instance()->pProgression(), details.chapterCount());
    if (failed != DownloadDataType::LOAD_MENU && game && Content::IsHere(game->mainMenuScene))
        LeaveChapter(&MainApp::LoadMainMenu);
    else if (failed != DownloadDataType::GAME_CHAPTER && chapter && details.id == UserGameData::SelectedGameId())
        StartChapterLoad(*chapter);
    else
        LeaveChapter(&MainApp::LoadMenu);
}

} // namespace Quarrow::App
