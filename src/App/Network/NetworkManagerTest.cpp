#include "App/Network/NetworkManager.h"

#include "Harness/App/AppTest.h"
#include "Services/StandIns.h"

using namespace Quarrow;

struct NetworkManagerTest : AppTest {
    void SetUp() override {}
};

TEST_F(NetworkManagerTest, EveryCheckTriesBothLinksAndEndsOnce) {
    // Set before the manager is created, as it reads its first link only then.
    Setting("check_link", "local://check/first");
    Setting("check_second_link", "local://check/second");
    Ref<NetworkManager> network = NetworkManager::Instance();
    std::vector<std::pair<bool, Services::ConnectionStatus>> results;
    network->OnNwCheckDone.Listen(network, [&](bool connected, auto status) { results.emplace_back(connected, status); });

    using enum Services::ConnectionStatus;
    // The text picks the links that fail: "check" is in both, "first" and "second" in one each,
    // "nothing" in neither. The last round fails by its delay of 60 instead.
    for (auto [failing, delay, status] : {std::tuple{"first", 0.1, Connected},
                                          {"check", 0.1, NoDnsConnection},
                                          {"second", 0.1, Connected},
                                          {"first", 0.1, Connected},
                                          {"nothing", 60., NoDnsConnection}}) {
        Services::StandIns::Current().Mend();
        Services::StandIns::Current().Fail(failing);
        Services::StandIns::Current().SetDelay(delay);
        NetworkManager::CheckConnection();
        EXPECT_FALSE(network->pCheckFinished() || network->IsConnected());
        play.Until([&] { return network->pCheckFinished(); }, "the check");
        EXPECT_EQ(network->IsConnected(), status == Connected) << failing;
        // Leaves time for a surplus event, which would show up in the results.
        play.Wait(1);
        EXPECT_EQ(std::exchange(results, {}), (decltype(results){{status == Connected, status}})) << failing;
    }
}
