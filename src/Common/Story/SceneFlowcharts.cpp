/*
 * Waits half a second after Load, then sets IsDone and notifies the LevelReady handlers.
 */
#include "Common/Story/SceneFlowcharts.h"

#include "Common/Story/EventHandlers.h"

namespace Quarrow::Common {

COMPONENT(SceneFlowcharts, Load)

Routine SceneFlowcharts::Resume() {
    co_await Seconds(0.5);
    IsDone = true;
    Storyflow::Extension::LevelReady::NotifyEventHandlers();
}

} // namespace Quarrow::Common
