#pragma once
#include "App/Localization/LocaleString.h"
#include "App/Screens/UIScreen.h"

namespace Quarrow::Common {

// The base of the screens on which the player can earn stars by watching a video.
class RewardedVideoScreen : public UIScreen {
public:
    LocaleString FIELD(_NoAdsLocaleText); // the texts of the box that says that there is no video: title, message, button
    LocaleString FIELD(_NoAdsMainLocaleText);
    LocaleString FIELD(_OKButtonLocaleText);

protected:
    // If there is no video, shows that box and returns false. The box also comes if the video fails to start.
    bool ShowVideo(const std::string& rewardType, int boxIndex, bool boxTakesBackKey);
    static void LogVideoCompleted(const std::string& rewardType);

private:
    void TellOfNoVideo(int boxIndex, bool boxTakesBackKey) const;
};

} // namespace Quarrow::Common
