#pragma once
#include "App/Base/CheckProgressState.h"
#include "App/Base/SharedValues.h"
#include "App/Base/Singleton.h"
#include "App/Economy/PuzzleData.h"
#include "App/PlayerData/Wallet.h"
#include "Services/Playfab/Calls.h"

namespace Quarrow::App {

// The player's stars, and what the backend's store offers. Its object's progress state is that of the wallet's load.
class EconomyManager : public AppSingleton<EconomyManager> {
public:
    static inline const std::string cVC = "ST", cKEY = "KE"; // the backend's codes of stars and keys

    IntegerReference FIELD(_StoreScreenId);
    int FIELD(_DailyRewardStarsFirstTimeOnly, 25);
    int FIELD(_DailyRewardStars, 5);
    Ref<CheckProgressState> REQUIRED(mStoreFetchCheck);
    Ref<CheckProgressState> REQUIRED(mCatalogFetchCheck);

    // ---- The wallet ----
    UserWallet pWallet() const { return mWallet.value.value_or(UserWallet{}); }
    int Stars() const { return pWallet().stars; }
    void LoadWalletData();
    void SaveWallet();
    void Wallet_AddStars(int count);
    void Wallet_ConsumeStars(int count);                               // the caller has looked at the balance
    void UpdateUserWallet(const std::map<std::string, int>& balances); // by their codes
    void IncrementUserWallet(const std::map<std::string, int>& amounts);
    void WatchAdReward(int reward) { Wallet_AddStars(reward); }

    int GetDailRewardCoins() const;
    void CollectDailyReward(); // the caller restarts the DailyRewardTimer

    // ---- The puzzles' helps ----
    Ref<PuzzleData> REQUIRED(puzzleData);
    std::optional<PuzzleData::PuzzleInfo> GetPuzzleUtilityData(const std::string& puzzleID) const {
        return puzzleData->GetPuzzleUtilityData(puzzleID);
    }
    std::optional<std::string> GetWalkthruUrlForPuzzle(const std::string& puzzleID, const std::string& languageCode) const {
        return puzzleData->GetWalkthruUrlForPuzzle(puzzleID, languageCode);
    }

    // ---- The next popup about spending stars: whoever opens it sets these first ----
    enum class ConsumeStarPopupState { Invalid = -1, NotEnoughStars, CollectReward, WalkthroughConfirmation };
    enum class ConsumeStarOriginPoint {
        Invalid = -1,
        PuzzleHit,
        GameHint,
        PuzzleWalkthrough,
        GameWalkthrough,
        PuzzlSkip,
        UnlockNimbrel
    };
    ConsumeStarPopupState consumeStarPopupState = ConsumeStarPopupState::Invalid;
    ConsumeStarOriginPoint consumeStarOriginPoint = ConsumeStarOriginPoint::Invalid;
    int consumeStarPrice = 0; // the price of what the player can't pay
    void ShowNotEnoughStars(int popupScreenId, ConsumeStarOriginPoint origin, int price); // sets these three, and opens the popup

    // ---- The store ----
    struct ICatalogItem {
        std::string Id;
        uint32_t Value; // the number of stars
        std::string DisplayName, CostString, IconName;
    };
    std::vector<Playfab::StoreItem> storeItems;
    std::vector<ICatalogItem> iapCatalogItems;               // the offers, in the catalogue's order
    bool IsReady() const;                                    // the catalogue is there
    Task<bool> ShowStoreScreen() { return OpenStore(this); } // false: the store couldn't be fetched
    void RefreshCatalog();
    void RetryInit(int code);
    void RetryRefreshCatalog(int code);

    void Enabled() override;
    void Disabled() override;

private:
    void InstanceCreated() override {
        WalletRecord::Current() = &mWallet;
        mWallet.Open(this);
    }
    static Task<bool> OpenStore(Ref<EconomyManager> self);
    void LoadStore();
    void FetchDailyClaim(const std::vector<Playfab::StoreItem>& items);
    void OnStoreFetched(const std::vector<Playfab::StoreItem>& items);
    void OnStoreFailed();
    void OnPlayFabError();
    void OfferRetryInit();
    static void Advance(ProgressState& fetch, Ref<CheckProgressState> step, ProgressState state);

    WalletRecord mWallet;
    // How far the two fetches are. The steps of the start-up know it too, but may end with their scene.
    ProgressState mStoreState = ProgressState::NoStarted, mCatalogState = ProgressState::NoStarted;
};

} // namespace Quarrow::App
