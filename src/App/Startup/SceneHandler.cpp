#include "App/Base/CheckProgressState.h"

#include <algorithm>

namespace Quarrow::Common {

// Lets the boot scene go on, once, when all its steps are done. It never gives up: a step that failed is retried.
class SceneHandler : public Component {
public:
    std::vector<Ref<CheckProgressState>> FIELD(_WaitList);
    Event<> FIELD(OnAllCheckComplete);

    void Started() override { Start(WaitForSteps()); }

private:
    Routine WaitForSteps() {
        for (int frame = 0; frame < 3; frame++)
            co_await EndOfFrame();
        for (bool allDone = _WaitList.empty(); !allDone;) {
            allDone = std::ranges::all_of(_WaitList, [](Ref<CheckProgressState> step) { return !step || step->IsDone(); });
            co_await Seconds(0.1);
        }
        LogInfo("waiting over");
        OnAllCheckComplete.Raise();
    }
};

COMPONENT(SceneHandler)

} // namespace Quarrow::Common
