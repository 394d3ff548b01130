/*
 * SetUp builds the grid and spawns one word for each entry of pieceDetails, in the same order. A
 * drag runs through Grip, Limit and LetGo, which asks Fits whether the word may lie where it was
 * dropped. The state they share is mFirst, the cell of a word's first letter: it is empty outside
 * the grid and during a drag. As LetGo keeps only cells that Fits accepts, the puzzle is solved
 * once every word has one.
 */
#include "PatnaCrossword.h"

#include "Games/Mechanics/Letters.h"

namespace Quarrow::Puzzles::PatnaCrosswordPuzzle {

DATA_ASSET(GridData)
COMPONENT(PieceSquare)
COMPONENT(CrosswordPiece)
COMPONENT(PatnaCrosswordPuzzleManager, PlaySound)

// ---- A word ----

void CrosswordPiece::InitPiece(const GridData& shape, const std::vector<std::string>& letters, Vec2 place) {
    // The letters and the direction are set first, because ToLetter reads both when the squares
    // are placed below.
    mLetters = letters;
    mIsHorizontal = shape.rows < shape.columns;
    mStartPosition = place;
    Vec2 size = Vec2(shape.columns, shape.rows) * pieceSquareSize;
    wordBG->_Size = size;
    wordBG->Owner()->SetScale(1);
    boxArea->SetSize(size);
    for (int i = 0; const std::string& letter : letters) {
        // Offsets count from the middle of the word. Of five letters at 0.7 across, the first is
        // at x = -1.4 and the last at 1.4. In a word down, the first is at y = 1.4.
        mSquares.push_back(Spawn(pieceSquare, Owner(), ToLetter(i++, pieceSquareSize)));
        mSquares.back()->InitSquare(letter);
    }
}

void CrosswordPiece::BackHome() {
    mFirst.reset();
    PutOn(mStartPosition);
    SetDefaultLayer();
}

// Letters lie one above their background. A lying word uses 2 and 3, a dragged one 4 and 5, so it
// covers the others whole.
void CrosswordPiece::SetLayer(int order) {
    wordBG->_Order = order;
    for (const Ref<PieceSquare>& square : mSquares)
        square->letterDisplay->_Order = order + 1;
}

std::vector<Cell> CrosswordPiece::CellsFrom(std::optional<Cell> first) const {
    std::vector<Cell> cells;
    for (int i = 0; first && i < std::ssize(mLetters); i++)
        cells.push_back(*first + Step() * i);
    return cells;
}

std::string CrosswordPiece::LetterAt(Cell cell) const {
    std::vector<Cell> cells = Cells();
    auto found = std::ranges::find(cells, cell);
    return found == cells.end() ? "" : mLetters[found - cells.begin()];
}

bool CrosswordPiece::Grip() {
    if (!Game()->TakesInput())
        return false;
    // The word leaves the grid while it is dragged. Otherwise Fits would meet it among mPieces and
    // refuse to put it back on its own run.
    mFirstBefore = std::exchange(mFirst, std::nullopt);
    SetDragLayer();
    Game()->PlaySound("drag");
    return true;
}

Vec2 CrosswordPiece::Limit(Vec2 place) const {
    // The place is the word's middle, so half its size is kept from each edge. A word of five
    // letters across is 3.5 wide, and its middle stays between x = -6.665 and 6.665.
    Vec2 half = wordBG->_Size / 2;
    return Clamped(place, {Vec2(xMin, yMin) + half, Vec2(xMax, yMax) - half});
}

void CrosswordPiece::LetGo(bool forced) {
    SetDefaultLayer();
    if (forced) {
        mFirst = mFirstBefore;
        return;
    }
    // The cell is looked up under the first letter's place, using the grid's square size. The same
    // offset is taken off again below to get the middle of the snapped word.
    const Vec2 toFirst = ToLetter(0, Game()->squareSize);
    Cell first = Game()->Squares().CellAt(Place() + toFirst);
    if (!Game()->Fits(*this, CellsFrom(first), mLetters)) {
        BackHome();
        Game()->PlaySound("wrong");
        return;
    }
    mFirst = first;
    PutOn(Game()->Squares().PlaceOf(first) - toFirst);
    Game()->PlaySound("correct");
    Game()->ValidateSolution();
}

// ---- The crossword ----

bool PatnaCrosswordPuzzleManager::SetUp() {
    Vec2 corner = {0.7f - squareSize * float(gridData->columns) / 2, squareSize * float(gridData->rows) / 2 - 0.05f};
    // The negative height makes rows count downward, as Step and ToLetter expect for a word down.
    mSquares = Grid::FromCorner(gridData->columns, gridData->rows, {squareSize, -squareSize}, corner);
    for (Cell cell : gridData->Dots())
        Spawn(gridSquare, puzzleTransform, mSquares.PlaceOf(cell));
    for (const CrosswordPieceInfo& word : pieceDetails) {
        std::vector<std::string> letters = LettersOf(word.colorText);
        // The index is tested first, since the second condition already uses it. Surplus letters
        // are no error: they are cut off below, so that the letters match the cells one to one.
        if (!AreIndexes({word.pieceType}, pieceTypes.size()) ||
            std::ssize(letters) < pieceTypes[word.pieceType]->Places().Count())
            return WrongData("the word {} needs one of the pieceTypes, and a letter for each of its cells", word.colorText);
        letters.resize(pieceTypes[word.pieceType]->Places().Count());
        mPieces.push_back(Spawn(crosswordPiece, puzzleTransform));
        mPieces.back()->InitPiece(*pieceTypes[word.pieceType], letters, word.defaultPosn);
    }
    return true;
}

void PatnaCrosswordPuzzleManager::PlaySound(const std::string& name) {
    if (name == "drag")
        Puzzle::PlaySound(wordDrag);
    else if (name == "correct")
        Puzzle::PlaySound(validWordDrop);
    else if (name == "wrong")
        Puzzle::PlaySound(invalidWordDrop);
}

void PatnaCrosswordPuzzleManager::LayOut() {
    for (const Ref<CrosswordPiece>& word : mPieces) {
        word->BackHome();
        word->wordBG->_Color = Color{};
    }
}

// Whether the word may lie on these cells. They have to be a whole run without another word, and agree with the words that cross.
bool PatnaCrosswordPuzzleManager::Fits(const CrosswordPiece& word, const std::vector<Cell>& cells,
                                       const std::vector<std::string>& letters) const {
    auto isCell = [this](Cell cell) { return mSquares.Contains(cell) && gridData->HasDot(cell); };
    // The squares just before and after the word must not exist. In a run of columns 2 to 6, a
    // word of four letters from column 2 is refused because column 6 is still a square. The list
    // of cells must not be empty here.
    if (!std::ranges::all_of(cells, isCell) || isCell(cells.front() - word.Step()) || isCell(cells.back() + word.Step()))
        return false;
    // Lying words fill whole runs, so two of the same direction share all their cells or none, and
    // comparing the lists is enough. A word outside the grid has no cells and gives no letters, so
    // it never objects.
    return std::ranges::all_of(mPieces, [&](const Ref<CrosswordPiece>& other) {
        if (other->Step() == word.Step())
            return other->Cells() != cells;
        for (size_t i = 0; i < cells.size(); i++)
            if (std::string letter = other->LetterAt(cells[i]); !letter.empty() && letter != letters[i])
                return false;
        return true;
    });
}

void PatnaCrosswordPuzzleManager::ValidateSolution() {
    if (!std::ranges::all_of(mPieces, &CrosswordPiece::IsDropValid))
        return;
    ShowSolvedColors();
    Completed();
}

void PatnaCrosswordPuzzleManager::ShowSolved() {
    // Relies on mPieces and pieceDetails having the same order.
    for (size_t i = 0; i < mPieces.size(); i++)
        mPieces[i]->PutOn(pieceDetails[i].solnPosn);
    ShowSolvedColors();
}

void PatnaCrosswordPuzzleManager::ShowSolvedColors() {
    static const std::map<size_t, Color> cColors = {
        {0, {0.586f, 0.293f, 0}}, {1, {0, 1, 0}}, {3, {1, 0.92156863f, 0.015686275f}}, {8, {0.5f, 0, 0.5f}}};
    for (auto [index, color] : cColors)
        if (index < mPieces.size()) {
            mPieces[index]->wordBG->_Color = color;
            // Raises the coloured words above the ones that cross them, so that their colour isn't
            // covered at the shared cells. BackHome lowers them again.
            mPieces[index]->SetDragLayer();
        }
}

} // namespace Quarrow::Puzzles::PatnaCrosswordPuzzle
