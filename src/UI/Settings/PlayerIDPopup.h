#pragma once
#include "App/Localization/LocaleString.h"

namespace Quarrow::Common {

// Shows on the home page the id that the player quotes to the support. A tap on it copies it.
class PlayerIDPopup : public Component {
public:
    Ref<Button> REQUIRED(playerIDBackButton);
    Ref<Button> REQUIRED(playerIDButton);
    Ref<Object> REQUIRED(playerIDPanel);
    Ref<Label> OPTIONAL(playerIDTitleText);
    Ref<Label> REQUIRED(playerIDText);
    LocaleString FIELD(_PlayerTitleLocaleText);
    LocaleString FIELD(_PlayerPanelLocaleText);
    LocaleString FIELD(_PlayerIDCopyLocaleText);
    Ref<SoundClip> FIELD(_uiButtonSound);

    void OnPlayerIDopenButtonClick();
    void OnPlayerIDCloseButtonClick();
    void CopyPlayerID();

private:
    void Started() override;
    void PlayUIButtonSound();
};

} // namespace Quarrow::Common
