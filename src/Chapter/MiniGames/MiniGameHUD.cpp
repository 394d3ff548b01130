/*
 * Runs the bar of buttons over an open puzzle. Loading a puzzle resets the buttons and fetches its
 * prices; its completion or closing forgets them and hides the bar. A paid help has to pass
 * CanHave, which also locks the buttons for a moment, before its message is posted or its popup
 * opens. These steps share mPuzzleId and mPuzzleInfo, and without the latter no help is offered or
 * sold. Updates of the player's stars come in beside this and recolour the prices.
 */
#include "Chapter/MiniGames/MiniGameHUD.h"

#include "App/Analytics/EventName.h"
#include "App/Base/GameMessageKeys.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/MiniGames/PuzzleHint.h"
#include "Chapter/Views/IMiniGame.h"

namespace Quarrow::Common {

COMPONENT(MiniGameHUD, CloseMiniGame, OnMinigameReset, ShowPuzzleHint, OnMinigameSkip, OnWalkthroughButtonClick)

static constexpr float cLockout = 1;   // seconds for which a tap disables the buttons
static constexpr float cGainDelay = 4; // seconds until gained stars have flown to the counter

static int Stars() { return EconomyManager::Instance()->Stars(); }

void MiniGameHUD::Enabled() {
    Observe(key_MiniGame_Loading, &MiniGameHUD::MiniGameLoading);
    Observe(key_MiniGame_Completed, &MiniGameHUD::OnMinigameFinished);
    Observe(key_MiniGame_Closed, &MiniGameHUD::CloseMiniGameHUD);
    Observe(key_MiniGame_HudState, &MiniGameHUD::OnHudState);
    Observe(key_MiniGame_Remove_Minigame_Buttons, &MiniGameHUD::OnDisableResetButton);
    Observe(key_MiniGame_DisableInteractiveState_Minigame_Buttons, &MiniGameHUD::OnDisableInteractiveStateForButtons);
    Observe(key_MiniGame_ShowPuzzleHint, &MiniGameHUD::OnPuzzleHintState);
    Observe(key_backend_vc_update, &MiniGameHUD::UpdatePlayerStarCount);
    ShowPlainStar();
    // Sets mPlayerStars too. The first update is then compared with the count shown here and not
    // with 0, which would pass for a gain.
    ShowStars();
    SetPuzzleUtilityCost();
}

void MiniGameHUD::Started() {
    closeMiniGameButton->_Clicked.Listen(this, &MiniGameHUD::CloseMiniGame);
    resetMiniGameButton->_Clicked.Listen(this, &MiniGameHUD::OnMinigameReset);
    skipMiniGameButton->_Clicked.Listen(this, &MiniGameHUD::OnMinigameSkip);
    puzzleHintButton->_Clicked.Listen(this, &MiniGameHUD::ShowPuzzleHint);
    walkThruButton->_Clicked.Listen(this, &MiniGameHUD::OnWalkthroughButtonClick);
    puzzleSettingsButton->_Clicked.Listen(this, [this] { gameHud->ShowSettings(); });
    puzzleStoreButton->_Clicked.Listen(this, [this] { gameHud->ShowStore(); });
}

// When the board is solved or closing, the bar stays hidden, even if a message asks to show it.
void MiniGameHUD::LateFrame() {
    using State = MiniGameHandler::State;
    Ref<MiniGameHandler> host = MiniGameHandler::Instance();
    if (!host || (host->GetState() != State::Opening && host->GetState() != State::Open))
        OnHudState(false);
}

// ---- What the host and the puzzle tell ----

// Undoes what the last puzzle has done to the buttons, and cancels what it has asked for with a delay.
void MiniGameHUD::MiniGameLoading(const std::string& id) {
    // These stops come first: a disabling that the last puzzle asked for with a delay of 4 seconds
    // would otherwise hit the new one, and the end of a running lockout could enable what the new
    // puzzle has just disabled.
    StopRoutines();
    mLockout.Stop();
    SetButtonsInteractable(true);
    for (const auto& button : {puzzleSettingsButton, puzzleStoreButton})
        button->SetInteractable(true);
    OnDisableResetButton(false, false);
    // The two calls at the end work from the id and the info, so both are set before them.
    mPuzzleId = id;
    mPuzzleInfo = EconomyManager::Instance()->GetPuzzleUtilityData(id);
    SetPuzzleUtilityCost();
    OnHudState(true);
}

void MiniGameHUD::OnMinigameFinished(const std::string& id) {
    // A completion may arrive late, when another board is already open, and must not take that
    // board's bar away.
    if (!MiniGameHandler::Instance()->IsOfAnotherBoard(id))
        CloseMiniGameHUD();
}

void MiniGameHUD::CloseMiniGameHUD() {
    mPuzzleId.clear();
    mPuzzleInfo.reset();
    OnHudState(false);
}

// A puzzle without prices has no hint, skip and walkthrough, nor has a solved one that stays open. Without a video, only the
// walkthrough is missing.
bool MiniGameHUD::IsOffered(const Ref<Button>& help) const {
    return mPuzzleInfo && (help != walkThruButton || !mPuzzleInfo->WalkthroughUrl().empty());
}

// While the bar is hidden, all buttons are as the story has set them.
void MiniGameHUD::OnHudState(bool show) {
    // Buttons withheld before are shown first, so that the loop sees them as the story left them.
    // It then remembers only those that it hides itself: a walkthrough that the story has switched
    // off isn't recorded, and so the next call doesn't show it.
    ShowAll(std::exchange(mWithheld, {}), true);
    for (const auto& button : {walkThruButton, skipMiniGameButton, puzzleHintButton})
        if (show && !IsOffered(button) && button->Owner()->IsActiveSelf()) {
            SetShown(button, false);
            mWithheld.push_back(button);
        }
    miniGamePanel->SetActive(show);
}

void MiniGameHUD::OnDisableResetButton(bool hidesReset, bool hidesClose) {
    resetMiniGameButton->Owner()->SetActive(!hidesReset);
    closeMiniGameButton->Owner()->SetActive(!hidesClose);
}

void MiniGameHUD::OnDisableInteractiveStateForButtons(bool disables, int delay) {
    Start([this, disables, delay]() -> Routine {
        co_await Seconds(delay);
        resetMiniGameButton->SetInteractable(!disables);
        closeMiniGameButton->SetInteractable(!disables);
    });
}

void MiniGameHUD::OnPuzzleHintState(bool isClosed) {
    // The bar's own post of this message, with false when a hint is bought, arrives here as well
    // and changes nothing.
    if (isClosed)
        puzzleHintButton->SetInteractable(true);
}

// ---- The player's taps ----

bool MiniGameHUD::CanCloseMiniGame() const {
    return closeMiniGameButton->IsActive() && closeMiniGameButton->IsInteractable() && !Pointer::Current().IsSceneBlocked();
}

void MiniGameHUD::CloseMiniGame() {
    // The puzzle's id and prices stay for now; the message of its completion or closing clears
    // them.
    OnHudState(false);
    Post(key_MiniGame_Close_Button);
    gameHud->PlayBackbuttonClickAudio();
}

// Here and below, the analytics event is logged before the message is posted: the puzzle may complete meanwhile, which clears
// mPuzzleId.
void MiniGameHUD::OnMinigameReset() {
    UpdateInteractionStateForMinigameHud();
    UserGameData::Instance()->LogPuzzleStatusEvent(EventName::PuzzleReset, mPuzzleId);
    Post(key_MiniGame_Reset);
}

void MiniGameHUD::ShowPuzzleHint() {
    Ref<IMiniGame> game = MiniGameHandler::Instance()->GameInPlay();
    // Checked before Buy, so that a puzzle with no hint to give costs nothing. Such a tap doesn't
    // lock the buttons either.
    bool canBeShown = game && game->HasPuzzleHint() && PuzzleHint::Instance();
    if (mPuzzleInfo && canBeShown && Buy(PuzzleHelpFeature::Hint, mPuzzleInfo->hintCost, Origin::PuzzleHit))
        OnHintConsumeCurrencySuccess();
}

void MiniGameHUD::OnHintConsumeCurrencySuccess() {
    UserGameData::Instance()->LogPuzzleStatusEvent(EventName::PuzzleHint, mPuzzleId);
    Post(key_MiniGame_ShowPuzzleHint, false);
}

void MiniGameHUD::OnMinigameSkip() {
    if (mPuzzleInfo && Buy(PuzzleHelpFeature::Skip, mPuzzleInfo->SkipCost, Origin::PuzzlSkip))
        OnSkipConsumeCurrencySuccess();
}

void MiniGameHUD::OnSkipConsumeCurrencySuccess() {
    UserGameData::Instance()->LogPuzzleStatusEvent(EventName::PuzzleSkip, mPuzzleId);
    Post(key_MiniGame_Skip);
}

// Opens a popup that asks whether to play the video. The player pays when the video has begun.
void MiniGameHUD::OnWalkthroughButtonClick() {
    if (!mPuzzleInfo || !CanHave(PuzzleHelpFeature::Walkthru, mPuzzleInfo->walkthroughCost, Origin::PuzzleWalkthrough))
        return;
    Ref<EconomyManager> economy = EconomyManager::Instance();
    // The same screen also serves a player with too few stars, so the state and the origin are set
    // before it opens.
    economy->consumeStarPopupState = EconomyManager::ConsumeStarPopupState::WalkthroughConfirmation;
    economy->consumeStarOriginPoint = Origin::PuzzleWalkthrough;
    UISystem::Instance()->ShowScreen(consumeStarPopupScreenId);
    UserGameData::Instance()->LogPuzzleStatusEvent(EventName::PuzzleWalkthroughTap, mPuzzleId);
}

// A player who lacks the stars is offered more.
bool MiniGameHUD::CanHave(PuzzleHelpFeature help, int price, Origin origin) {
    // The lockout starts even when the answer is no. With 3 stars and a price of 5 the answer is
    // no, but once the help is unlocked it is yes, whatever the stars.
    UpdateInteractionStateForMinigameHud();
    if (UserGameData::Instance()->IsPuzzleHelpUnlocked(mPuzzleId, help) || Stars() >= price)
        return true;
    EconomyManager::Instance()->ShowNotEnoughStars(consumeStarPopupScreenId, origin, price);
    return false;
}

bool MiniGameHUD::Buy(PuzzleHelpFeature help, int price, Origin origin) {
    if (!CanHave(help, price, origin))
        return false;
    UserGameData::Instance()->UnlockPuzzleFeature(mPuzzleId, price, help);
    return true;
}

void MiniGameHUD::UpdateInteractionStateForMinigameHud() {
    SetButtonsInteractable(false);
    // A new tap gets its full second; the old timer would enable the buttons too early.
    mLockout.Stop();
    mLockout = After(cLockout, [this] { SetButtonsInteractable(true); });
}

// Settings and store aren't among them: they stay usable during a lockout, and MiniGameLoading
// enables them separately.
void MiniGameHUD::SetButtonsInteractable(bool interactable) {
    for (const auto& button : {closeMiniGameButton, skipMiniGameButton, resetMiniGameButton, walkThruButton, puzzleHintButton})
        button->SetInteractable(interactable);
}

// ---- Prices and stars ----

void MiniGameHUD::SetPuzzleUtilityCost() {
    if (!mPuzzleInfo)
        return;
    ShowPrice(*walkthroughRequiredStarCount, PuzzleHelpFeature::Walkthru, mPuzzleInfo->walkthroughCost);
    ShowPrice(*skipRequiredStarCount, PuzzleHelpFeature::Skip, mPuzzleInfo->SkipCost);
    ShowPrice(*hintRequiredStarCount, PuzzleHelpFeature::Hint, mPuzzleInfo->hintCost);
}

void MiniGameHUD::ShowPrice(Label& label, PuzzleHelpFeature help, int price) {
    // With 3 stars, a price of 5 is shown as 5 in the insufficient colour; once unlocked, it is 0
    // in the sufficient one.
    int due = UserGameData::Instance()->IsPuzzleHelpUnlocked(mPuzzleId, help) ? 0 : price;
    label._Text = std::to_string(due);
    label._Color = due > 0 && Stars() < due ? insufficientTextColor : sufficientTextColor;
}

void MiniGameHUD::UpdatePlayerStarCount() {
    // When 1 star becomes 6, mPlayerStars is 6 at once, but the label stays at 1 until the wait is
    // over. If 2 are spent meanwhile, 4 is below 6, so the other branch shows 4 at once.
    if (Stars() > mPlayerStars) {
        mPlayerStars = Stars();
        Post(key_disable_gui_input, true);
        // A second gain starts the wait anew; the first timer would give input back while the new
        // stars still fly.
        mGain.Stop();
        mGain = After(cGainDelay, [this] {
            PlayCollectedEffect();
            ShowStars();
            Post(key_disable_gui_input, false);
        });
    } else {
        PlayConsumedEffect();
        ShowStars();
    }
    // The colours depend on the stars, so they change at once, even while the label still waits
    // for a gain.
    SetPuzzleUtilityCost();
}

void MiniGameHUD::ShowStars() {
    mPlayerStars = Stars();
    minigameStarCount->_Text = std::to_string(mPlayerStars);
}

} // namespace Quarrow::Common
