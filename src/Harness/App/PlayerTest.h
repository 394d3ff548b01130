#pragma once
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Harness/App/AppTest.h"
#include "Services/StandIns.h"

namespace Quarrow {

// The base of tests of the player's data. They can read both copies of a record, and restart the app.
class PlayerTest : public AppTest {
protected:
    static Ref<UserGameData> Player() { return UserGameData::Instance(); }
    static Ref<EconomyManager> Economy() { return EconomyManager::Instance(); }
    static int Stars() { return Economy()->pWallet().stars; }
    static Services::StandIns& Network() { return Services::StandIns::Current(); }

    void SetUp() override;
    void Restart(); // kills the app, restores the network and signs in again. The player's data isn't fetched yet
    void WaitForRequests() { play.Wait(1); }
    void FetchProgress(const std::string& gameId);

    // The stored texts. Empty if there is none.
    std::string OnBackend(const std::string& key);
    void PutOnBackend(const std::string& key, const std::string& text);
    static std::string OnDevice(const std::string& file) { return DataFolder::Current().Read(file).value_or(""); }
};

} // namespace Quarrow
