/*
 * Boils the events of the connectivity service down to one result that callers can wait for.
 * CheckConnection clears the last result and starts a check. The service answers through the
 * listeners set in Enabled, and Finish stores the result and raises OnNwCheckDone. If the first
 * link fails, OnCheckFinished tries the second one before it finishes.
 */
#include "App/Network/NetworkManager.h"

namespace Quarrow::App {

using Services::ConnectionStatus;
using Services::Connectivity;

COMPONENT(NetworkManager)

void NetworkManager::Created() {
    mPrimaryLink = Connectivity::Current().Link();
    if (mPrimaryLink.empty())
        LogWarning("~~~~~ _OnCheckStarted :: GetPrimaryLink :- link is either null or empty");
}

void NetworkManager::Enabled() {
    Connectivity& checker = Connectivity::Current();
    checker.Started.Listen(this, [this] { CheckInProgress = true; });
    checker.Finished.Listen(this, &NetworkManager::OnCheckFinished);
    checker.TimedOut.Listen(this, [this] {
        LogInfo("NETWORK CHECK TIMED OUT");
        Finish(ConnectionStatus::NoDnsConnection);
    });
}

void NetworkManager::Disabled() {
    Connectivity& checker = Connectivity::Current();
    for (Event<>* event : {&checker.Started, &checker.Finished, &checker.TimedOut})
        event->Forget(this);
}

void NetworkManager::CheckConnection() {
    Ref<NetworkManager> self = Instance();
    if (!self->mPrimaryLink.empty()) {
        self->mTriedSecondLink = false;
        Connectivity::Current().SetLink(self->mPrimaryLink);
    }
    // Cleared before the check starts, so that UntilCheckFinished can't take the last result for
    // the new one.
    self->mIsConnected = self->mCheckFinished = false;
    Connectivity::Current().Check();
}

void NetworkManager::StartConnectionCheck(bool stopPrevious) {
    if (Instance()) // this creates the manager, which hears the result
        Connectivity::Current().CheckContinuously(stopPrevious);
}

void NetworkManager::StopConnectionCheck() { Connectivity::Current().Stop(); }

Wait NetworkManager::UntilCheckFinished() {
    return Until([self = Instance()] { return self->mCheckFinished; });
}

void NetworkManager::OnCheckFinished() {
    // The first failure sets the flag and goes on to the second link. A second failure finds it
    // set and is final.
    if (_Status() == ConnectionStatus::NoDnsConnection && !std::exchange(mTriedSecondLink, true))
        Connectivity::Current().CheckSecondLink();
    else
        Finish(_Status());
}

// The status is handed in, because a timeout reports NoDnsConnection whatever the service's own
// status says.
void NetworkManager::Finish(ConnectionStatus status) {
    CheckInProgress = false;
    mIsConnected = status == ConnectionStatus::Connected;
    mCheckFinished = true;
    // Raised last, so that listeners who ask IsConnected get the same answer as the event.
    OnNwCheckDone.Raise(mIsConnected, status);
}

} // namespace Quarrow::App
