/*
 * Tests the client against two backends: the server inside the app, with its players, goods and
 * failures, and a web server on this machine that gives fixed answers. Two helpers send a call and
 * run the play until it is answered, one expecting a result and the other an error, so that a test
 * reads as a plain sequence of calls.
 */
#include "Services/Playfab/Client.h"

#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"
#include "Harness/EngineTest.h"
#include "Harness/WebServer.h"

#include <atomic>

using namespace Engine;
using namespace Playfab;

// Sends a call and waits for its answer.
class PlayfabTest : public EngineTest {
protected:
    template <class Call> typename Call::Result Answer(Call call) {
        std::optional<typename Call::Result> answer;
        // The lambda writes to a local variable by reference, so the method has to wait for the
        // answer before it returns.
        Client::Current().Send(
            call, [&](const auto& result) { answer = result; }, [](const Error& error) { FailPlay(error.Report()); });
        play.Until([&] { return answer.has_value(); }, TypeName<Call>());
        return *answer;
    }
    // Gives the name of the error. ErrorOf never leaves that name empty, so a text in it means
    // that the answer has come.
    template <class Call> std::string Refusal(Call call) {
        std::string name;
        Client::Current().Send(
            call, [](const auto&) { FailPlay("it wasn't refused"); }, [&](const Error& error) { name = error.error; });
        play.Until([&] { return !name.empty(); }, TypeName<Call>());
        return name;
    }
    // CreateAccount makes an unknown device a new player instead of an error, so the device name
    // alone decides who plays.
    LoginWithAndroidDeviceID SignIn(const std::string& device = "a phone") {
        return {.AndroidDeviceId = device, .AndroidDevice = "Model", .OS = "System", .CreateAccount = true};
    }
};

TEST_F(PlayfabTest, TheLocalServerKeepsEachPlayersData) {
    // No sign-in has succeeded yet, so the client has none to repeat and passes the refusal on.
    EXPECT_EQ(Refusal(GetUserData{.Keys = {"WLT"}}), "NotAuthenticated");
    LoginResult first = Answer(SignIn());
    EXPECT_TRUE(first.NewlyCreated);
    EXPECT_TRUE(Client::Current().IsLoggedIn());

    Answer(UpdateUserData{.Data = {{"WLT", "text"}, {"GameRewardCollected", ""}}});
    // Writes one of the two keys. The other has to stay, which the count of 2 below shows.
    Answer(UpdateUserData{.Data = {{"WLT", "newer"}}});
    auto data = Answer(GetUserData{.Keys = {"WLT", "GameRewardCollected", "KH"}}).Data;
    EXPECT_EQ(data.size(), 2) << "a key that was never written has no record";
    EXPECT_EQ(data["WLT"].Value, "newer");

    Answer(SignIn("another phone"));
    EXPECT_EQ(Answer(GetUserData{.Keys = {"WLT"}}).Data.size(), 0);
    LoginResult again = Answer(SignIn());
    EXPECT_FALSE(again.NewlyCreated);
    EXPECT_EQ(again.PlayFabId, first.PlayFabId);
}

TEST_F(PlayfabTest, TheLocalServerHasOtherWaysToSignIn) {
    EXPECT_EQ(Refusal(LoginWithEmailAddress{.Email = "a@b.example", .Password = "secret"}), "AccountNotFound");
    std::string player = Answer(SignIn()).PlayFabId;
    Answer(AddUsernamePassword{.Username = "a", .Email = "a@b.example", .Password = "secret"});
    Answer(LinkCustomID{.CustomId = "remembered"});
    // From here the device is unknown, so signing in with it makes a second player. The mail
    // address and the custom id still lead to the first.
    Answer(UnlinkAndroidDeviceID{.AndroidDeviceId = "a phone"});
    EXPECT_NE(Answer(SignIn()).PlayFabId, player);
    EXPECT_EQ(Refusal(LinkCustomID{.CustomId = "remembered"}), "LinkedIdentifierAlreadyClaimed");
    EXPECT_EQ(Answer(LoginWithEmailAddress{.Email = "a@b.example", .Password = "secret"}).PlayFabId, player);
    EXPECT_EQ(Answer(LoginWithCustomID{.CustomId = "remembered"}).PlayFabId, player);
    EXPECT_EQ(DataFolder::Current().Read("backend.json")->find("secret"), std::string::npos);
}

