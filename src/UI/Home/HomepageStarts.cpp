// The ways from the home page into a game.
#include "App/Analytics/AnalyticsManager.h"
#include "App/GameList/GameNames.h"
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/Preferences.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Common {

// ---- Choosing a game ----

void HomepageUI::OnGameSelected(const std::string& gameId) {
    const GamesInfo& game = m_HexmoorGamesData->WithId(gameId);
    if (game.IsReleased())
        MainApp::Instance()->SetSelectedGame(game.Index());
    if (game.IsReleased() && game.IsUnlocked()) {
        PlayGame(gameId);
    } else {
        LoadingScreen::Instance()->Hide();
        ShowInfo(game);
    }
    if (isInitializationDone)
        PlayGameSelectButtonSound();
    gameInfoUI->_GameAutoUnlocking = false;
}

void HomepageUI::OnContinueButtonClick() { OnGameSelected(m_HexmoorGamesData->WithIndex(m_SelectedID).GameID); }

void HomepageUI::OnRecommentedClick() {
    const GamesInfo& game = m_HexmoorGamesData->WithId(recommentedUI->gameID);
    if (game.IsAd || !game.IsUnlocked())
        ShowInfo(game);
    else
        OnGameSelected(game.GameID);
}

void HomepageUI::ShowInfo(const GamesInfo& game) {
    gameInfoUI->Owner()->SetActive(true);
    gameInfoUI->UpdateInfo(game);
}

// The chapter that the player is in, or the next one when that is done. None: he has to choose in the game's menu.
static std::optional<int> ChapterToGoOnWith(const UserProgression& progress, int chapterCount) {
    auto isCompleted = [&](int chapter) { return std::ranges::count(progress.completedChapters, chapter) > 0; };
    int played = progress.lastPlayedChapter;
    if (played < 0 || played >= chapterCount) // the older app's save counts past the end of a finished game
        return std::nullopt;
    bool hasJustFinishedIt = progress.lastCompletedChapter == played || progress.lastCompletedChapter == -1;
    if (!isCompleted(played) || !hasJustFinishedIt)
        return played;
    return played == chapterCount - 1 || isCompleted(played + 1) ? std::nullopt : std::optional(played + 1);
}

void HomepageUI::PlayGame(const std::string& gameId) {
    const GamesInfo& game = m_HexmoorGamesData->WithId(gameId);
    Ref<MainApp> app = MainApp::Instance();
    int index = game.Index();
    PlayPlayButtonSound();
    Preferences::Current().Set(UserGameData::cCurrentGame, index);
    UseLookOfGame(index);
    LoadingScreen::Instance()->Show();
    SetBlockerOverlayStatus(false); // the loading screen covers the page. If the game can't be loaded, the page serves again
    gameInfoUI->Owner()->SetActive(false);
    UpdateGameSelectionData(gameId);

    bool goesOn = index == m_SelectedID;
    if (goesOn && Preferences::Current().Text(UserGameData::cLeftInMenu) == gameId)
        return app->LoadMainMenu();
    std::optional<int> chapter = goesOn ? ChapterToGoOnWith(LastPlayedGameProgression, game.TotalNumberOfChapters) : std::nullopt;
    if (chapter)
        StartChapter(*chapter);
    else
        app->LoadMainMenu();
    if (!goesOn || LastPlayedGameProgression.lastCompletedChapter != -1)
        AnalyticsManager::LogEvent(EventName::PlayButtonTap, {{"Tap", "Tap"}, {"GameName", app->GetCurrentSelectedGameName()}});
}

void HomepageUI::UseLookOfGame(int index) {
    MainApp::Instance()->popupIndex = index;
    UpdateUITemplatesMappings(index, false);
}

// To the game that was played last, because another one may have been chosen that isn't on the device. Its menu may never have
// been downloaded: then the player goes on with his chapter.
void HomepageUI::ReturnToGame() {
    Ref<MainApp> app = MainApp::Instance();
    const GameDetailData& details = GlobalData::Instance()->currentGameDetails;
    app->SelectedGameMode = GameModeOf(details.id).value_or(app->SelectedGameMode);
    const GameListData::GameInfo& game = *GlobalData::Instance()->GameListData.WithId(UserGameData::SelectedGameId());
    UseLookOfGame(game.index);
    std::optional<int> chapter = ChapterToGoOnWith(UserGameData::Instance()->pProgression(), details.chapterCount());
    if (chapter && !Content::IsHere(game.mainMenuScene))
        StartChapter(*chapter);
    else
        app->LoadMainMenu();
}

bool HomepageUI::ReturnToPage() {
    if (!isInitializationDone && !firstTimeLoginGO->IsActive())
        return false;
    MainApp::Instance()->popupIndex = 100;
    UpdateUITemplatesMappings(0, true);
    SetBlockerOverlayStatus(false);
    gameInfoUI->Owner()->SetActive(false);
    if (isInitializationDone)
        UpdateContinueInfo(); // the game may just have been unlocked
    LoadingScreen::Instance()->Hide();
    return true;
}

void HomepageUI::StartChapter(int chapter) {
    Preferences::Current().Delete(UserGameData::cLeftInMenu);
    MainApp::Instance()->StartChapterLoad(chapter);
}

void HomepageUI::UpdateGameSelectionData(const std::string& gameId) {
    Ref<UserGameData> player = UserGameData::Instance();
    HexmoorGameSelectionData selection = player->hexmoorGameSelectionData().value_or(HexmoorGameSelectionData{});
    selection.continue_gameID = gameId;
    selection.isFirstTime = false;
    selection.recommended_gameID = recommentedUI->gameID;
    player->UpdateHexmoorGameSelectionData(selection);
}

void HomepageUI::UpdateUITemplatesMappings(int index, bool forShell) {
    // In the order of GameMode. Nimbrel uses Korvanth's screens, and a game that isn't here the shell's.
    const std::array ofGames{&_OZCUIMappingList, &_KHUIMappingList, &_BXUIMappingList,
                             &_KHUIMappingList,  &_DQUIMappingList, &_TQUIMappingList};
    if (forShell || static_cast<size_t>(index) < ofGames.size())
        UISystem::Instance()->UpdateTemplateReference(forShell ? _HexmoorUIMappingList : *ofGames[index]);
}

// ---- Unlocking one ----

void HomepageUI::UnlockGame(GameMode game, int price) { UserGameData::Instance()->UnlockGameMode({game}, price, price > 0); }

void HomepageUI::LogGameUnlockEvent(GameMode game) const {
    std::string title = NamesOf(game).title;
    std::erase(title, ' ');
    AnalyticsManager::LogEvent(EventName::GameUnlock, {{"GameName", title}, {"Source", "Stars"}}, true);
}

void HomepageUI::OnPlayDQButtonClick() { ChooseFirstGame(GameMode::DQ); }

void HomepageUI::OnPlayTQButtonClick() { ChooseFirstGame(GameMode::KH2); }

void HomepageUI::ChooseFirstGame(GameMode game) {
    std::optional<UnlockedGamesData>& unlocks = UserGameData::Instance()->unlockedGamesData();
    (unlocks ? *unlocks : unlocks.emplace()).gameSelectedFromExpPopup = GameIdOf(game);
    UnlockGame(game, 0);
    Start(StartGameFromExperiencePopup(GameIdOf(game)));
    LogFirstTimeGameSelectionEvents(EventName::FirstGameSelectionPopupTap, NamesOf(game).name);
}

void HomepageUI::LogFirstTimeGameSelectionEvents(EventName event, const std::string& gameName) {
    AnalyticsManager::LogEvent(event, {{"GameName", gameName}});
}

Routine HomepageUI::StartGameFromExperiencePopup(std::string gameId) {
    SetBlockerOverlayStatus(true);
    LoadingScreen::Instance()->Show(); // fetching can take seconds
    co_await FetchProgressionForGame(gameId);
    m_SelectedID = m_HexmoorGamesData->WithId(gameId).Index(); // until here, the player can still return to the page
    Preferences::Current().Delete(UserGameData::cLeftInMenu);  // it starts at once, even if its menu has been open before
    OnGameSelected(gameId);
}

void HomepageUI::GameUnlockAfterCompletingChapter(const std::string& gameId) {
    ShowInfo(m_HexmoorGamesData->WithId(gameId));
    gameInfoUI->_GameAutoUnlocking = true;
    Start(gameInfoUI->UnlockAfterChapterCompletion());
}

Routine HomepageUI::StartGameAfterCompletingChapter(GamesInfo game) {
    UserGameData::Instance()->unlockedGameIDsAfterCompletingChapter.clear();
    co_await StartGameFromExperiencePopup(game.GameID);
}

} // namespace Quarrow::Common
