/*
 * Switches the scene's localization to the chosen language and remembers its code; without a
 * localization the block just continues.
 */
#include "Common/Story/Texts/SetLanguageEx.h"

#include "Common/Story/Texts/AddressedLocalization.h"

namespace Storyflow {

COMPONENT(SetLanguageEx)

namespace {
struct RecentLanguage {
    std::string code;
};
} // namespace
std::string& SetLanguageEx::mostRecentLanguage() { return World::Current().Part<RecentLanguage>().code; }

void SetLanguageEx::Enabled() {
    // A value in the old field replaces _languageCode once and is emptied, so enabling again
    // changes nothing.
    if (!languageCodeOLD.empty())
        _languageCode = std::exchange(languageCodeOLD, "");
}

void SetLanguageEx::OnEnter() {
    if (Ref<AddressedLocalization> localization = World::Current().FindComponent<AddressedLocalization>()) {
        localization->SetActiveLanguage(Value(_languageCode), true);
        mostRecentLanguage() = Value(_languageCode);
    }
    Continue();
}

} // namespace Storyflow
