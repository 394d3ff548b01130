#pragma once
#include "App/Base/Singleton.h"
#include "Engine/Core/Time/WallClock.h"

namespace Quarrow::App {

// When the next daily reward can be collected, by the device's clock. The wallet pays it.
class DailyRewardTimer : public AppSingleton<DailyRewardTimer> {
public:
    struct State { // what "tm.dat" holds
        DateTime FIELD(last);
        DateTime FIELD(next);
        TimeSpan FIELD(remaining); // the wait that was set at the claim
    };

    uint32_t FIELD(_WaitPeriodInSeconds, 28800);
    bool FIELD(_InitOnStart, true);

    Event<> RewardReady, OnDailyRewardCollected;
    std::string RunnerTimerString; // "07:59:58"
    bool pIsRewardReady() const { return mIsRewardReady; }

    void Initialize();
    void Claimed();
    void SaveState() const;
    static std::string GetEncryptKey();

    void Started() override;
    void AppFocus(bool focused) override;
    void AppQuitting() override { SaveState(); }

private:
    void BeginWait();
    TimeSpan TimeLeft();
    void StartCountdown();
    Routine Countdown();

    std::optional<State> mState;
    RoutineTicket mCountdown;
    bool mIsRewardReady = true;
};

} // namespace Quarrow::App
