/*
 * Turns each book of the level asset into an entry of the shared rack, its skip slot included, and
 * lets InitLevel decide whether the level can be played.
 */
#include "NaviMumbaiRack.h"

namespace Quarrow::Chapter3::NaviMumbaiPuzzle {

DATA_ASSET(NavimumbaiLevelData)
COMPONENT(NaviMumbaiBook)
COMPONENT(NaviMumbaiPuzzleHandler, OnClickReset, OnClickSkip)

bool NaviMumbaiPuzzleHandler::SetUp() {
    std::vector<RackEntry> level;
    for (const NavimumbaiBookData& book : navimumbailevelData->navimumbaidataBooks)
        level.push_back({static_cast<int>(book.bookType), book.startpos, book.correctpos, book.correctindex, book.sprite});
    return InitLevel(level, navimumbaibooks);
}

} // namespace Quarrow::Chapter3::NaviMumbaiPuzzle
