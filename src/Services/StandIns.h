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
//     service lose UpdateUserData
//     service mend
class StandIns {
public:
    static StandIns& Current();
    StandIns();

    void SetDelay(double seconds) { mDelay = seconds; }
    void Fail(const std::string& what, int code = 0) { mFailures[what] = code; } // all whose name holds this text
    // Only one request fails: the one that comes after this many others.
    void FailOnce(const std::string& what, int after, bool losesAnswer = false) { mOnce = {what, after, losesAnswer}; }
    bool HasFailedOnce() const { return mOnce && mOnce->after < 0; }
    void LoseAnswers(const std::string& what) { mLosing = what; } // such requests are carried out, and seem to fail
    void Mend() {
        mFailures.clear();
        mLosing.reset();
        mOnce.reset();
    }

    std::optional<int> Failure(const std::string& name); // the code of the failure; none: it succeeds
    bool LosesAnswer(const std::string& name);
    double DelaySeconds() const { return mDelay; }
    Engine::Wait Delay() const { return Engine::UnscaledSeconds(mDelay); }
    void Answer(std::function<void()> call) const; // after the delay

private:
    struct Once {
        std::string what;
        int after;
        bool losesAnswer;
        bool Strikes(const std::string& name) { return name.find(what) != std::string::npos && after-- == 0; }
    };

    double mDelay;
    std::optional<Once> mOnce;
    std::optional<std::string> mLosing;
    std::map<std::string, int> mFailures;
};

} // namespace Services
