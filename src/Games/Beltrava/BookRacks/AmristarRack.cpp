/*
 * Turns the level asset's books into entries for the shared rack.
 */
#include "AmristarRack.h"

namespace Quarrow::Chapter3::AmristarPuzzle {

DATA_ASSET(AmristarLevelData)
COMPONENT_AS(AmristarBook, RackBook)
COMPONENT(AmristarPuzzleHandler, OnClickReset, OnClickSkip)

bool AmristarPuzzleHandler::SetUp() {
    std::vector<RackEntry> level;
    // The list of correct slots holds just one, so the index into it is 0.
    for (const AmristarBookData& book : amristarlevelData->amristarBookDatas)
        level.push_back({static_cast<int>(book.bookType), book.startpos, {book.correctpos}, 0, book.sprite});
    return InitLevel(level, amristarBooks);
}

} // namespace Quarrow::Chapter3::AmristarPuzzle
