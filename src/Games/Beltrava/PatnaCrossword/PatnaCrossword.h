#pragma once
// An empty crossword without clues, and its words. The player drags each word onto a run of cells that it fills, where it has to
// agree with the words that cross it; else it goes back to its place. Solved when every word lies in the grid.
// "Patna-CrosswordPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/DotLevel.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::Puzzles::PatnaCrosswordPuzzle {

class PatnaCrosswordPuzzleManager;

class GridData : public DotLevel {};

struct CrosswordPieceInfo {
    Vec2 FIELD(defaultPosn);
    Vec2 FIELD(solnPosn);
    int FIELD(pieceType);         // an index in pieceTypes
    std::string FIELD(colorText); // the letters
};

class PieceSquare : public Component {
public:
    Ref<Label> REQUIRED(letterDisplay);

    void InitSquare(const std::string& letter) { letterDisplay->_Text = letter; }
};

class CrosswordPiece : public Piece<PatnaCrosswordPuzzleManager, Draggable> {
public:
    Ref<PieceSquare> REQUIRED(pieceSquare);
    Ref<BoxCollider> REQUIRED(boxArea);
    Ref<SpriteRenderer> REQUIRED(wordBG);
    float FIELD(pieceSquareSize, 0.7f);
    float FIELD(xMin, -8.415f); // where it may be dragged
    float FIELD(xMax, 8.415f);
    float FIELD(yMin, -5.4f);
    float FIELD(yMax, 5.4f);

    void InitPiece(const GridData& shape, const std::vector<std::string>& letters, Vec2 place); // once
    void BackHome();
    void SetDefaultLayer() { SetLayer(2); }
    void SetDragLayer() { SetLayer(4); }

    bool IsDropValid() const { return mFirst.has_value(); }
    std::vector<Cell> Cells() const { return CellsFrom(mFirst); } // none while it isn't in the grid
    Cell Step() const { return mIsHorizontal ? Cell{1, 0} : Cell{0, 1}; }
    std::string LetterAt(Cell cell) const; // empty if the word doesn't cover the cell

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;

    void SetLayer(int order);
    // From the middle of the word to that of a letter, or to that of the letter's cell, which may be larger.
    Vec2 ToLetter(int letter, float size) const {
        return Step() * Vec2(size, -size) * (float(letter) - float(mLetters.size() - 1) / 2);
    }
    std::vector<Cell> CellsFrom(std::optional<Cell> first) const;

    std::vector<std::string> mLetters;
    bool mIsHorizontal = false;
    Vec2 mStartPosition;
    std::optional<Cell> mFirst, mFirstBefore; // the cell of its first letter; before the drag
    std::vector<Ref<PieceSquare>> mSquares;
};

class PatnaCrosswordPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(gridSquare); // templates
    Ref<CrosswordPiece> REQUIRED(crosswordPiece);
    Ref<GridData> REQUIRED(gridData);
    std::vector<Ref<GridData>> FIELD(pieceTypes); // one row for a word across, one column for a word down
    std::vector<CrosswordPieceInfo> FIELD(pieceDetails);
    Ref<SoundClip> FIELD(wordDrag);
    Ref<SoundClip> FIELD(validWordDrop);
    Ref<SoundClip> FIELD(invalidWordDrop);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of cells and words. All places are in its units
    float FIELD(squareSize, 0.7f);

    PatnaCrosswordPuzzleManager() : Puzzle({.id = "Patna-CrosswordPuzzle"}) {}

    void PlaySound(const std::string& name); // "drag", "correct" or "wrong"
    const Grid& Squares() const { return mSquares; }
    bool Fits(const CrosswordPiece& word, const std::vector<Cell>& cells, const std::vector<std::string>& letters) const;
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void ShowSolvedColors();

    Grid mSquares;
    std::vector<Ref<CrosswordPiece>> mPieces;
};

} // namespace Quarrow::Puzzles::PatnaCrosswordPuzzle
