#pragma once
// The book rack with four sizes of book. A book may be right in several slots, and says which of them a skip takes.
// "Navimumbai_rack3puzzle"
#include "BookRack.h"

namespace Quarrow::Chapter3::NaviMumbaiPuzzle {

enum class BookType { Small, Medium, MediumLarge, Large };

struct NavimumbaiBookData {
    BookType FIELD(bookType);
    Vec2 FIELD(startpos);
    std::vector<Vec2> FIELD(correctpos);
    Ref<Sprite> FIELD(sprite);
    int FIELD(correctindex);
};

class NavimumbaiLevelData : public DataAsset {
public:
    std::vector<NavimumbaiBookData> FIELD(navimumbaidataBooks);
};

// Without a spriteRenderer, its first child shows its picture.
class NaviMumbaiBook : public RackBook {
    Ref<SpriteRenderer> Picture() const override { return Owner()->Child(0)->Get<SpriteRenderer>(); }
};

class NaviMumbaiPuzzleHandler : public BookRack {
public:
    Ref<NavimumbaiLevelData> REQUIRED(navimumbailevelData);
    std::vector<Ref<Object>> FIELD(navimumbaibooks); // templates, by BookType

    NaviMumbaiPuzzleHandler() : BookRack("Navimumbai_rack3puzzle") {}

private:
    bool SetUp() override;
};

} // namespace Quarrow::Chapter3::NaviMumbaiPuzzle
