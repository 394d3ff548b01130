#pragma once
#include "App/Screens/UIScreen.h"

namespace Quarrow::Common {
class ChapterEndCharacterPlacement;
}

namespace Quarrow::Game::Common {

class GameUnlockManager;

// The screen at a chapter's end. It offers sharing, after some chapters asks for a rating, and leads to the game's main menu,
// or to the home page when a reward waits there. Its GameUnlockManager chooses the panel that it begins with.
class UIChapterComplete : public UIScreen {
public:
    Ref<GameUnlockManager> FIELD(gameUnlockManager);
    Ref<Object> OPTIONAL(panelRoot);
    Ref<ChapterEndCharacterPlacement> FIELD(chapterEndManager); // unless given: the one beside it
    Ref<Button> OPTIONAL(shareButton);
    Ref<Button> REQUIRED(closeChapterCompleteButton);
    Ref<Object> REQUIRED(chapterCompletePanel);
    Ref<Object> FIELD(ratePanel); // without it, nobody is asked
    Ref<Button> OPTIONAL(rateButton);
    Ref<Button> REQUIRED(rateLaterButon);
    std::string FIELD(rateus_android_url);

    void OnPush() override;
    void DoShare();
    void ShowNextPanelAfterChapterComplete();
    void OnRateUsButtonClick();
    void OnRateUsLaterButtonClick();
    void BackToLevelSelection();
    void BackToHomeScreen();
    void SetPanelRootStatus(bool shown);

private:
    void Started() override;
    void Disabled() override;
    void SetChapterEndCharacterImage();
    void CheckForLevelIndexForRateUsPanel();
    void ShowRateUsPanel();
};

} // namespace Quarrow::Game::Common
