// The ways from the home page into a game.
#include "App/Analytics/AnalyticsManager.h"
#include "App/GameList/GameNames.h"
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/ChapterToGoOnWith.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/Preferences.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Common {

// ---- Choosing a game ----

void HomepageUI::OnGameSelected(const std::string& gameId) {
    const GamesInfo& game = m_HexmoorGamesData->WithId(gameId);
    // A game that isn't released leaves the app's selection as it was, since it can't start.
    if (game.IsReleased())
        MainApp::Instance()->SetSelectedGame(game.Index());
    if (game.IsReleased() && game.IsUnlocked()) {
        PlayGame(gameId);
    } else {
        // StartGameFromExperiencePopup puts up the loading screen before it comes here. It would
        // stay over the panel if the game turned out to be locked or unreleased.
        LoadingScreen::Instance()->Hide();
        ShowInfo(game);
    }
    if (isInitializationDone)
        PlayGameSelectButtonSound();
    gameInfoUI->_GameAutoUnlocking = false;
}

void HomepageUI::OnContinueButtonClick() { OnGameSelected(m_HexmoorGamesData->WithIndex(m_SelectedID).GameID); }

// An announced or locked game goes straight to the panel, without the change of selection and the
// sound that OnGameSelected brings.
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

// Expects a released and unlocked game, which OnGameSelected has checked and made the app's
// selection. The game is stored as the one to go on with before its load has succeeded;
// ReturnToPage takes that back after a failure.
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

    // mLastPlayed is consulted for the game of m_SelectedID alone. Another game opens its menu,
    // whatever was played of it.
    bool goesOn = index == m_SelectedID;
    if (goesOn && Preferences::Current().Text(UserGameData::cLeftInMenu) == gameId)
        return app->LoadMainMenu();
    // With 6 chapters, of which 0 to 2 are done and 2 was both played and completed last, this
    // gives 3. When it gives nothing, the menu opens.
    std::optional<int> chapter = goesOn ? ChapterToGoOnWith(mLastPlayed, game.TotalNumberOfChapters) : std::nullopt;
    if (chapter)
        app->StartChapterLoad(*chapter);
    else
        app->LoadMainMenu();
    // Going on while lastCompletedChapter is still -1 isn't reported. Choosing another game is,
    // whatever its record says.
    if (!goesOn || mLastPlayed.lastCompletedChapter != -1)
        AnalyticsManager::LogEvent(EventName::PlayButtonTap, {{"Tap", "Tap"}, {"GameName", app->GetCurrentSelectedGameName()}});
}

void HomepageUI::UseLookOfGame(int index) {
    MainApp::Instance()->popupIndex = index;
    UpdateUITemplatesMappings(index, false);
}

// Returns true when the page can be used again. It returns false when the start-up isn't finished
// and the first choice of a game isn't on show either: then the caller has to lead back to the
// earlier game.
bool HomepageUI::ReturnToPage() {
    Ref<MainApp> app = MainApp::Instance();
    if (!isInitializationDone && !firstTimeLoginGO->IsActive()) {
        // The player goes back to the game that he comes from. The page may have chosen another one.
        app->SelectedGameMode = GameModeOf(GlobalData::Instance()->currentGameDetails.id).value_or(app->SelectedGameMode);
        UseLookOfGame(static_cast<int>(app->SelectedGameMode));
        return false;
    }
    app->popupIndex = 100;
    UpdateUITemplatesMappings(0, true);
    SetBlockerOverlayStatus(false);
    gameInfoUI->Owner()->SetActive(false);
    if (isInitializationDone) {
        UpdateGameSelectionData(m_HexmoorGamesData->WithIndex(m_SelectedID).GameID); // he hasn't got into another one
        UpdateContinueInfo();                                                        // the game may just have been unlocked
    }
    LoadingScreen::Instance()->Hide();
    return true;
}

// Starts from the stored selection, or from a default one if there is none, so that fields which
// aren't set here keep their values.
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
    // As size_t a negative index becomes huge and fails the bound just as 6 does. Then nothing is
    // updated and the mapping in use stays. For the shell the index isn't looked at.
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
    // A reference, so that the first choice lands in the player's own data; a new player gets an
    // empty record for it here.
    std::optional<UnlockedGamesData>& unlocks = UserGameData::Instance()->unlockedGamesData();
    (unlocks ? *unlocks : unlocks.emplace()).gameSelectedFromExpPopup = GameIdOf(game);
    UnlockGame(game, 0);
    Start(StartGameFromExperiencePopup(GameIdOf(game)));
    LogFirstTimeGameSelectionEvents(EventName::FirstGameSelectionPopupTap, NamesOf(game).name);
}

void HomepageUI::LogFirstTimeGameSelectionEvents(EventName event, const std::string& gameName) {
    AnalyticsManager::LogEvent(event, {{"GameName", gameName}});
}

// The id is taken by value because the coroutine outlives the caller's temporary string. Setting
// m_SelectedID before OnGameSelected makes PlayGame treat the game as the one to go on with, so it
// can open a chapter and not just the menu.
Routine HomepageUI::StartGameFromExperiencePopup(std::string gameId) {
    int index = m_HexmoorGamesData->WithId(gameId).Index();
    SetBlockerOverlayStatus(true);
    MainApp::Instance()->SetSelectedGame(index); // the loading screen looks like this game
    LoadingScreen::Instance()->Show();           // fetching can take seconds
    co_await FetchProgressionForGame(gameId);
    m_SelectedID = index;                                     // until here, the player can still return to the page
    Preferences::Current().Delete(UserGameData::cLeftInMenu); // it starts at once, even if its menu has been open before
    OnGameSelected(gameId);
}

void HomepageUI::GameUnlockAfterCompletingChapter(const std::string& gameId) {
    ShowInfo(m_HexmoorGamesData->WithId(gameId));
    // Set after the panel is filled and before the unlocking starts. OnGameSelected clears it
    // again.
    gameInfoUI->_GameAutoUnlocking = true;
    Start(gameInfoUI->UnlockAfterChapterCompletion());
}

// Takes a copy, which stays valid across the wait. The list is emptied first, so that the same
// unlock doesn't start the game again on a later visit.
Routine HomepageUI::StartGameAfterCompletingChapter(GamesInfo game) {
    UserGameData::Instance()->unlockedGameIDsAfterCompletingChapter.clear();
    co_await StartGameFromExperiencePopup(game.GameID);
}

} // namespace Quarrow::Common
