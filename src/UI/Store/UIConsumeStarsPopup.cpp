/*
 * Shows one of three panels, chosen on opening by the mode in the EconomyManager: missing stars,
 * earned stars or the price of a puzzle's walkthrough. The balance is noted when the popup is
 * enabled, and both the missing and the gained stars are measured from it. A watched video is
 * reported by a message, which switches to the panel for collecting. Closing with earned stars
 * takes the same path as collecting, so that the HUDs get their message.
 */
#include "UI/Store/UIConsumeStarsPopup.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Videos/InGameVideoPlayer.h"

namespace Quarrow::Common {

COMPONENT(UIConsumeStarsPopup, OnWatchVideoAddsButtonClick, OnCollectRewardButtonClick, OnStoreButtonClick, ShowWalkThroughVideo,
          OnCloseButtonClick)

using Mode = EconomyManager::ConsumeStarPopupState;
using Origin = EconomyManager::ConsumeStarOriginPoint;

static constexpr int cNoAdsBoxIndex = 4; // this box has Dunmarra's look in all games
static constexpr float cLoadingSeconds = 0.3f;

static EconomyManager& Economy() { return *EconomyManager::Instance(); }
// The id is empty without a handler, and ShowWalkThroughVideo then does nothing.
static std::string OpenPuzzle() { return MiniGameHandler::Instance() ? MiniGameHandler::Instance()->GetCurrentGameID() : ""; }
static bool IsPuzzleInPlay() { return MiniGameHandler::Instance() && MiniGameHandler::Instance()->GameInPlay(); }

// The name serves twice: as the reason in the popup's own events and as the reward type of its
// videos. An origin without a name gives an empty text, for which SetNotEnoughStarsMessage neither
// writes a message nor logs.
static std::string ReasonOf(Origin origin) {
    switch (origin) {
    case Origin::PuzzleHit: return "Puzzle_Hint";
    case Origin::GameHint: return "Scene_Hint";
    case Origin::PuzzleWalkthrough: return "Puzzle_Walkthrough";
    case Origin::GameWalkthrough: return "Game_Walkthrough";
    case Origin::PuzzlSkip: return "Puzzle_Skip";
    case Origin::UnlockNimbrel: return "Nimbrel_Unlock";
    default: return "";
    }
}

// ---- Opening ----

void UIConsumeStarsPopup::Enabled() {
    // Stays fixed while the popup is open, although the label follows the wallet. Otherwise the
    // gain couldn't be worked out on collecting.
    mPlayerStars = Economy().Stars();
    OnVirtualCurrencyCountUpdated();
    Observe(key_backend_vc_update, &UIConsumeStarsPopup::OnVirtualCurrencyCountUpdated);
    Observe(key_AD_RewardedWatched, &UIConsumeStarsPopup::OnVideoWatched);
    Observe(key_AD_RewardedLoadFailed, &UIConsumeStarsPopup::RewardAdFailedtoLoad);
    Observe(key_UI_StoreClosed, &UIConsumeStarsPopup::OnStoreClosed);
}

void UIConsumeStarsPopup::Started() {
    for (const auto& close :
         {notEnoughStarsPopupCloseButton, collectRewardPopupCloseButton, walkthroughConfirmationPopupCloseButton})
        close->_Clicked.Listen(this, &UIConsumeStarsPopup::OnCloseButtonClick);
    for (const auto& watch : {notEnoughStarsPopupWatchVideoButton, CollectRewardPopupWatchVideoButton})
        watch->_Clicked.Listen(this, &UIConsumeStarsPopup::OnWatchVideoAddsButtonClick);
    notEnoughStarsPopupStoreButton->_Clicked.Listen(this, &UIConsumeStarsPopup::OnStoreButtonClick);
    collectRewardButton->_Clicked.Listen(this, &UIConsumeStarsPopup::OnCollectRewardButtonClick);
    walkthroughConfirmationPopupOkayButton->_Clicked.Listen(this, &UIConsumeStarsPopup::ShowWalkThroughVideo);
}

// Hides all panels first, so that one from an earlier opening can't show beside the new one.
// Enabled must have run before, since the message about missing stars subtracts mPlayerStars.
void UIConsumeStarsPopup::OnPush() {
    DisableAllPopups();
    Mode mode = Economy().consumeStarPopupState;
    if (mode == Mode::WalkthroughConfirmation && !IsPuzzleInPlay())
        return UISystem::Instance()->Close(this); // on a slow connection, the player may have left or skipped it meanwhile
    switch (mode) {
    case Mode::NotEnoughStars: SetNotEnoughStarsMessage(); return notEnoughStarsPopup->SetActive(true);
    case Mode::WalkthroughConfirmation: SetWalkthroughPrice(); return walkthroughConfirmationPopup->SetActive(true);
    case Mode::CollectReward: return collectRewardPopup->SetActive(true);
    case Mode::Invalid: return;
    }
}

void UIConsumeStarsPopup::DisableAllPopups() {
    ShowAll({notEnoughStarsPopup, collectRewardPopup, walkthroughConfirmationPopup, loadingPanel}, false);
}

// ---- Too few stars ----

void UIConsumeStarsPopup::SetNotEnoughStarsMessage() {
    mHelpType = ReasonOf(Economy().consumeStarOriginPoint);
    if (mHelpType.empty())
        return;
    std::string message = unlockStarsLocale.GetLocalized();
    // Replaces each "XXX" in turn. The loop ends because a number can't contain the mark again.
    // For a price of 80 and 3 stars it writes 77.
    for (size_t at; (at = message.find("XXX")) != std::string::npos;)
        message.replace(at, 3, std::to_string(Economy().consumeStarPrice - mPlayerStars));
    requiredStarsCountMessage->_Text = message;
    LogNotEnoughStarsPopupShownEvent(EventName::NotEnoughStarsShown, mHelpType);
}

void UIConsumeStarsPopup::LogNotEnoughStarsPopupShownEvent(EventName event, const std::string& reason) {
    AnalyticsManager::LogOfChapter(event, UserGameData::Instance()->mSelectedChapterIndex, {{"Reason", reason}});
}

// Needs nothing of the popup but the id, since the popup is already closing while this waits for
// the screen.
static Task<> OpenStore(int screenId) {
    LoadingScreen::Instance()->Show(LoadingScreen::LoadingType::Main, true);
    try {
        // An error is caught here so that the cover is lifted in either case; otherwise it would
        // stay over the game.
        co_await UISystem::Instance()->ShowScreen(screenId);
    } catch (const std::exception& error) {
        LogError("The store can't be shown: {}", error.what());
    }
    LoadingScreen::Instance()->Hide();
}

void UIConsumeStarsPopup::OnStoreButtonClick() {
    // Read before the popup closes, so that no member is needed afterwards.
    int screenId = storeScreenId;
    LogNotEnoughStarsPopupShownEvent(EventName::NotEnoughStarsStore, mHelpType);
    OnCloseButtonClick();
    OpenStore(screenId);
}

// ---- Videos for stars ----

void UIConsumeStarsPopup::OnWatchVideoAddsButtonClick() {
    // Stays for 0.3 seconds whether or not a video was found; a message that the load has failed
    // hides it sooner.
    loadingPanel->SetActive(true);
    // The event is logged when a video was accepted. In the other case ShowVideo has already shown
    // its box.
    if (ShowVideo(mHelpType, cNoAdsBoxIndex, false))
        LogNotEnoughStarsPopupShownEvent(EventName::NotEnoughStarsWatchVideo, mHelpType);
    After(cLoadingSeconds, [this] { loadingPanel->SetActive(false); });
}

void UIConsumeStarsPopup::OnVirtualCurrencyCountUpdated() { starCount->_Text = std::to_string(Economy().Stars()); }

// The stars of several videos add up: at 2 stars each, the second one shows " X 4". The other
// panels are hidden, so a player who lacked stars goes straight to collecting.
void UIConsumeStarsPopup::OnVideoWatched() {
    DisableAllPopups();
    mEarnedStars += AdsManager::cReward;
    rewardedStarCount->_Text = fmt::format(" X {}", mEarnedStars);
    collectRewardPopup->SetActive(true);
    LogVideoCompleted(mHelpType);
}

void UIConsumeStarsPopup::OnCollectRewardButtonClick() {
    // Taken from the wallet and not from mEarnedStars. Opened with 3 stars, one video makes 5: the
    // gain of 2 isn't above cReward, so the bar is left alone. Two videos make 7, and the gain of
    // 4 sets a bar that is still counting back to 3.
    int gained = Economy().Stars() - mPlayerStars;
    Ref<MiniGameHUD> bar = GameHUD::Instance() ? GameHUD::Instance()->Get<MiniGameHUD>() : nullptr;
    // The bar may have counted the first video's stars already. If it still waits for the others, it counts them all together.
    if (bar && bar->IsCountingStars() && gained > AdsManager::cReward)
        bar->SetPlayerStarsBeforeCollectingAnim(mPlayerStars);
    // The listeners are told whether the wallet has really grown, which need not follow from a tap
    // on the button.
    Post(key_UI_OnRewardCollect, gained > 0);
    UISystem::Instance()->Close(this);
}

// ---- A puzzle's walkthrough ----

void UIConsumeStarsPopup::SetWalkthroughPrice() {
    // The price is shown as 0 if the walkthrough was bought before. If the puzzle has no entry,
    // the label keeps its text.
    std::string id = OpenPuzzle();
    std::optional<PuzzleData::PuzzleInfo> info = Economy().GetPuzzleUtilityData(id);
    if (!info)
        return LogError("The puzzle \"{}\" has no prices", id);
    bool isBought = UserGameData::Instance()->IsPuzzleHelpUnlocked(id, PuzzleHelpFeature::Walkthru);
    requiredWalkthroughStarCount->_Text = fmt::format(" {}", isBought ? 0 : info->walkthroughCost);
}

// The player pays when the video starts, so a video that fails costs nothing.
void UIConsumeStarsPopup::ShowWalkThroughVideo() {
    // All checks come before the player is shown, so a puzzle without a link leaves the
    // confirmation open and the screen as it was.
    std::string id = OpenPuzzle();
    Ref<InGameVideoPlayer> videos = InGameVideoPlayer::Instance();
    if (id.empty() || !videos)
        return;
    std::optional<PuzzleData::PuzzleInfo> info = Economy().GetPuzzleUtilityData(id);
    if (!info || info->WalkthroughUrl().empty())
        return LogError("The puzzle \"{}\" has no walkthrough", id);
    videos->ShowPlayer();
    // Id and price are copied, because the popup closes in the next step and the puzzle may have
    // changed by the time the video starts.
    videos->PlayVideo(info->WalkthroughUrl(), [id, price = info->walkthroughCost] {
        UserGameData::Instance()->UnlockPuzzleFeature(id, price, PuzzleHelpFeature::Walkthru);
        UserGameData::Instance()->LogPuzzleStatusEvent(EventName::PuzzleWalkthroughStarted, id);
    });
    UISystem::Instance()->Close(this);
}

// ---- Closing ----

void UIConsumeStarsPopup::OnBack() {
    // While earned stars wait, the back key does nothing, and the player has to use the buttons of
    // the panel.
    if (!collectRewardPopup->IsActive())
        OnCloseButtonClick();
}

// The wallet has the earned stars already, but the HUDs only show them after the message that this posts.
void UIConsumeStarsPopup::OnCloseButtonClick() {
    if (mEarnedStars > 0)
        return OnCollectRewardButtonClick();
    UISystem::Instance()->Close(this);
}

// With new stars from the store, the number that the popup names is out of date, so it closes.
// Without any it stays, and the player can still choose a video.
void UIConsumeStarsPopup::OnStoreClosed(bool starsAdded) {
    if (starsAdded)
        UISystem::Instance()->Close(this);
}

} // namespace Quarrow::Common
