/*
 * Runs connection checks against hosts inside the app and against a silent web server, and
 * compares the events, status and error they leave. A watcher component in the scene writes each
 * event as one letter, so that order and number can be compared as a text. The tests steer the
 * answers through service orders and the settings.
 */
#include "Services/Connectivity.h"

#include "Harness/EngineTest.h"
#include "Harness/WebServer.h"

#include <atomic>

using namespace Engine;
using namespace Services;

namespace {

// Notes the events of checks in one text: s(tarted), c(hanged), f(inished), t(imed out).
class Watcher : public Component {
public:
    void Enabled() override {
        Connectivity& checker = Connectivity::Current();
        checker.Started.Listen(this, [this] { events += 's'; });
        checker.StatusChanged.Listen(this, [this] { events += 'c'; });
        checker.Finished.Listen(this, [this] { events += 'f'; });
        checker.TimedOut.Listen(this, [this] { events += 't'; });
    }
    std::string events;
};
COMPONENT(Watcher)

class ConnectivityTest : public EngineTest {
protected:
    void Watch() {
        Scene(R"({"name": "Watcher", "Watcher": {}})");
        watcher = At<Watcher>("Watcher");
    }
    // The events are cleared first, so the text holds this check alone. A check that should time
    // out has to be awaited with 't', as no 'f' comes then.
    void Check(char end = 'f') {
        watcher->events.clear();
        Connectivity::Current().Check();
        play.Until([&] { return watcher->events.ends_with(end); }, "the check");
    }
    Ref<Watcher> watcher;
};

TEST_F(ConnectivityTest, TellsWhatStandsInTheWay) {
    File("host/login.html", "<html>Please log in to this network</html>");
    File("host/empty.html", "");
    Watch();
    Connectivity& checker = Connectivity::Current();
    EXPECT_EQ(checker.Status(), ConnectionStatus::Pending);
    // The rows run in order on one checker, and a 'c' is due only where the status differs from
    // the row before. The first row changes from Pending, the second changes nothing, and the 404
    // row still has NoDnsConnection from the row above.
    struct {
        std::string order, link;
        ConnectionStatus status;
        int error;
        std::string events;
    } const cases[] = {
        {"", "local://check", ConnectionStatus::Connected, 0, "scf"},
        {"", "local://check", ConnectionStatus::Connected, 0, "sf"},
        {"", "local://content/login.html", ConnectionStatus::WalledGarden, 0, "scf"},
        {"", "local://content/empty.html", ConnectionStatus::Connected, 0, "scf"},
        {"service fail local://check", "local://check", ConnectionStatus::NoDnsConnection, 0, "scf"},
        {"service fail local://check 404", "local://check", ConnectionStatus::NoDnsConnection, 404, "sf"},
        {"service mend", "local://check", ConnectionStatus::Connected, 0, "scf"},
    };
    for (const auto& [order, link, status, error, events] : cases) {
        play.RunStep(order);
        checker.SetLink(link);
        Check();
        EXPECT_EQ(checker.Status(), status) << order << link;
        EXPECT_EQ(checker.LastErrorCode(), error) << order << link;
        EXPECT_EQ(checker.LastError().empty(), status != ConnectionStatus::NoDnsConnection) << order << link;
        EXPECT_EQ(watcher->events, events) << order << link;
    }
}

TEST_F(ConnectivityTest, TriesTheSecondLinkWhenAsked) {
    std::atomic<bool> isSilent = true;
    WebServer server;
    // Holds the request open until isSilent becomes false, so the client has to give up by itself.
    server.Get("/", [&](const httplib::Request&, httplib::Response&) { isSilent.wait(true); });
    server.Start();
    File("settings.json",
         R"({"check_link": ")" + server.Url("/") + R"(", "check_second_link": "local://check", "check_timeout": 1})");
    Watch();
    Connectivity& checker = Connectivity::Current();
    checker.Finished.Listen(watcher, [&] {
        if (checker.Status() == ConnectionStatus::NoDnsConnection)
            checker.CheckSecondLink();
    });
    checker.Check();
    // The first check fails by the request's own timeout of 1 second, before the check's limit of
    // 2, hence an 'f' and no 't'. The listener then tries the second link.
    play.Wait(3);
    EXPECT_EQ(watcher->events, "scfscf");
    EXPECT_EQ(checker.Status(), ConnectionStatus::Connected);
    EXPECT_EQ(checker.Link(), "local://check");
    // Frees the waiting handler, which would otherwise never return.
    isSilent = false;
    isSilent.notify_all();
}

TEST_F(ConnectivityTest, ChecksOnUntilItIsStopped) {
    File("settings.json", R"({"check_link": "local://check", "check_interval": 5, "check_timeout": 3, "stand_in_delay": 1})");
    Watch();
    Connectivity& checker = Connectivity::Current();
    checker.CheckContinuously(false);
    play.Wait(0.5);
    checker.Check(); // is served by the one under way
    checker.CheckContinuously(false);
    // Ends at 7.5 seconds: the first check ran from 0 to 1 and the next from 6 to 7, after a pause
    // of 5.
    play.Wait(7);
    EXPECT_EQ(watcher->events, "scfsf");
    play.Wait(5);
    checker.CheckContinuously(true); // gives up the one under way
    // The check begun at 12 is replaced at 12.5. Its answer, due at 13, adds nothing, and that of
    // the new one is due at 13.5, just after this wait.
    play.Wait(0.9);
    EXPECT_EQ(watcher->events, "scfsfss");
    checker.Stop();
    play.Wait(20);
    EXPECT_EQ(watcher->events, "scfsfssf");

    play.RunStep("service fail local://check 404");
    Check();
    // The timeout of 3 gives a limit of 6 seconds, so an answer after 10 comes too late.
    play.RunStep("service delay 10");
    Check('t');
    EXPECT_EQ(checker.LastErrorCode(), 0) << "the 404 was that of the check before";
    EXPECT_FALSE(checker.LastError().empty());
    EXPECT_EQ(watcher->events, "st");
    play.Wait(20);
    EXPECT_EQ(watcher->events, "st") << "the late answer counts for nothing";
}

} // namespace
