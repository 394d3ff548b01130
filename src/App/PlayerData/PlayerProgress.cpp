/*
 * Keeps a progress record for each game and writes into it what the player completes, unlocks and
 * buys. GetProgressionForGame selects a game and fetches its record; the other methods then work
 * on the progression of the selected game. Their changes end in SaveProgression, which raises the
 * version and saves. SendUnsentProgress uses that version to find games where the device is ahead
 * of the backend.
 */
#include "App/PlayerData/PlayerProgress.h"

#include "App/Backend/PlayfabService.h"
#include "App/PlayerData/Wallet.h"

#include <fmt/format.h>

#include <ranges>

namespace Quarrow::App {

ProgressRecord& PlayerProgress::Progress(const std::string& gameId) {
    // The record is built and opened at the first request for its game; later ones get the same
    // record.
    auto [record, isNew] = mRecords.try_emplace(gameId, gameId);
    if (isNew)
        record->second.Open(this);
    return record->second;
}

bool PlayerProgress::IsProgressBusy() const {
    return std::ranges::any_of(mRecords, [](const auto& record) { return record.second.IsBusy(); });
}

void PlayerProgress::GetProgressionForGame(const std::string& gameId, std::function<void()> success, std::function<void()> fail) {
    std::optional<GameMode> game = GameModeOf(gameId);
    if (!game) // it names a folder, and a key on the backend
        throw std::invalid_argument(fmt::format("There is no game \"{}\"", gameId));
    AppState::Instance()->SelectedGameMode = *game;
    mFetchedGameId = gameId;
    mUserDataReady = false;
    Progress().Fetch([this, gameId, success, fail](bool fetched) {
        // The caller is told even if another game was asked for meanwhile. When KH is followed by
        // BX, the late answer for KH runs its callback but leaves the ready flag to BX. The check
        // comes after the callback, so it also notices a game that the callback itself asks for.
        if (const auto& tell = fetched ? success : fail)
            tell();
        if (gameId != mFetchedGameId)
            return;
        // Ready means that the fetch has ended, even if it failed.
        mUserDataReady = true;
        if (fetched)
            GameDatafetched();
    });
}

void PlayerProgress::GameDatafetched() {
    if (!PlayfabService::Instance().UserData.contains(mFetchedGameId))
        NewGameFetched();
    // Raised after the first successful fetch only, whichever game it was for.
    if (!std::exchange(mFetchedBefore, true))
        EventNewUserDatafetched.Raise();
}

std::vector<UserProgression> PlayerProgress::SendUnsentProgress() {
    std::vector<UserProgression> unsent;
    // The files may have moved here from another phone, whose player has another account.
    auto knownVersion = [&stored = PlayfabService::Instance().UserData](const std::string& gameId) {
        // A missing or unreadable record counts with the version of an empty progression.
        auto known = stored.find(gameId);
        std::string json = known == stored.end() ? "" : DecodeProgress(known->second.Value);
        return FromJson<UserProgression>(json).value_or(UserProgression()).dataVersion;
    };
    for (const std::string& id : cGameModes | std::views::transform(GameIdOf))
        if (ProgressRecord& record = Progress(id); record.IsUnsent() || record.Edit().dataVersion > knownVersion(id)) {
            // The id is set on the copy that is returned, not in the record.
            unsent.emplace_back(record.Edit()).titleId = id; // older versions stored another one
            // A busy record is still returned, but no second request is started for it.
            if (!record.IsBusy())
                record.Fetch([](bool) {});
        }
    return unsent;
}

void PlayerProgress::SaveProgression() {
    SetTitleId(SelectedGameId());
    // Raised before the save, so that what is saved is newer than what the backend knows.
    pProgression().dataVersion++;
    Progress().Save();
}

// Copies the selected chapter and scene into the record, so both must be set before the call.
void PlayerProgress::UpdateServerData() {
    pProgression().lastPlayedChapter = mSelectedChapterIndex;
    pProgression().lastChapterScene = mSelectedChapterScene;
    SaveProgression();
}

// Chapters before the given one count as completed. With 3, for a player who had unlocked 1, he
// goes on at chapter 3, scene 0, and 0, 1 and 2 are listed as completed. If he had unlocked 4, his
// place stays and only the completed ones are filled in.
void PlayerProgress::UpadateSave(int unlockedChapter) {
    UserProgression& progress = pProgression();
    if (unlockedChapter > progress.lastUnlockedChapter) { // a player who has come further here stays where he is
        progress.lastChapterScene = 0;
        progress.lastPlayedChapter = progress.lastUnlockedChapter = unlockedChapter;
    }
    if (unlockedChapter > 0)
        progress.completedChaptersCount = std::max(progress.completedChaptersCount, unlockedChapter);
    for (int chapter = 0; chapter < unlockedChapter; chapter++)
        AddOnce(progress.completedChapters, chapter);
    SaveProgression();
}

void PlayerProgress::RecordCompletion(int chapter, bool reachedEnd) {
    UserProgression& progress = pProgression();
    progress.lastCompletedChapter = chapter;
    // After the last chapter there is no next one to unlock. Finishing chapter 4 before the end
    // unlocks 5, and playing chapter 1 again lowers nothing.
    progress.lastUnlockedChapter = std::max(progress.lastUnlockedChapter, reachedEnd ? chapter : chapter + 1);
    progress.completedChaptersCount = std::max(progress.completedChaptersCount, chapter + 1);
    AddOnce(progress.completedChapters, chapter);
    UpdateServerData();
}

// Callers come here only when something new was added, so asking again for the same thing costs
// nothing.
void PlayerProgress::SaveAndPay(int price, const std::string& unlocked) {
    SaveProgression();
    LogInfo("unlocked {}", unlocked);
    if (price > 0)
        WalletRecord::Current()->Spend(price);
}

bool PlayerProgress::UnlockPuzzleFeature(const std::string& puzzleId, int price, PuzzleHelpFeature feature) {
    bool isNew = pProgression().AddHelp(puzzleId, feature);
    if (isNew)
        SaveAndPay(price, fmt::format("{} {}", EnumName(feature), puzzleId));
    return isNew;
}

// Each call also sends an analytics event, whatever the answer is, so it shouldn't be used for
// polling.
bool PlayerProgress::IsPuzzleHelpUnlocked(const std::string& puzzleId, PuzzleHelpFeature feature) {
    PlayfabService& backend = PlayfabService::Instance();
    switch (feature) {
    case PuzzleHelpFeature::Hint: backend.SendPuzzleHintAnalyticEvent(mSelectedChapterIndex, puzzleId); break;
    case PuzzleHelpFeature::Walkthru: backend.SendPuzzleWalkthruTapAnalyticEvent(mSelectedChapterIndex, puzzleId); break;
    case PuzzleHelpFeature::Skip: backend.SendPuzzleSkipAnalyticEvent(mSelectedChapterIndex, puzzleId); break;
    }
    return pProgression().HasHelp(puzzleId, feature);
}

bool PlayerProgress::UnlockChapterWalkthroughFeature(const std::string& chapterId, int price) {
    if (AddOnce(pProgression().chapterWaklkthroughData, {chapterId}))
        SaveAndPay(price, "the walkthrough of the chapter " + chapterId);
    // True also if he had it already, so unlike UnlockPuzzleFeature the result doesn't tell
    // whether stars were taken.
    return true;
}

bool PlayerProgress::IsChapterWalkthroughUnlocked(const std::string& chapterId) {
    return std::ranges::count(pProgression().chapterWaklkthroughData, chapterId, &ChapterWaklkthroughData::id) > 0;
}

bool PlayerProgress::UnlockGameHintsFeature(int hintId, int price) {
    // The ids are kept in the selected game's progression, so the same id in another game is a
    // separate purchase.
    if (AddOnce(pProgression().completedGameHints, hintId))
        SaveAndPay(price, "the scene's hint " + std::to_string(hintId));
    return true;
}

bool PlayerProgress::IsGameHintUnlocked(int hintId) { return std::ranges::count(pProgression().completedGameHints, hintId) > 0; }

} // namespace Quarrow::App
