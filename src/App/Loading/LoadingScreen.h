#pragma once
#include "App/Base/Singleton.h"
#include "App/Loading/AppCover.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Common {

class LoadingTipsData : public DataAsset {
public:
    struct LoadingTipsList {
        LocaleString FIELD(tips);
    };
    std::vector<LoadingTipsList> FIELD(loadingTipsList);
};

// Covers the app while something loads: the selected game's background, a bar and a tip. The app starts with it showing.
class LoadingScreen : public AppSingleton<LoadingScreen, AppCover> {
public:
    enum class LoadingType { Main, Subscene };
    static constexpr float cBegun = 0.1f; // where the bar starts: an empty one looks as if nothing were happening

    Ref<Object> FIELD(mBgImage_KH), FIELD(mBgImage_NW), FIELD(mBgImage_BX), FIELD(mBgImage_OZC), FIELD(mBgImage_dq),
        FIELD(mBgImage_tq), FIELD(mBgImage_Hexmoor);
    Ref<Slider> FIELD(mProgressSlider_KH), FIELD(mProgressSlider_BX), FIELD(mProgressSlider_OZC), FIELD(mProgressSlider_DQ),
        FIELD(mProgressSlider_TQ), FIELD(mProgressSlider_Hexmoor);
    Ref<LoadingTipsData> FIELD(loadingTipsData_KH), FIELD(loadingTipsData_BX), FIELD(loadingTipsData_OZC),
        FIELD(loadingTipsData_DQ), FIELD(loadingTipsData_TQ), FIELD(loadingTipsData_Hexmoor);
    Ref<Object> REQUIRED(loadingTextRoot);
    Ref<Label> REQUIRED(loadingText);
    Ref<Object> REQUIRED(mainPanel);
    Ref<Object> REQUIRED(subScenePanel);
    Ref<Object> REQUIRED(blackOverlayBG);

    void Show(LoadingType inType = LoadingType::Main, bool showBlackBG = false); // the black backdrop comes without a bar
    void Hide();
    void HideLoading() { ShowBar(false); }
    void UpdateProgress(float value);
    void GlideOn(float part, float seconds); // fills this part of what is still empty, for a wait that reports no progress
    void ShowLoadingText();                  // shows another tip

private:
    struct Look {
        Ref<Object> background;
        Ref<Slider> bar;
        Ref<LoadingTipsData> tips;
    };

    void InstanceCreated() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override { loadingTextRoot->SetActive(false); }
    void UseLookOfGame();
    void ShowBar(bool shown);

    Ref<Slider> mProgressSlider; // the bar of the game whose look is used
    Ref<LoadingTipsData> mTips;
    double mTipSince = 0; // when the present tip was chosen, in real time
    TweenTicket mGlide;
};

} // namespace Quarrow::Common
