#pragma once
#include "App/GameList/AppState.h"
#include "App/PlayerData/UserProgression.h"

namespace Quarrow::App {

// The part of UserGameData that keeps the selected game's progress and the helps that were bought in it.
class PlayerProgress : public Component {
public:
    static std::string SelectedGameId() { return GameIdOf(AppState::Instance()->SelectedGameMode); }
    int mSelectedChapterIndex = -1, mSelectedChapterScene = -1;
    int GetCurrentChapterIndex() const { return mSelectedChapterIndex; }

    UserProgression& pProgression() { return Progress().Edit(); } // don't keep it over a frame
    bool pUserDataReady() const { return mUserDataReady; }
    Event<> EventNewUserDatafetched; // after the first fetch that succeeds

    // Selects the game and fetches its progress. When that fails the device's copy serves: either way it ends ready.
    void GetProgressionForGame(const std::string& gameId, std::function<void()> success = {}, std::function<void()> fail = {});
    // Of all games, because a player may never go back to one that he has finished. Returns what the backend lacks.
    std::vector<UserProgression> SendUnsentProgress();
    void SaveProgression();                // saves it as a new version
    void UpdateServerData();               // also records the chapter and the scene in play
    void UpadateSave(int unlockedChapter); // all before it count as completed
    void ResetProgression() { pProgression() = {}; }
    void SetTitleId(const std::string& titleId) { pProgression().titleId = titleId; }

    // Each help is paid for once, and one that was free stays free. Whether the player has the stars is the caller's question.
    bool UnlockPuzzleFeature(const std::string& puzzleId, int price, PuzzleHelpFeature feature); // false when it was his
    bool IsPuzzleHelpUnlocked(const std::string& puzzleId, PuzzleHelpFeature feature);           // tells the backend of each call
    bool UnlockChapterWalkthroughFeature(const std::string& chapterId, int price);               // true: it is his now
    bool IsChapterWalkthroughUnlocked(const std::string& chapterId);
    bool UnlockGameHintsFeature(int hintId, int price); // true: it is his now
    bool IsGameHintUnlocked(int hintId);

protected:
    bool IsProgressBusy() const;
    void RecordCompletion(int chapter, bool reachedEnd);
    virtual void NewGameFetched() {} // the backend knows nothing of this game yet

private:
    ProgressRecord& Progress(const std::string& gameId = SelectedGameId());
    void GameDatafetched();
    void SaveAndPay(int price, const std::string& unlocked); // the price may be 0

    std::map<std::string, ProgressRecord> mRecords; // by game, so that a late answer finds the one that asked
    std::string mFetchedGameId;                     // the game that was fetched last
    bool mUserDataReady = false, mFetchedBefore = false;
};

} // namespace Quarrow::App
