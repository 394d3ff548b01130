#pragma once
#include "App/Base/SharedValues.h"

namespace Quarrow::Common {

// The screens of one scene, and the one it begins with. It is a step of the start-up too.
class UIData : public Component {
public:
    struct ScreenEntry {
        IntegerReference FIELD(_ScreenId);
        std::string FIELD(_TemplateReference); // the screen's address: loaded when it is shown
    };

    std::vector<ScreenEntry> FIELD(_Screens);
    int FIELD(_BaseUIOrderInlayer, 50);
    IntegerReference FIELD(_ShowOnAwake); // 0: none

private:
    void Started() override;
    void Disabled() override;
};

} // namespace Quarrow::Common
