#pragma once
#include "App/Base/CheckProgressState.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::App {

// Signs the player in and gathers what the home page needs. Three of the fetches have a progress state, and a retry repeats those
// that failed. The state of its own object is that of the sign-in.
class BootstrapEntry : public Component {
public:
    std::string FIELD(GamedataList); // the address of the app's own copy of the game list
    LocaleString FIELD(_ConnectionFailedTitle);
    LocaleString FIELD(_ConnectionFailedMessage);
    LocaleString FIELD(_OkText);
    Ref<CheckProgressState> REQUIRED(mTitleDataFetch);
    Ref<CheckProgressState> FIELD(mInventoryFetch); // a boot scene that doesn't wait for these two may leave them out
    Ref<CheckProgressState> FIELD(mUnlocksFetch);
    std::string FIELD(gameIconsUrl); // a zip archive: a whole address, or its path on the content host

    void Init();
    void DoLogin();
    void RetryOnError(int code);

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    Routine WaitForLogin();
    void OnLoginSuccess();
    void OnLoginFailed(const std::string& why);
    Routine ReadLocalGameList();

    void FetchWhatIsMissing();
    void FetchTitleData();
    void FetchInventory();
    void FetchUnlocks();
    void FetchGameRewardKey();
    void FetchIcons();
    void Complete(Ref<CheckProgressState> step, float progress);
    void Fail(Ref<CheckProgressState> step);
    void OfferRetry();

    RoutineTicket mLoginPoll;
    int mLoginWaits = 0; // counts all attempts together
};

} // namespace Quarrow::App
