/*
 * Fills copies of a template row with a language each and reports the player's pick through
 * Chosen. SetData doesn't touch the toggle, so the owner has to call MarkIfActive after it, and
 * again whenever the active language or a refused pick has left the marks out of date.
 */
#include "UI/Settings/SettingsLanguageItem.h"

#include "UI/Settings/LanguageChoice.h"

namespace Quarrow::Common {

COMPONENT(SettingsLanguageItem)

void SettingsLanguageItem::Created() {
    _LanguageToggle->_Changed.Listen(this, &SettingsLanguageItem::OnLanguageItemOnValueChange);
}

Ref<SettingsLanguageItem> SettingsLanguageItem::CopyInto(Ref<Object> list, const std::string& text,
                                                         const std::string& code) const {
    Ref<SettingsLanguageItem> item = Spawn(Owner(), list)->Get<SettingsLanguageItem>();
    item->Owner()->SetName(code);
    item->Owner()->SetScale(1); // whatever scale the template was saved with
    item->SetData(text, code);
    return item;
}

void SettingsLanguageItem::SetData(const std::string& text, const std::string& code) {
    languageText->_Text = text;
    _LanguageCode = code;
}

void SettingsLanguageItem::MarkIfActive() {
    bool isActive = IsActiveLanguage(_LanguageCode);
    _LanguageToggle->SetOn(isActive);
    _LanguageToggle->SetInteractable(!isActive);
}

void SettingsLanguageItem::OnLanguageItemOnValueChange(bool on) {
    // The active language raises nothing, so turning its toggle on as a mark doesn't ask for a
    // change.
    if (on && !IsActiveLanguage(_LanguageCode))
        Chosen.Raise(this);
}

} // namespace Quarrow::Common
