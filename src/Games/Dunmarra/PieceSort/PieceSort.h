#pragma once
// Corner pieces and plain ones lie in the wrong slots. The player taps two, and they fly to each other's slots. Solved when each
// slot holds a piece of the type that it wants.
// "DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle"
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle {

enum class PieceType { Box, TopLeft, TopRight, BottomLeft, BottomRight };

class PieceSortPuzzleData : public DataAsset {
public:
    std::vector<int> FIELD(InitialPuzzlePieceOrder); // by slot: the piece that starts there
    int FIELD(OriginalSortingOrder, 10);
};

class PuzzlePiece;

class PieceSlot : public Component {
public:
    PieceType FIELD(CorrectPieceType);

    void AssignCurrentPuzzlePiece(Ref<PuzzlePiece> piece) { mCurrentPiece = piece; }
    bool HasCorrectPuzzlePiece() const;

private:
    Ref<PuzzlePiece> mCurrentPiece;
};

class PuzzlePiece : public PairPiece {
public:
    PieceType FIELD(_PieceType);
    int FIELD(Id); // two of one id change places without a sound
    Ref<Object> FIELD(Highlight);
    Ref<SpriteRenderer> REQUIRED(_SpriteRenderer);

    void ShowChosen(Choice choice) override { SetShown(Highlight, choice == Choice::First); }
    bool CanBePicked() const override { return CurrentPieceSlot != nullptr; } // a spare piece can't be picked
    void AssignCurrentPieceSlot(Ref<PieceSlot> slot);
    Vec2 SlotPosition() const { return CurrentPieceSlot->Owner()->BoardPosition(); }

    Ref<PieceSlot> CurrentPieceSlot;
};

class PieceSortPuzzleManager : public Puzzle {
public:
    std::vector<Ref<PieceSlot>> REQUIRED(PieceSlots);
    std::vector<Ref<PuzzlePiece>> FIELD(PuzzlePieces); // by slot, as they lie when it is solved
    Ref<PieceSortPuzzleData> REQUIRED(_PieceSortPuzzleData);
    float FIELD(SwappingTimePeriod, 0.8f); // seconds
    Ref<SoundClip> FIELD(PieceSwap);

    PieceSortPuzzleManager() : Puzzle({.id = "DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void Put(PuzzlePiece& piece, Ref<PieceSlot> slot);
    Routine Swap(Ref<PuzzlePiece> first, Ref<PuzzlePiece> second);
    void CheckCompletion();

    PairPicker mPicker;
};

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ6_Piece_Sort_Puzzle
