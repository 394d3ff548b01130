/*
 * Hands the command's language code to the scene's AddressedLocalization, forced so that objects
 * already showing text change too, then records it in a part of the current world. Without that
 * component, neither happens.
 */
#include "Chapter/Story/Texts/SetLanguageEx.h"

#include "App/Localization/LocalizationTable.h"
#include "Chapter/Story/Texts/AddressedLocalization.h"

namespace Storyflow {

COMPONENT(SetLanguageEx)

std::string& SetLanguageEx::mostRecentLanguage() { return World::Current().Part<RecentLanguage>().code; }

void SetLanguageEx::Enabled() {
    // Older content's code replaces _languageCode, and is emptied so that enabling the command
    // again can't overwrite a later value.
    if (!languageCodeOLD.empty())
        _languageCode = std::exchange(languageCodeOLD, "");
}

void SetLanguageEx::Act() {
    if (Ref<AddressedLocalization> localization = World::Current().FindComponent<AddressedLocalization>()) {
        localization->SetActiveLanguage(Value(_languageCode), true);
        mostRecentLanguage() = Value(_languageCode);
    }
}

} // namespace Storyflow
