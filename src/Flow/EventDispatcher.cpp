/*
 * Passes an event to the listeners of exactly its type, unless events are ignored.
 */
#include "Flow/EventDispatcher.h"

#include "Engine/Base/Log.h"

namespace Flow {

void EventDispatcher::Tell(std::type_index type, const void* event) {
    if (mIgnoreEvents)
        return LogInfo("Ignore events");
    // Goes through a copy, since a listener may add or remove listeners while it is called.
    for (const Listener& listener : std::vector(mListeners[type]))
        if (listener.owner)
            Guard(listener.owner, [&] { listener.call(event); });
}

} // namespace Flow
