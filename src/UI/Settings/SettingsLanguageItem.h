#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// One language in a list of toggles. That of the active language is on, and can't be tapped.
class SettingsLanguageItem : public Component {
public:
    Ref<Toggle> REQUIRED(_LanguageToggle);
    std::string FIELD(_LanguageCode);
    Ref<Label> REQUIRED(languageText);
    Event<Ref<SettingsLanguageItem>> Chosen; // heard by the list's owner, who asks the player to confirm

    Ref<SettingsLanguageItem> CopyInto(Ref<Object> list, const std::string& text, const std::string& code) const;
    void SetData(const std::string& text, const std::string& code);
    void MarkIfActive();

private:
    void Created() override;
    void OnLanguageItemOnValueChange(bool on);
};

} // namespace Quarrow::Common