TEST_F(PlayfabTest, TheLocalServerHasTheGoodsOfItsContent) {
    File("games.json", R"({"version": 3})");
    // The local server takes its goods from this file. Title data names a file whose text becomes
    // the value, and 5 ST are what a new player starts with.
    File("backend.json", R"({
        "TitleData": {"GL": "games.json"},
        "VirtualCurrency": {"ST": 5},
        "Stores": {"normal": [{"ItemId": "watchad"}, {"ItemId": "other"}]},
        "Catalog": [{"ItemId": "watchad", "ItemClass": "AD", "Bundle": {"BundledVirtualCurrencies": {"ST": 2}}}]
    })");
    Answer(SignIn());
    EXPECT_EQ(Answer(GetTitleData()).Data["GL"], R"({"version": 3})");
    EXPECT_EQ(Answer(GetStoreItems{.StoreId = "normal"}).Store.at(1).ItemId, "other");
    EXPECT_EQ(Answer(GetCatalogItems()).Catalog.at(0).Bundle.BundledVirtualCurrencies["ST"], 2);

    // 5 and 2 make 7. Taking 8 is then refused and must leave the 7 untouched.
    EXPECT_EQ(Answer(AddUserVirtualCurrency{.VirtualCurrency = "ST", .Amount = 2}).Balance, 7);
    EXPECT_EQ(Refusal(SubtractUserVirtualCurrency{.VirtualCurrency = "ST", .Amount = 8}), "InsufficientFunds");
    EXPECT_EQ(Answer(GetUserInventory()).VirtualCurrency["ST"], 7);

    Answer(
        WritePlayerEvent{.EventName = "puzzle_start", .Body = {{"chapter_number", 2}, {"puzzle_name", "Albany-Spiderpuzzle"}}});
    EXPECT_EQ(DataFolder::Current().Read("events.log"),
              "PlayFab puzzle_start chapter_number=2 puzzle_name=Albany-Spiderpuzzle\n");
}

TEST_F(PlayfabTest, FailsWhenATestAsksForIt) {
    play.RunText("service fail GetTitleData 503\nservice fail LoginWith");
    EXPECT_EQ(Refusal(SignIn()), "ConnectionError");
    play.RunText("service mend\nservice fail GetTitleData 503\nservice delay 2");
    double before = world.Now();
    Answer(SignIn());
    EXPECT_GE(world.Now(), before + 2);
    // The failure 503 brings no body with an error name, so the client reports Unknown.
    EXPECT_EQ(Refusal(GetTitleData()), "Unknown");
}

TEST_F(PlayfabTest, ASessionThatHasRunOutIsRenewedForTheSamePlayerOnly) {
    Answer(SignIn());
    Answer(UpdateUserData{.Data = {{"WLT", "text"}}});
    for (const char* failure : {"service fail LoginWith", ""}) { // the renewal fails at first, or not
        play.RunText("service fail GetTitleData 401");
        play.RunText(failure);
        // When the renewal fails, the ticket is gone after this. When it works, the repeated call
        // gets 401 again and clears the new ticket as well. Either way the next call has to sign
        // in anew to succeed.
        Refusal(GetTitleData());
        play.RunText("service mend");
        EXPECT_EQ(Answer(GetUserData{.Keys = {"WLT"}}).Data["WLT"].Value, "text");
    }

    // The repeated sign-in now creates another player, whose session the client drops. So the
    // update is refused instead of reaching the wrong player's records.
    Answer(UnlinkAndroidDeviceID{.AndroidDeviceId = "a phone"});
    play.RunText("service fail GetTitleData 401");
    Refusal(GetTitleData());
    EXPECT_EQ(Refusal(UpdateUserData{.Data = {{"WLT", "text"}}}), "NotAuthenticated");
}

