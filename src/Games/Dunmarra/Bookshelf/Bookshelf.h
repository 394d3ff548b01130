#pragma once
// A bookcase of four sections. The player taps two books, and they change places; a section lights up when each of its books
// stands in its own slot. Solved when all are lit.
// "DQ_CH2_SC4_PZ10_Book_Shelf_Puzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::dq::BookshelfPuzzle {

struct BookInfo {
    Ref<Sprite> FIELD(bookSprite);
    int FIELD(solnIndex); // the slot where it belongs
};

class BookData : public DataAsset {
public:
    std::vector<BookInfo> FIELD(bookData); // the books in the slots where they start: section by section, from the left
};

class Book : public SwapPiece {
public:
    Ref<Object> REQUIRED(selectedState);
    Ref<SpriteRenderer> REQUIRED(bookRender);

    void ShowChosen(Choice choice) override;
};

class BookshelfPuzzleManager : public Puzzle {
public:
    Ref<Book> REQUIRED(bookTemplate);
    Ref<Object> REQUIRED(sectionPlateGlowTemplate);
    Ref<Object> REQUIRED(sectionGlowTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of books and glows; the places below are in its units
    Ref<BookData> REQUIRED(bookDict);
    Ref<SoundClip> FIELD(bookSelect);
    Ref<SoundClip> FIELD(bookSwap);
    float FIELD(leftHalfXPos, -3.39f);
    float FIELD(rightHalfXPos, 3.14f);
    float FIELD(topHalfYPos, 1.44f);
    float FIELD(bottomHalfYPos, -3.1f);
    float FIELD(topPlateYPos, 3.66f);
    float FIELD(bottomPlateYPos, -0.82f);
    float FIELD(bookSpacing, 1.26f);
    int FIELD(sectionCount, 4);
    int FIELD(sectionBookCount, 4);

    BookshelfPuzzleManager();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Vec2 SectionPlace(int section, float topY, float bottomY) const;
    Vec2 SlotPlace(int slot) const;

    bool IsComplete(int section) const;
    void ShowGlows();
    void CheckSolution();

    Swaps mBooks;
    std::vector<std::array<Ref<Object>, 2>> mGlows; // by section
};

} // namespace com::quarrow::dq::BookshelfPuzzle
