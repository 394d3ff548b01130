/*
 * Looks up a puzzle's prices and walkthroughs in the asset's own entries first. Both lookups fall
 * back to Listed(), which builds an entry from the puzzle's card.
 */
#include "App/Economy/PuzzleData.h"

#include "App/Economy/PuzzleCard.h"

#include <algorithm>

namespace Quarrow::Common {

DATA_ASSET(PuzzleData)

std::string PuzzleData::PuzzleInfo::WalkthroughUrl() const {
    auto standard = walkthruUrls.find("Standard");
    return standard == walkthruUrls.end() ? "" : standard->second;
}

std::optional<PuzzleData::PuzzleInfo> PuzzleData::GetPuzzleUtilityData(const std::string& puzzleID) const {
    auto found = std::ranges::find(_Data, puzzleID, &PuzzleInfo::puzzleID);
    return found != _Data.end() ? *found : Listed(puzzleID);
}

std::optional<std::string> PuzzleData::GetWalkthruUrlForPuzzle(const std::string& puzzleID,
                                                               const std::string& languageCode) const {
    // Goes on past an entry that lacks the language, to later entries with this id and then to the
    // card. So the address may come from the card while the prices come from the entry.
    for (const PuzzleInfo& info : _Data)
        if (info.puzzleID == puzzleID && info.walkthruUrls.contains(languageCode))
            return info.walkthruUrls.at(languageCode);
    if (std::optional<PuzzleInfo> listed = Listed(puzzleID); listed && listed->walkthruUrls.contains(languageCode))
        return listed->walkthruUrls.at(languageCode);
    return std::nullopt;
}

std::optional<PuzzleData::PuzzleInfo> PuzzleData::Listed(const std::string& puzzleID) const {
    // The values are given by position and have to follow the order of PuzzleInfo's fields.
    if (std::optional<PuzzleCard> card = PuzzleCard::Find(puzzleID))
        return PuzzleInfo{card->id, card->hintCost, card->walkthroughCost, card->SkipCost,
                          card->walkthruUrls.empty() ? _ListedWalkthruUrls : card->walkthruUrls};
    return std::nullopt;
}

} // namespace Quarrow::Common
