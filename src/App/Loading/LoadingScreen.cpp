#include "App/Loading/LoadingScreen.h"

#include "App/GameList/AppState.h"
#include "App/Localization/LocalizationTable.h"
#include "Engine/Input/BackKey.h"

#include <algorithm>
#include <map>

namespace Quarrow::Common {

DATA_ASSET(LoadingTipsData)
COMPONENT(LoadingScreen, Hide, HideLoading, UpdateProgress)

// Seconds. The screen is often shown again in its first moments. Then the tip stays, so that it doesn't just flash.
static constexpr float cShortestTip = 1;

void LoadingScreen::InstanceCreated() {
    mProgressSlider = mProgressSlider_Hexmoor;
    mTips = loadingTipsData_Hexmoor;
    UpdateProgress(cBegun);
}

void LoadingScreen::Enabled() {
    BackKey::Current().Observe(this, [] { return true; }); // it mustn't close a screen that is hidden behind this one
}

void LoadingScreen::Started() {
    Start([this]() -> Routine {
        co_await Until([] { return LocalizationTable::Instance() && LocalizationTable::Instance()->Initialized; });
        ShowLoadingText();
    });
}

void LoadingScreen::Show(LoadingType inType, bool showBlackBG) {
    Ref<LoadingTipsData> tipsBefore = mTips;
    UseLookOfGame();
    if (!Owner()->IsActiveSelf())
        UpdateProgress(cBegun);
    if (!Owner()->IsActiveSelf() || mTips != tipsBefore || World::Current().UnscaledNow() > mTipSince + cShortestTip)
        ShowLoadingText();
    blackOverlayBG->SetActive(showBlackBG);
    ShowBar(!showBlackBG);
    ShowOnly({mainPanel, subScenePanel}, inType == LoadingType::Main ? mainPanel : subScenePanel); // they may be the same
    Owner()->SetActive(true);
}

void LoadingScreen::Hide() {
    LogInfo("hiding loading screen...");
    Owner()->SetActive(false);
}

void LoadingScreen::UseLookOfGame() {
    using enum GameMode;
    // Nimbrel uses Korvanth's bar and tips, and a game that isn't here the look of the shell.
    const std::map<GameMode, Look> looks{{OZ, {mBgImage_OZC, mProgressSlider_OZC, loadingTipsData_OZC}},
                                         {KH, {mBgImage_KH, mProgressSlider_KH, loadingTipsData_KH}},
                                         {BX, {mBgImage_BX, mProgressSlider_BX, loadingTipsData_BX}},
                                         {NW, {mBgImage_NW, mProgressSlider_KH, loadingTipsData_KH}},
                                         {DQ, {mBgImage_dq, mProgressSlider_DQ, loadingTipsData_DQ}},
                                         {KH2, {mBgImage_tq, mProgressSlider_TQ, loadingTipsData_TQ}}};
    const Look ofShell{mBgImage_Hexmoor, mProgressSlider_Hexmoor, loadingTipsData_Hexmoor};
    // Where content lacks a background, Korvanth's bar and tips serve all games, in front of the shell's background.
    bool hasAll = std::ranges::all_of(looks, [](const auto& look) { return look.second.background != nullptr; });
    auto ofGame = looks.find(hasAll ? AppState::Instance()->SelectedGameMode : KH);
    const Look& chosen = ofGame == looks.end() ? ofShell : ofGame->second;
    for (const auto& [game, look] : looks) {
        if (hasAll)
            look.background->SetActive(false);
        SetShown(look.bar, false);
    }
    SetShown(mBgImage_Hexmoor, !hasAll); // without any picture, one would see through
    if (hasAll)
        SetShown(chosen.background, true); // last, because games can share one
    ShowBar(false);
    mProgressSlider = chosen.bar;
    mTips = chosen.tips;
}

void LoadingScreen::ShowBar(bool shown) {
    if (mProgressSlider)
        mProgressSlider->Owner()->SetActive(shown);
}

void LoadingScreen::UpdateProgress(float value) {
    mGlide.Kill();
    if (mProgressSlider)
        mProgressSlider->SetValue(value);
}

void LoadingScreen::GlideOn(float part, float seconds) {
    mGlide.Kill();
    if (mProgressSlider && IsActive())
        mGlide = Play(SlideTo(mProgressSlider, Lerp(mProgressSlider->_Value, 1.f, part), seconds));
}

void LoadingScreen::ShowLoadingText() {
    bool hasTips = mTips && !mTips->loadingTipsList.empty();
    loadingTextRoot->SetActive(hasTips);
    if (!hasTips)
        return;
    const auto& list = mTips->loadingTipsList;
    auto drawn = static_cast<size_t>(Random::ForLooks(0, static_cast<float>(list.size())));
    loadingText->_Text = list[drawn % list.size()].tips.GetLocalized();
    mTipSince = World::Current().UnscaledNow();
}

} // namespace Quarrow::Common
