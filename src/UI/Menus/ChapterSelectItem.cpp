/*
 * Fills one entry of the chapter list and answers its buttons. Set brings in the texts and
 * requests the picture, and SetState decides whether the entry can be played, reset or neither.
 * Play and a confirmed reset post the chapter's index as messages, which the main menu turns into
 * a start. The question before a reset is a second page, and ChangeChapterSelectScroll slides to
 * it and back.
 */
#include "UI/Menus/ChapterSelectItem.h"

#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "UI/Menus/Unfold.h"

namespace Quarrow::Game::Common {

COMPONENT(ChapterSelectItem, SetComingSoonTag)

void ChapterSelectItem::Started() {
    scrollRect->SetEnabled(false); // only code scrolls there, so a drag moves the list
    playButton->_Clicked.Listen(this, &ChapterSelectItem::OnPlayClick);
    moreButton->_Clicked.Listen(this, &ChapterSelectItem::OnMoreButtonClick);
    resetButton->_Clicked.Listen(this, &ChapterSelectItem::OnResetButtonClick);
    resetYesButton->_Clicked.Listen(this, &ChapterSelectItem::OnResetYesButtonClick);
    resetNoButton->_Clicked.Listen(this, &ChapterSelectItem::OnResetNoButtonClick);
}

void ChapterSelectItem::Set(const GameChapterData& chapter, const std::string& spriteGroup) {
    _LevelIndex = chapter.index;
    // The picture comes through a callback, after the texts may already be showing. Without an
    // address the image stays as it is.
    if (!chapter.previewImageAddress.empty())
        ResourceSystem::Instance()->LoadSpriteAsync(this, spriteGroup, chapter.previewImageAddress, chapter.spriteName,
                                                    [this](Ref<Sprite> sprite) { ShowPreview(sprite); });
    for (auto [label, text] :
         {std::pair{nameText, chapter.name}, {descriptionText, chapter.description}, {storyText, chapter.story}})
        label->_Text = text;
}

// Content may hide the image until its picture has come, or show another one there.
void ChapterSelectItem::ShowPreview(Ref<Sprite> picture) {
    if (!picture)
        return;
    previewImage->_Sprite = picture;
    SetShown(previewImage, true);
}

// A lock outweighs completion: with both flags set, only the lock icon shows. Play and reset are
// never offered together.
void ChapterSelectItem::SetState(bool inLocked, bool inCompleted) {
    playButton->Owner()->SetActive(!inLocked && !inCompleted);
    resetButton->Owner()->SetActive(!inLocked && inCompleted);
    SetShown(completedIcon, !inLocked && inCompleted);
    SetShown(lockIcon, inLocked);
}

void ChapterSelectItem::OnPlayClick() {
    LogInfo("<color=blue><b> Clicked : {}</b></color>", _LevelIndex);
    Post(key_UI_ChapterSelectButton, _LevelIndex);
}

void ChapterSelectItem::OnMoreButtonClick() { FlipPanel(this, morePanelObject, moreButtonImage); }

void ChapterSelectItem::OnResetButtonClick() {
    buttonsPanel->SetActive(false);
    // Stays off until the slide has arrived, so that a second tap can't turn the slide round.
    resetButton->SetInteractable(false);
    ChangeChapterSelectScroll();
}

void ChapterSelectItem::OnResetYesButtonClick() {
    if (mSlide.IsRunning()) // a second tap on Reset may hit it while it slides past
        return;
    // The data are reset before the message goes out, because the menu answers it by starting the
    // chapter.
    UserGameData::Instance()->ResetChapter(_LevelIndex);
    Post(key_LevelSelectReset, _LevelIndex);
    UserGameData::Instance()->LogChapterResetEvent("ChapterSelection", _LevelIndex);
}

void ChapterSelectItem::ChangeChapterSelectScroll() {
    // The present position picks the direction, not the last target: from 0.2 it slides to 1, from
    // 0.5 or more to 0.
    bool goesBack = scrollRect->Position().x >= 0.5f;
    auto arrived = [this, goesBack] {
        resetButton->SetInteractable(true);
        // The buttons were hidden when the question was opened, and return only once the entry's
        // own page is back.
        if (goesBack)
            buttonsPanel->SetActive(true);
    };
    // Ends a slide that is still under way, so that two of them don't pull the view in different
    // directions.
    mSlide.Kill();
    mSlide = Play(ScrollTo(scrollRect, {goesBack ? 0.f : 1.f, 0}, 0.5f, {.complete = arrived}));
}

} // namespace Quarrow::Game::Common
