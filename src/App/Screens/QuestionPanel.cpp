#include "App/Base/Namespaces.h"
#include "Engine/UI/Canvas.h"

namespace Quarrow::Common {

// The panel of a question, in front of a dimmer. In its first moment it lets taps through to the dimmer: such a tap may be the
// second of a double tap, and was meant for what the question covers.
class QuestionPanel : public CanvasGroup {
    static constexpr float cSecondTapTime = 0.4f; // seconds

    void Enabled() override {
        _BlocksPointer = false;
        mWait.Stop();
        mWait = After(cSecondTapTime, [this] { _BlocksPointer = true; });
    }

    RoutineTicket mWait;
};
COMPONENT(QuestionPanel)

} // namespace Quarrow::Common
