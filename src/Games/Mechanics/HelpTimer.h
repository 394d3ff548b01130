#pragma once
#include <map>
#include <optional>

namespace Games {

// Tells when a tutorial is to point out which of the bar's buttons: the store and the hint once each, the skip whenever the
// time is up.
class HelpTimer {
public:
    enum class Help { Store, Hint, Skip };

    explicit HelpTimer(std::map<Help, float> early = {}) : mEarly(std::move(early)) {} // by the seconds that are left then

    std::optional<Help> Count(float seconds); // at the skip it stops, and is rewound
    void SetRunning(bool running) { mTimerIsRunning = running; }
    void Rewind() { mTimeRemaining = cSeconds; }
    void Forgo(Help help) { mEarly.erase(help); } // the player has found it alone

private:
    static constexpr float cSeconds = 20;

    std::map<Help, float> mEarly; // still to come
    float mTimeRemaining = cSeconds;
    bool mTimerIsRunning = false;
};

} // namespace Games
