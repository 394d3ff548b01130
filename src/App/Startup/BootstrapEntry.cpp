/*
 * Signs the player in silently, then fetches the title data, the inventory and the unlocked games
 * side by side, moving the loading bar as steps finish. Init starts the sign-in; its success
 * arrives as an event and sets off the fetches, while a poll beside it watches for a missing
 * connection or answer. Each of the three fetches records its progress in a CheckProgressState,
 * which decides what a retry repeats. Wallet, reward key and icons are loaded without such a
 * state, so their failure doesn't offer a retry here.
 */
#include "App/Startup/BootstrapEntry.h"

#include "App/Backend/PlayfabService.h"
#include "App/Base/Owned.h"
#include "App/Economy/EconomyManager.h"
#include "App/GameList/GlobalData.h"
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/Network/NetworkManager.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Resources/ResourceSystem.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

COMPONENT(BootstrapEntry, Init)

using enum CheckProgressState::ProgressState;

// The Preferences key for the version of the game list whose icons were last downloaded.
static const std::string cIconsVersion = "GL_V";

static void ShowProgress(float progress) { LoadingScreen::Instance()->UpdateProgress(progress); }

void BootstrapEntry::Created() {
    // Fills in the states that the scene has left out, so that the fetches can use them without a
    // null check. The loop goes over pointers to the fields because it assigns to them.
    for (Ref<CheckProgressState>* state : {&mInventoryFetch, &mUnlocksFetch})
        if (!*state)
            *state = Object::Create("Fetch", Owner())->Add<CheckProgressState>();
}

void BootstrapEntry::Enabled() {
    PlayfabService::Instance().OnLoginSuccess.Listen(this, [this](Playfab::LoginResult) { OnLoginSuccess(); });
    PlayfabService::Instance().OnPlayFabError.Listen(this, [this](Playfab::Error error) { OnLoginFailed(error.error); });
}

void BootstrapEntry::Disabled() {
    PlayfabService::Instance().OnLoginSuccess.Forget(this);
    PlayfabService::Instance().OnPlayFabError.Forget(this);
}

// ---- Signing in ----

void BootstrapEntry::Init() {
    SetProgressState(this, InProgress);
    DoLogin();
    ShowProgress(0.2f);
}

void BootstrapEntry::DoLogin() {
    PlayfabService::Instance().Authenticate(Authtypes::Silent);
    // Ends the poll of an earlier attempt, so that it can't report a failure while the new one
    // runs.
    mLoginPoll.Stop();
    mLoginPoll = Start(WaitForLogin());
}

// Only notices that the sign-in has failed. Success comes as an event, even after this has given up.
Routine BootstrapEntry::WaitForLogin() {
    NetworkManager::CheckConnection();
    co_await NetworkManager::UntilCheckFinished();
    if (!NetworkManager::Instance()->IsConnected())
        co_return OnLoginFailed("no connection");
    // 15 waits of 0.2 seconds make 3 seconds in all. The counter isn't reset between attempts: if
    // the first ends after 10 waits, the next has 5 left, or 1 second.
    for (; mLoginWaits < 15; mLoginWaits++)
        co_await Seconds(0.2);
    OnLoginFailed("no answer in time");
}

void BootstrapEntry::OnLoginSuccess() {
    mLoginPoll.Stop();
    LogInfo("Signed in as {}", PlayfabService::Instance().PlayFabId);
    SetProgressState(this, Completed);
    ShowProgress(0.4f);
    // Should the success event come again, steps under way or done are skipped here, but the
    // wallet and the reward key below are asked for each time.
    FetchWhatIsMissing();
    EconomyManager::Instance()->LoadWalletData();
    FetchGameRewardKey();
}

// Both the poll and the service's error event lead here, so a failure can arrive while the player
// is signed in. Then no error is shown and the sign-in's state stays as it is; only the app's own
// game list is read.
void BootstrapEntry::OnLoginFailed(const std::string& why) {
    mLoginPoll.Stop();
    if (PlayfabService::Instance().IsLoggedIn()) { // another attempt has succeeded
        Start(ReadLocalGameList());
        return;
    }
    LogWarning("Failed to login {}", why);
    SetProgressState(this, Error);
    NetworkErrorHandler::Instance()->ShowErrorMessage(_ConnectionFailedTitle.GetLocalized(),
                                                      _ConnectionFailedMessage.GetLocalized(), _OkText.GetLocalized(), this,
                                                      "boot", {[this](int code) { RetryOnError(code); }, nullptr});
}

