/*
 * Tells a play when a command still waits and when the story ignored a press, and lets it check
 * the messages that were told. A fulfilled "told" changes what it reads: it uses up one count in
 * StoryMessageCounts.
 */
#include "Engine/Core/Time/Scheduler.h"
#include "Flow/Command.h"
#include "Flow/EventDispatcher.h"
#include "Flow/SceneObjects.h"
#include "Flow/StoryMessageCounts.h"
#include "Harness/PlaySteps.h"

namespace Flow {

// Commands that wait for anything but seconds don't count.
PLAY_BUSY {
    for (const auto& run : Scheduler::Current().All())
        if (run->owner.As<Command>() && run->wait.kind == WaitKind::Seconds && PlaySteps::IsSoon(*run))
            return "a wait of " + run->owner->Who();
    return "";
}

PLAY_IGNORES_PRESS {
    return hit && hit->GetAbove<Clickable2D>() && EventDispatcher::Current().pIsIgnored() ? "the story ignored taps" : "";
}

// Each message fulfils only one condition.
PLAY_CONDITION("told", "MESSAGE") {
    std::map<std::string, int>& counts = StoryMessageCounts::Current();
    if (auto told = counts.find(words[0]); told != counts.end()) {
        // A message told twice fulfils two conditions. The second one erases the entry, so a third
        // fails and doesn't list it.
        if (--told->second == 0)
            counts.erase(told);
        return true;
    }
    for (const auto& [message, count] : counts)
        found += (found.empty() ? "" : ", ") + message;
    return false;
}

} // namespace Flow
