#pragma once
// Columns of stones, each stone with a symbol and a colour. The player taps two, and they trade places. Solved when a swap leaves
// each column in one colour, with the clue's three symbols in order. There is no reset.
// "Melton-Swappuzzle"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/Swaps.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

class SwapPuzzleHandler;

class PuzzlePiece : public Piece<SwapPuzzleHandler, SwapPiece> {
public:
    int FIELD(symId);
    int FIELD(colorId);
    Vec2 FIELD(mScaleValue, {1.1f, 1.1f}); // its scale while it waits for a second one

    void ShowChosen(Choice choice) override;
    Routine GlideTo(Vec2 point, float seconds) override;

private:
    void Shrink();

    TweenTicket mGrowing;
};

// Its pieces are its children, in order.
class Column : public Component {
public:
    std::vector<Ref<PuzzlePiece>> Pieces() const { return Owner()->GetAllBelow<PuzzlePiece>(); }
    std::array<int, 3> currentSequnce() const;
    bool allAreSameColor() const;
};

class SwapPuzzleHandler : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkipPuzzle); // a picture of the solved columns
    std::array<int, 3> FIELD(clue);   // symbol ids
    std::vector<Ref<Column>> FIELD(columns);
    Ref<SoundClip> FIELD(_Swap);
    Ref<SoundClip> FIELD(_StoneSettle);

    SwapPuzzleHandler()
        : Puzzle({.id = "Melton-Swappuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

    void ShowSkipState(bool shown) { ShowSolvedPicture(_PuzzleBase, _OnSkipPuzzle, shown); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowSkipState(true); }

    void UpdateAllColumns();
    void CheckWin();

    Swaps mPieces;
    std::vector<Ref<Column>> mColumnOfPlace;
};

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
