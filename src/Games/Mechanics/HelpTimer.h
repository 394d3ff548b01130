#pragma once
#include <map>
#include <optional>

namespace Games {

// Tells when a tutorial should point at a button of the puzzle bar: once at the store, once at the hint, and at the skip each
// time the 20 s are over.
class HelpTimer {
public:
    enum class Help { Store, Hint, Skip };

    // For the store and the hint: how many of the 20 s are left when it is their turn.
    explicit HelpTimer(std::map<Help, float> early = {}) : mEarly(std::move(early)) {}

    std::optional<Help> Count(float seconds); // for each frame. After the skip the timer stops, and is rewound
    void SetRunning(bool running) { mTimerIsRunning = running; }
    void Rewind() { mTimeRemaining = cSeconds; }
    void Forgo(Help help) { mEarly.erase(help); } // the player has found the button without help

private:
    static constexpr float cSeconds = 20;

    std::map<Help, float> mEarly; // the early helps that are still to come
    float mTimeRemaining = cSeconds;
    bool mTimerIsRunning = false;
};

} // namespace Games
