#pragma once
#include "App/PlayerData/UserProgression.h"

#include <algorithm>
#include <optional>

namespace Quarrow::App {

// The chapter that the player is in, or the next one when that is done. None: he has to choose in the game's menu.
inline std::optional<int> ChapterToGoOnWith(const UserProgression& progress, int chapterCount) {
    auto isCompleted = [&](int chapter) { return std::ranges::count(progress.completedChapters, chapter) > 0; };
    int played = progress.lastPlayedChapter;
    if (played < 0 || played >= chapterCount) // the older app's save counts past the end of a finished game
        return std::nullopt;
    bool hasJustFinishedIt = progress.lastCompletedChapter == played || progress.lastCompletedChapter == -1;
    if (!isCompleted(played) || !hasJustFinishedIt)
        return played;
    return played == chapterCount - 1 || isCompleted(played + 1) ? std::nullopt : std::optional(played + 1);
}

} // namespace Quarrow::App
