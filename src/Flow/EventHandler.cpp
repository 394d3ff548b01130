/*
 * Starts the block beside a handler, for GameStarted after a wait of some frames.
 */
#include "Flow/EventHandler.h"

namespace Flow {

INTERFACE(EventHandler)
COMPONENT(MessageReceived)
COMPONENT(GameStarted)

bool EventHandler::ExecuteBlock() {
    Ref<Block> block = ParentBlock();
    return block && block->Execute();
}

Routine GameStarted::Starting() {
    // With 0 or less it starts without waiting.
    for (int i = 0; i < waitForFrames; i++)
        co_await EndOfFrame();
    ExecuteBlock();
}

} // namespace Flow
