#pragma once
// The book rack where a book may be right in several slots, and a skip takes the first free one.
// "Dhanbad_rack1puzzle"
#include "BookRack.h"

namespace Quarrow::Chapter3::DhanbadPuzzle {

enum class BookType { Small, Medium, Large };

struct BookData {
    BookType FIELD(bookType);
    Vec2 FIELD(startpos);
    std::vector<Vec2> FIELD(correctpos);
    Ref<Sprite> FIELD(sprite);
};

class DhanabadLevelData : public DataAsset {
public:
    std::vector<BookData> FIELD(bookDatas);
};

class DhanabadPuzzleHandler : public BookRack {
public:
    Ref<DhanabadLevelData> REQUIRED(dhanabadlevelData);
    std::vector<Ref<Object>> FIELD(books); // templates, by BookType

    DhanabadPuzzleHandler() : BookRack("Dhanbad_rack1puzzle") {}

private:
    bool SetUp() override;
};

} // namespace Quarrow::Chapter3::DhanbadPuzzle
