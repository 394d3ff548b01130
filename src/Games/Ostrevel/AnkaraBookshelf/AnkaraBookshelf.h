#pragma once
// Twenty books of several heights stand out of order. The player taps two, and they slide into each other's places. A book that
// has stood in its own cell after a swap stays counted, wherever it goes later. Solved when twenty are counted.
// "Ankara-BookPuzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::ozc::ankarabookpuzzle {

class AnkaraPuzzleManager;

// Its places are points on the shelf, so that a book of any height stands on them.
class AnkaraPuzzleBook : public Piece<AnkaraPuzzleManager, SwapPiece> {
public:
    int FIELD(_InitID); // its cell at the start, and its own
    int FIELD(_FinalID);
    Ref<SpriteRenderer> FIELD(_SpriteRenderer); // if none is set, its own, or a child's
    Ref<Collider> FIELD(myCollider);

    void SetUp();
    void ShowChosen(Choice choice) override;
    bool IsRight() const override { return place == _FinalID; }
    Vec2 Point() const override { return SwapPiece::Point() - mFootToMiddle; }
    void Put(Vec2 foot) override;
    Routine GlideTo(Vec2 foot, float seconds) override;

private:
    Ref<SpriteRenderer> Picture() const override { return _SpriteRenderer ? _SpriteRenderer : Piece::Picture(); }
    void SetInitState() { SetTouchable(myCollider, true); }
    void DisableCollider() { SetTouchable(myCollider, false); }

    Vec2 mFootToMiddle;
};

class AnkaraPuzzleManager : public Puzzle {
public:
    std::vector<Ref<AnkaraPuzzleBook>> REQUIRED(_AllEntities); // each placed in its start cell
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkip); // a picture of the solved shelf
    Ref<SoundClip> FIELD(_bookSelectionSound);
    Ref<SoundClip> FIELD(_bookSwapSound);

    Event<> OnPuzzleComplete, OnPuzzleSkip, OnPuzzleReset;

    AnkaraPuzzleManager() : Puzzle({.id = "Ankara-BookPuzzle", .resetsWhileBusy = false}) {}

    void ResetPuzzle() { ResetGame(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void CheckForWinningCondtion();

    Swaps mBooks;
    std::set<int64_t> mCorrectBooks; // by their objects' ids
};

} // namespace com::quarrow::ozc::ankarabookpuzzle
