#pragma once
// A bookcase of numbered books, in sections that each want a total. The player taps two books in sections of one type, and they
// change places; a section's label is green while its books add up. Solved when all do.
// "Seattle-bookpuzzle"
#include "Games/Mechanics/PairPicker.h"

// One row of the bookcase.
class BookSectionData : public DataAsset {
public:
    struct BookSectionInfo {
        int FIELD(type); // books go only between sections of one type
        int FIELD(total);
        std::string FIELD(label);
        int FIELD(bookCount);
        std::vector<int> FIELD(CorrectBooks); // the numbers that a skip puts here
    };
    std::vector<BookSectionInfo> FIELD(sectionInfo); // from the left
};

class BookData : public DataAsset {
public:
    struct BookType {
        Ref<Sprite> FIELD(defaultBook);
        Ref<Sprite> FIELD(selectedBook);
    };
    std::vector<BookType> FIELD(bookTypes); // by row
};

class BookcaseSection : public Component {
public:
    Ref<SpriteRenderer> FIELD(bookcaseCoverRender);
    Ref<Label> REQUIRED(bookcaseSectionLabel);
    Ref<Object> REQUIRED(bookHolder); // its books are the children
    Ref<Object> FIELD(addsUpSign);    // shown while its books add up

    bool AddsUp() const;
    void ShowSum(bool isRight);

    BookSectionData::BookSectionInfo SectionInfo;
};

class BookManager;

class Book : public Piece<BookManager, PairPiece> {
public:
    Ref<Object> REQUIRED(bookRect); // what is moved
    Ref<SpriteRenderer> REQUIRED(bookRender);
    Ref<Label> REQUIRED(bookValueText);
    Ref<SoundClip> FIELD(bookSelect);

    void SetUp(const BookData::BookType& type, int number);
    void ShowChosen(Choice choice) override;
    bool CanBePicked() const override;
    void Put(Ref<BookcaseSection> section, Vec2 point);

    int BookValue = 0;
    Ref<BookcaseSection> bookSection;

private:
    Ref<Sprite> mDefaultSprite, mSelectedSprite;
};

class BookManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(bookshelfRows);
    std::vector<Ref<BookSectionData>> REQUIRED(bookRowDict); // by row
    Ref<BookData> REQUIRED(bookDict);
    Ref<BookcaseSection> REQUIRED(bookcaseSectionTemplate);
    Ref<Book> REQUIRED(bookTemplate);
    Ref<Sprite> FIELD(bookcaseCoverLarge); // the cover of a row's first two sections
    Ref<Sprite> FIELD(bookcaseCoverSmall);
    Vec2 FIELD(largeBookCaseStartPosition); // where the first book stands in a section of four
    Vec2 FIELD(smallBookCaseStartPosition); // where the first book stands in any other section
    int FIELD(bookshelfRowSectionCount, 4);
    float FIELD(bookcaseCoverLargeWidth, 3.8f);
    float FIELD(bookcaseCoverSmallWidth, 2.95f);
    float FIELD(bookWidth, 0.97f);

    BookManager() : Puzzle({.id = "Seattle-bookpuzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void SkipGame() { Skip(); }
    Ref<Book> ChosenBook() const { return mPicker.First().As<Book>(); }

private:
    struct Row {
        std::vector<Ref<BookcaseSection>> sections;
        std::vector<Ref<Book>> books; // by number, which counts from 1
    };

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Ref<BookcaseSection> SpawnSection(int row, int index);
    void InitBooks(Row& row, const BookData::BookType& type);
    void Shelve(Book& book, Ref<BookcaseSection> section, int position);
    Routine SwapBooks(Ref<Book> first, Ref<Book> second);
    void ValidateSolution();

    PairPicker mPicker;
    std::vector<Row> mRows;
};
