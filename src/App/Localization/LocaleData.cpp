/*
 * Writes its localized text into the object's labels when it is enabled, and again after each
 * message that the language was set.
 */
#include "App/Localization/LocaleData.h"

#include "App/Base/GameMessageKeys.h"

namespace Quarrow::App {

COMPONENT(LocaleData, Refresh)
COMPONENT_AS(LocaleDataExt, LocaleData, Refresh)

void LocaleData::Enabled() {
    Observe(key_LanguageSet, &LocaleData::Refresh);
    Refresh();
}

void LocaleData::Refresh() {
    const LocaleString text = Text();
    // The id 0 counts as a real one.
    if (text._Id < 0 && text._DefaultText.empty())
        return; // a template's label whose text comes from code
    for (Ref<Label> label : Owner()->GetAll<Label>())
        label->_Text = text.GetLocalized();
}

} // namespace Quarrow::App
