/*
 * Holds the player's wallet of stars and keys and loads the store from PlayFab. A sign-in starts a
 * chain of requests: the store's items, then whether the daily gift was claimed before, then the
 * catalogue, whose completion makes the manager ready. The wallet is fetched apart from this chain
 * and reports through the component's progress state, while mStoreState and mCatalogState follow
 * the chain. A failed step offers the player a retry, and the retries repeat just what hasn't
 * succeeded, signing in first if needed.
 */
#include "App/Economy/EconomyManager.h"

#include "App/Backend/PlayfabService.h"
#include "App/Base/Owned.h"
#include "App/GameList/GlobalData.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"

namespace Quarrow::App {

COMPONENT(EconomyManager, ShowStoreScreen)

void EconomyManager::Enabled() {
    PlayfabService::Instance().OnLoginSuccess.Listen(this, [this](Playfab::LoginResult) {
        if (!IsReady()) // a slow sign-in's answer may come late, when the player is in a game
            LoadStore();
    });
    PlayfabService::Instance().OnPlayFabError.Listen(this, [this](Playfab::Error) { OnPlayFabError(); });
}

void EconomyManager::Disabled() {
    PlayfabService::Instance().OnLoginSuccess.Forget(this);
    PlayfabService::Instance().OnPlayFabError.Forget(this);
}

// ---- The wallet ----

void EconomyManager::LoadWalletData() {
    SetProgressState(this, ProgressState::InProgress);
    mWallet.Fetch([this](bool fetched) {
        SetProgressState(this, fetched ? ProgressState::Completed : ProgressState::Error);
        // A fetch may succeed without finding a wallet. That is no error: the local one is then
        // saved as the first. A failed fetch must not end there, as it says nothing about what the
        // player owns.
        if (!fetched)
            OfferRetryInit();
        else if (!mWallet.value)
            SaveWallet();
        else
            LogInfo("The player has {} stars", Stars());
    });
}

// A change of nothing: it adds no stars or keys, but passes on the wallet as it stands, such as
// after the edit in UpdateUserWallet.
void EconomyManager::SaveWallet() { mWallet.Change({}); }

void EconomyManager::Wallet_AddStars(int count) { IncrementUserWallet({{cVC, count}}); }

void EconomyManager::Wallet_ConsumeStars(int count) { mWallet.Spend(count); }

template <class Amount>
static Amount AmountOf(const std::map<std::string, Amount>& amounts, const std::string& code, Amount fallback = 0) {
    return amounts.contains(code) ? amounts.at(code) : fallback;
}

void EconomyManager::UpdateUserWallet(const std::map<std::string, int>& balances) {
    UserWallet& held = mWallet.Edit();
    // These are new totals, not additions, and a currency that isn't listed keeps its amount.
    // Example: with 4 stars and 3 keys held, a balance of 10 stars alone gives 10 stars and 3
    // keys.
    held.stars = AmountOf(balances, cVC, held.stars);
    held.keys = AmountOf(balances, cKEY, held.keys);
    SaveWallet();
}

void EconomyManager::IncrementUserWallet(const std::map<std::string, int>& amounts) {
    // Here the numbers are added to the wallet, so a currency that isn't listed counts as 0.
    mWallet.Change({.stars = AmountOf(amounts, cVC), .keys = AmountOf(amounts, cKEY)});
}

int EconomyManager::GetDailRewardCoins() const {
    return UserGameData::Instance()->claimedDailyReward() ? _DailyRewardStars : _DailyRewardStarsFirstTimeOnly;
}

void EconomyManager::CollectDailyReward() {
    // Read before the claim is recorded: the amount depends on claimedDailyReward, and a first
    // gift could otherwise be paid as a later one.
    int stars = GetDailRewardCoins();
    UserGameData::Instance()->DailyRewardClaimed();
    Wallet_AddStars(stars);
}

void EconomyManager::ShowNotEnoughStars(int popupScreenId, ConsumeStarOriginPoint origin, int price) {
    // Set before the screen is shown, so that the popup can find the reason, the origin and the
    // price when it opens.
    consumeStarPopupState = ConsumeStarPopupState::NotEnoughStars;
    consumeStarOriginPoint = origin;
    consumeStarPrice = price;
    UISystem::Instance()->ShowScreen(popupScreenId);
}

// ---- The store ----

void EconomyManager::Advance(ProgressState& fetch, Ref<CheckProgressState> step, ProgressState state) {
    // The state is kept here even without a step, since the loading logic relies on it; the step,
    // if there is one, just mirrors it.
    fetch = state;
    if (step)
        step->SetState(state);
}

void EconomyManager::LoadStore() {
    // If the backend is slow, the player has signed in several times. The fetch ends with the catalogue, unless the items failed.
    bool isAtCatalog = mStoreState == ProgressState::Completed && mCatalogState == ProgressState::InProgress;
    // Items that are completed but whose catalogue has failed get past this check, and the whole
    // chain then runs again.
    if (mStoreState == ProgressState::InProgress || isAtCatalog)
        return;
    // Stays in progress through the question about the daily gift as well, until OnStoreFetched or
    // OnStoreFailed ends it. A sign-in in between therefore starts no second chain.
    Advance(mStoreState, mStoreFetchCheck, ProgressState::InProgress);
    auto fetched = [this](const Playfab::GetStoreItems::Result& result) { FetchDailyClaim(result.Store); };
    auto failed = [this](const Playfab::Error& error) {
        LogWarning("GetStoreItems failed. {}", error.Report());
        OnStoreFailed();
    };
    Playfab::Client::Current().Send(Playfab::GetStoreItems{.StoreId = "normal"}, Owned(this, fetched), Owned(this, failed));
}

// The first gift is larger than the later ones. The store opens only once it is known whether the player has had it already,
// maybe on another device.
void EconomyManager::FetchDailyClaim(const std::vector<Playfab::StoreItem>& items) {
    // The items are captured by copy, because the answer they came in may be gone when this one
    // arrives.
    auto fetched = [this, items](const std::string& claimed) {
        UserGameData::Instance()->OnDailyRewardFetched(claimed);
        OnStoreFetched(items);
    };
    auto failed = [this, items] {
        // If this device already knows of a claim, the smaller gift is certain and the store can
        // open without the answer. Otherwise the load fails, since the larger gift might be paid a
        // second time.
        if (UserGameData::Instance()->claimedDailyReward())
            OnStoreFetched(items);
        else
            OnStoreFailed();
    };
    PlayfabService::Instance().FetchUserData(UserGameData::cDailyKey, Owned(this, fetched), Owned(this, failed));
}

void EconomyManager::OnStoreFetched(const std::vector<Playfab::StoreItem>& items) {
    storeItems = items;
    // Numbers the items 0, 1, 2 and so on, in the order in which the backend sent them.
    for (int position = 0; auto& item : storeItems)
        item.DisplayPosition = position++;
    Advance(mStoreState, mStoreFetchCheck, ProgressState::Completed);
    RefreshCatalog();
}

void EconomyManager::OnStoreFailed() {
    Advance(mStoreState, mStoreFetchCheck, ProgressState::Error);
    OfferRetryInit();
}

// The catalogue is the last link of the chain, so the store's items have arrived before it can
// complete.
bool EconomyManager::IsReady() const { return mCatalogState == ProgressState::Completed; }

// Static and given a Ref, because the manager may be destroyed during the wait; self is therefore
// checked again after it.
Task<bool> EconomyManager::OpenStore(Ref<EconomyManager> self) {
    if (self->storeItems.empty()) {
        self->LoadStore();
        // Also waits for a load that was already running, in which case LoadStore has returned at
        // once. The catalogue isn't waited for here.
        co_await Until([self] { return !self || self->mStoreState != ProgressState::InProgress; });
        if (!self || self->mStoreState == ProgressState::Error)
            co_return false;
    }
    co_await UISystem::Instance()->ShowScreen(self->_StoreScreenId);
    co_return true;
}

// Stars that a rewarded video pays for.
static EconomyManager::ICatalogItem WatchAdCatalogItem(const Playfab::CatalogItem& item) {
    // The bundle says how many stars are paid, and the price in stars, if there is one, is what
    // the name shows. Example: 2 in the bundle and no price give the value 2 and "2 Stars"; a
    // price of 3 would change the name to "3 Stars" but not the value.
    int64_t stars = AmountOf(item.Bundle.BundledVirtualCurrencies, EconomyManager::cVC);
    return {.Id = item.ItemId,
            .Value = static_cast<uint32_t>(stars),
            .DisplayName = std::to_string(AmountOf(item.VirtualCurrencyPrices, EconomyManager::cVC, stars)) + " Stars",
            .CostString = "Free",
            .IconName = item.ItemImageUrl};
}

// A start that doesn't wait for the store may end without it. A game then goes on, also without a connection.
static NetworkErrorHandler::Answer LeaveOnceStarted() {
    // Going on needs no action, so an answer that does nothing is enough. Until the game list is
    // ready the answer is null, and retrying is the one that is left.
    return GlobalData::Instance()->GameDetailListReady ? NetworkErrorHandler::Answer([](int) {}) : nullptr;
}

void EconomyManager::RefreshCatalog() {
    Advance(mCatalogState, mCatalogFetchCheck, ProgressState::InProgress);
    auto fetched = [this](const Playfab::GetCatalogItems::Result& result) {
        // The list is rebuilt from the answer, so a repeated fetch doesn't add the offers twice.
        // Items of a class other than "AD" are left out.
        iapCatalogItems.clear();
        for (const Playfab::CatalogItem& item : result.Catalog)
            if (item.ItemClass == "AD")
                iapCatalogItems.push_back(WatchAdCatalogItem(item));
        Advance(mCatalogState, mCatalogFetchCheck, ProgressState::Completed);
    };
    auto failed = [this](const Playfab::Error& error) {
        LogWarning("GetCatalogItems failed. {}", error.Report());
        Advance(mCatalogState, mCatalogFetchCheck, ProgressState::Error);
        // Repeats the catalogue alone: the store's items have been fetched by now and are kept.
        auto retry = [this](int code) { RetryRefreshCatalog(code); };
        Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
        errors->OfferRetry(this, "main_2", &NetworkErrorHandler::ShowErrorDownloadFailedMessage, {retry, LeaveOnceStarted()});
    };
    Playfab::Client::Current().Send(Playfab::GetCatalogItems{}, Owned(this, fetched), Owned(this, failed));
}

// ---- Failures ----

void EconomyManager::OfferRetryInit() {
    auto retry = [this](int code) { RetryInit(code); };
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, "eco_mgr", &NetworkErrorHandler::ShowStoreDataFetchFailedMessage, {retry, LeaveOnceStarted()});
}

