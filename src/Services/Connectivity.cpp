/*
 * Fetches the check link and turns the answer into a connection status, once or at intervals. The
 * public ways to check lead to Begin, which numbers a new run of one coroutine. The run raises
 * Started, waits for the answer or a time limit, stores what came of it and raises how it ended. A
 * run whose number is outdated stops without touching the state.
 */
#include "Services/Connectivity.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"
#include "Services/LocalHost.h"

namespace Services {

using namespace Engine;

Connectivity& Connectivity::Current() { return World::Current().Part<Connectivity>(); }

Connectivity::Connectivity() : mLink(Settings::Current().Text("check_link")) {}

void Connectivity::Check() {
    if (!mIsChecking)
        Begin();
}

void Connectivity::CheckSecondLink() {
    mLink = Settings::Current().Text("check_second_link");
    Begin();
}

void Connectivity::CheckContinuously(bool interrupt) {
    mRepeats = true;
    if (!mIsChecking || interrupt)
        Begin();
}

void Connectivity::Stop() { mRepeats = false; }

void Connectivity::Begin() { Run(*this, ++mRun); }

Task<> Connectivity::Run(Connectivity& self, int run) {
    const Settings& settings = Settings::Current();
    do {
        self.mIsChecking = true;
        self.Started.Raise();
        double timeout = settings.Number("check_timeout", 8);
        double end = World::Current().UnscaledNow() + 2 * timeout; // to connect, and for the answer
        Task<WebResponse> answer = Ask({.url = self.mLink, .timeout = timeout});
        auto isOver = [answer, end] { return !answer.IsRunning() || World::Current().UnscaledNow() >= end; };
        co_await Until(isOver);
        // A newer run owns the state now, mIsChecking included, so nothing may be written here.
        if (run != self.mRun)
            co_return;
        // Cleared before the events, so that a listener of Finished or TimedOut can begin the next
        // check with Check.
        self.mIsChecking = false;
        if (answer.IsRunning()) {
            self.mError = "no answer in time";
            self.mErrorCode = 0;
            self.TimedOut.Raise();
        } else {
            self.Read(co_await answer);
            self.Finished.Raise();
        }
        // mRepeats is read only after this pause, so Stop still works during it. A Check made in
        // the pause takes over with a new number.
        co_await UnscaledSeconds(settings.Number("check_interval", 5));
    } while (run == self.mRun && self.mRepeats);
}

void Connectivity::Read(const WebResponse& response) {
    ConnectionStatus before = mStatus;
    mErrorCode = response.Ok() ? 0 : response.code;
    // A code such as 404 that comes without an error text gets one here, so LastError isn't empty
    // after a failure.
    mError = response.Ok() || !response.error.empty() ? response.error : "the link answered " + std::to_string(response.code);
    // Some proxies turn the code 204 into 200. But nobody logs in on an empty page.
    mStatus = !response.Ok()          ? ConnectionStatus::NoDnsConnection
              : response.body.empty() ? ConnectionStatus::Connected
                                      : ConnectionStatus::WalledGarden;
    if (mStatus != before)
        StatusChanged.Raise();
}

} // namespace Services
