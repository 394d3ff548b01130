/*
 * Fills the shelves from content and judges them by sums. SetUp spawns sections and books row by
 * row, LayOut shelves the books in order of number, and SwapBooks exchanges the two that the
 * picker hands over. A book's section is kept twice, as bookSection and as the parent object:
 * CanBePicked goes by the first and AddsUp by the second, so a book must move through Put, which
 * sets both. After a swap or a skip, ValidateSolution recolours the labels and completes the
 * puzzle if all sums are right.
 */
#include "SeattleBookcase.h"

DATA_ASSET(BookSectionData)
DATA_ASSET(BookData)
COMPONENT(BookcaseSection)
COMPONENT(Book)
COMPONENT(BookManager, ResetPuzzle, SkipGame)

static constexpr Color cAddsUp = {0, 1, 0}, cPlain = {1, 1, 1};

bool BookcaseSection::AddsUp() const {
    int sum = 0;
    for (const Ref<Book>& book : bookHolder->GetAllBelow<Book>(true))
        sum += book->BookValue;
    return sum == SectionInfo.total;
}

void BookcaseSection::ShowSum(bool isRight) {
    bookcaseSectionLabel->_Color = isRight ? cAddsUp : cPlain;
    SetShown(addsUpSign, isRight);
}

void Book::SetUp(const BookData::BookType& type, int number) {
    bookRender->_Sprite = mDefaultSprite = type.defaultBook;
    mSelectedSprite = type.selectedBook;
    BookValue = number;
    bookValueText->_Text = std::to_string(number);
    Owner()->SetName(bookValueText->_Text);
}

void Book::ShowChosen(Choice choice) {
    if (choice != Choice::None)
        Puzzle::PlaySound(bookSelect);
    bookRender->_Sprite = choice == Choice::None ? mDefaultSprite : mSelectedSprite;
}

// The first pick is free. The chosen book itself passes too, since its type equals its own, so a
// second tap on it can unpick it.
bool Book::CanBePicked() const {
    Ref<Book> chosen = Game()->ChosenBook();
    return !chosen || chosen->bookSection->SectionInfo.type == bookSection->SectionInfo.type;
}

void Book::Put(Ref<BookcaseSection> section, Vec2 point) {
    bookSection = section;
    Owner()->SetParent(section->bookHolder, Keep::LocalPlacement);
    bookRect->SetLocalPosition(point);
}

bool BookManager::SetUp() {
    mPicker.SetUp(this, &BookManager::SwapBooks, this, {.again = PairPicker::Again::Unpicks});
    // These checks cover what SpawnSection and InitBooks index by row and section, so they come
    // before either is called.
    for (size_t row = 0; row < bookshelfRows.size(); row++) {
        if (row >= bookRowDict.size() || row >= bookDict->bookTypes.size() ||
            std::ssize(bookRowDict[row]->sectionInfo) < bookshelfRowSectionCount)
            return WrongData("row {} needs a type of book and {} sections", row, bookshelfRowSectionCount);
        mRows.emplace_back();
        for (int index = 0; index < bookshelfRowSectionCount; index++)
            mRows.back().sections.push_back(SpawnSection(row, index));
        InitBooks(mRows.back(), bookDict->bookTypes[row]);
    }
    return true;
}

Ref<BookcaseSection> BookManager::SpawnSection(int row, int index) {
    bool isLarge = index < 2;
    // With the default widths the large sections are at 0 and 3.8, and the small ones at 5.7 + 0.5
    // * 2.95 = 7.175 and 5.7 + 1.5 * 2.95 = 10.125.
    float x =
        isLarge ? bookcaseCoverLargeWidth * index : 1.5f * bookcaseCoverLargeWidth + (index - 1.5f) * bookcaseCoverSmallWidth;
    Ref<BookcaseSection> section = Spawn(bookcaseSectionTemplate, bookshelfRows[row], {x, 0});
    SetPicture(section->bookcaseCoverRender, isLarge ? bookcaseCoverLarge : bookcaseCoverSmall);
    section->SectionInfo = bookRowDict[row]->sectionInfo[index];
    section->bookcaseSectionLabel->_Text = section->SectionInfo.label;
    return section;
}

void BookManager::InitBooks(Row& row, const BookData::BookType& type) {
    for (const Ref<BookcaseSection>& section : row.sections)
        for (int i = 0; i < section->SectionInfo.bookCount; i++) {
            row.books.push_back(Spawn(bookTemplate, section->bookHolder));
            // The book is already in the list here, so numbers start at 1, and they run on through
            // all sections of the row.
            row.books.back()->SetUp(type, row.books.size());
            mPicker.Add(row.books.back());
        }
}

void BookManager::LayOut() {
    mPicker.Clear();
    for (const Row& row : mRows)
        for (int book = 0; const Ref<BookcaseSection>& section : row.sections) {
            section->ShowSum(false);
            // InitBooks has spawned one book for each position, so the running index stays within
            // the row's list.
            for (int position = 0; position < section->SectionInfo.bookCount; position++)
                Shelve(*row.books[book++], section, position);
        }
}

void BookManager::ShowSolved() {
    mPicker.Clear();
    for (const Row& row : mRows)
        for (const Ref<BookcaseSection>& section : row.sections)
            for (int position = 0; int number : section->SectionInfo.CorrectBooks) {
                // A number without a book in this row is passed over, but its position still
                // counts and stays empty.
                if (AreIndexes({number - 1}, row.books.size()))
                    Shelve(*row.books[number - 1], section, position);
                position++;
            }
    ValidateSolution();
}

void BookManager::Shelve(Book& book, Ref<BookcaseSection> section, int position) {
    Vec2 first = section->SectionInfo.bookCount == 4 ? largeBookCaseStartPosition : smallBookCaseStartPosition;
    book.Put(section, first + Vec2(bookWidth * position, 0));
}

Routine BookManager::SwapBooks(Ref<Book> first, Ref<Book> second) {
    co_await Seconds(0.5);
    // Section and point are saved first, because the next Put overwrites both.
    Ref<BookcaseSection> section = first->bookSection;
    Vec2 point = first->bookRect->LocalPosition();
    first->Put(second->bookSection, second->bookRect->LocalPosition());
    second->Put(section, point);
    mPicker.Clear();
    ValidateSolution();
}

void BookManager::ValidateSolution() {
    bool allAddUp = true;
    for (const Row& row : mRows)
        for (const Ref<BookcaseSection>& section : row.sections) {
            // There is no early exit at a wrong sum, since each label has to show the state of its
            // own section.
            section->ShowSum(section->AddsUp());
            allAddUp &= section->AddsUp();
        }
    if (allAddUp)
        Completed();
}
