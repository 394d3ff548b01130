#pragma once
#include "App/Base/Singleton.h"
#include "App/PlayerData/ChapterSave.h"
#include "App/PlayerData/GameUnlocks.h"
#include "App/Storage/Secure.h"

namespace Quarrow::App {

enum class EventName;

// All that the app keeps of the player but the wallet; the bases hold the records. It follows the play by its messages,
// and reports it to the backend and to analytics.
class UserGameData : public AppSingleton<UserGameData, ChapterSave>, public GameUnlocks {
public:
    bool IsBusy() const { return IsProgressBusy() || AreUnlocksBusy(); } // a request is under way

    // What screens leave here for each other.
    bool isAfterRestOrCompletedChapter = false; // the player leaves the chapter for a menu, so its music ends
    // The preferences hold the index of the game to go on with, and the id of one that was left in its menu.
    static inline const std::string cCurrentGame = "current_game_index", cLeftInMenu = "mainmenu_game_id";
    void SetCurrentLanguageDisplayName(const std::string& name) { mCurrentLanguageDisplayName = name; }
    const std::string& GetCurrentLanguageDisplayName() const { return mCurrentLanguageDisplayName; }

    float _MainVolume = 1, _SfxVolume = 1;
    void SetGameVolume(); // takes the volume from the preferences

    static std::string _ooo() { return Secure::ProgressKey(); }
    static std::string GetDecodedString(const std::string& backendText) { return DecodeProgress(backendText); }

    // The flowcharts' values in the chapter's save. Without a chapter nothing is kept.
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetString(const std::string& key, const std::string& value);
    static int GetInt(const std::string& key, int fallback = 0);
    static float GetFloat(const std::string& key, float fallback = 0);
    static std::string GetString(const std::string& key, const std::string& fallback = "");

    void LogPuzzleStatusEvent(EventName event, const std::string& puzzleId) const;
    void LogChapterStatusEvent(EventName event, int chapter) const;
    static void TriggerChapterCompleteEvent(); // of the chapter in play. Content and the puzzles that end a game call it
    void LogChapterResetEvent(const std::string& source, int chapter) const;
    void LogGameCompleteEvent() const;

    static std::string CompletedChapterCountKey(GameMode mode);         // a key of the preferences
    static inline const std::string cCompletedGames = "CompletedGames"; // another one. The list is only for analytics

    void Enabled() override;
    void Started() override { SetGameVolume(); }

private:
    void InstanceCreated() override { OpenUnlocks(this); }
    void OnChapterComplete();
    void CheckForChapterCompleteEvent(int chapter, bool reachedEnd) const;
    static void CheckForCompletedGames(GameMode game);
    void OnMinigameLoading(const std::string&) { mReportedCompletions.clear(); }
    void OnMinigameStarted(const std::string& id);
    void OnMinigameFinished(const std::string& id);
    void OnInventorySaved() { SaveSceneState(); }
    void OnLanguageSet();
    void NewGameFetched() override { CreateGameRewardKeyForNewUsers(); }

    std::string mCurrentLanguageDisplayName;
    // The puzzles that were completed since the last opening. A puzzle may post its completion twice.
    std::vector<std::string> mReportedCompletions;
};

} // namespace Quarrow::App
