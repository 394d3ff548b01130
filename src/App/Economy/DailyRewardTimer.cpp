/*
 * Counts down to the next daily reward and keeps the end of the wait in an encrypted file, so that
 * it goes on while the app is closed. Claimed begins a new wait and saves it; Initialize reads the
 * last one back. Both start the Countdown routine, which refreshes the text every second and
 * raises RewardReady at zero.
 */
#include "App/Economy/DailyRewardTimer.h"

#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"
#include "Engine/Data/Record.h"
#include "Engine/Data/Settings.h"

#include <fmt/format.h>

namespace Quarrow::App {

COMPONENT(DailyRewardTimer, Initialize)

static const std::string cFile = "tm.dat";

std::string DailyRewardTimer::GetEncryptKey() { return Settings::Current().Text("daily_reward_key"); }

void DailyRewardTimer::Started() {
    if (_InitOnStart)
        Initialize();
}

void DailyRewardTimer::AppFocus(bool focused) {
    if (!focused)
        SaveState();
}

void DailyRewardTimer::Initialize() {
    if (std::optional<std::string> text = FileHelper::LoadStringFile(cFile))
        mState = FromJson<State>(Secure::Decrypt(*text, GetEncryptKey()));
    // Without a saved state no countdown starts and mIsRewardReady keeps its initial true, so a
    // first reward can be collected at once.
    if (mState)
        StartCountdown();
}

void DailyRewardTimer::Claimed() {
    // Listeners run before the new wait begins, so they still find the reward marked as ready.
    OnDailyRewardCollected.Raise();
    BeginWait();
    StartCountdown();
}

void DailyRewardTimer::BeginWait() {
    DateTime now = WallClock::Current().Now();
    TimeSpan wait = std::chrono::seconds(_WaitPeriodInSeconds);
    mState = {.last = now, .next = now + wait, .remaining = wait};
    SaveState();
}

// Never more than one full wait: if the clock has been set back to before the claim, the wait begins anew.
TimeSpan DailyRewardTimer::TimeLeft() {
    if (mState->next - WallClock::Current().Now() > std::chrono::seconds(_WaitPeriodInSeconds))
        BeginWait();
    return mState->next - WallClock::Current().Now();
}

void DailyRewardTimer::SaveState() const {
    if (mState) // without this check, it would wipe a file that hasn't been read yet
        FileHelper::SaveStringFile(Secure::Encrypt(ToJson(*mState), GetEncryptKey()), cFile);
}

void DailyRewardTimer::StartCountdown() {
    // Two countdowns at once would both write the text and both raise RewardReady.
    mCountdown.Stop();
    mIsRewardReady = false;
    mCountdown = Start(Countdown());
}

Routine DailyRewardTimer::Countdown() {
    for (TimeSpan left; (left = TimeLeft()) > TimeSpan::zero();) {
        // Example: 28,799.5 seconds are cut to 28,799 and shown as "07:59:59".
        int64_t seconds = std::chrono::floor<std::chrono::seconds>(left).count();
        RunnerTimerString = fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
        co_await Seconds(1);
    }
    mIsRewardReady = true;
    RewardReady.Raise();
}

} // namespace Quarrow::App
