#include "App/Economy/PuzzleData.h"

#include "App/GameList/PuzzleList.h"
#include "App/MainApp/MainApp.h"

namespace Quarrow::Common {

DATA_ASSET(PuzzleData)

std::optional<PuzzleData::PuzzleInfo> PuzzleData::GetPuzzleUtilityData(const std::string& puzzleID) const {
    auto found = std::ranges::find(_Data, puzzleID, &PuzzleInfo::puzzleID);
    return found != _Data.end() ? *found : Listed(puzzleID);
}

std::optional<std::string> PuzzleData::GetWalkthruUrlForPuzzle(const std::string& puzzleID,
                                                               const std::string& languageCode) const {
    for (const PuzzleInfo& info : _Data)
        if (info.puzzleID == puzzleID && info.walkthruUrls.contains(languageCode))
            return info.walkthruUrls.at(languageCode);
    if (_ListedWalkthruUrls.contains(languageCode) && Listed(puzzleID))
        return _ListedWalkthruUrls.at(languageCode);
    return std::nullopt;
}

// The lists aren't kept: more of them arrive as chapters are downloaded. That of the chapter in play goes first, since two games
// may share a puzzle.
std::optional<PuzzleData::PuzzleInfo> PuzzleData::Listed(const std::string& puzzleID) const {
    auto search = [&](const PuzzleList& list) -> std::optional<PuzzleInfo> {
        for (const PuzzleList::Entry& entry : list.puzzles)
            if (entry.id == puzzleID)
                return PuzzleInfo{entry.id, entry.hintCost, entry.walkthroughCost, entry.SkipCost, _ListedWalkthruUrls};
        return std::nullopt;
    };
    Ref<MainApp> app = MainApp::Instance();
    std::optional<PuzzleInfo> info = search(PuzzleList::Of(app->SelectedGameMode, app->mCurrentChapter));
    return info ? info : search(PuzzleList::With(puzzleID).value_or(PuzzleList{}));
}

} // namespace Quarrow::Common
