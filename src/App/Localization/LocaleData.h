#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// Keeps the label of its object in the active language.
class LocaleData : public Component {
public:
    int FIELD(_ID, -1);             // a negative number means that there is none
    std::string FIELD(_TextString); // used if the table lacks the id

    void Enabled() override;
    void Started() override { Refresh(); }
    void Refresh();
};

} // namespace Quarrow::App
