#pragma once
#include "App/Base/Namespaces.h"

namespace Storyflow::Extension {
class CommandHistoryManager;
}

namespace Quarrow::Common {

// Starts the chapter's story, or resumes it where the player left. Content connects Load to the event OnInitialized of the
// chapter.
class SceneFlowcharts : public Component {
public:
    std::vector<Ref<Storyflow::Extension::CommandHistoryManager>> FIELD(_Histories); // all of the scene, unless given

    bool IsDone = false;
    SHOWN(IsDone);

    Event<> AboutToResume;

    void Load() { mResume = Start(Resume()); }
    bool IsWaitingToResume() const { return mResume.IsRunning() && !IsDone; }

private:
    Routine Resume();
    bool IsReady() const;

    RoutineTicket mResume;
};

} // namespace Quarrow::Common
