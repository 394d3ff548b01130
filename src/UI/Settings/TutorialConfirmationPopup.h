#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Turns the first chapters' tutorials on or off. It stays open until it is closed.
class TutorialConfirmationPopup : public Component {
public:
    Ref<Object> OPTIONAL(m_Overlay);
    Ref<Object> REQUIRED(m_Popup);
    Ref<Button> REQUIRED(m_OnButton);
    Ref<Button> REQUIRED(m_OffButton);
    Ref<Button> REQUIRED(m_CloseButton);
    Ref<Image> OPTIONAL(onImage);
    Ref<Image> OPTIONAL(offImage);
    Ref<Sprite> FIELD(onStateSp); // the image of the choice that holds
    Ref<Sprite> FIELD(offStateSp);
    Ref<SoundClip> FIELD(_uiButtonSound);
    std::string FIELD(m_PrefKey, "IsTutorialEnabled");

    void ShowPopup(std::function<void()> closed);
    void ClosePopup(bool playClickAudio);
    void SetDefaultTutorialState();
    void SetTutorialStateButtonClicked(bool isOn);

private:
    void Started() override;
    void ShowState(bool isOn);

    std::function<void()> mWhenClosed;
};

} // namespace Quarrow::Common
