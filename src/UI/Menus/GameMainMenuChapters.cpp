// The main menu's list of chapters.
#include "UI/Menus/GameMainMenuUI.h"

#include "App/Analytics/EventName.h"
#include "App/Backend/PlayfabService.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Loading/WaitingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/Preferences.h"
#include "UI/Menus/ChapterSelectItem.h"

namespace Quarrow::Game::Common {

// The entries load their previews under this name, and Disabled releases them together by it.
static const char* const cPreviewGroup = "menumain_game";

void GameMainMenuUI::Enabled() {
    Observe(key_UI_ChapterSelectButton, &GameMainMenuUI::ChapterButtonClicked);
    // A reset ends in a start as well: OnChapterReset goes straight on to ChapterButtonClicked.
    Observe(key_LevelSelectReset, &GameMainMenuUI::OnChapterReset);
}

void GameMainMenuUI::Disabled() {
    if (Ref<ResourceSystem> resources = ResourceSystem::Instance())
        resources->ReleaseGroup(cPreviewGroup);
}

// Runs on every SetLanguage and on a retry after a failed load. The old build is stopped first, so
// that two of them never fill the list at once.
void GameMainMenuUI::PopulateChapterMenu() {
    mBuild.Stop();
    mBuild = Start(BuildChapterList());
}

// Turns a std::runtime_error into empty text, so the caller has one check for all failures. The
// address is taken by value because the coroutine keeps it across its waits.
static Task<std::string> TextOrNothing(std::string address) {
    try {
        co_return co_await ResourceSystem::ReadLocalJson(address);
    } catch (const std::runtime_error& error) {
        LogWarning("{}", error.what());
    }
    co_return "";
}

Routine GameMainMenuUI::BuildChapterList() {
    while (!MainApp::Instance()->versionMatch)
        co_await NextFrame();
    Ref<WaitingScreen> spinner = WaitingScreen::Instance();
    spinner->Show(); // already in the menu's first frame, which has no chapters yet
    // Also hides the spinner when a failed load leaves through the early co_return.
    AtTheEnd hide([spinner] { SetShown(spinner, false); });
    co_await NextFrame(); // chapters that an older app has recorded come over first
    co_await Until([] { return UserGameData::Instance()->pUserDataReady(); });
    std::string details = co_await TextOrNothing(_ChapterDataAddress);
    // A failed read arrives here as empty text. The first answer to the message builds the list
    // again, the second leaves for the home page.
    if (!GlobalData::Instance()->InitGameDetails(details)) {
        Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
        co_return errors->ShowErrorDownloadFailedMessage(
            this, "main_menu", {[this](int) { PopulateChapterMenu(); }, [this](int) { LeaveForHomePage(); }});
    }
    Preferences::Current().Set(UserGameData::cLeftInMenu, UserGameData::SelectedGameId());
    co_await ListChapters(GlobalData::Instance()->currentGameDetails.chapters);
    // From here on OnBack may leave the menu.
    _IsLevelItemsPopulated = true;
    Post(key_UI_OnChapterMenuLoaded);
}

// Takes its own copy of the chapters, since the list is built over many steps and the global
// details may be loaded again meanwhile.
Routine GameMainMenuUI::ListChapters(std::vector<GameChapterData> chapters) {
    const UserProgression progress = UserGameData::Instance()->pProgression();
    auto isCompleted = [&](int place) { return std::ranges::count(progress.completedChapters, place) > 0; };
    int count = static_cast<int>(chapters.size()), last = progress.lastUnlockedChapter;
    // An update may have added chapters since the player completed the last one: the next is open then, too. Both records are
    // asked, because a reset takes a chapter out of completedChapters, and older versions didn't count.
    bool isLastDone = isCompleted(last) || progress.completedChaptersCount > last;
    // With last = 2, chapters 0 to 2 are open, and chapter 3 too once 2 is done. If there are only
    // 3 chapters, the clamp gives 3: nothing is locked and lastUnlockedChapter becomes -1.
    int unlocked = std::clamp(last + 1 + isLastDone, 0, count);
    lastUnlockedChapter = unlocked < count ? unlocked : -1;

    // Also removes entries from AddMoreGamesToChaptersList, as they are kept in the same vector.
    for (const Ref<Object>& old : std::exchange(mEntries, {}))
        old->Destroy();
    for (int place = 0; place < count; place++) {
        Ref<ChapterSelectItem> entry = AddEntry(ChapterListItem)->Get<ChapterSelectItem>();
        entry->Owner()->SetName(fmt::format("Chapter{}", place));
        entry->Owner()->SetSiblingIndex(place);
        entry->Set(chapters[place], cPreviewGroup);
        entry->SetState(place >= unlocked, isCompleted(place));
        // One entry is made per step, which spreads the work. If the build is stopped in between,
        // mEntries already holds what was made, and the next build clears it away.
        co_await NextFixedStep();
    }
    // Ten chapters with the last one completed give 10. Otherwise the newest open chapter isn't
    // counted: with 0 to 2 open, the result is 2.
    UpdateUnlockedChapterCount(isCompleted(count - 1) ? count : unlocked - 1);
}

Ref<Object> GameMainMenuUI::AddEntry(Ref<Object> item) { return mEntries.emplace_back(Spawn(item, ContentParent)); }

// The count only grows, unless the game is at its very beginning.
void GameMainMenuUI::UpdateUnlockedChapterCount(int ch) {
    Preferences& preferences = Preferences::Current();
    std::string key = UserGameData::CompletedChapterCountKey(MainApp::Instance()->SelectedGameMode);
    // A stored 5 stays 5 when 3 comes in, but 0 or less sets it back to 0.
    preferences.Set(key, ch < 1 ? 0 : std::max(ch, preferences.Int(key)));
}

void GameMainMenuUI::ChapterButtonClicked(int selectedIndex) {
    PlayfabService::Instance().SendChapterStartedAnalyticEvent(selectedIndex);
    UserGameData::Instance()->LogChapterStatusEvent(EventName::ChapterStart, selectedIndex);
    MainApp::Instance()->StartChapterLoad(selectedIndex);
}

} // namespace Quarrow::Game::Common
