#include "Flow/StoryMessageCounts.h"
#include "Harness/PlaySteps.h"

namespace Flow {

// Each message fulfils only one condition.
PLAY_CONDITION("told", "MESSAGE") {
    std::map<std::string, int>& counts = StoryMessageCounts::Current();
    if (auto told = counts.find(words[0]); told != counts.end()) {
        if (--told->second == 0)
            counts.erase(told);
        return true;
    }
    for (const auto& [message, count] : counts)
        found += (found.empty() ? "" : ", ") + message;
    return false;
}

} // namespace Flow