// What the player has on this machine is there again in the next run.
TEST(PlayfabRestartTest, TheLocalServerKeepsItsPlayers) {
    ScratchFolder folder;
    std::string players[2];
    // Each pass has a World of its own, and what the two share is the folder on disk.
    for (std::string& player : players) {
        World world;
        Assets::Current().AddFolder("content");
        DataFolder::Current().MoveTo(folder.path);
        Client::Current().Send(LoginWithAndroidDeviceID{.AndroidDeviceId = "a phone", .CreateAccount = true},
                               [&](const LoginResult& result) { player = result.PlayFabId; });
        // Steps the World by hand, as there is no play here: 100 steps of 1/60 second are about
        // 1.7 seconds.
        for (int i = 0; i < 100; i++)
            world.Step(1 / 60.0);
    }
    EXPECT_NE(players[0], "");
    EXPECT_EQ(players[0], players[1]);
}

// The real backend, as its public description has it, played by a server on this machine.
class PlayfabWebTest : public PlayfabTest {
protected:
    // Answers a call with a fixed code and body and notes what was sent. Both are captured by
    // value, as the handler outlives this method.
    void Serve(const std::string& call, int code, const std::string& body) {
        server.Post("/Client/" + call, [=, this](const httplib::Request& request, httplib::Response& answer) {
            ticket = request.get_header_value("X-Authorization");
            type = request.get_header_value("Content-Type");
            sent = request.body;
            answer.status = code;
            answer.set_content(body, "application/json");
        });
    }
    void Start() {
        server.Start();
        // A title that isn't empty is what sends the client to backend_host instead of the server
        // inside the app.
        File("settings.json", R"({"backend_title": "1A2B", "backend_host": ")" + server.Url("") + "\"}");
    }
    // EntityToken isn't a field of LoginResult, so this answer also shows that unknown fields are
    // passed over.
    static constexpr const char* cLogin =
        R"({"code":200,"status":"OK","data":{"SessionTicket":"T-1","PlayFabId":"F00","NewlyCreated":true,"EntityToken":{}}})";

    std::string ticket, type, sent;
    WebServer<> server;
};

TEST_F(PlayfabWebTest, SpeaksTheWebInterface) {
    Serve("LoginWithAndroidDeviceID", 200, cLogin);
    Serve("GetUserData", 200,
          R"({"code":200,"status":"OK","data":{"Data":{"WLT":{"Value":"text","Permission":"Private"}},"DataVersion":7}})");
    Serve("WritePlayerEvent", 200, R"({"code":200,"status":"OK","data":{"EventId":"e"}})");
    Start();
    EXPECT_EQ(Answer(SignIn()).PlayFabId, "F00");
    EXPECT_EQ(type, "application/json");
    // The sign-in itself goes out without a ticket, and the next call carries the one it brought.
    EXPECT_EQ(ticket, "");
    EXPECT_EQ(sent,
              R"({"TitleId":"1A2B","AndroidDeviceId":"a phone","AndroidDevice":"Model","OS":"System","CreateAccount":true})");

    EXPECT_EQ(Answer(GetUserData{.Keys = {"WLT"}}).Data["WLT"].Value, "text");
    EXPECT_EQ(ticket, "T-1");
    EXPECT_EQ(sent, R"({"Keys":["WLT"]})");
    Answer(WritePlayerEvent{.EventName = "chapter_start", .Body = {{"chapter_number", 0}, {"play", true}}});
    EXPECT_EQ(sent, R"({"EventName":"chapter_start","Body":{"chapter_number":0,"play":true}})");
}

TEST_F(PlayfabWebTest, ANewPlayersAnswerMayLackTheListOfRecords) {
    Serve("LoginWithAndroidDeviceID", 200, cLogin);
    // There is data, only without the list, so this is an empty result and no failure.
    Serve("GetUserData", 200, R"({"code":200,"status":"OK","data":{"DataVersion":0}})");
    Start();
    Answer(SignIn());
    EXPECT_EQ(Answer(GetUserData{.Keys = {"WLT"}}).Data.size(), 0);
}

