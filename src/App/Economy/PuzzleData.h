#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::Common {

// What a puzzle's helps cost, and where its walkthrough is. For a puzzle without an entry here, its card tells it.
struct PuzzleData : DataAsset {
    using Urls = std::map<std::string, std::string>; // by language code

    struct PuzzleInfo {
        std::string FIELD(puzzleID);
        int FIELD(hintCost); // the price in stars
        int FIELD(walkthroughCost);
        int FIELD(SkipCost);
        Urls FIELD(walkthruUrls);

        std::string WalkthroughUrl() const; // the one that is played. Empty without one
    };

    std::vector<PuzzleInfo> FIELD(_Data);
    Urls FIELD(_ListedWalkthruUrls); // for puzzles whose cards name no walkthrough of their own

    std::optional<PuzzleInfo> GetPuzzleUtilityData(const std::string& puzzleID) const;
    std::optional<std::string> GetWalkthruUrlForPuzzle(const std::string& puzzleID, const std::string& languageCode) const;

private:
    std::optional<PuzzleInfo> Listed(const std::string& puzzleID) const;
};

} // namespace Quarrow::Common
