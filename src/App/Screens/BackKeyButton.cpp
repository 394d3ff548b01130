#include "App/Base/Namespaces.h"
#include "Engine/Input/BackKey.h"

namespace Quarrow::Common {

// While the button beside it is shown, the device's back key presses it. For the "No" of a question that content alone makes.
class BackKeyButton : public Component {
    void Enabled() override {
        BackKey::Current().Observe(this, [this] {
            Get<Button>()->_Clicked.Raise();
            return true;
        });
    }
};
COMPONENT(BackKeyButton)

} // namespace Quarrow::Common
