#pragma once
#include "App/GameList/GameMode.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Game::Common {

// Chooses the panel of the chapter-complete screen. The chapter before the last announces the games that finishing will unlock.
// The last one shows those that it has unlocked, and the reward if that is granted. The home page pays it.
class GameUnlockManager : public Component {
public:
    static inline const std::string UnlockedGameName = "gameUnlockName"; // a preference: the games' names, for analytics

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

    void ChoosePanel();
    void ShowUnlockPanel(bool isGameComplete);
    static void LogUnlocks();
    void CheckForGameUnlockedAndSetPanelText(const LocaleString& text);

    std::vector<std::string> mEarnedGames; // finishing this one unlocks them, or has just done so
};

} // namespace Quarrow::Game::Common
