#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The picture of a switch. It takes no taps itself.
class ToggleButton : public Component {
public:
    Ref<Object> REQUIRED(m_On);
    Ref<Object> OPTIONAL(m_Off);

    bool IsOn() const { return m_On->IsActiveSelf(); }
    void On(bool on);
    void Toggle() { On(!IsOn()); }
};

// How a menu's button looks while it is selected.
class SettingsUISelectionController : public Component {
public:
    bool FIELD(Update_label_TextColor);
    Ref<Label> OPTIONAL(Label_Text);
    Color FIELD(TextSelectedColor);
    Color FIELD(TextUnSelectedColor);
    bool FIELD(Update_Icon);
    Ref<Image> OPTIONAL(Icon_image);
    Ref<Sprite> FIELD(Icon_Selected_Image);
    Ref<Sprite> FIELD(Icon_UnSelected_Image);

    void UpdateUISelection(bool selected);
};

} // namespace Quarrow::Common
