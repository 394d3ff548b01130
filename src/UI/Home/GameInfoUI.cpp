/*
 * Fills the panel about a chosen game and runs the two ways of unlocking it: with stars after a
 * click, or as a present for a finished game. UpdateInfo keeps a copy of the game and picks the
 * sections to show; WriteTexts works from that copy, so it can run again when the language
 * changes. The unlocking routines block the panel through SetIdle and the home page's overlay. The
 * unlock click, the close button and the back key all depend on that idle state.
 */
#include "UI/Home/GameInfoUI.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"
#include "Engine/Device/Device.h"
#include "Engine/Input/BackKey.h"
#include "UI/Home/HomepageUI.h"

namespace Quarrow::Common {

COMPONENT(GameInfoUI, OnGameUnlockClick, OnGameInfoCloseClick, OnDowloadGameClick, OnFacebookClick, OnInstagramClick)

static const std::string cRetryTag = "homepage";

void GameInfoUI::Enabled() {
    // A successful unlock goes on into the game without calling SetIdle(true) here, so the panel
    // starts afresh whenever it is enabled.
    homepageUI->SetBlockerOverlayStatus(false);
    SetIdle(true);
    Observe(key_LanguageSet, &GameInfoUI::WriteTexts);
    // During an unlock the back key doesn't close the panel, yet the handler still returns true.
    BackKey::Current().Observe(this, [this] {
        if (m_CanClickUnlockButton)
            OnGameInfoCloseClick();
        return true;
    });
}

void GameInfoUI::Started() {
    m_ButtonGameUnlock->_Clicked.Listen(this, &GameInfoUI::OnGameUnlockClick);
    m_ButtonDownLoad->_Clicked.Listen(this, &GameInfoUI::OnDowloadGameClick);
    m_ButtonFaceBook->_Clicked.Listen(this, &GameInfoUI::OnFacebookClick);
    m_ButtonInstagram->_Clicked.Listen(this, &GameInfoUI::OnInstagramClick);
    m_ButtonGameInfoClose->_Clicked.Listen(this, &GameInfoUI::OnGameInfoCloseClick);
}

void GameInfoUI::Disabled() {
    _GameAutoUnlocking = false;
    // The component and the tag match those given to OfferRetry, which ties this call to the retry
    // that the panel offered. The handler may already be gone, hence the test.
    if (Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance())
        errors->OnCalledDestroy(this, cRetryTag);
}

// ---- What it shows ----

void GameInfoUI::UpdateInfo(const GamesInfo& game) {
    mSelectedGame = game;
    m_GameInfoPoster->_Sprite = game.GameInfoSprite;
    // An unreleased game falls into one of two cases. With a standalone version it shows the
    // download section; without one it shows the social links and either "coming soon" or "future
    // release", depending on IsAd. A released game can show the locked and the standalone section
    // together.
    bool isElsewhere = !game.IsReleased() && game.IsStandaloneGameAvailable;
    bool isAnnounced = !game.IsReleased() && !game.IsStandaloneGameAvailable;
    m_LockedInfo->SetActive(game.IsReleased() && !game.IsUnlocked());
    m_StandaloneGameAvailableInfo->SetActive(game.IsReleased() && game.IsStandaloneGameAvailable);
    m_DownloadInfo->SetActive(isElsewhere);
    m_SocialMediaInfo->SetActive(isAnnounced);
    m_ComingSoonInfo->SetActive(isAnnounced && game.IsAd);
    m_m_FutureReleaseInfo->SetActive(isAnnounced && !game.IsAd);
    WriteTexts();
}

// Of Dunmarra and Tavrenne, the game that the player chose first unlocks Ostrevel when it is finished, and the other one
// unlocks Korvanth.
static LocaleString NoteOn(const GamesInfo& game) {
    const auto& unlocks = UserGameData::Instance()->unlockedGamesData();
    std::string first = unlocks ? unlocks->gameSelectedFromExpPopup : "";
    // The game's own note is used unless it is still locked, is one of the two that can be earned,
    // and the first choice is known.
    if (game.IsUnlocked() || (game.GameID != "OZ" && game.GameID != "KH") || (first != "DQ" && first != "KH2"))
        return {game.LockedGameInfoTextID, game.LockedGameInfoText};
    // With first "DQ", the game "OZ" gives true == true and names Dunmarra, while "KH" gives false
    // == true and names Tavrenne. With first "KH2" the two answers swap.
    if ((game.GameID == "OZ") == (first == "DQ"))
        return {414, "You can also Unlock this by finishing Dunmarra."};
    return {430, "You can also Unlock this by finishing Tavrenne."};
}

void GameInfoUI::WriteTexts() {
    const GamesInfo& game = mSelectedGame;
    gameName->_Text = game.Name;
    gamedesc->_Text = LocaleString{game.DescriptionID, game.DescriptionDefault}.GetLocalized();
    m_UnlockStarCount->_Text = std::to_string(game.StarsToUnlock);
    if (game.IsReleased())
        m_LockedGameInfoText->_Text = NoteOn(game).GetLocalized();
    m_ComingSoonText->_Text = LocaleString{204, "Coming Soon"}.GetLocalized();
    m_FutureReleaseText->_Text = LocaleString{429, "Future Release"}.GetLocalized();
    m_AvailableOnStoreText->_Text = LocaleString{739, "Available on Play Store"}.GetLocalized();
    LocaleString note{384, "Available on Play Store. Your progress on stand-alone {0} will not be reflected here.\u200B"};
    m_AvailableAsStandaloneGameText->_Text = note.Format(game.Name);
}

void GameInfoUI::OpenLink(const std::string& link) {
    homepageUI->PlayUnlockButtonSound();
    // Without a link the button still makes its sound, but nothing opens.
    if (!link.empty())
        Device::Current().OpenLink(link);
}

// ---- Unlocking ----

void GameInfoUI::SetIdle(bool idle) {
    m_CanClickUnlockButton = idle;
    m_ButtonGameInfoClose->SetInteractable(idle);
    m_ButtonGameUnlock->SetInteractable(idle);
}

void GameInfoUI::OnGameUnlockClick() {
    // The flag is tested here and not just through the button, because a retry also arrives here,
    // by way of OnUnlockFailed.
    if (m_CanClickUnlockButton)
        Start(UnlockWithStars());
}

Routine GameInfoUI::UnlockWithStars() {
    homepageUI->SetBlockerOverlayStatus(true);
    // Must come before the first co_await. Otherwise a second click during the connection check
    // could start a second purchase.
    SetIdle(false);
    homepageUI->PlayUnlockButtonSound();
    NetworkManager::CheckConnection();
    co_await NetworkManager::UntilCheckFinished();

    bool isConnected = NetworkManager::Instance()->IsConnected();
    Ref<EconomyManager> economy = EconomyManager::Instance();
    if (isConnected && economy->Stars() >= mSelectedGame.StarsToUnlock) {
        // Follows the star check with no wait between them, so the balance can't change in the
        // meantime. The purchase is made before the animation and doesn't depend on its end.
        Buy();
        co_await PlayUnlockAnimation();
        co_await homepageUI->StartGameFromExperiencePopup(mSelectedGame.GameID);
        co_return;
    }
    // Both failures free the panel before they show a message. A retry goes through
    // OnGameUnlockClick, which does nothing while the flag is false.
    homepageUI->SetBlockerOverlayStatus(false);
    SetIdle(true);
    if (isConnected)
        co_return economy->ShowNotEnoughStars(consumeStarPopupScreenId, EconomyManager::ConsumeStarOriginPoint::UnlockNimbrel,
                                              mSelectedGame.StarsToUnlock);
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, cRetryTag, &NetworkErrorHandler::ShowErrorConnectionFailedMessage,
                       {[this](int code) { OnUnlockFailed(code); }, [](int) {}}); // he can still play the games that he has
}

