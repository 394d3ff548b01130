#include "DhanbadRack.h"

namespace Quarrow::Chapter3::DhanbadPuzzle {

DATA_ASSET(DhanabadLevelData)
COMPONENT_AS(Book, RackBook)
COMPONENT(DhanabadPuzzleHandler, OnClickReset, OnClickSkip)

bool DhanabadPuzzleHandler::SetUp() {
    std::vector<RackEntry> level;
    for (const BookData& book : dhanabadlevelData->bookDatas)
        level.push_back({static_cast<int>(book.bookType), book.startpos, book.correctpos, 0, book.sprite});
    return InitLevel(level, books);
}

} // namespace Quarrow::Chapter3::DhanbadPuzzle
