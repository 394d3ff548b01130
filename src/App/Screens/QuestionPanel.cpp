#include "App/Base/Namespaces.h"
#include "Engine/UI/Canvas.h"

namespace Quarrow::Common {

// The panel of a question, in front of a dimmer. It may appear by itself while the player taps something else, or between the
// taps of a sloppy double tap. So in its first moment, it lets taps through to the dimmer.
class QuestionPanel : public CanvasGroup {
    static constexpr float cUnseenTime = 0.4f; // seconds

    void Enabled() override {
        _BlocksPointer = false;
        mWait.Stop();
        mWait = After(cUnseenTime, [this] { _BlocksPointer = true; });
    }

    RoutineTicket mWait;
};
COMPONENT(QuestionPanel)

} // namespace Quarrow::Common
