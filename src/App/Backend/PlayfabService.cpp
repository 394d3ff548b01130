/*
 * Sends the app's requests to PlayFab and keeps the answers, so that the rest of the app can read
 * them without asking again. A successful answer first updates the stored data and then tells the
 * caller, who can therefore rely on the new values inside the callback. A failure is logged and
 * passed on without its details. Spending is checked against the stored inventory, so
 * GetUserInventory or a currency change has to come first. Player events keep nothing and are sent
 * just while analytics are allowed.
 */
#include "App/Backend/PlayfabService.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Base/GameMessageKeys.h"

namespace Quarrow::App {

using Playfab::Client;

// Turns a plain callback into the client's error handler. The error goes into the log under the
// name of the call, and the caller learns only that it failed.
static Client::Failed Logged(const char* call, PlayfabService::Callback failed) {
    return [call, failed = std::move(failed)](const Playfab::Error& error) {
        LogWarning("{} failed. {}", call, error.Report());
        Tell(failed);
    };
}

// ---- User data ----

void PlayfabService::SaveUserData(const std::string& key, const std::string& text, Callback success, Callback failed) {
    // Stored before the request goes out, so readers see the new text at once. A failed write
    // doesn't take it back; the next fetch of the key replaces it with what the backend holds.
    UserData[key].Value = text;
    auto done = [success](const Playfab::Nothing&) {
        LogInfo("UpdateUserData completed.");
        Tell(success);
    };
    Client::Current().Send(Playfab::UpdateUserData{.Data = {{key, text}}}, done, Logged("UpdateUserData", failed));
}

// Both public fetches end here. The records are merged into UserData before "fetched" runs, and a
// key that the answer lacks keeps its older record.
void PlayfabService::Fetch(std::vector<std::string> keys, std::function<void(const Playfab::GetUserData::Result&)> fetched,
                           Callback failed) {
    auto done = [this, fetched](const Playfab::GetUserData::Result& result) {
        LogInfo("GetUserData completed.");
        for (const auto& [key, record] : result.Data)
            UserData[key] = record;
        fetched(result);
    };
    Client::Current().Send(Playfab::GetUserData{.Keys = std::move(keys)}, done, Logged("GetUserData", failed));
}

void PlayfabService::FetchUserData(const std::string& key, TextCallback fetched, Callback failed) {
    auto done = [key, fetched](const Playfab::GetUserData::Result& result) {
        // Looks into the answer and not into UserData: a key that the backend lacks gives the
        // empty text even if an older record is still stored here.
        Tell(fetched, result.Data.contains(key) ? result.Data.at(key).Value : "");
    };
    Fetch({key}, done, failed);
}

void PlayfabService::FetchUserDataMultiple(std::vector<std::string> keys, Callback fetched, Callback failed) {
    Fetch(std::move(keys), [fetched](const auto&) { Tell(fetched); }, failed);
}

// ---- Title data, inventory and currencies ----

void PlayfabService::FetchTitleData(Callback success, Callback failed) {
    auto done = [this, success](const Playfab::GetTitleData::Result& result) {
        LogInfo("GetTitleData completed.");
        // Merged key by key, so values from an earlier fetch stay unless the answer names them
        // again.
        for (const auto& [key, value] : result.Data)
            TitleData[key] = value;
        IsTitleDataLoaded = true;
        Tell(success);
    };
    Client::Current().Send(Playfab::GetTitleData{}, done, Logged("GetTitleData", failed));
}

// Also empty before the title data has been fetched, so an empty text doesn't prove that the
// backend has no list.
std::string PlayfabService::GetGameListData() const { return TitleData.contains(KEY_GAMELIST) ? TitleData.at(KEY_GAMELIST) : ""; }

void PlayfabService::GetUserInventory(Callback success, Callback failed) {
    auto done = [this, success](const UserInventoryData& inventory) {
        // Replaces the whole inventory, while Currencies stays as it is. The message goes out
        // before the callback.
        mInventory = inventory;
        Post(key_backend_inventory_update, true);
        Tell(success);
    };
    // Listeners to the message hear of a failure too, as false, so whoever waits for the inventory
    // isn't left waiting.
    auto refused = [failed] {
        Post(key_backend_inventory_update, false);
        Tell(failed);
    };
    Client::Current().Send(Playfab::GetUserInventory{}, done, Logged("GetUserInventory", refused));
}

template <class Call> void PlayfabService::ChangeCurrency(Call call, BalanceCallback success, Callback failed) {
    auto done = [this, success](const Playfab::ModifyUserVirtualCurrencyResult& result) {
        // The balance comes from the backend's answer and isn't worked out here, so changes made
        // elsewhere are included. Both maps take it, which keeps the check in
        // ConsumeVirtualCurrency up to date.
        Currencies[result.VirtualCurrency] = mInventory.VirtualCurrency[result.VirtualCurrency] = result.Balance;
        Tell(success, result.VirtualCurrency, result.Balance);
    };
    Client::Current().Send(std::move(call), done, Logged(TypeName<Call>().c_str(), failed));
}

void PlayfabService::AddVirtualCurrency(const std::string& code, int amount, const std::string& reason, BalanceCallback success,
                                        Callback failed) {
    ChangeCurrency(Playfab::AddUserVirtualCurrency{code, amount, {{"reason", reason}}}, success, failed);
}

bool PlayfabService::ConsumeVirtualCurrency(const std::string& code, int amount, const std::string& usage,
                                            BalanceCallback success, Callback failed) {
    // A currency that isn't in the inventory counts as too little, and so does any currency before
    // the inventory was fetched. With 5 in stock, 6 is refused and 5 passes.
    auto balance = mInventory.VirtualCurrency.find(code);
    if (balance == mInventory.VirtualCurrency.end() || balance->second < amount)
        return false;
    ChangeCurrency(Playfab::SubtractUserVirtualCurrency{code, amount, {{"usage", usage}}}, success, failed);
    // True says that the request was sent, not that it succeeded. The stored balance changes when
    // the answer comes.
    return true;
}

// ---- Player events ----

void PlayfabService::SendEvent(const std::string& name, int chapter, const std::optional<std::string>& puzzle) {
    if (!AnalyticsManager::IsAllowed())
        return;
    Playfab::WritePlayerEvent event{.EventName = name, .Body = {{"chapter_number", chapter}}};
    // Chapter events carry no puzzle, and the field is then left out rather than sent empty.
    if (puzzle)
        event.Body["puzzle_name"] = *puzzle;
    // No failure handler is given, so a lost event doesn't reach the caller.
    Client::Current().Send(std::move(event),
                           [](const Playfab::WritePlayerEvent::Result& result) { LogInfo("Player event {}", result.EventId); });
}

} // namespace Quarrow::App
