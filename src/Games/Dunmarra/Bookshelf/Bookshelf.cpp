/*
 * Fills the bookcase, lets two books change places and lights the sections that are complete.
 * SetUp spawns books and glows and hands the books to mBooks, which calls CheckSolution as its
 * judge. Slots are numbered through all sections, so a slot divided by sectionBookCount gives its
 * section.
 */
#include "Bookshelf.h"

namespace com::quarrow::dq::BookshelfPuzzle {

DATA_ASSET(BookData)
COMPONENT(Book)
COMPONENT(BookshelfPuzzleManager)

void Book::ShowChosen(Choice choice) {
    selectedState->SetActive(choice != Choice::None);
    bookRender->_Order = choice == Choice::None ? 2 : 3;
}

BookshelfPuzzleManager::BookshelfPuzzleManager()
    : Puzzle({.id = "DQ_CH2_SC4_PZ10_Book_Shelf_Puzzle", .completion = cButtonsBackLast}) {}

bool BookshelfPuzzleManager::SetUp() {
    // Slots are divided by this number, so 0 mustn't get through.
    if (sectionBookCount < 1)
        return WrongData("sectionBookCount is {}", sectionBookCount);
    for (int slot = 0; const BookInfo& info : bookDict->bookData) {
        Ref<Book> book = Spawn(bookTemplate, puzzleTransform, SlotPlace(slot));
        book->bookRender->_Sprite = info.bookSprite;
        book->ShowChosen(Book::Choice::None);
        // The position in bookData is the slot where the book starts, solnIndex the one where it
        // belongs.
        mBooks.Add(book, slot++, info.solnIndex);
    }
    for (int section = 0; section < sectionCount; section++)
        mGlows.push_back({Spawn(sectionPlateGlowTemplate, puzzleTransform, SectionPlace(section, topPlateYPos, bottomPlateYPos)),
                          Spawn(sectionGlowTemplate, puzzleTransform, SectionPlace(section, topHalfYPos, bottomHalfYPos))});
    return mBooks.SetUp(this, {.picking = {.firstSound = bookSelect, .secondSound = bookSelect},
                               .waitBefore = 0.5f,
                               .waitAfter = 0.2f,
                               .hides = Buttons::Close,
                               .glideSound = bookSwap,
                               .judge = [this] { CheckSolution(); }});
}

void BookshelfPuzzleManager::LayOut() {
    mBooks.LayOut();
    for (const Ref<Object>& glow : mGlows | std::views::join)
        glow->SetActive(false);
}

void BookshelfPuzzleManager::ShowSolved() {
    // The books have to be home first, because the glows are worked out from their places.
    mBooks.PutHome();
    ShowGlows();
}

Vec2 BookshelfPuzzleManager::SectionPlace(int section, float topY, float bottomY) const {
    // Even sections lie on the left, and the first two on top: section 2 is at the bottom left.
    return {section % 2 == 0 ? leftHalfXPos : rightHalfXPos, section < 2 ? topY : bottomY};
}

Vec2 BookshelfPuzzleManager::SlotPlace(int slot) const {
    // Centres the row on its section. With 4 books to a section, slot 6 is the third in section 1:
    // 2 - 1.5 = 0.5 spacings, so x is 3.14 + 0.63 = 3.77 with the default measures.
    float fromMiddle = slot % sectionBookCount - (sectionBookCount - 1) / 2.0f;
    return SectionPlace(slot / sectionBookCount, topHalfYPos, bottomHalfYPos) + Vec2(fromMiddle * bookSpacing, 0);
}

bool BookshelfPuzzleManager::IsComplete(int section) const {
    // Only books whose home is in this section can fail it, so a section that is no book's home
    // counts as complete.
    return std::ranges::all_of(mBooks.Pieces(), [&](const Ref<SwapPiece>& book) {
        return book->home / sectionBookCount != section || book->place == book->home;
    });
}

void BookshelfPuzzleManager::ShowGlows() {
    for (int section = 0; section < sectionCount; section++)
        for (const Ref<Object>& glow : mGlows[section])
            glow->SetActive(IsComplete(section));
}

void BookshelfPuzzleManager::CheckSolution() {
    ShowGlows();
    if (mBooks.AllRight())
        Completed();
}

} // namespace com::quarrow::dq::BookshelfPuzzle