void GameInfoUI::Buy() {
    // value() throws for an id that has no GameMode, and it does so before any stars are spent.
    GameMode game = GameModeOf(mSelectedGame.GameID).value();
    homepageUI->UnlockGame(game, mSelectedGame.StarsToUnlock);
    for (const Ref<GameListItem>& item : homepageUI->m_GameListItems)
        if (item->gId() == mSelectedGame.GameID)
            item->Unlock();
    homepageUI->LogGameUnlockEvent(game);
}

Routine GameInfoUI::UnlockAfterChapterCompletion() {
    homepageUI->SetBlockerOverlayStatus(true);
    SetIdle(false);
    // UpdateInfo hides this section for a game that is already unlocked. It is shown again so that
    // the animation has something to open, and PlayUnlockAnimation hides it afterwards.
    m_LockedInfo->SetActive(true);
    co_await Seconds(2);
    co_await PlayUnlockAnimation();
    co_await homepageUI->StartGameAfterCompletingChapter(mSelectedGame);
}

Routine GameInfoUI::PlayUnlockAnimation() {
    // Without an animator the section simply disappears at once.
    if (m_UnlockAnimator) {
        m_UnlockAnimator->SetTrigger("gameUnlocked");
        co_await CheckAnimationCompleted();
    }
    m_LockedInfo->SetActive(false);
}

Routine GameInfoUI::CheckAnimationCompleted() {
    const std::vector<AnimatorState>& states = m_UnlockAnimator->_States;
    // The wait lasts as long as the first state that has a clip. If no state has one, the routine
    // ends without waiting.
    auto first = std::ranges::find_if(states, [](const AnimatorState& state) { return state.clip != nullptr; });
    if (first != states.end())
        co_await Seconds(m_UnlockAnimator->Length(first->name));
}

} // namespace Quarrow::Common
