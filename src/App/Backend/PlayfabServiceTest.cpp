#include "App/Backend/PlayfabService.h"

#include "Engine/Data/Preferences.h"
#include "Harness/App/AppTest.h"
#include "Services/StandIns.h"

using namespace Quarrow;

namespace {

using Lines = std::vector<std::string>;

// The app's objects are missing, because they would answer a sign-in with requests of their own.
struct PlayfabServiceTest : AppTest {
    void SetUp() override {
        // The listeners need an owner, so a scene with a single label provides one.
        Scene(R"({"name": "Listener", "Label": {}})");
        Ref<Label> owner = At<Label>("Listener");
        backend.OnDisplayAuthentication.Listen(owner, Note("credentials"));
        // NewUser can be read here because the service takes over the session before it raises the
        // event.
        backend.OnLoginSuccess.Listen(owner, [this](const auto&) { heard.push_back(backend.NewUser ? "new" : "known"); });
        backend.OnPlayFabError.Listen(owner,
                                      [this](const Playfab::Error& error) { heard.push_back(std::to_string(error.errorCode)); });
    }
    std::function<void()> Note(const std::string& what) {
        return [this, what] { heard.push_back(what); };
    }
    // Waits for the answers and empties the list, so each expectation sees just what came since
    // the last one.
    Lines Heard() {
        play.Wait(1);
        return std::exchange(heard, {});
    }

    PlayfabService& backend = PlayfabService::Instance();
    Lines heard;
};

TEST_F(PlayfabServiceTest, SilentSignInMakesTheAccountOnce) {
    // No way to sign in is stored yet, so the service asks for the credentials.
    backend.Authenticate();
    EXPECT_EQ(Heard(), Lines{"credentials"});
    backend.Authenticate(Authtypes::Silent);
    EXPECT_EQ(Heard(), Lines{"new"});
    // The way chosen above was stored, so this signs in silently again, now into the account that
    // exists.
    backend.Authenticate();
    EXPECT_EQ(Heard(), Lines{"known"});
    backend.UnlinkSilentAuth();
    // Unlinking takes two requests, a sign-in and the unlinking itself. It must be over before the
    // next sign-in, which would otherwise still find the old account.
    Heard();
    backend.Authenticate();
    EXPECT_EQ(Heard(), Lines{"new"});
    Services::StandIns::Current().Fail("Login");
    backend.Authenticate();
    backend.Authenticate(Authtypes::RegisterPlayFabAccount);
    // The same failure shows in two ways: a silent sign-in passes on the backend's own code, while
    // registering raises its own 1039.
    EXPECT_EQ(Heard(), (Lines{"2", "1039"}));
}

TEST_F(PlayfabServiceTest, ARegisteredPlayerIsRememberedByAnIdThatIsNotStoredInTheOpen) {
    backend.Email = "ana@example.org";
    backend.Password = "opensesame";
    backend.SetRememberMe(true);
    backend.Authenticate(Authtypes::RegisterPlayFabAccount);
    EXPECT_EQ(Heard(), Lines{"new"});
    // Cleared, so that a matching id later on proves a new sign-in and not a leftover.
    std::string player = std::exchange(backend.PlayFabId, "");
    EXPECT_EQ(Preferences::Current().Text("PlayFabIdPassGuid").find(backend.RememberMeId()), std::string::npos);

    // The wrong password does no harm, because the remembered id is used and the password isn't
    // sent.
    backend.Password = "wrong";
    backend.Authenticate();
    EXPECT_EQ(Heard(), Lines{"known"});
    EXPECT_EQ(std::exchange(backend.PlayFabId, ""), player);

    backend.ClearRememberMe();
    backend.SetRememberMe(true);
    backend.Authenticate(Authtypes::EmailAndPassword);
    // Without the id, the password counts again, and it is still wrong.
    EXPECT_NE(Heard(), Lines{"known"});
    // The right password signs in by email and links a new id; the wrong one then gets in through
    // that id.
    for (const char* password : {"opensesame", "wrong"}) { // the first sign-in is remembered again
        backend.Password = password;
        backend.Authenticate();
        EXPECT_EQ(Heard(), Lines{"known"});
        EXPECT_EQ(std::exchange(backend.PlayFabId, ""), player);
    }

    backend.ClearRememberMe();
    // Neither an id nor credentials are left, so the service has to ask for them instead of
    // sending a request.
    backend.Email = backend.Password = "";
    backend.Authenticate(Authtypes::EmailAndPassword);
    EXPECT_EQ(Heard(), Lines{"credentials"});
}

TEST_F(PlayfabServiceTest, UserDataGoesThroughTheCache) {
    SignIn();
    backend.SaveUserData("KH", "stored", Note("saved"), Note("failed"));
    EXPECT_EQ(Heard(), Lines{"saved"});
    Services::StandIns::Current().Fail("UpdateUserData");
    backend.SaveUserData("KH", "lost", Note("saved"), Note("failed"));
    EXPECT_EQ(Heard(), Lines{"failed"});
    // The cache keeps the text whose write failed, until the fetch below brings back "stored".
    EXPECT_EQ(backend.UserData.at("KH").Value, "lost");

    backend.FetchUserDataMultiple({"KH", "BX"}, Note("fetched"));
    backend.FetchUserData("BX", [this](const std::string& text) { heard.push_back("BX=" + text); }, Note("failed"));
    EXPECT_EQ(Heard(), (Lines{"fetched", "BX="}));
    EXPECT_EQ(backend.UserData.at("KH").Value, "stored");
    // A key that the backend doesn't know gives an empty text but leaves no record in the cache.
    EXPECT_FALSE(backend.UserData.contains("BX"));
}

TEST_F(PlayfabServiceTest, AnOwnerThatIsGoneHearsNothing) {
    SignIn();
    Ref<Label> stays = At<Label>("Listener"), goes = Object::Create("Gone")->Add<Label>();
    for (const auto& [owner, name] : {std::pair{stays, "stays"}, {goes, "goes"}})
        backend.FetchUserData("KH", Owned(owner, [this, name](const std::string&) { heard.push_back(name); }));
    // Both requests are under way when the object goes, so the answer for "goes" finds its owner
    // missing.
    goes->Owner()->Destroy();
    EXPECT_EQ(Heard(), Lines{"stays"});
}

TEST_F(PlayfabServiceTest, TitleDataInventoryAndCurrencies) {
    backend.GetUserInventory(Note("inventory"), Note("failed")); // nobody is signed in
    EXPECT_EQ(Heard(), Lines{"failed"});
    play.ExpectMessage("5001 false");
    SignIn();
    EXPECT_EQ(backend.GetGameListData(), "");
    backend.FetchTitleData(Note("title"));
    // Sent before the inventory is requested, so that the 5 are part of it when the spending below
    // is checked.
    backend.AddVirtualCurrency("ST", 5, "test", {});
    backend.GetUserInventory(Note("inventory"));
    EXPECT_EQ(Heard(), (Lines{"title", "inventory"}));
    play.ExpectMessage("5001 true");
    EXPECT_NE(backend.GetGameListData().find("KH2"), std::string::npos);
    EXPECT_FALSE(backend.ConsumeVirtualCurrency("ST", 6, "test", {}));
    EXPECT_TRUE(backend.ConsumeVirtualCurrency("ST", 2, "test", {}));
    play.Wait(1);
    // The balance of 5 - 2 = 3 comes with the backend's answer, hence the wait.
    EXPECT_EQ(backend.pInventory().VirtualCurrency.at("ST"), 3);
}

} // namespace
