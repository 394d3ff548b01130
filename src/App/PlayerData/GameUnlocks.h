#pragma once
#include "App/GameList/GameMode.h"
#include "App/PlayerData/StoredRecord.h"

namespace Quarrow::App {

struct UnlockedGameItem {
    std::string FIELD(titleId);
    bool FIELD(isUnlocked);
};

struct UnlockedGamesData {
    int FIELD(version, -1);
    bool FIELD(experiencePopupShown);
    std::string FIELD(gameSelectedFromExpPopup); // the game that a new player chose first
    std::vector<UnlockedGameItem> FIELD(unlockedGamesList);

    bool IsUnlocked(const std::string& gameId) const;
    void Unlock(const std::string& gameId);
};

// What the home page offers.
struct HexmoorGameSelectionData {
    int FIELD(version, -1);
    bool FIELD(isFirstTime);
    std::string FIELD(continue_gameID);
    std::string FIELD(recommended_gameID);
};

// The games whose completion was rewarded.
struct RewardedGames {
    std::vector<std::string> FIELD(gameTitleIDs);
};

// For preferences that list games: "KH,BX".
std::vector<std::string> GamesListedIn(const std::string& preference);
void AddToList(const std::string& preference, const std::string& gameId); // unless it is there

// The part of UserGameData that keeps the records that span all games.
class GameUnlocks {
public:
    static inline const std::string cRewardKey = "GameRewardCollected", cDailyKey = "dailyRwdClaimed"; // keys on the backend
    static constexpr int currentUnlockedGamesDataVersion = 2;

    // Empty for a player who has none yet.
    std::optional<UnlockedGamesData>& unlockedGamesData() { return mUnlocks.value; }
    std::optional<HexmoorGameSelectionData>& hexmoorGameSelectionData() { return mSelection.value; }
    bool unlockedGamesDataUpdated = false;        // its fetch has succeeded
    bool hexmoorGameSelectionDataUpdated = false; // its fetch has ended, in whatever way
    bool IsNewPlayer = false;

    void FetchUnlockedGamesData(RecordSync::Done done);
    bool IsGameModeUnlocked(GameMode mode) const;
    // Ends at the first game that is unlocked already, and then takes no stars.
    void UnlockGameMode(const std::vector<GameMode>& modes, int price, bool consumeStars);
    void UnlockAllGames();

    void FetchHexmoorGameSelsectionData();
    void UpdateHexmoorGameSelectionData(const HexmoorGameSelectionData& data);

    // What the player earns by finishing a game. FinishedGames.cpp has the whole way.
    static constexpr int cGameReward = 25;                          // stars
    std::vector<std::string> unlockedGameIDsAfterCompletingChapter; // by the game finished last, until one of them is started
    std::vector<std::string> LockedGamesEarnedBy(GameMode finished) const;
    void UnlockEarnedGames();
    static bool IsRewardUndecided(); // the backend hasn't told yet whether a finished game was rewarded before
    bool IsDecidingReward() const { return IsRewardUndecided() && mRewards.IsBusy(); }
    void DecideRewards();     // asks it
    static int RewardToPay(); // stars
    int PayReward();          // returns them
    const std::optional<RewardedGames>& rewardedGames() const { return mRewards.value; }
    void FetchRewardedGames(RecordSync::Done done);
    bool _CanCreateGameRewardKeyForNewUser = false;
    void CreateGameRewardKeyForNewUsers();

    bool claimedDailyReward() const; // ever
    void OnDailyRewardFetched(const std::string& backendText);
    void DailyRewardClaimed(); // notes that the first gift, which is larger, has been taken

protected:
    void OpenUnlocks(Component* owner);
    void NoteFinishedGame(GameMode finished);
    bool AreUnlocksBusy() const { return mUnlocks.IsBusy() || mSelection.IsBusy() || mRewards.IsBusy(); }

private:
    void OnUnlockedGameDataFetched();
    void UpdateUnlockedGamesDataForExistingPlayers();
    void SaveUnlocks();
    void ForgetUnlockedGames();
    void OfferFirstOf(const std::vector<GameMode>& games);
    void GrantRewards();
    bool CheckIfRewardAlreadyCollected(const std::string& gameId) const;

    struct UnlockRecord : StoredRecord<UnlockedGamesData> {
        UnlockRecord();
        void Add(UnlockedGamesData& backend, const UnlockedGamesData& changes, const UnlockedGamesData&) const override;
    } mUnlocks;
    struct SelectionRecord : StoredRecord<HexmoorGameSelectionData> {
        SelectionRecord();
        void Add(HexmoorGameSelectionData& backend, const HexmoorGameSelectionData& changes,
                 const HexmoorGameSelectionData&) const override;
    } mSelection;
    struct RewardRecord : StoredRecord<RewardedGames, TypeNames::None> {
        RewardRecord();
        void Add(RewardedGames& backend, const RewardedGames& changes, const RewardedGames&) const override;
    } mRewards;
};

} // namespace Quarrow::App
