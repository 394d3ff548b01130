/*
 * Keeps a switch's state nowhere but in the active flag of m_On, and sets a button's label colour
 * and icon only where the matching flag asks for it.
 */
#include "UI/Settings/MenuLooks.h"

namespace Quarrow::Common {

COMPONENT(ToggleButton, On, Toggle)
COMPONENT(SettingsUISelectionController, UpdateUISelection)

void ToggleButton::On(bool on) {
    m_On->SetActive(on);
    m_Off->SetActive(!on);
}

void SettingsUISelectionController::UpdateUISelection(bool selected) {
    if (Update_label_TextColor)
        Label_Text->_Color = selected ? TextSelectedColor : TextUnSelectedColor;
    if (Update_Icon)
        Icon_image->_Sprite = selected ? Icon_Selected_Image : Icon_UnSelected_Image;
}

} // namespace Quarrow::Common
