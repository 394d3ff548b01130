/*
 * Drives the two steps that a scene handler waits for through five pairs of states, and counts how
 * often the handler lets the boot scene go on.
 */
#include "App/Base/CheckProgressState.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

namespace SceneHandlerTests {

struct Counter : Component {
    int count = 0;
    void Count() { count++; }
};
COMPONENT(Counter, Count)

using SceneHandlerTest = EngineTest;

TEST_F(SceneHandlerTest, GoesOnOnceWhenEveryStepIsDoneOrMayFail) {
    Scene(R"({"name": "Boot", "SceneHandlerTests.Counter": {},
        "SceneHandler": {"_WaitList": ["Needed", null, "Optional"], "OnAllCheckComplete": "-> Count"}, "children": [
        {"name": "Needed", "CheckProgressState": {"_StopOnError": true}}, {"name": "Optional", "CheckProgressState": {}}]})");
    using enum ProgressState;
    // The rows build on each other in one scene. An error holds up the start when it is Needed's,
    // not when it is Optional's, and the count stays at 1 in the last row.
    for (auto [needed, optional, count] : {std::tuple{Completed, NoStarted, 0},
                                           {Error, Completed, 0},
                                           {InProgress, Error, 0},
                                           {Completed, Error, 1},
                                           {Completed, Completed, 1}}) {
        SetProgressState(At<CheckProgressState>("Boot/Needed"), needed);
        SetProgressState(At<CheckProgressState>("Boot/Optional"), optional);
        // Longer than the handler's three frames and the 0.1 seconds between its looks.
        play.Wait(1);
        EXPECT_EQ(At<Counter>("Boot")->count, count);
    }
}

} // namespace SceneHandlerTests
