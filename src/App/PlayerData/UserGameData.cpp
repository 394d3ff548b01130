/*
 * Follows the play by its messages and turns them into saves, recorded progress and reports. The
 * end of a chapter takes the longest path: it marks the save as finished, reports and saves,
 * records the completion and, after the last chapter, goes on to unlocks and rewards, in an order
 * that matters. Puzzle messages keep two lists, one in the chapter's save and one that holds back
 * repeated reports. The flowcharts' getters and setters reach the same save through the singleton,
 * so they work on the chapter that it holds at the moment.
 */
#include "App/PlayerData/UserGameData.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/Backend/PlayfabService.h"
#include "App/Base/GameMessageKeys.h"
#include "App/GameList/AppState.h"
#include "App/GameList/GameNames.h"
#include "App/GameList/GlobalData.h"
#include "App/Localization/LocalizationTable.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Sound/Sounds.h"

namespace Quarrow::App {

COMPONENT(UserGameData)

void UserGameData::Enabled() {
    Observe(key_ChapterCompleted, &UserGameData::OnChapterComplete);
    Observe(key_MiniGame_Loading, &UserGameData::OnMinigameLoading);
    Observe(key_MiniGame_Started, &UserGameData::OnMinigameStarted);
    // Both completion messages lead to one handler, so a puzzle that posts the two of them gets
    // there twice. The handler has to bear that.
    Observe(key_MiniGame_Completed, &UserGameData::OnMinigameFinished);
    Observe(key_MiniGame_Completed_After_Delay, &UserGameData::OnMinigameFinished);
    Observe(key_inventory_saved, &UserGameData::OnInventorySaved);
    Observe(key_LanguageSet, &UserGameData::OnLanguageSet);
}

void UserGameData::OnLanguageSet() {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    SetCurrentLanguageDisplayName(table->pLocaleSettings().AvailableLanguages.at(table->GetActiveLanguageIndex())._DisplayText);
}

// The main volume is read first because it is also the fallback for the effects. With GlobalVolume
// 0.5 and no GlobalSFXVolume, music, overall volume and sounds are all set to 0.5. With
// GlobalSFXVolume 0.8 they become 0.5, 1 and 0.8.
void UserGameData::SetGameVolume() {
    using Manager = VelloSoundManager;
    const Preferences& preferences = Preferences::Current();
    Manager::GlobalMusicVolume() = _MainVolume = preferences.Float("GlobalVolume", 1);
    Manager::GlobalVolume() = preferences.Has("GlobalSFXVolume") ? 1 : _MainVolume; // only older versions of the app stored it
    Manager::GlobalSoundsVolume() = Manager::GlobalUISoundsVolume() = _SfxVolume =
        preferences.Float("GlobalSFXVolume", _MainVolume);
    // Muting looks at the main volume alone: at 0 the effects are silent, too, whatever their own
    // volume is.
    Sounds::Current().SetMuted(_MainVolume == 0);
}

// ---- Following the play ----

void UserGameData::OnChapterComplete() {
    // The exchange sets the mark and yields its old value, so the first message passes and the
    // next one on the same save ends here. Without a save there is no mark to ask, and the handler
    // goes on.
    if (SaveData* save = pSceneData(); save && std::exchange(save->isFinished, true))
        return; // a chapter may post its end twice
    const int chapter = mSelectedChapterIndex;
    const GameMode game = AppState::Instance()->SelectedGameMode;
    // Chapters count from 0: in a game of 5 chapters, index 4 is the last, as 4 >= 5 - 1.
    const bool reachedEnd = chapter >= GlobalData::Instance()->currentGameDetails.chapterCount() - 1;
    PlayfabService::Instance().SendChapterCompletedAnalyticEvent(chapter);
    SaveSceneState();
    if (reachedEnd)
        NoteFinishedGame(game); // before the chapter counts as completed, so that a kill in between doesn't cost the reward
    RecordCompletion(chapter, reachedEnd);
    std::string key = CompletedChapterCountKey(game);
    // The count must not fall when an early chapter is played again: with 5 stored, finishing
    // chapter 1 gives max(5, 2), which is 5.
    Preferences::Current().Set(key, std::max(Preferences::Current().Int(key), chapter + 1));
    CheckForChapterCompleteEvent(chapter, reachedEnd);
    if (reachedEnd) {
        CheckForCompletedGames(game);
        UnlockEarnedGames();
        DecideRewards();
    }
}

// The last chapter is logged as GameComplete in place of ChapterComplete. In a game of 5, chapters
// 0 to 3 take the second branch and chapter 4 the first.
void UserGameData::CheckForChapterCompleteEvent(int chapter, bool reachedEnd) const {
    if (reachedEnd)
        LogGameCompleteEvent();
    else
        LogChapterStatusEvent(EventName::ChapterComplete, chapter);
}

// The mode's code comes first, which keeps the games' counts apart. A change to either part of the
// key would leave the counts that players have stored unread.
std::string UserGameData::CompletedChapterCountKey(GameMode mode) { return NamesOf(mode).countCode + "CompletedChapterCount"; }

void UserGameData::OnMinigameStarted(const std::string& id) {
    PlayfabService::Instance().SendPuzzleStartAnalyticEvent(mSelectedChapterIndex, id);
    LogPuzzleStatusEvent(EventName::PuzzleStart, id);
}

// The two lists live differently. The chapter's list holds a puzzle once for good, while
// mReportedCompletions is emptied when a puzzle loads, so a puzzle that is opened and solved again
// is reported again. Without a chapter the report still goes out.
void UserGameData::OnMinigameFinished(const std::string& id) {
    if (ChapterData* chapter = CurrentChapterData())
        AddOnce(chapter->completedMiniGames, id);
    if (!AddOnce(mReportedCompletions, id))
        return;
    PlayfabService::Instance().SendPuzzleCompleteAnalyticEvent(mSelectedChapterIndex, id);
    LogPuzzleStatusEvent(EventName::PuzzleComplete, id);
}

// ---- The flowcharts' values ----

template <class T> using ValuesOf = std::map<std::string, T> SaveData::*;

// Null stands for both a missing singleton and a missing chapter, so the callers need one check
// only.
static SaveData* CurrentSave() { return UserGameData::Instance() ? UserGameData::Instance()->pSceneData() : nullptr; }

// The pointer to member chooses the map, and its value type settles T. An existing value is
// overwritten; without a save the new one is dropped.
template <class T> static void SetValue(ValuesOf<T> values, const std::string& key, const T& value) {
    if (SaveData* save = CurrentSave())
        (save->*values)[key] = value;
}

template <class T> static T GetValue(ValuesOf<T> values, const std::string& key, const T& fallback) {
    SaveData* save = CurrentSave();
    // Looks before it reads, since operator[] would add the missing key to the save.
    return save && (save->*values).contains(key) ? (save->*values).at(key) : fallback;
}

// Each type has its own map, so one key can hold a number and a text at once. GetFloat doesn't
// find what SetInt stored and returns its fallback.
void UserGameData::SetInt(const std::string& key, int value) { SetValue(&SaveData::integerkvps, key, value); }
void UserGameData::SetFloat(const std::string& key, float value) { SetValue(&SaveData::floatkvps, key, value); }
void UserGameData::SetString(const std::string& key, const std::string& value) { SetValue(&SaveData::stringkvps, key, value); }
int UserGameData::GetInt(const std::string& key, int fallback) { return GetValue(&SaveData::integerkvps, key, fallback); }
float UserGameData::GetFloat(const std::string& key, float fallback) { return GetValue(&SaveData::floatkvps, key, fallback); }
std::string UserGameData::GetString(const std::string& key, const std::string& fallback) {
    return GetValue(&SaveData::stringkvps, key, fallback);
}

// ---- Analytics ----

void UserGameData::LogPuzzleStatusEvent(EventName event, const std::string& puzzleId) const {
    AnalyticsManager::LogOfChapter(event, mSelectedChapterIndex, {{"PuzzleName", puzzleId}});
}

void UserGameData::LogChapterStatusEvent(EventName event, int chapter) const {
    // The first ChapterStart goes out under the other name instead of its own, and the preference
    // written here keeps later ones plain. Other events leave the preference alone.
    if (event == EventName::ChapterStart && !Preferences::Current().Has("FTUEChapterStart")) {
        event = EventName::FTUEChapterStart;
        Preferences::Current().Set("FTUEChapterStart", 1);
    }
    AnalyticsManager::LogOfChapter(event, chapter);
}

// Only logs. The save's mark, the recorded progress and the rewards are the business of
// OnChapterComplete.
void UserGameData::TriggerChapterCompleteEvent() {
    if (Ref<UserGameData> player = Instance())
        player->LogChapterStatusEvent(EventName::ChapterComplete, player->mSelectedChapterIndex);
}

void UserGameData::LogChapterResetEvent(const std::string& source, int chapter) const {
    AnalyticsManager::LogOfChapter(EventName::ChapterReset, chapter, {{"Source", source}});
}

void UserGameData::LogGameCompleteEvent() const { AnalyticsManager::LogOfGame(EventName::GameComplete); }

void UserGameData::CheckForCompletedGames(GameMode game) {
    if (game == GameMode::NW) // the collection isn't one of the stories
        return;
    // Added before the count below, so that the game just finished is among the completed ones.
    AddToList(cCompletedGames, GameIdOf(game));
    std::vector<std::string> completed = GamesListedIn(cCompletedGames);
    std::erase(completed, GameIdOf(GameMode::NW)); // which the home page lists, too
    // The 1 stands for NW, which was just taken out of the list: with 6 modes, 5 ids are needed.
    if (completed.size() < std::size(cGameModes) - 1)
        return;
    LogInfo("CheckForCompletedGames :: all games completed");
    int days = AnalyticsManager::GetDaysSinceInstall(Preferences::Current().Text("FirstTimeOpened"));
    AnalyticsManager::LogEvent(EventName::AllGamesComplete, {{"DaySinceInstall", std::to_string(days)}});
}

} // namespace Quarrow::App
