#pragma once
#include "App/GameList/GameMode.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Game::Common {

// Chooses the panel of the chapter-complete screen. The chapter before the last announces the games that finishing will unlock.
// The last one unlocks them, records the game as completed, and shows its reward if that is granted. The home page pays it.
class GameUnlockManager : public Component {
public:
    // Preferences that the home page uses, too.
    static inline const std::string UnlockedGameName = "gameUnlockName", completedGamePrefKey = "CompletedGames";
    static void SetCompletedGamesPlayerPrefValue(const std::string& gameID); // adds it to the list of completed games

    Ref<Object> REQUIRED(chapterCompletePanel);
    Ref<Object> OPTIONAL(characterImageGO); // its parent is shown with the panel
    Ref<Object> REQUIRED(chapterCompleteGameUnlockPanel);
    Ref<Button> REQUIRED(closeButtonGameUnlock);
    Ref<Object> OPTIONAL(buttonPanel);
    Ref<Object> OPTIONAL(m_StarsRewardPanel);
    Ref<Button> REQUIRED(mainMenuButton); // to the home page
    Ref<Label> OPTIONAL(m_HeaderPanelText);
    Ref<Label> OPTIONAL(gameUnlockText);
    LocaleString FIELD(secondLastGULocaleString); // in both, {0} stands for the games' titles
    LocaleString FIELD(lastGULocaleString);

    bool _CanMoveToHomeScreen = false; // the reward has been granted

    void InitializeSetup();
    void ShowUIOnChapterComplete();
    void BackToLevelSelection();
    void BackToHomeScreen();

private:
    void Created() override;

    bool HasReachedToLastChapter() const;
    bool CheckIfRewardApplicable() const;

    void ChoosePanel();
    void AnnounceUnlocks();
    void CompleteGame();
    void UnlockGames();
    void ShowUnlockPanel(bool isGameComplete);
    void SetTitlePanelText(const LocaleString& text);
    static void CheckForCompletedGames(GameMode game);
    void CheckForGameUnlockedAndSetPanelText(const LocaleString& text);

    std::vector<GameMode> mGamesToUnlock; // the locked games that finishing this one unlocks
    bool mIsServerDataFetched = false;    // also true if the fetch has failed or isn't needed
};

} // namespace Quarrow::Game::Common
