#pragma once
#include "App/Base/Namespaces.h"

namespace Storyflow::Extension {
class CommandHistoryManager;
}

namespace Quarrow::Common {

// Lets the chapter's story begin, or go on where the player left it. Content wires Load to the chapter's OnInitialized.
class SceneFlowcharts : public Component {
public:
    std::vector<Ref<Storyflow::Extension::CommandHistoryManager>> FIELD(_Histories); // all below it, unless given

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
