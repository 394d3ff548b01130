#pragma once
// The book rack where each book has one slot of its own.
// "Amristar_rack2_puzzle"
#include "BookRack.h"

namespace Quarrow::Chapter3::AmristarPuzzle {

enum class BookType { Small, Medium, Large };

struct AmristarBookData {
    BookType FIELD(bookType);
    Vec2 FIELD(startpos);
    Vec2 FIELD(correctpos);
    Ref<Sprite> FIELD(sprite);
};

class AmristarLevelData : public DataAsset {
public:
    std::vector<AmristarBookData> FIELD(amristarBookDatas);
};

class AmristarPuzzleHandler : public BookRack {
public:
    Ref<AmristarLevelData> REQUIRED(amristarlevelData);
    std::vector<Ref<Object>> FIELD(amristarBooks); // templates, by BookType

    AmristarPuzzleHandler() : BookRack("Amristar_rack2_puzzle") {}

private:
    bool SetUp() override;
};

} // namespace Quarrow::Chapter3::AmristarPuzzle
