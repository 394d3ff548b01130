// MainApp's way into a chapter.
#include "App/MainApp/MainApp.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

// Places on the loading bar. The rest of it is for the pictures of the scene's first views.
static constexpr float cDownloaded = 0.6f, cSceneLoaded = 0.7f;

// This scene also shows puzzles of Nimbrel.
static bool NimbrelDownloadCheck(const std::string& address) { return address == "ADD_KH_CH_06_S_02"; }

void MainApp::StartChapterLoad(int inIndex) { LoadChapter(inIndex, LoadingScreen::LoadingType::Main); }

void MainApp::LoadChapter(int index, LoadingScreen::LoadingType cover) {
    LoadingScreen::Instance()->Show(cover);
    UserGameData::Instance()->isAfterRestOrCompletedChapter = false;
    mChapterLoad.Stop();
    mChapterLoad = Start(DownloadChapterData(index));
}

void MainApp::LoadChapterScene(int sceneIndex) {
    Ref<UserGameData> player = UserGameData::Instance();
    const GameChapterData* chapter = GetCurrentChapterDetails();
    if (!chapter || !chapter->HasScene(sceneIndex)) // saved with such a scene, the chapter could never be loaded again
        return LogError("Chapter {} has no scene {}", player->mSelectedChapterIndex, sceneIndex);
    player->ChapterSceneSwitched(sceneIndex);
    LoadChapter(player->mSelectedChapterIndex,
                sceneIndex > 0 ? LoadingScreen::LoadingType::Subscene : LoadingScreen::LoadingType::Main);
}

// The scene in which the player goes on. Newer content may lack the one that he was in: then the chapter begins anew.
static int SelectChapter(int index, const GameChapterData& chapter) {
    Ref<UserGameData> player = UserGameData::Instance();
    if (int scene = player->ChapterSelected(index); chapter.HasScene(scene))
        return scene;
    LogWarning("Chapter {} no longer has the scene that was saved", index);
    player->ClearChapterData();
    return player->ChapterSelected(index);
}

Routine MainApp::DownloadChapterData(int index) {
    co_await Until([] { return GlobalData::Instance()->GameDetailListReady; });
    const GameDetailData& game = GlobalData::Instance()->currentGameDetails;
    if (index < 0 || index >= game.chapterCount())
        co_return GiveUpLoad(fmt::format("Chapter index {} greater than total count {}", index, game.chapterCount()));
    const GameChapterData* chapter = &game.chapters[index];
    if (!chapter->HasScene(0))
        co_return GiveUpLoad(fmt::format("Chapter {} has no scene 0", index));
    int scene = SelectChapter(index, *chapter);
    std::string address = chapter->chapterAddress[scene];

    bool isThere = false;
    co_await DownloadLabel(chapter->addressableLabel[scene], [&] { isThere = true; });
    if (!isThere)
        co_return OnError(DownloadDataType::GAME_CHAPTER);
    Preferences::Current().Delete(UserGameData::cLeftInMenu);
    DownloadNextChapter();
    if (NimbrelDownloadCheck(address))
        co_await DownLoadNimbrelContents();
    co_await EnterChapterScene(address);
}

// The result of the connection check only decides which error box is shown if the download fails.
Routine MainApp::DownloadLabel(std::string label, std::function<void()> complete) {
    NetworkManager::StartConnectionCheck(true);
    co_await NetworkManager::UntilCheckFinished();
    co_await ResourceSystem::Instance()->DownloadData(label, ProgressSink(LoadingScreen::cBegun, cDownloaded), complete, {});
}

Routine MainApp::EnterChapterScene(std::string address) {
    co_await ResourceSystem::Instance()->LoadSceneRoutine(
        address, ProgressSink(cDownloaded, cSceneLoaded), [this](bool succeeded) {
            if (succeeded)
                return DownloadNextChapter(); // again, in case the first try has failed
            LogError("This should never happen as we have already downloaded chapter data");
            OnError(DownloadDataType::GAME_CHAPTER);
        });
    AnalyticsManager::LogOfChapter(EventName::ChapterDownloaded, UserGameData::Instance()->mSelectedChapterIndex);
}

// This runs in the background. The last chapter is never fetched ahead.
void MainApp::DownloadNextChapter() {
    const GameDetailData& game = GlobalData::Instance()->currentGameDetails;
    int chapter = UserGameData::Instance()->mSelectedChapterIndex;
    if (chapter < game.chapterCount() - 2)
        for (const std::string& label : game.chapters[chapter + 1].addressableLabel)
            ResourceSystem::Instance()->PreFetchChapterDepencies(label);
}

} // namespace Quarrow::App