Routine BootstrapEntry::ReadLocalGameList() {
    std::string list = co_await ResourceSystem::ReadLocalJson(GamedataList);
    GlobalData::Instance()->InitGameListData(list);
}

void BootstrapEntry::RetryOnError(int) {
    // A retry after a failed fetch doesn't sign in again as long as the login still holds.
    if (PlayfabService::Instance().IsLoggedIn())
        FetchWhatIsMissing();
    else
        DoLogin();
}

// ---- The fetches ----

// Marks a step as begun. False if it is under way or done already.
static bool Begin(Ref<CheckProgressState> step) {
    if (step->_State == InProgress || step->_State == Completed)
        return false;
    // Set before the fetch is sent, so that a second call in the meantime doesn't send it again.
    step->SetState(InProgress);
    return true;
}

// With the title data completed, the inventory failed and the unlocks still under way, only the
// inventory is fetched again.
void BootstrapEntry::FetchWhatIsMissing() {
    if (Begin(mTitleDataFetch))
        FetchTitleData();
    if (Begin(mInventoryFetch))
        FetchInventory();
    if (Begin(mUnlocksFetch))
        FetchUnlocks();
}

void BootstrapEntry::FetchTitleData() {
    auto fetched = [this] {
        // An answer alone isn't enough: if the game list can't be taken in, the step counts as
        // failed and a retry fetches it anew.
        if (!GlobalData::Instance()->InitGameListData(PlayfabService::Instance().GetGameListData()))
            return Fail(mTitleDataFetch);
        Complete(mTitleDataFetch, 0.75f);
        // Has to follow InitGameListData, since the icons are compared with the version in that
        // list.
        FetchIcons();
    };
    PlayfabService::Instance().FetchTitleData(Owned(this, fetched), Owned(this, [this] { Fail(mTitleDataFetch); }));
}

void BootstrapEntry::FetchInventory() {
    PlayfabService::Instance().GetUserInventory(Owned(this, [this] { Complete(mInventoryFetch, 0.6f); }),
                                                Owned(this, [this] { Fail(mInventoryFetch); }));
}

void BootstrapEntry::FetchUnlocks() {
    UserGameData::Instance()->FetchUnlockedGamesData(Owned(this, [this](bool fetched) {
        if (fetched)
            Complete(mUnlocksFetch, 0.95f);
        else
            Fail(mUnlocksFetch);
    }));
}

void BootstrapEntry::FetchGameRewardKey() {
    UserGameData::Instance()->FetchRewardedGames([](bool fetched) {
        // A failed fetch gives false, because a missing key then doesn't prove that the user is
        // new.
        UserGameData::Instance()->_CanCreateGameRewardKeyForNewUser =
            fetched && !PlayfabService::Instance().UserData.contains(UserGameData::cRewardKey);
    });
}

// The start doesn't wait for them: until they are there, the old ones serve, or none.
void BootstrapEntry::FetchIcons() {
    int version = GlobalData::Instance()->GameListData.version;
    // With icons stored for version 7 and a list of version 8 they are downloaded; with 8 stored
    // they aren't. Has comes first, so that a missing entry isn't taken for a version.
    bool areCurrent = Preferences::Current().Has(cIconsVersion) && Preferences::Current().Int(cIconsVersion) == version;
    if (areCurrent || MainApp::Instance()->SkipGameSelection)
        return;
    // An address with a scheme is used as it is; anything else is taken as a path on the content
    // host.
    std::string url = gameIconsUrl.find("://") == std::string::npos ? Content::UrlOf(gameIconsUrl) : gameIconsUrl;
    ResourceSystem::DownloadDataZip(url, [version](bool succeeded) {
        // The version is stored only after a success. After a failure the old entry stays, so the
        // comparison at the next start still finds a difference.
        if (succeeded)
            Preferences::Current().Set(cIconsVersion, version);
        else
            LogWarning("The games' icons couldn't be updated. The next start tries it again");
    });
}

void BootstrapEntry::Complete(Ref<CheckProgressState> step, float progress) {
    step->SetState(Completed);
    ShowProgress(progress);
}

void BootstrapEntry::Fail(Ref<CheckProgressState> step) {
    // The state must leave InProgress before a retry is offered, or Begin would refuse to repeat
    // the step.
    step->SetState(Error);
    OfferRetry();
}

void BootstrapEntry::OfferRetry() {
    auto retry = [this](int code) { RetryOnError(code); };
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, "boot", &NetworkErrorHandler::ShowErrorConnectionFailedMessage, {retry, nullptr});
}

} // namespace Quarrow::App
