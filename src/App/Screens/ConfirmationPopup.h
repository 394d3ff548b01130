#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// A yes-or-no panel inside a screen; it is on no stack.
class ConfirmationPopup : public Component {
public:
    Ref<Object> OPTIONAL(m_Overlay);
    Ref<Object> REQUIRED(m_Popup);
    Ref<Button> REQUIRED(m_YesButton);
    Ref<Button> REQUIRED(m_NoButton);
    Ref<SoundClip> FIELD(_uiButtonSound);

    virtual void Show(std::function<void(bool yes)> callback); // which may be empty
    virtual void OnYesButtonClick() { Answer(true); }
    virtual void OnNoButtonClick() { Answer(false); }
    void ClosePopup() { OnNoButtonClick(); }

    void BaseCreated() override;

private:
    void Answer(bool yes);

    std::function<void(bool)> mWhenClosed;
};

} // namespace Quarrow::Common
