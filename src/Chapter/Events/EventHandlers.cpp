/*
 * Starts story blocks for chapter events: a static notifier finds the matching handlers in the
 * current world and starts a routine on the active ones, which waits some frames and then executes
 * the block.
 */
#include "Chapter/Events/EventHandlers.h"

namespace Storyflow::Extension {

COMPONENT(LevelReady, _start)
COMPONENT(ShowHint, _start)
COMPONENT(PopupClosed, _start)
COMPONENT(MiniGameCompletedHandler, _start)
COMPONENT(MiniGameStartClosingHandler, _start)
COMPONENT(MiniGameClosedHandler, _start)

Routine NotifiedHandler::GameStartRoutine() {
    for (int i = 0; i < waitForFrames; i++)
        co_await EndOfFrame();
    // Cleared before the block runs, so from here on the handler no longer counts as due.
    mIsDue = false;
    ExecuteBlock();
}

void LevelReady::NotifyEventHandlers() {
    for (const Ref<LevelReady>& handler : World::Current().FindComponents<LevelReady>())
        if (handler && handler->IsActive())
            handler->_start();
}

void ShowHint::NotifyEventHandlers() {
    for (const Ref<ShowHint>& handler : World::Current().FindComponents<ShowHint>())
        if (handler->IsActive())
            return handler->_start();
}

} // namespace Storyflow::Extension
