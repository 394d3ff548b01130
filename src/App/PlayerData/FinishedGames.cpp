// What the player earns by finishing a game: it unlocks others, and the first time he gets stars. This is the whole way, from the
// end of the last chapter to the home page.
#include "App/Backend/PlayfabService.h"
#include "App/GameList/GlobalData.h"
#include "App/PlayerData/GameUnlocks.h"
#include "App/PlayerData/Wallet.h"
#include "Engine/Data/Preferences.h"

namespace Quarrow::App {

// These preferences tell what is still to be done. If the app is killed or a request fails, the home page goes on from there.
static const std::string cToUnlock = "CheckUnlockStatus";   // games, until a start of the app finds them unlocked
static const std::string cToDecide = "gamesAwaitingReward"; // finished games that may have been rewarded before
static const std::string cToPay = "gameCompletedReward";    // stars

// ---- Which games it unlocks ----

// Of Dunmarra and Tavrenne, the one that was chosen first unlocks the other one and Ostrevel. The other one unlocks Korvanth.
static std::vector<GameMode> SetGameUnlockStringValues(GameMode completed, GameMode first) {
    using enum GameMode;
    if (completed == OZ || completed == KH)
        return {completed == OZ ? BX : NW};
    auto isNew = [](GameMode game) { return game == DQ || game == KH2; };
    if (!isNew(completed) || !isNew(first))
        return {};
    return completed == first ? std::vector{completed == DQ ? KH2 : DQ, OZ} : std::vector{KH};
}

std::vector<std::string> GameUnlocks::LockedGamesEarnedBy(GameMode finished) const {
    GameMode first = GameModeOf(mUnlocks.value ? mUnlocks.value->gameSelectedFromExpPopup : "").value_or(GameMode::OZ);
    std::vector<std::string> ids;
    for (GameMode game : SetGameUnlockStringValues(finished, first))
        if (!IsGameModeUnlocked(game))
            ids.push_back(GameIdOf(game));
    return ids;
}

// ---- 1. The last chapter ends ----

void GameUnlocks::NoteFinishedGame(GameMode finished) {
    AddToList(cToDecide, GameIdOf(finished));
    unlockedGameIDsAfterCompletingChapter = LockedGamesEarnedBy(finished);
    for (const std::string& id : unlockedGameIDsAfterCompletingChapter)
        AddToList(cToUnlock, id);
    Preferences::Current().Flush(); // from here on, a kill loses nothing
}

void GameUnlocks::UnlockEarnedGames() {
    std::vector<GameMode> locked;
    for (const std::string& id : GamesListedIn(cToUnlock))
        if (std::optional<GameMode> game = GameModeOf(id); game && !IsGameModeUnlocked(*game))
            locked.push_back(*game);
    if (locked.empty())
        return;
    OfferFirstOf(locked); // before they are unlocked: after a kill, the home page does both for those that are still locked
    UnlockGameMode(locked, 0, false);
}

// The home page goes on with the first one that the app has.
void GameUnlocks::OfferFirstOf(const std::vector<GameMode>& games) {
    for (GameMode game : games)
        if (GlobalData::Instance()->GameListData.WithId(GameIdOf(game))) {
            HexmoorGameSelectionData selection = hexmoorGameSelectionData().value_or(HexmoorGameSelectionData{});
            selection.isFirstTime = false;
            selection.continue_gameID = GameIdOf(game);
            return UpdateHexmoorGameSelectionData(selection);
        }
}

void GameUnlocks::ForgetUnlockedGames() {
    for (const std::string& id : GamesListedIn(cToUnlock))
        if (!IsGameModeUnlocked(GameModeOf(id).value_or(GameMode::OZ)))
            return;
    Preferences::Current().Delete(cToUnlock);
}

// ---- 2. The backend tells which games were rewarded before, maybe on another device ----

bool GameUnlocks::IsRewardUndecided() { return Preferences::Current().Has(cToDecide); }

void GameUnlocks::DecideRewards() {
    if (IsRewardUndecided())
        FetchRewardedGames([](bool) {});
}

void GameUnlocks::FetchRewardedGames(RecordSync::Done done) {
    mRewards.Fetch([this, done](bool fetched) {
        if (fetched)
            GrantRewards();
        done(fetched);
    });
}

void GameUnlocks::GrantRewards() {
    std::vector<std::string> games = GamesListedIn(cToDecide);
    std::erase_if(games, [this](const std::string& id) { return CheckIfRewardAlreadyCollected(id); });
    Preferences::Current().Delete(cToDecide);
    if (games.empty())
        return;
    Preferences::Current().Set(cToPay, RewardToPay() + cGameReward * static_cast<int>(games.size()));
    Preferences::Current().Flush(); // before the record says that the stars were granted
    for (const std::string& id : games)
        AddOnce(mRewards.Edit().gameTitleIDs, id);
    mRewards.Save();
}

// Without a readable record, the backend's text decides: it is empty for new players, and any other may list this game.
bool GameUnlocks::CheckIfRewardAlreadyCollected(const std::string& gameId) const {
    if (mRewards.value)
        return std::ranges::count(mRewards.value->gameTitleIDs, gameId) > 0;
    const auto& stored = PlayfabService::Instance().UserData;
    auto entry = stored.find(cRewardKey);
    return entry != stored.end() && !entry->second.Value.empty();
}

// ---- 3. The home page is open ----

int GameUnlocks::RewardToPay() { return Preferences::Current().Int(cToPay); }

int GameUnlocks::PayReward() {
    int stars = RewardToPay();
    if (stars > 0) {
        LogInfo("Reward for a finished game");
        WalletRecord::Current()->Change({.stars = stars});
        Preferences::Current().Delete(cToPay);
        Preferences::Current().Flush();
    }
    return stars;
}

} // namespace Quarrow::App
