#pragma once
#include "App/PlayerData/StoredRecord.h"

namespace Quarrow::App {

enum class PuzzleHelpFeature { Hint, Walkthru, Skip };

// The helps that were bought for one puzzle: 1 each, or 0.
struct UserPuzzleData {
    std::string FIELD(id);
    int FIELD(hintUnlocked);
    int FIELD(walkthruUnlocked);
    int FIELD(skipUnlocked);
};

struct ChapterWaklkthroughData {
    std::string FIELD(id);
    bool operator==(const ChapterWaklkthroughData&) const = default;
};

// How far the player is in one game. Chapters count from 0.
struct UserProgression {
    int FIELD(dataVersion, -1); // counts the saves
    int64_t FIELD(savedTime);
    std::string FIELD(titleId);
    int FIELD(lastPlayedChapter);
    int FIELD(lastUnlockedChapter);
    int FIELD(lastCompletedChapter, -1);
    int FIELD(lastChapterScene);
    int FIELD(completedChaptersCount, -1); // the highest completed one + 1
    std::vector<int> FIELD(completedChapters);
    std::vector<int> FIELD(completedGameHints); // the scene hints that were bought
    std::vector<UserPuzzleData> FIELD(puzzleData);
    std::vector<ChapterWaklkthroughData> FIELD(chapterWaklkthroughData);
    bool FIELD(isLocal, true); // true in every stored copy

    bool HasHelp(const std::string& puzzleId, PuzzleHelpFeature feature) const;
    bool AddHelp(const std::string& puzzleId, PuzzleHelpFeature feature); // false when it was there
};

// One game's progress in "game.qrd" and under the game's id. The higher data version wins, and the backend's at a tie.
class ProgressRecord : public StoredRecord<UserProgression> {
public:
    explicit ProgressRecord(const std::string& gameId);

private:
    bool BackendWins(const UserProgression& ours, const UserProgression& backend) const override;
    void Add(UserProgression& backend, const UserProgression& changes, const UserProgression& base) const override;
};

// The JSON of a backend text under the progress key. The oldest records were stored plain.
std::string DecodeProgress(const std::string& backendText);

} // namespace Quarrow::App
