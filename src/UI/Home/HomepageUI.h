#pragma once
#include "App/PlayerData/UserProgression.h"
#include "App/Screens/UIData.h"
#include "App/Screens/UIScreen.h"
#include "App/Sound/OptionalSound.h"
#include "Engine/UI/ScrollView.h"
#include "UI/Home/GameInfoUI.h"
#include "UI/Home/GameListItem.h"
#include "UI/Home/RecommentedUI.h"

namespace Quarrow::App {
enum class EventName;
enum class GameMode;
} // namespace Quarrow::App

namespace Quarrow::Common {

// The home page: the list of games, the one to go on with and a recommended one. A new player is asked for a first game
// instead. It lifts the loading screen once it is filled. See docs/home.md.
class HomepageUI : public UIScreen {
public:
    Ref<HexmoorGamesData> REQUIRED(m_HexmoorGamesData);
    Ref<GameInfoUI> REQUIRED(gameInfoUI);
    Ref<Object> OPTIONAL(blockerOverlayGO); // swallows taps while a game is being unlocked or started
    IntegerReference FIELD(gdprScreenId);   // 0: the page doesn't ask for consent
    std::string FIELD(m_DefaultLanguage, "Standard");
    Ref<Label> OPTIONAL(stars); // the stars in the backend's inventory, not those in the wallet

    Ref<Object> REQUIRED(firstTimeLoginGO);
    Ref<Button> REQUIRED(DQ_play_button);
    Ref<Button> REQUIRED(TQ_play_button);

    Ref<ScrollView> OPTIONAL(scrollRect);
    Ref<Object> REQUIRED(scrollViewContent);
    Ref<Object> REQUIRED(gameListItemPf);
    Ref<Button> OPTIONAL(backToTop_button);

    Ref<Image> OPTIONAL(m_ContinueGamePoster);
    Ref<Button> OPTIONAL(continue_button);
    Ref<Label> OPTIONAL(continue_button_text);
    Ref<Object> OPTIONAL(UnlockedChapterFillRoot);
    Ref<Image> OPTIONAL(UnlockedChapterFill);
    Ref<Label> OPTIONAL(UnlockedChapterCountText);

    Ref<RecommentedUI> REQUIRED(recommentedUI);
    Ref<Button> OPTIONAL(recommented_button);
    Ref<Label> OPTIONAL(recommented_button_text);

    Ref<SoundClip> FIELD(_playButtonSound), FIELD(_unlockButtonSound), FIELD(_gameSelectButtonSound), FIELD(_uiButtonSound);
    // The screens that the shell or a game has in a look of its own.
    std::vector<UIData::ScreenEntry> FIELD(_HexmoorUIMappingList), FIELD(_KHUIMappingList), FIELD(_BXUIMappingList),
        FIELD(_OZCUIMappingList), FIELD(_DQUIMappingList), FIELD(_TQUIMappingList);

    int m_SelectedID = 0; // the index of the game to go on with
    std::vector<Ref<GameListItem>> m_GameListItems;
    bool isInitializationDone = false; // the list is built

    void OnPush() override;
    void UpdateContinueInfo();
    void SetBlockerOverlayStatus(bool shown);
    void OnBackToTopButtonClick();

    // ---- Choosing a game ----
    void OnGameSelected(const std::string& gameId);
    void OnContinueButtonClick();
    void OnRecommentedClick();
    void PlayGame(const std::string& gameId);
    bool ReturnToPage(); // when a game can't be loaded. False if the page hasn't come up
    void UpdateGameSelectionData(const std::string& gameId);
    void UpdateUITemplatesMappings(int index, bool forShell);

    // ---- Unlocking one, which then starts at once ----
    void UnlockGame(GameMode game, int price);
    void OnPlayDQButtonClick();
    void OnPlayTQButtonClick();
    void GameUnlockAfterCompletingChapter(const std::string& gameId); // shows that the game has been unlocked, and starts it
    Routine StartGameFromExperiencePopup(std::string gameId);
    Routine StartGameAfterCompletingChapter(GamesInfo game);
    void LogGameUnlockEvent(GameMode game) const;

    void PlayPlayButtonSound() { PlaySoundIfSet(_playButtonSound); }
    void PlayUnlockButtonSound() { PlaySoundIfSet(_unlockButtonSound); }
    void PlayGameSelectButtonSound() { PlaySoundIfSet(_gameSelectButtonSound); }
    void PlayUIButtonSound() { PlaySoundIfSet(_uiButtonSound); }

private:
    void Enabled() override;
    void Started() override;
    void LogLaunch();
    void OnUpdateLanguage();

    Routine InitGameSelection();
    Routine FetchAllGameProgression();
    void CountWhatWasPlayedOffline(const UserProgression& own);
    void GatherProgressions();
    void FindCompletedGames() const;
    Routine FetchProgressionForGame(std::string gameId);
    int ChooseContinueGame();
    void BuildList();

    void ShowInfo(const GamesInfo& game);
    void UseLookOfGame(int index); // for its boxes and screens
    void ChooseFirstGame(GameMode game);
    static void LogFirstTimeGameSelectionEvents(EventName event, const std::string& gameName);

    std::vector<UserProgression> mProgressions; // from the backend, with what was played offline
    UserProgression mLastPlayed;                // of the game to go on with
    std::string mGameDetails;                   // its JSON
};

} // namespace Quarrow::Common
