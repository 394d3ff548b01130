#include "App/Localization/LocaleData.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::App {

COMPONENT(LocaleData, Refresh)
COMPONENT_AS(LocaleDataExt, LocaleData, Refresh)

void LocaleData::Enabled() {
    Observe(key_LanguageSet, &LocaleData::Refresh);
    Refresh();
}

void LocaleData::Refresh() {
    if (_ID < 0 && _TextString.empty())
        return; // a template's label whose text comes from code
    for (Ref<Label> label : Owner()->GetAll<Label>())
        label->_Text = LocaleString{_ID, _TextString}.GetLocalized();
}

} // namespace Quarrow::App
