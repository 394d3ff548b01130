#pragma once
#include "App/Namespaces.h"

namespace Quarrow::Common {

// Lets the chapter's story begin, or go on where the player left it. Content wires Load to the chapter's OnInitialized.
class SceneFlowcharts : public Component {
public:
    bool IsDone = false;

    void Load() { Start(Resume()); }

private:
    Routine Resume();
};

} // namespace Quarrow::Common
