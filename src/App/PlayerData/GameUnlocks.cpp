#include "App/PlayerData/GameUnlocks.h"

#include "App/Backend/PlayfabService.h"
#include "App/Economy/EconomyManager.h"
#include "App/PlayerData/UserProgression.h"
#include "App/Storage/Secure.h"
#include "Engine/Data/Preferences.h"

#include <sstream>

namespace Quarrow::App {

static const std::string cUnlocksKey = "UnlockedGameData";

static RecordSync::Places BackendOnly(const std::string& key, const std::string& unsentFile) {
    return {.key = key, .unsentFile = unsentFile, .cipherKey = Secure::ProgressKey, .decode = DecodeProgress};
}

bool UnlockedGamesData::IsUnlocked(const std::string& gameId) const {
    auto game = std::ranges::find(unlockedGamesList, gameId, &UnlockedGameItem::titleId);
    return game != unlockedGamesList.end() && game->isUnlocked;
}

void UnlockedGamesData::Unlock(const std::string& gameId) {
    auto game = std::ranges::find(unlockedGamesList, gameId, &UnlockedGameItem::titleId);
    if (game == unlockedGamesList.end())
        game = unlockedGamesList.insert(game, {.titleId = gameId});
    game->isUnlocked = true;
}

static bool ReplaceOldIds(UnlockedGamesData& data) {
    static const std::map<std::string, std::string> newIds{{"KORVANTH", "KH"}, {"NIMBREL", "NW"},  {"BELTRAVA", "BX"},
                                                           {"OSTREVEL", "OZ"}, {"DUNMARRA", "DQ"}, {"TAVRENNE", "KH2"}};
    bool replaced = false;
    for (UnlockedGameItem& game : data.unlockedGamesList)
        if (auto id = newIds.find(game.titleId); id != newIds.end()) {
            game.titleId = id->second;
            replaced = true;
        }
    return replaced;
}

GameUnlocks::UnlockRecord::UnlockRecord() : StoredRecord(BackendOnly(cUnlocksKey, "unlocks.unsent")) {}

void GameUnlocks::UnlockRecord::Add(UnlockedGamesData& backend, const UnlockedGamesData& changes) const {
    ReplaceOldIds(backend);
    for (const UnlockedGameItem& game : changes.unlockedGamesList)
        if (game.isUnlocked)
            backend.Unlock(game.titleId);
    backend.experiencePopupShown |= changes.experiencePopupShown;
    if (backend.gameSelectedFromExpPopup.empty())
        backend.gameSelectedFromExpPopup = changes.gameSelectedFromExpPopup;
}

GameUnlocks::GameUnlocks() : mSelection(BackendOnly("HexmoorGameSelectionData", "selection.unsent")) {}

void GameUnlocks::OpenUnlocks(Component* owner) {
    mUnlocks.Open(owner);
    mSelection.Open(owner);
    mRewards.Open(owner);
}

// ---- Unlocks ----

void GameUnlocks::FetchUnlockedGamesData(RecordSync::Done done) {
    mUnlocks.Fetch([this, done](bool fetched) {
        if (fetched) {
            IsNewPlayer = !mUnlocks.value && !PlayfabService::Instance().UserData.contains(cUnlocksKey);
            if (mUnlocks.value)
                OnUnlockedGamedataFeatched();
            unlockedGamesDataUpdated = true;
            FetchHexmoorGameSelsectionData();
        }
        done(fetched);
    });
}

void GameUnlocks::OnUnlockedGamedataFeatched() {
    if (ReplaceOldIds(*mUnlocks.value))
        mUnlocks.Save();
    UpdateUnlockedGamesDataForExistingPlayers();
}

void GameUnlocks::UpdateUnlockedGamesDataForExistingPlayers() {
    if (mUnlocks.value->version < currentUnlockedGamesDataVersion) // who played before games were locked keeps them all
        UnlockAllGames();

    for (const std::string& id : EarnedGames())
        if (!IsGameModeUnlocked(GameModeOf(id).value_or(GameMode::OZ)))
            return;
    Preferences::Current().Delete(cCheckUnlocks);
}

std::vector<std::string> GameUnlocks::EarnedGames() {
    std::vector<std::string> ids;
    std::istringstream list(Preferences::Current().Text(cCheckUnlocks));
    for (std::string id; std::getline(list, id, ',');)
        std::erase(ids.emplace_back(id), ' ');
    return ids;
}

bool GameUnlocks::IsGameModeUnlocked(GameMode mode) const { return mUnlocks.value && mUnlocks.value->IsUnlocked(GameIdOf(mode)); }

void GameUnlocks::UnlockGameMode(const std::vector<GameMode>& modes, int price, bool consumeStars) {
    size_t unlocked = 0;
    while (unlocked < modes.size() && !IsGameModeUnlocked(modes[unlocked]))
        mUnlocks.Edit().Unlock(GameIdOf(modes[unlocked++]));
    if (unlocked == 0 && mUnlocks.value)
        return;
    SaveUnlocks();
    if (consumeStars && unlocked == modes.size())
        EconomyManager::pInstance()->Wallet_ConsumeStars(price);
}

void GameUnlocks::UnlockAllGames() {
    mUnlocks.value.emplace();
    for (GameMode mode : cGameModes)
        mUnlocks.value->Unlock(GameIdOf(mode));
    SaveUnlocks();
}

void GameUnlocks::SaveUnlocks() {
    mUnlocks.Edit().version = currentUnlockedGamesDataVersion;
    mUnlocks.Edit().experiencePopupShown = true;
    mUnlocks.Save();
    IsNewPlayer = false;
}

// ---- Game selection ----

void GameUnlocks::FetchHexmoorGameSelsectionData() {
    mSelection.Fetch([this](bool) { hexmoorGameSelectionDataUpdated = true; });
}

void GameUnlocks::UpdateHexmoorGameSelectionData(const HexmoorGameSelectionData& data) {
    mSelection.value = data;
    mSelection.Save();
    IsNewPlayer = false;
}

// ---- Rewards ----

GameUnlocks::RewardRecord::RewardRecord() : StoredRecord(BackendOnly(cRewardKey, "rewards.unsent")) {}

void GameUnlocks::RewardRecord::Add(RewardedGames& backend, const RewardedGames& changes) const {
    for (const std::string& id : changes.gameTitleIDs)
        AddOnce(backend.gameTitleIDs, id);
}

void GameUnlocks::EncryptDataAndUpdateServer(const std::string& gameTitleID) {
    AddOnce(mRewards.Edit().gameTitleIDs, gameTitleID);
    mRewards.Save();
}

void GameUnlocks::CreateGameRewardKeyForNewUsers() {
    PlayfabService& backend = PlayfabService::Instance();
    if (std::exchange(_CanCreateGameRewardKeyForNewUser, false) && !backend.UserData.contains(cRewardKey))
        backend.SaveUserData(cRewardKey, "");
}

bool GameUnlocks::claimedDailyReward() const { return Preferences::Current().Int(cDailyKey) == 1; }

void GameUnlocks::OnDailyRewardFetched(const std::string& backendText) {
    if (backendText == "1")
        Preferences::Current().Set(cDailyKey, 1);
    else if (claimedDailyReward()) // its write failed
        DailyRewardClaimed();
}

void GameUnlocks::DailyRewardClaimed() {
    Preferences::Current().Set(cDailyKey, 1);
    PlayfabService::Instance().SaveUserData(cDailyKey, "1");
}

} // namespace Quarrow::App
