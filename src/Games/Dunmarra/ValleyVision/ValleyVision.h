#pragma once
// A picture in pieces. A swipe shifts a piece's row or column by one slot, and the piece that leaves comes in at the other end.
// A piece in its own slot is highlighted. Solved when all are.
// "DQ_CH7_SC3_PZ4_Vision_Puzzle"
#include "Chapter/Utilities/Swipe.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle {

class VisionPuzzleManager;

struct GridPos {
    int FIELD(Row, 0); // downwards
    int FIELD(Column, 0);
};

class PuzzleSlot : public Component {
public:
    int FIELD(Id, 0);
    GridPos FIELD(_GridPos);
};

class PuzzlePiece : public Piece<VisionPuzzleManager>, public BeginDragHandler, public EndDragHandler {
public:
    int FIELD(Id, 0); // the id of the slot where it belongs
    Ref<Object> FIELD(Highlight);

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
};

// Slides out in place of the piece that comes in at the other end.
class PuzzlePieceDuplicate : public Component {
public:
    int FIELD(id, 0); // the id of that piece
};

class VisionPuzzleData : public DataAsset {
public:
    std::vector<int> FIELD(InitialPuzzlePieceOrder); // for each slot, the index of its first piece
};

class VisionPuzzleManager : public Puzzle {
public:
    std::vector<Ref<PuzzleSlot>> REQUIRED(PuzzleSlots);
    std::vector<Ref<PuzzlePiece>> FIELD(PuzzlePieces); // the pieces in the order of their slots
    std::vector<Ref<PuzzlePieceDuplicate>> FIELD(PuzzlePieceDuplicates);
    Ref<Object> REQUIRED(PuzzlePieceParent);
    Ref<Object> FIELD(PuzzlePieceDupicateParent);
    Ref<Object> REQUIRED(TweenTarget); // carries the line that moves
    Ref<VisionPuzzleData> REQUIRED(_VisionPuzzleData);
    Ref<SoundClip> FIELD(BlockShiftClip);
    Ref<MiniGameView> FIELD(_MiniGameView);

    VisionPuzzleManager() : Puzzle({.id = "DQ_CH7_SC3_PZ4_Vision_Puzzle"}) {}

    Routine MoveThePieces(Ref<PuzzlePiece> selected, SwipeDirection direction);

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { CheckForCompletion(); }
    void ShowSolved() override;

    std::vector<int> LineThrough(int slot, Vec2 way) const; // the slots of its row or column, in the direction of a swipe
    void WrapRound(int slot, Vec2 way);
    void OnTweenComplete();
    void PutPieces() const;

    bool HasCorrectPuzzlePiece(int slot) const { return mPieces[slot]->Id == PuzzleSlots[slot]->Id; }
    void CheckForCompletion();

    std::vector<Ref<PuzzlePiece>> mPieces; // by slot
};

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle
