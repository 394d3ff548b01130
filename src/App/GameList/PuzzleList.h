#pragma once
#include "App/GameList/GameMode.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Common {

// The puzzles of a chapter, as its file "games/KH/0/puzzles.json" lists them: one line each.
struct PuzzleList {
    struct Entry {
        std::string FIELD(id);
        std::string FIELD(board); // the address of its file
        std::string FIELD(icon);  // these two stand on its card in the hall
        LocaleString FIELD(title);
        int FIELD(hintCost, 2); // in stars
        int FIELD(walkthroughCost, 5);
        int FIELD(SkipCost, 10);
    };

    GameMode game;
    int chapter;
    std::vector<Entry> puzzles;

    static PuzzleList Of(GameMode game, int chapter); // empty for a chapter without a file
    static std::vector<PuzzleList> All();             // those on this device that aren't empty
    // The one with this puzzle. Those that don't mention it stay unread: there are many, and others may be writing them.
    static std::optional<PuzzleList> With(const std::string& id);
};

} // namespace Quarrow::Common
