// MainApp's way into a chapter.
#include "App/MainApp.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Common/Loading/LoadingScreen.h"
#include "Common/Resources/ResourceSystem.h"

namespace Quarrow::App {

// That scene shows puzzles of the collection too.
static const std::string cSceneWithNimbrel = "ADD_KH_CH_06_S_02", cNimbrelLabel = "nw_ch_01";

// Shows the loading screen and starts the download for the scene in which the save goes on. That
// is 0 for a chapter that begins anew.
void MainApp::StartChapterLoad(int inIndex) {
    int scene = UserGameData::pInstance()->ChapterSelected(inIndex);
    // With scene 2 and the flag set, this gives Subscene and clears the flag. The next start in
    // scene 2, from the save, then shows Main.
    bool isBetweenScenes = scene > 0 && std::exchange(mIsIntermediateLoadingDone, false);
    LoadingScreen::pInstance()->Show(isBetweenScenes ? LoadingScreen::LoadingType::Subscene : LoadingScreen::LoadingType::Main);
    // Two loads at once would both set mCurrentChapter and both enter a scene.
    mChapterLoad.Stop();
    mChapterLoad = Start(DownloadChapterData(inIndex, scene));
}

void MainApp::LoadChapterScene(int sceneIndex) {
    const GameChapterData* chapter = GetCurrentChapterDetails();
    if (!chapter || !chapter->HasScene(sceneIndex)) // the save would name it, and the chapter would never load again
        return LogError("Chapter {} has no scene {}", mCurrentChapter, sceneIndex);
    // The scene number travels through the save: it is written here, and StartChapterLoad reads it
    // back with ChapterSelected. So this has to come first.
    UserGameData::pInstance()->ChapterSceneSwitched(sceneIndex);
    // Has to be set before StartChapterLoad, which uses it up.
    mIsIntermediateLoadingDone = true;
    StartChapterLoad(mCurrentChapter);
}

Routine MainApp::DownloadChapterData(int index, int scene) {
    co_await Until([] { return GlobalData::Instance()->GameDetailListReady; });
    // Set before the lookup below, which goes by it, as DownloadNextChapter does later.
    mCurrentChapter = index;
    const GameChapterData* chapter = GetCurrentChapterDetails();
    if (!chapter)
        co_return LogError("Chapter index {} greater than total count {}", index,
                           GlobalData::Instance()->currentGameDetails.chapterCount());
    if (!chapter->HasScene(scene))
        co_return LogError("Chapter {} has no scene {}", index, scene);
    // Copied before the first download, so that nothing read through the chapter pointer is needed
    // after a wait.
    std::string address = chapter->chapterAddress[scene];

    // The callback is the only sign of success. If the download ends without it, this stays false
    // and no scene is entered.
    bool isThere = false;
    co_await DownloadLabel(chapter->addressableLabel[scene], [&] { isThere = true; });
    if (!isThere)
        co_return OnError(DownloadDataType::GAME_CHAPTER);
    DownloadNextChapter();
    // The extra label gets no callback, and the scene is entered however its download ends.
    if (address == cSceneWithNimbrel)
        co_await DownloadLabel(cNimbrelLabel, {});
    co_await EnterChapterScene(address);
}

// The check only decides which box a failure shows.
Routine MainApp::DownloadLabel(std::string label, std::function<void()> complete) {
    NetworkManager::StartConnectionCheck(true);
    // StartConnectionCheck doesn't clear an earlier result, so once a check has finished, this
    // wait can end at once.
    co_await NetworkManager::UntilCheckFinished();
    co_await ResourceSystem::Instance()->DownloadData(label, ProgressSink(), complete, {});
}

// The address is taken by value, since the routine outlives the call and needs its own copy across
// the waits.
Routine MainApp::EnterChapterScene(std::string address) {
    co_await ResourceSystem::Instance()->LoadSceneRoutine(address, ProgressSink(), [this](bool succeeded) {
        if (succeeded)
            return DownloadNextChapter();
        LogError("This should never happen as we have already downloaded chapter data");
        OnError(DownloadDataType::GAME_CHAPTER);
    });
    AnalyticsManager::LogEvent(EventName::ChapterDownloaded,
                               {{"GameName", GetCurrentSelectedGameName()},
                                {"ChapterNumber", std::to_string(UserGameData::pInstance()->GetCurrentChapterIndex())}},
                               true);
}

// In the background. The last chapter is never fetched ahead.
void MainApp::DownloadNextChapter() {
    const GameDetailData& game = GlobalData::Instance()->currentGameDetails;
    // With 5 chapters, chapter 2 fetches the labels of chapter 3, as 2 < 3. Chapter 3 fetches
    // nothing.
    if (mCurrentChapter < game.chapterCount() - 2)
        for (const std::string& label : game.chapters[mCurrentChapter + 1].addressableLabel)
            ResourceSystem::Instance()->PreFetchChapterDepencies(label);
}

} // namespace Quarrow::App
