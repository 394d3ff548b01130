/*
 * Keeps the records of unlocked games, of the home page's selection and of rewarded games, and
 * joins each with its copy on the backend. A fetch of the unlocks brings an old record up to date
 * and then starts the fetch of the selection. Changes are made to a record's value and then saved;
 * the record's Add decides how they merge with what the backend has. Lists of games and the daily
 * gift's flag are kept in preferences.
 */
#include "App/PlayerData/GameUnlocks.h"

#include "App/Backend/PlayfabService.h"
#include "App/PlayerData/UserProgression.h"
#include "App/PlayerData/Wallet.h"
#include "App/Storage/Secure.h"
#include "Engine/Data/Preferences.h"

#include <fmt/ranges.h>
#include <sstream>

namespace Quarrow::App {

static const std::string cUnlocksKey = "UnlockedGameData";

// For a record that is a list of games, from which none is ever removed.
static RecordSync::Places ListPlaces(const std::string& key, const std::string& fileName) {
    return {.key = key,
            .file = fileName + ".dat",
            .unsentFile = fileName + ".unsent",
            .cipherKey = Secure::ProgressKey,
            .decode = DecodeProgress,
            .onlyGrows = true};
}

std::vector<std::string> GamesListedIn(const std::string& preference) {
    std::vector<std::string> ids;
    std::istringstream list(Preferences::Current().Text(preference));
    // Spaces are dropped, so "KH, BX" gives KH and BX. An empty text gives an empty list.
    for (std::string id; std::getline(list, id, ',');)
        std::erase(ids.emplace_back(id), ' ');
    return ids;
}

void AddToList(const std::string& preference, const std::string& gameId) {
    std::vector<std::string> ids = GamesListedIn(preference);
    AddOnce(ids, gameId);
    Preferences::Current().Set(preference, fmt::format("{}", fmt::join(ids, ",")));
}

// A game that is listed as locked counts the same as one that isn't listed.
bool UnlockedGamesData::IsUnlocked(const std::string& gameId) const {
    auto game = std::ranges::find(unlockedGamesList, gameId, &UnlockedGameItem::titleId);
    return game != unlockedGamesList.end() && game->isUnlocked;
}

// An entry that is listed as locked is switched on, not added again. The iterator is taken anew
// from insert, because growing the vector invalidates the old one.
void UnlockedGamesData::Unlock(const std::string& gameId) {
    auto game = std::ranges::find(unlockedGamesList, gameId, &UnlockedGameItem::titleId);
    if (game == unlockedGamesList.end())
        game = unlockedGamesList.insert(game, {.titleId = gameId});
    game->isUnlocked = true;
}

static bool ReplaceOldId(std::string& gameId) {
    static const std::map<std::string, std::string> newIds{{"KORVANTH", "KH"}, {"NIMBREL", "NW"},  {"BELTRAVA", "BX"},
                                                           {"OSTREVEL", "OZ"}, {"DUNMARRA", "DQ"}, {"TAVRENNE", "KH2"}};
    auto id = newIds.find(gameId);
    if (id == newIds.end())
        return false;
    gameId = id->second;
    return true;
}

static bool ReplaceOldIds(UnlockedGamesData& data) {
    bool replaced = false;
    // The call is made for each game, even after the first hit, since |= doesn't short-circuit.
    for (UnlockedGameItem& game : data.unlockedGamesList)
        replaced |= ReplaceOldId(game.titleId);
    return replaced;
}

static UnlockedGamesData AllGamesUnlocked() {
    UnlockedGamesData data{.version = GameUnlocks::currentUnlockedGamesDataVersion};
    for (GameMode mode : cGameModes)
        data.Unlock(GameIdOf(mode));
    return data;
}

// Who played before games were locked keeps them all.
static bool IsFromBeforeLocks(const UnlockedGamesData& data) {
    // The version's default of -1 counts as old, too.
    return data.version < GameUnlocks::currentUnlockedGamesDataVersion;
}

GameUnlocks::UnlockRecord::UnlockRecord() : StoredRecord(ListPlaces(cUnlocksKey, "unlocks")) {}

void GameUnlocks::UnlockRecord::Add(UnlockedGamesData& backend, const UnlockedGamesData& changes,
                                    const UnlockedGamesData&) const {
    const auto& [version, experiencePopupShown, gameSelectedFromExpPopup, unlockedGamesList] = changes;
    if (IsFromBeforeLocks(backend))
        backend = AllGamesUnlocked();
    // Old ids go before the changes join. A listed NIMBREL wouldn't match NW, and the game would
    // get a second entry.
    ReplaceOldIds(backend);
    // Games are only added: a backend with DQ and BX and a device with DQ and NW give DQ, BX and
    // NW. A game that is locked in the changes locks nothing on the backend.
    for (const UnlockedGameItem& game : unlockedGamesList)
        if (game.isUnlocked)
            backend.Unlock(game.titleId);
    backend.experiencePopupShown |= experiencePopupShown;
    // The first choice stands, because what a finished game unlocks depends on it.
    if (backend.gameSelectedFromExpPopup.empty())
        backend.gameSelectedFromExpPopup = gameSelectedFromExpPopup;
}

void GameUnlocks::OpenUnlocks(Component* owner) {
    mUnlocks.Open(owner);
    mSelection.Open(owner);
    mRewards.Open(owner);
}

// ---- Unlocks ----

void GameUnlocks::FetchUnlockedGamesData(RecordSync::Done done) {
    mUnlocks.Fetch([this, done](bool fetched) {
        if (fetched) {
            // A record that is on the backend but can't be read leaves no value, yet its key shows
            // that the player isn't new.
            IsNewPlayer = !mUnlocks.value && !PlayfabService::Instance().UserData.contains(cUnlocksKey);
            if (mUnlocks.value)
                OnUnlockedGameDataFetched();
            unlockedGamesDataUpdated = true;
            FetchHexmoorGameSelsectionData();
        }
        // This doesn't wait for the selection, whose own flag tells when its fetch has ended.
        done(fetched);
    });
}

void GameUnlocks::OnUnlockedGameDataFetched() {
    // Ids come first, since the steps after this look games up by their new ids.
    if (ReplaceOldIds(*mUnlocks.value))
        mUnlocks.Save();
    UpdateUnlockedGamesDataForExistingPlayers();
}

void GameUnlocks::UpdateUnlockedGamesDataForExistingPlayers() {
    if (IsFromBeforeLocks(*mUnlocks.value))
        UnlockAllGames();
    // Runs after the update, so games that it has just unlocked are no longer owed.
    ForgetUnlockedGames();
}

bool GameUnlocks::IsGameModeUnlocked(GameMode mode) const { return mUnlocks.value && mUnlocks.value->IsUnlocked(GameIdOf(mode)); }

void GameUnlocks::UnlockGameMode(const std::vector<GameMode>& modes, int price, bool consumeStars) {
    size_t unlocked = 0;
    // With BX unlocked, {DQ, BX, KH} unlocks DQ and stops at 1 of 3: KH stays locked and the price
    // isn't taken.
    while (unlocked < modes.size() && !IsGameModeUnlocked(modes[unlocked])) {
        LogInfo("unlocked {}", GameIdOf(modes[unlocked]));
        mUnlocks.Edit().Unlock(GameIdOf(modes[unlocked++]));
    }
    // Without a record, only an empty list ends with 0 here. It is saved all the same, so that the
    // player gets a record and is no longer new.
    if (unlocked == 0 && mUnlocks.value)
        return;
    SaveUnlocks();
    if (consumeStars && unlocked == modes.size())
        WalletRecord::Current()->Spend(price);
}

void GameUnlocks::UnlockAllGames() {
    mUnlocks.value = AllGamesUnlocked();
    SaveUnlocks();
}

void GameUnlocks::SaveUnlocks() {
    // Without the current version, the next fetch would take the record for one from before the
    // locks and unlock all games.
    mUnlocks.Edit().version = currentUnlockedGamesDataVersion;
    mUnlocks.Edit().experiencePopupShown = true;
    mUnlocks.Save();
    IsNewPlayer = false;
}

// ---- Game selection ----

GameUnlocks::SelectionRecord::SelectionRecord()
    : StoredRecord({.key = "HexmoorGameSelectionData",
                    .unsentFile = "selection.unsent",
                    .cipherKey = Secure::ProgressKey,
                    .decode = DecodeProgress}) {}

// The latest change stands. But where the record couldn't be fetched, the home page saves one that only recommends a game.
void GameUnlocks::SelectionRecord::Add(HexmoorGameSelectionData& backend, const HexmoorGameSelectionData& changes,
                                       const HexmoorGameSelectionData&) const {
    const auto& [version, isFirstTime, continue_gameID, recommended_gameID] = changes;
    // With KH to continue on the backend, a change that only recommends BX gives KH and BX.
    backend = {version, isFirstTime, continue_gameID.empty() ? backend.continue_gameID : continue_gameID, recommended_gameID};
}

void GameUnlocks::FetchHexmoorGameSelsectionData() {
    mSelection.Fetch([this](bool) {
        if (mSelection.value)
            ReplaceOldId(mSelection.value->continue_gameID);
        hexmoorGameSelectionDataUpdated = true;
    });
}

// Replaces the whole value, so a caller that wants to keep the other fields has to start from a
// copy of the current one.
void GameUnlocks::UpdateHexmoorGameSelectionData(const HexmoorGameSelectionData& data) {
    mSelection.value = data;
    mSelection.Save();
    IsNewPlayer = false;
}

// ---- Rewards ----

GameUnlocks::RewardRecord::RewardRecord() : StoredRecord(ListPlaces(cRewardKey, "rewards")) {}

void GameUnlocks::RewardRecord::Add(RewardedGames& backend, const RewardedGames& changes, const RewardedGames&) const {
    const auto& [gameTitleIDs] = changes;
    for (const std::string& id : gameTitleIDs)
        AddOnce(backend.gameTitleIDs, id);
}

void GameUnlocks::CreateGameRewardKeyForNewUsers() {
    PlayfabService& backend = PlayfabService::Instance();
    // The flag is used up even if the key exists, so each time it is set allows one try.
    if (std::exchange(_CanCreateGameRewardKeyForNewUser, false) && !backend.UserData.contains(cRewardKey))
        backend.SaveUserData(cRewardKey, "");
}

bool GameUnlocks::claimedDailyReward() const { return Preferences::Current().Int(cDailyKey) == 1; }

// A claim that either side knows of reaches the other, and neither side is ever set back to
// unclaimed.
void GameUnlocks::OnDailyRewardFetched(const std::string& backendText) {
    if (backendText == "1")
        Preferences::Current().Set(cDailyKey, 1);
    else if (claimedDailyReward()) // the backend doesn't know: an earlier write has failed
        DailyRewardClaimed();
}

void GameUnlocks::DailyRewardClaimed() {
    // The device notes it first. If the write to the backend fails, OnDailyRewardFetched finds
    // this note and sends it again.
    Preferences::Current().Set(cDailyKey, 1);
    PlayfabService::Instance().SaveUserData(cDailyKey, "1");
}

} // namespace Quarrow::App
