#pragma once
#include "App/Localization/LocaleString.h"

namespace Quarrow::App {

// Keeps the label of its object in the active language.
class LocaleData : public Component {
public:
    LocaleString FIELD(_ID);
    std::string FIELD(_TextString); // used if the table lacks the id

    LocaleString Text() const { return {_ID._Id, _ID._DefaultText.empty() ? _TextString : _ID._DefaultText}; }
    void Enabled() override;
    void Started() override { Refresh(); }
    void Refresh();
};

} // namespace Quarrow::App
