#include "DhanbadRack.h"

namespace Quarrow::Chapter3::DhanbadPuzzle {

DATA_ASSET(DhanabadLevelData)
COMPONENT_AS(Book, RackBook)
COMPONENT(DhanabadPuzzleHandler, OnClickReset, OnClickSkip)

bool DhanabadPuzzleHandler::SetUp() {
    std::vector<RackEntry> level;
    std::set<std::pair<float, float>> taken; // after a skip. The lists of twin books may begin with the same slot
    for (const BookData& book : dhanabadlevelData->bookDatas) {
        auto free = std::ranges::find_if(book.correctpos, [&](Vec2 slot) { return taken.emplace(slot.x, slot.y).second; });
        int home = free == book.correctpos.end() ? 0 : static_cast<int>(free - book.correctpos.begin());
        level.push_back({static_cast<int>(book.bookType), book.startpos, book.correctpos, home, book.sprite});
    }
    return InitLevel(level, books);
}

} // namespace Quarrow::Chapter3::DhanbadPuzzle
