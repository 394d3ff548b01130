#pragma once
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/AppTest.h"
#include "Services/StandIns.h"

namespace Quarrow {

// For tests of what the app keeps of the player: a look at both copies of a record, and restarts.
class PlayerTest : public AppTest {
protected:
    static Ref<UserGameData> Player() { return UserGameData::Instance(); }
    static Ref<EconomyManager> Economy() { return EconomyManager::Instance(); }
    static int Stars() { return Economy()->pWallet().stars; }
    static Services::StandIns& Network() { return Services::StandIns::Current(); }

    void SetUp() override;
    void Restart(); // kills the app, mends the network and signs in again; nothing of the player is fetched yet
    void WaitForRequests() { play.Wait(1); }
    void FetchProgress(const std::string& gameId);

    // The texts as they are stored; empty where there is none.
    std::string OnBackend(const std::string& key);
    void PutOnBackend(const std::string& key, const std::string& text);
    static std::string OnDevice(const std::string& file) { return DataFolder::Current().Read(file).value_or(""); }
};

} // namespace Quarrow
