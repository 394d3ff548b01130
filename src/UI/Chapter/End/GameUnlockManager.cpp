#include "UI/Chapter/End/GameUnlockManager.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Backend/PlayfabService.h"
#include "App/Network/WaitingScreen.h"
#include "Engine/Data/Preferences.h"
#include "UI/Chapter/LeaveChapter.h"

namespace Quarrow::Game::Common {

COMPONENT(GameUnlockManager, BackToLevelSelection, BackToHomeScreen)

using enum GameMode;

static const LocaleString titlePanelText0{197, "Chapter Complete!"}, titlePanelText1{215, "Congratulations!"},
    gameCompletionLocaleString{381, "Congratulations! Here's your reward for completing the game."};
static const std::string completedGamePrefKey = "CompletedGames";

static UserGameData& Player() { return *UserGameData::pInstance(); }
static MainApp& TheApp() { return *MainApp::Instance(); }
static int ChaptersLeft() {
    return GlobalData::Instance()->currentGameDetails.chapterCount() - 1 - Player().mSelectedChapterIndex;
}
// ---- Which games it unlocks ----

// The two newest games lead to each other first, and the second of them to Korvanth.
static std::vector<GameMode> SetGameUnlockStringValues(GameMode completed, GameMode first) {
    if (completed == OZ || completed == KH)
        return {completed == OZ ? BX : NW};
    auto isNew = [](GameMode game) { return game == DQ || game == KH2; };
    if (!isNew(completed) || !isNew(first))
        return {};
    return completed == first ? std::vector{completed == DQ ? KH2 : DQ, OZ} : std::vector{KH};
}

static std::string TitleOf(GameMode game) {
    static const std::map<GameMode, std::string> gamesStringValues{{OZ, "Ostrevel"},        {KH, "Korvanth"}, {BX, "Beltrava"},
                                                                   {NW, "Nimbrel Edition"}, {DQ, "Dunmarra"}, {KH2, "Tavrenne"}};
    return gamesStringValues.at(game);
}

static std::string Joined(const std::vector<GameMode>& games, std::string (*name)(GameMode), const char* between) {
    std::string text;
    for (GameMode game : games)
        text += (text.empty() ? "" : between) + name(game);
    return text;
}

// ---- Completed games ----

static void SetCompletedGamesPlayerPrefValue(const std::string& gameID) {
    std::string games = Preferences::Current().Text(completedGamePrefKey);
    if (("," + games + ",").find("," + gameID + ",") == std::string::npos)
        Preferences::Current().Set(completedGamePrefKey, games.empty() ? gameID : games + "," + gameID);
}

static void CheckForCompletedGames(GameMode game) {
    if (game == NW) // the collection isn't one of the five stories
        return;
    SetCompletedGamesPlayerPrefValue(GameIdOf(game));
    if (std::ranges::count(Preferences::Current().Text(completedGamePrefKey), ',') + 1 < 5)
        return;
    LogInfo("CheckForCompletedGames :: all games completed");
    int days = AnalyticsManager::GetDaysSinceInstall(Preferences::Current().Text("FirstTimeOpened"));
    AnalyticsManager::LogEvent(EventName::AllGamesComplete, {{"DaySinceInstall", std::to_string(days)}});
}

// On a new device the list of completed games is made anew from the progress.
void GameUnlockManager::Created() {
    closeButtonGameUnlock->_Clicked.Listen(this, &GameUnlockManager::BackToLevelSelection);
    mainMenuButton->_Clicked.Listen(this, &GameUnlockManager::BackToHomeScreen);
    if (!Preferences::Current().Text(completedGamePrefKey).empty())
        return;
    for (GameMode game : {KH, NW, BX, OZ, DQ, KH2})
        if (auto total = m_TotalChaptersForGame.find(GameIdOf(game)); total != m_TotalChaptersForGame.end())
            for (const UserProgression& progress : Player()._AllGamesProgression)
                if (progress.titleId == total->first && progress.completedChaptersCount == total->second)
                    SetCompletedGamesPlayerPrefValue(progress.titleId);
}

void GameUnlockManager::InitializeSetup() {
    characterImageGO->Parent()->SetActive(false);
    const std::optional<UnlockedGamesData>& unlocks = Player().unlockedGamesData();
    GameMode first = GameModeOf(unlocks ? unlocks->gameSelectedFromExpPopup : "").value_or(OZ);
    mUnlockedGamesList = SetGameUnlockStringValues(TheApp().SelectedGameMode, first);
    std::erase_if(mUnlockedGamesList, [](GameMode game) { return Player().IsGameModeUnlocked(game); });

    _IsServerDataFetched = !HasReachedToLastChapter();
    if (!_IsServerDataFetched)
        Player().FetchRewardedGames(Owned(this, [this](bool fetched) {
            _IsServerDataFetched = true;
            if (!fetched)
                LogError("GameUnlockManager :: FetchDataFromServer failed");
        }));
}

// ---- The reward ----

bool GameUnlockManager::HasReachedToLastChapter() const {
    int completed = Preferences::Current().Int(UserGameData::CompletedChapterCountKey(TheApp().SelectedGameMode));
    return ChaptersLeft() == 0 && completed == Player().mSelectedChapterIndex + 1;
}

// New players have an empty value on the backend. One that can't be read may list any game, and mustn't be overwritten.
bool GameUnlockManager::CheckIfRewardAlreadyCollected() const {
    if (const std::optional<RewardedGames>& record = Player().rewardedGames())
        return std::ranges::count(record->gameTitleIDs, TheApp().SelectedGameID) > 0;
    const auto& stored = PlayfabService::Instance().UserData;
    auto entry = stored.find(UserGameData::cRewardKey);
    return entry != stored.end() && !entry->second.Value.empty();
}

bool GameUnlockManager::CheckIfRewardApplicable() {
    bool applies = HasReachedToLastChapter() && !CheckIfRewardAlreadyCollected();
    if (applies)
        Player().EncryptDataAndUpdateServer(TheApp().SelectedGameID);
    return applies;
}

// ---- The panel ----

void GameUnlockManager::ShowUIOnChapterComplete() {
    WaitingScreen::Instance()->Show();
    mWait = Start([this]() -> Routine {
        co_await Until([this] { return _IsServerDataFetched; });
        ChoosePanel();
    });
}

// A player who leaves the app over the spinner may not come back to it. He gets what he has earned as after a failed fetch.
void GameUnlockManager::StopWaiting() {
    if (!mWait.IsRunning())
        return;
    mWait.Stop();
    ChoosePanel();
}

void GameUnlockManager::AppFocus(bool focused) {
    if (!focused)
        StopWaiting();
}

void GameUnlockManager::ChoosePanel() {
    WaitingScreen::Instance()->Hide();
    _CanMoveToHomeScreen = CheckIfRewardApplicable();
    if (_CanMoveToHomeScreen)
        Preferences::Current().Set(UnlockRewardKey, cReward);
    characterImageGO->Parent()->SetActive(true);
    if (ChaptersLeft() == 0)
        CompleteGame();
    else if (ChaptersLeft() == 1)
        AnnounceUnlocks();
    chapterCompletePanel->SetActive(!chapterCompleteGameUnlockPanel->IsActiveSelf());
}

void GameUnlockManager::AnnounceUnlocks() {
    CheckForGameUnlockedAndSetPanelText(secondLastGULocaleString);
    if (mUnlockedGamesList.empty())
        return;
    ShowUnlockPanel(false);
    AnalyticsManager::LogOfGame(EventName::OneChapterAwayPopup);
}

void GameUnlockManager::CompleteGame() {
    CheckForCompletedGames(TheApp().SelectedGameMode);
    Player().unlockedGameIDsAfterCompletingChapter.clear(); // an earlier completion's
    bool unlocks = !mUnlockedGamesList.empty();
    CheckForGameUnlockedAndSetPanelText(unlocks ? lastGULocaleString : gameCompletionLocaleString);
    if (unlocks || _CanMoveToHomeScreen)
        ShowUnlockPanel(true);
    if (unlocks)
        UnlockGames();
}

void GameUnlockManager::ShowUnlockPanel(bool isGameComplete) {
    SetTitlePanelText(isGameComplete ? titlePanelText1 : titlePanelText0);
    closeButtonGameUnlock->Owner()->SetActive(!isGameComplete);
    buttonPanel->SetActive(isGameComplete);
    if (m_StarsRewardPanel) // it promises no stars that won't come
        m_StarsRewardPanel->SetActive(_CanMoveToHomeScreen);
    chapterCompleteGameUnlockPanel->SetActive(true);
}

void GameUnlockManager::SetTitlePanelText(const LocaleString& text) { m_HeaderPanelText->_Text = text.GetLocalized(); }

void GameUnlockManager::CheckForGameUnlockedAndSetPanelText(const LocaleString& text) {
    std::string name = Joined(mUnlockedGamesList, TitleOf, "_");
    std::erase(name, ' ');
    Preferences::Current().Set(UnlockedGameName, name);
    gameUnlockText->_Text = text.Format(Joined(mUnlockedGamesList, TitleOf, " & "));
}

// The first of them becomes the game that the home page offers.
void GameUnlockManager::UnlockGames() {
    Player().UnlockGameMode(mUnlockedGamesList, 0, false);
    Preferences::Current().Set(UserGameData::cCheckUnlocks, Joined(mUnlockedGamesList, GameIdOf, ","));
    std::vector<std::string>& unlocked = Player().unlockedGameIDsAfterCompletingChapter;
    for (GameMode game : mUnlockedGamesList)
        if (std::ranges::count(GlobalData::Instance()->GameListData.list, GameIdOf(game), &GameListData::GameInfo::id))
            unlocked.push_back(GameIdOf(game));
    if (!unlocked.empty()) {
        HexmoorGameSelectionData selection = Player().hexmoorGameSelectionData().value_or(HexmoorGameSelectionData{});
        selection.isFirstTime = false;
        selection.continue_gameID = unlocked.front();
        Player().UpdateHexmoorGameSelectionData(selection);
    }
    AnalyticsManager::LogEvent(
        EventName::GameUnlock,
        {{"GameName", Preferences::Current().Text(UnlockedGameName)}, {"Source", TheApp().GetCurrentSelectedGameName()}}, true);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopup);
}

// ---- Leaving ----

void GameUnlockManager::BackToLevelSelection() { LeaveChapter(&MainApp::LoadMainMenu); }

void GameUnlockManager::BackToHomeScreen() {
    int mUnlockGameIndex = mUnlockedGamesList.empty() ? 0 : static_cast<int>(mUnlockedGamesList.front());
    Preferences::Current().Set(UserGameData::cCurrentGame, mUnlockGameIndex);
    LeaveChapter(&MainApp::LoadGameSelectionScreen);
    AnalyticsManager::LogOfGame(EventName::NewGameUnlockPopupTap);
}

} // namespace Quarrow::Game::Common
