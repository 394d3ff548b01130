#pragma once
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserProgression.h"
#include "Chapter/HUD/StarCounterEffects.h"

namespace Quarrow::Common {

class GameHUD;

// The bar of buttons over an open board. It sits on the GameHUD's object. A tap on a button posts a message, which the host of
// the mini-games answers. Each of a puzzle's helps costs stars once. The puzzle can hide or disable the buttons.
class MiniGameHUD : public StarCounterEffects {
public:
    Ref<GameHUD> REQUIRED(gameHud);
    IntegerReference FIELD(consumeStarPopupScreenId);
    Ref<Object> REQUIRED(miniGamePanel);
    Ref<Button> REQUIRED(closeMiniGameButton);
    Ref<Button> REQUIRED(skipMiniGameButton);
    Ref<Button> REQUIRED(resetMiniGameButton);
    Ref<Button> REQUIRED(walkThruButton);
    Ref<Button> REQUIRED(puzzleHintButton);
    Ref<Button> REQUIRED(puzzleSettingsButton);
    Ref<Button> REQUIRED(puzzleStoreButton);
    Ref<Label> REQUIRED(minigameStarCount);
    Ref<Label> REQUIRED(walkthroughRequiredStarCount);
    Ref<Label> REQUIRED(skipRequiredStarCount);
    Ref<Label> REQUIRED(hintRequiredStarCount);
    Color FIELD(sufficientTextColor, {1, 1, 1});
    Color FIELD(insufficientTextColor, {1, 111 / 255.f, 111 / 255.f});

    void CloseMiniGame();
    void OnMinigameReset();
    void ShowPuzzleHint();
    void OnMinigameSkip();
    void OnWalkthroughButtonClick();

    bool CanCloseMiniGame() const; // the player could tap the close button now: what the back key asks
    bool IsCountingStars() const { return mGain.IsRunning(); } // the HUD takes no taps meanwhile
    void SetPuzzleUtilityCost();
    void SetPlayerStarsBeforeCollectingAnim(int stars) { minigameStarCount->_Text = std::to_string(stars); }

private:
    using Origin = EconomyManager::ConsumeStarOriginPoint;

    void Enabled() override;
    void Started() override;
    void LateFrame() override;

    void MiniGameLoading(const std::string& id);
    void OnMinigameFinished(const std::string& id);
    void CloseMiniGameHUD();
    bool IsOffered(const Ref<Button>& help) const;
    void OnHudState(bool show);
    void OnDisableResetButton(bool hidesReset, bool hidesClose);
    void OnDisableInteractiveStateForButtons(bool disables, int delay);
    void OnPuzzleHintState(bool isClosed);

    void UpdateInteractionStateForMinigameHud();
    void SetButtonsInteractable(bool interactable);
    bool CanHave(PuzzleHelpFeature help, int price, Origin origin);
    bool Buy(PuzzleHelpFeature help, int price, Origin origin);
    void OnHintConsumeCurrencySuccess();
    void OnSkipConsumeCurrencySuccess();
    void ShowPrice(Label& label, PuzzleHelpFeature help, int price);

    void UpdatePlayerStarCount();
    void ShowStars() override;

    std::string mPuzzleId;
    std::optional<PuzzleData::PuzzleInfo> mPuzzleInfo;
    std::vector<Ref<Button>> mWithheld; // the paid helps that aren't offered now, though the game has them
    int mPlayerStars = 0;               // the stars at the last update
    RoutineTicket mLockout, mGain;
};

} // namespace Quarrow::Common
