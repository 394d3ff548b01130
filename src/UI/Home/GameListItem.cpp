/*
 * Shows one game of the list and reports a click on it by posting the game's id, leaving the
 * reaction to others. Init copies the game's data, and the marks and tags are then drawn from that
 * copy.
 */
#include "UI/Home/GameListItem.h"

#include "App/Base/GameMessageKeys.h"
#include "UI/Home/HomeParts.h"

namespace Quarrow::Common {

COMPONENT(GameListItem, Select, Unlock, UpdateLockSprite)

void GameListItem::Init(const GamesInfo& game) {
    gmInfo = game;
    Owner()->SetName(game.GameID);
    Owner()->SetScale(1); // whatever scale the template was saved with
    m_GameIcon->_Sprite = game.NormalSprite;
    playButton->_Clicked.Listen(this, &GameListItem::Select);
    Observe(key_LanguageSet, &GameListItem::ShowTags);
    UpdateLockSprite();
    ShowTags();
}

void GameListItem::Select() { Post(key_UI_GameSelected, gId()); }

void GameListItem::Unlock() {
    // Sets the marks directly instead of working them out from the player's data; GameInfoUI::Buy
    // calls this right after the purchase.
    ShowMarks(false, true);
    m_GameIcon->_Color = {1, 1, 1, 1};
}

void GameListItem::UpdateLockSprite() {
    // An unreleased game makes both arguments false, so it shows neither lock nor play icon.
    ShowMarks(gmInfo.IsReleased() && !gmInfo.IsUnlocked(), gmInfo.IsReleased() && gmInfo.IsUnlocked());
}

void GameListItem::UpdateProgression(const UserProgression* progress, int chapterCount) {
    ShowChapterProgress(progress, chapterCount, UnlockedChapterFillRoot, UnlockedChapterFill, UnlockedChapterCountText);
}

void GameListItem::ShowMarks(bool locked, bool playable) {
    m_LockIcon->SetActive(locked);
    m_PlayIcon->SetActive(playable);
}

void GameListItem::ShowTags() {
    m_ComingSoonIndicator->SetActive(gmInfo.IsAd);
    m_ComingSoonText->_Text = LocaleString{396, "Coming Soon!"}.GetLocalized();
    m_FutureReleaseIndicator->SetActive(gmInfo.IsFutureRelease);
    m_FutureReleaseText->_Text = LocaleString{429, "Future Release"}.GetLocalized();
}

} // namespace Quarrow::Common
