/*
 * Reads and merges the progress in a game. Helps are looked up by puzzle and feature through one
 * function that picks the flag, and the merge uses the same way in, so a bought help is set alike
 * in both cases. ProgressRecord gives the stored record its names, its decoding, the rule for
 * which copy wins and the merge for copies whose versions can't be compared.
 */
#include "App/PlayerData/UserProgression.h"

#include "App/Storage/Secure.h"

namespace Quarrow::App {

std::string DecodeProgress(const std::string& backendText) {
    // A JSON object begins with a brace, which tells plain text from encrypted. Anything else, an
    // empty text included, goes to Decrypt.
    return backendText.starts_with('{') ? backendText : Secure::Decrypt(backendText, Secure::ProgressKey());
}

// Whatever is neither Hint nor Walkthru ends up at the skip flag, so a new feature needs a case of
// its own here.
static int UserPuzzleData::* FlagOf(PuzzleHelpFeature feature) {
    return feature == PuzzleHelpFeature::Hint       ? &UserPuzzleData::hintUnlocked
           : feature == PuzzleHelpFeature::Walkthru ? &UserPuzzleData::walkthruUnlocked
                                                    : &UserPuzzleData::skipUnlocked;
}

static bool IsCompleted(const UserProgression& progress, int chapter) {
    return std::ranges::count(progress.completedChapters, chapter) > 0;
}

bool UserProgression::HasHelp(const std::string& puzzleId, PuzzleHelpFeature feature) const {
    auto puzzle = std::ranges::find(puzzleData, puzzleId, &UserPuzzleData::id);
    return puzzle != puzzleData.end() && (*puzzle).*FlagOf(feature) == 1;
}

bool UserProgression::AddHelp(const std::string& puzzleId, PuzzleHelpFeature feature) {
    auto puzzle = std::ranges::find(puzzleData, puzzleId, &UserPuzzleData::id);
    if (puzzle == puzzleData.end())
        puzzle = puzzleData.insert(puzzle, {.id = puzzleId});
    // True only when the flag wasn't 1 before: the first call for a puzzle's hint returns true,
    // the second false.
    return std::exchange((*puzzle).*FlagOf(feature), 1) != 1;
}

ProgressRecord::ProgressRecord(const std::string& gameId)
    : StoredRecord({.key = gameId,
                    .folder = gameId,
                    .file = "game.qrd",
                    .unsentFile = "game.unsent",
                    .cipherKey = Secure::ProgressKey,
                    .decode = DecodeProgress}) {}

bool ProgressRecord::BackendWins(const UserProgression& ours, const UserProgression& backend) const {
    // A record that still has the default version of -1 loses to a backend copy at 0 or above.
    return backend.dataVersion >= ours.dataVersion;
}

// The versions of two records that were begun on different devices can't be compared. So the player gets all that either holds,
// but no chapter that was reset on either device since they were the same.
void ProgressRecord::Add(UserProgression& backend, const UserProgression& changes, const UserProgression& base) const {
    // Of the fields that have no line below, the backend's value stays.
    const auto& [dataVersion, savedTime, titleId, lastPlayedChapter, lastUnlockedChapter, lastCompletedChapter, lastChapterScene,
                 completedChaptersCount, completedChapters, completedGameHints, puzzleData, chapterWaklkthroughData, isLocal] =
        changes;

    // A chapter counts as reset when a copy is newer than the common base and lacks a chapter that
    // the base had. With a base at version 4 holding 0 and 1, a backend at 6 holding only 0 has
    // reset chapter 1. If the changes hold 0, 1 and 2, the result is 0 and 2.
    auto isReset = [&base](const UserProgression& copy, int chapter) {
        return copy.dataVersion > base.dataVersion && IsCompleted(base, chapter) && !IsCompleted(copy, chapter);
    };
    // Collected in a copy because isReset still reads the backend's own list. Added in place, a
    // chapter that was reset there would look completed.
    std::vector<int> completed = backend.completedChapters;
    for (int chapter : completedChapters)
        AddOnce(completed, chapter);
    std::erase_if(completed, [&](int chapter) { return isReset(backend, chapter) || isReset(changes, chapter); });
    backend.completedChapters = completed;

    // One above the higher version, so 6 and 5 give 7 and the merged record is newer than both.
    // This has to follow the resets, which compare the backend's old version.
    backend.dataVersion = std::max(backend.dataVersion, dataVersion) + 1;
    backend.lastPlayedChapter = lastPlayedChapter;
    backend.lastChapterScene = lastChapterScene;
    backend.lastUnlockedChapter = std::max(backend.lastUnlockedChapter, lastUnlockedChapter);
    if (lastCompletedChapter >= 0) // it tells whether he is through with the chapter that he played last
        backend.lastCompletedChapter = lastCompletedChapter;
    backend.completedChaptersCount = std::max(backend.completedChaptersCount, completedChaptersCount);
    for (int hint : completedGameHints)
        AddOnce(backend.completedGameHints, hint);
    for (const ChapterWaklkthroughData& walkthrough : chapterWaklkthroughData)
        AddOnce(backend.chapterWaklkthroughData, walkthrough);
    for (const UserPuzzleData& puzzle : puzzleData)
        for (auto feature : {PuzzleHelpFeature::Hint, PuzzleHelpFeature::Walkthru, PuzzleHelpFeature::Skip})
            if (puzzle.*FlagOf(feature) == 1)
                backend.AddHelp(puzzle.id, feature);
}

} // namespace Quarrow::App
