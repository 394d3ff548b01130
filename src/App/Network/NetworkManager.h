#pragma once
#include "App/Base/Singleton.h"
#include "Services/Connectivity.h"

namespace Quarrow::App {

// Whether there is a way to the internet. When the first link doesn't answer, a second one is tried.
//
//     NetworkManager::CheckConnection();
//     co_await NetworkManager::UntilCheckFinished();
//     if (NetworkManager::Instance()->IsConnected()) ...
class NetworkManager : public Singleton<NetworkManager> {
public:
    Event<bool, Services::ConnectionStatus> OnNwCheckDone;
    bool CheckInProgress = false;

    static void CheckConnection();                       // checks once, from a clean state
    static void StartConnectionCheck(bool stopPrevious); // checks again and again. The last result stands meanwhile
    static void StopConnectionCheck();
    static Wait UntilCheckFinished();

    bool IsConnected() const { return mIsConnected; }
    bool pCheckFinished() const { return mCheckFinished; }
    Services::ConnectionStatus _Status() const { return Services::Connectivity::Current().Status(); }

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void OnCheckFinished();
    void Finish(Services::ConnectionStatus status);

    std::string mPrimaryLink;
    bool mTriedSecondLink = false, mIsConnected = false, mCheckFinished = false;
};

} // namespace Quarrow::App
