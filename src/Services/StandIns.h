#pragma once
#include "Engine/Core/Time/Routine.h"

#include <map>
#include <optional>
#include <string>

namespace Services {

// Outside services that this machine can't reach, or that the settings name no account for, are played by stand-ins inside
// the app. They answer on the frame loop after a delay, and fail when a test, a play or the settings ask for it:
//
//     service delay 2
//     service fail GetStoreItems
//     service fail local://check 404
//     service mend
class StandIns {
public:
    static StandIns& Current();
    StandIns();

    void SetDelay(double seconds) { mDelay = seconds; }
    void Fail(const std::string& what, int code = 0) { mFailures[what] = code; } // all whose name holds this text
    void Mend() { mFailures.clear(); }

    std::optional<int> Failure(const std::string& name) const; // the code it is to fail with
    Engine::Wait Delay() const { return Engine::UnscaledSeconds(mDelay); }
    void Answer(std::function<void()> call) const; // after the delay

private:
    double mDelay;
    std::map<std::string, int> mFailures;
};

} // namespace Services
