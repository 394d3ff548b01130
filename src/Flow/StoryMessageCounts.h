#pragma once
#include "Engine/Core/Objects/World.h"

#include <map>

namespace Flow {

// How often each story message has been broadcast, whether a block listened or not. Plays ask for it.
struct StoryMessageCounts {
    static std::map<std::string, int>& Current() { return Engine::World::Current().Part<StoryMessageCounts>().byMessage; }

    std::map<std::string, int> byMessage;
};

} // namespace Flow