void EconomyManager::RetryInit(int) {
    if (!PlayfabService::Instance().IsLoggedIn()) // a successful sign-in starts the loads again
        return PlayfabService::Instance().Authenticate(Authtypes::Silent);
    // The wallet is loaded again only after an error, so a fetch that is still running isn't
    // doubled. The store needs no such care, as LoadStore itself returns while a load is running.
    if (GetProgressState(this) == ProgressState::Error)
        LoadWalletData();
    if (mStoreState != ProgressState::Completed)
        LoadStore();
}

void EconomyManager::RetryRefreshCatalog(int code) {
    // Without a sign-in, RetryInit signs in first. Its success then calls LoadStore, as the
    // catalogue isn't complete, and the chain ends with the catalogue again.
    if (PlayfabService::Instance().IsLoggedIn())
        RefreshCatalog();
    else
        RetryInit(code);
}

void EconomyManager::OnPlayFabError() {
    if (!PlayfabService::Instance().IsLoggedIn())
        return;
    // An error in any request is taken as a chance to repeat what is unfinished. The catalogue has
    // to be in error, not merely incomplete, because RefreshCatalog has no check of its own
    // against a fetch that is still running.
    if (mStoreState != ProgressState::Completed)
        RetryInit(0);
    else if (mCatalogState == ProgressState::Error)
        RefreshCatalog();
}

} // namespace Quarrow::App