TEST_F(PlayfabWebTest, CallsThatFindTheSessionRunOutTogetherShareOneSignIn) {
    std::atomic<int> signIns = 0;
    server.Post("/Client/LoginWithAndroidDeviceID", [&](const httplib::Request&, httplib::Response& answer) {
        // GetTitleData refuses the ticket of the first sign-in and accepts that of later ones.
        std::string session = ++signIns == 1 ? "old" : "new";
        answer.set_content(R"({"code":200,"data":{"PlayFabId":"F00","SessionTicket":")" + session + "\"}}", "application/json");
    });
    server.Post("/Client/GetTitleData", [](const httplib::Request& request, httplib::Response& answer) {
        answer.status = request.get_header_value("X-Authorization") == "new" ? 200 : 401;
        answer.set_content(R"({"code":200,"data":{}})", "application/json");
    });
    Start();
    Answer(SignIn());
    int answers = 0;
    // All three go out with the old ticket. The first 401 starts the renewal, and the others wait
    // for it or find the new ticket already there. If each renewed for itself, there could be 4
    // sign-ins instead of 2.
    for (int i = 0; i < 3; i++)
        Client::Current().Send(GetTitleData(), [&](const auto&) { answers++; });
    play.Until([&] { return answers == 3; }, "the answers");
    EXPECT_EQ(signIns, 2);
}

TEST_F(PlayfabWebTest, EveryOtherAnswerIsAFailure) {
    std::vector<std::string> lines;
    LogListener log([&](LogLevel, const std::string& line) { lines.push_back(line); });
    Serve("LoginWithAndroidDeviceID", 200, cLogin);
    Serve("GetUserData", 400,
          R"({"code":400,"status":"BadRequest","error":"InvalidParams","errorCode":1000,"errorMessage":"m"})");
    Serve("GetTitleData", 200, "<html>Please log in to this network</html>");
    // This answer and the next hold the ticket's text in the wrong place, so a reader that logs
    // what it can't use is caught by the check of the lines at the end.
    Serve("GetCatalogItems", 200, R"({"unexpected": "T-1"})");
    Serve("GetStoreItems", 200, R"({"code":200,"data":{"Store":"T-1"}})");
    // Code 200 without data counts as a failure, even for a call whose result is Nothing.
    Serve("LinkCustomID", 200, R"({"code":200,"status":"OK"})");
    Serve("GetUserInventory", 502, "<html>Bad gateway</html>");
    Serve("UpdateUserData", 401, R"({"code":401,"status":"Unauthorized","error":"NotAuthenticated","errorCode":1074})");
    Start();
    Answer(SignIn());
    EXPECT_EQ(Refusal(GetUserData{.Keys = {"WLT"}}), "InvalidParams");
    EXPECT_EQ(Refusal(GetTitleData()), "Unknown");
    EXPECT_EQ(Refusal(GetCatalogItems()), "Unknown");
    EXPECT_EQ(Refusal(GetStoreItems{.StoreId = "normal"}), "Unknown");
    EXPECT_EQ(Refusal(LinkCustomID()), "Unknown");
    EXPECT_EQ(Refusal(GetUserInventory()), "Unknown");
    // None of the failures so far was a 401, and only that ends a session.
    EXPECT_TRUE(Client::Current().IsLoggedIn());
    // The 401 leads to a new sign-in, which works, and to a second try. That is refused as well,
    // so the new ticket is cleared too and the error goes to the caller.
    EXPECT_EQ(Refusal(UpdateUserData{.Data = {{"a", "b"}}}), "NotAuthenticated");
    EXPECT_FALSE(Client::Current().IsLoggedIn()) << "the session has run out";
    server.stop();
    EXPECT_EQ(Refusal(SignIn()), "ConnectionError");
    for (const std::string& line : lines)
        EXPECT_EQ(line.find("T-1"), std::string::npos) << line;
}
