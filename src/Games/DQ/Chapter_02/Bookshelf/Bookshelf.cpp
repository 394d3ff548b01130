/*
 * Fills the shelf with books from a data asset and lets the player exchange them two by two. The
 * first tap remembers a book, the second starts a swap, and after each swap every section is
 * checked and its glows set. A slot number is the common key: it gives a book's section, its place
 * on the board and whether it stands right. Completion follows when all sections are lit.
 */
#include "Bookshelf.h"

namespace com::quarrow::dq::BookshelfPuzzle {

DATA_ASSET(BookData)
COMPONENT(Book)
COMPONENT(BookshelfPuzzleManager)

void Book::OnPointerClick(PointerEvent&) { Game()->Choose(this); }

void Book::ShowChosen(bool chosen) {
    selectedState->SetActive(chosen);
    // Both books of a swap keep the higher order on their way, since Put unchooses them only on
    // arrival.
    bookRender->_Order = chosen ? 3 : 2;
}

BookshelfPuzzleManager::BookshelfPuzzleManager()
    : Puzzle({.id = "DQ_CH2_SC4_PZ10_Book_Shelf_Puzzle",
              .completion = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsBack}}) {}

bool BookshelfPuzzleManager::SetUp() {
    // The lower bound of 0 keeps the range valid if a count in the data is negative. Each slot
    // must then occur exactly once as a solnIndex; a gap or a duplicate is refused.
    auto slots = std::views::iota(0, std::max(sectionCount * sectionBookCount, 0));
    if (!std::ranges::is_permutation(bookDict->bookData | std::views::transform(&BookInfo::solnIndex), slots))
        return WrongData("bookDict needs one book for each of the {} slots", slots.size());

    for (const BookInfo& info : bookDict->bookData) {
        Ref<Book> book = mBooks.emplace_back(Spawn(bookTemplate, puzzleTransform));
        book->bookRender->_Sprite = info.bookSprite;
        book->solnIndex = info.solnIndex;
    }
    for (int section = 0; section < sectionCount; section++)
        mGlows.push_back({Spawn(sectionPlateGlowTemplate, puzzleTransform, SectionPlace(section, topPlateYPos, bottomPlateYPos)),
                          Spawn(sectionGlowTemplate, puzzleTransform, SectionPlace(section, topHalfYPos, bottomHalfYPos))});
    return true;
}

void BookshelfPuzzleManager::LayOut() {
    mChosen = nullptr;
    // The books start in the order of bookDict, whatever their solution.
    for (int slot = 0; const Ref<Book>& book : mBooks)
        Put(*book, slot++);
    for (const Ref<Object>& glow : mGlows | std::views::join)
        glow->SetActive(false);
}

void BookshelfPuzzleManager::ShowSolved() {
    for (const Ref<Book>& book : mBooks)
        Put(*book, book->solnIndex);
    // Lights the glows and, as every book now stands right, also calls Completed.
    CheckSolution();
}

void BookshelfPuzzleManager::Choose(Ref<Book> book) {
    // A second tap on the chosen book leaves it chosen; without this test it would be swapped with
    // itself.
    if (!TakesInput() || book == mChosen)
        return;
    PlaySound(bookSelect);
    book->ShowChosen(true);
    // The exchange empties mChosen before the swap starts, so the next accepted tap begins a new
    // pair.
    if (mChosen)
        Schedule(Swap(std::exchange(mChosen, nullptr), book));
    else
        mChosen = book;
}

Routine BookshelfPuzzleManager::Swap(Ref<Book> first, Ref<Book> second) {
    Lock busy = Busy(), noClose = Hide(Buttons::Close);
    // Both slots are read before anything moves, because Put overwrites bookIndex.
    int from = first->bookIndex, to = second->bookIndex;
    co_await Seconds(0.5);
    PlaySound(bookSwap);
    // Only the second move is awaited; both start together and take 1 s.
    Play(LocalMoveTo(first->Owner(), SlotPlace(to), 1));
    co_await Play(LocalMoveTo(second->Owner(), SlotPlace(from), 1));
    Put(*first, to);
    Put(*second, from);
    co_await Seconds(0.2);
    CheckSolution();
}

void BookshelfPuzzleManager::Put(Book& book, int slot) {
    book.bookIndex = slot;
    book.Owner()->SetLocalPosition(SlotPlace(slot));
    book.ShowChosen(false);
}

Vec2 BookshelfPuzzleManager::SectionPlace(int section, float topY, float bottomY) const {
    // Sections 0 and 1 are the top left and right, 2 and 3 the bottom left and right.
    return {section % 2 == 0 ? leftHalfXPos : rightHalfXPos, section < 2 ? topY : bottomY};
}

Vec2 BookshelfPuzzleManager::SlotPlace(int slot) const {
    // With 5 books a section, slot 5 lies -2 spacings from the middle of section 1 and slot 7
    // exactly on it. With 4, the offsets run from -1.5 to 1.5, which is why the division is by a
    // float.
    float fromMiddle = slot % sectionBookCount - (sectionBookCount - 1) / 2.0f;
    return SectionPlace(slot / sectionBookCount, topHalfYPos, bottomHalfYPos) + Vec2(fromMiddle * bookSpacing, 0);
}

bool BookshelfPuzzleManager::IsComplete(int section) const {
    return std::ranges::all_of(mBooks, [&](const Ref<Book>& book) {
        // Books that belong to other sections pass, so only this section's own can fail it.
        return book->solnIndex / sectionBookCount != section || book->bookIndex == book->solnIndex;
    });
}

void BookshelfPuzzleManager::CheckSolution() {
    bool allLit = true;
    // The loop doesn't stop at the first dark section: each glow must be set, also to put out one
    // whose book was just taken away.
    for (int section = 0; section < sectionCount; section++) {
        bool lit = IsComplete(section);
        allLit &= lit;
        for (const Ref<Object>& glow : mGlows[section])
            glow->SetActive(lit);
    }
    if (allLit)
        Completed();
}

} // namespace com::quarrow::dq::BookshelfPuzzle
