#pragma once
#include "App/GameList/GlobalData.h"
#include "Engine/UI/ScrollView.h"

namespace Quarrow::Game::Common {

// One chapter in a main menu's list. It resets the chapter itself, but leaves starting it to the menu.
class ChapterSelectItem : public Component {
public:
    int FIELD(_LevelIndex);
    Ref<Button> REQUIRED(playButton);
    Ref<Image> OPTIONAL(lockIcon);
    Ref<Image> OPTIONAL(completedIcon);
    Ref<Image> OPTIONAL(previewImage);
    Ref<Label> OPTIONAL(nameText), OPTIONAL(descriptionText), OPTIONAL(storyText);
    Ref<Button> OPTIONAL(moreButton);
    Ref<Object> OPTIONAL(moreButtonImage);
    Ref<Object> OPTIONAL(morePanelObject);
    Ref<Object> OPTIONAL(buttonsPanel);
    Ref<ScrollView> REQUIRED(scrollRect); // two pages: the entry, and the question before a reset
    Ref<Button> REQUIRED(resetButton);
    Ref<Button> REQUIRED(resetYesButton);
    Ref<Button> REQUIRED(resetNoButton);

    void Set(const GameChapterData& chapter, const std::string& spriteGroup);
    void SetState(bool inLocked, bool inCompleted);
    void SetComingSoonTag() { SetState(true, false); }

    void OnPlayClick();
    void OnMoreButtonClick();
    void OnResetButtonClick();
    void OnResetYesButtonClick();
    void OnResetNoButtonClick() { ChangeChapterSelectScroll(); }
    void ChangeChapterSelectScroll(); // scrolls to the other page

private:
    void ShowPreview(Ref<Sprite> picture);
    void Started() override;

    TweenTicket mSlide;
};

} // namespace Quarrow::Game::Common
