/*
 * Counts down and returns at most one help for each call.
 */
#include "Games/Mechanics/HelpTimer.h"

namespace Games {

std::optional<HelpTimer::Help> HelpTimer::Count(float seconds) {
    if (!mTimerIsRunning)
        return {};
    mTimeRemaining -= seconds;
    for (auto [help, left] : mEarly)
        if (mTimeRemaining < left) {
            // The help is a copy, and the loop ends here, so erasing its entry is harmless.
            Forgo(help);
            return help;
        }
    if (mTimeRemaining > 0)
        return {};
    mTimerIsRunning = false;
    Rewind();
    return Help::Skip;
}

} // namespace Games
