#pragma once
#include "App/GameList/GameMode.h"
#include "App/Localization/LocaleString.h"

namespace Quarrow::Common {

// A puzzle's place in a chapter: its card in the hall, and its prices. Each is a file that is named for the id,
// "games/KH/0/cards/Albany-Safe.json". So adding one changes no other file, and finding one reads no other.
struct PuzzleCard {
    std::string FIELD(id);
    std::string FIELD(board); // the address of its file
    LocaleString FIELD(title);
    int FIELD(hintCost, 2);        // the price in stars
    int FIELD(walkthroughCost, 0); // the demo clip solves nothing
    int FIELD(SkipCost, 10);
    std::map<std::string, std::string> FIELD(walkthruUrls); // its own walkthrough, by language code. Empty: the demo clip

    GameMode game = {};
    int chapter = 0;
    std::string ChapterName() const; // "KH/0"

    // The cards on this device. They aren't kept, because more arrive as chapters are downloaded.
    static std::vector<PuzzleCard> All();
    static std::vector<PuzzleCard> AllWith(const std::string& id); // the cards of Nimbrel, which borrows its puzzles, come last
    static std::optional<PuzzleCard> Find(const std::string& id);  // the card of the chapter in play, or else any
};

} // namespace Quarrow::Common
