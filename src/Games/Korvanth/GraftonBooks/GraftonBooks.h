#pragma once
// Six loose books and a shelf, whose places open one after another. The player drags a book to the open place. The right one
// stays there and opens the next; a wrong one is marked and comes back. Solved when all are shelved.
// "Grafton-Bookpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Grafton_BookPuzzle {

class BookPuzzleHandler;
class DropPoint;

class DragItem : public Piece<BookPuzzleHandler, Draggable>, public OverlapHandler {
public:
    Ref<SpriteRenderer> FIELD(_SpR); // if none is set, its own
    int FIELD(_OrderId);             // from 0. A book with another number belongs nowhere
    Ref<Sprite> FIELD(smallIcon);    // the book as it stands on the shelf
    int FIELD(mTempSortingOrder, 10);

    void Reset();

private:
    Ref<SpriteRenderer> Picture() const override { return _SpR ? _SpR : Piece::Picture(); }
    void Created() override { BackToStart(); } // remembers the place
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void OnOverlapEnter(const Overlap& overlap) override;
    void OnOverlapLeave(const Overlap& overlap) override;
    void LetGo(bool forced) override;
    void ReturnToOrginalPos();

    std::vector<Ref<DropPoint>> mTouched; // the places that its colliders touch now, the latest last
};

class DropPoint : public Piece<BookPuzzleHandler> {
public:
    Ref<SpriteRenderer> REQUIRED(_EntitySpR);    // shows the book
    Ref<SpriteRenderer> REQUIRED(_HighlightSpR); // shows one of the two marks
    Ref<Sprite> FIELD(correct);
    Ref<Sprite> FIELD(wrong);
    int FIELD(_CorrectEntityOrderId);

    void OnItemDropped(Ref<DragItem> book);
    void ShowBook(bool shown);

private:
    Routine WaitToReset(Ref<DragItem> book);
};

class BookPuzzleHandler : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_SkipPuzzle);                  // the solved picture, which takes its place
    std::vector<Ref<BoxCollider>> REQUIRED(dropPos); // by _CorrectEntityOrderId; a place takes books while it is on
    int FIELD(mTotalItems, 6);
    std::vector<Ref<Object>> FIELD(_BoundsTransforms); // top, right, bottom, left
    Ref<SoundClip> FIELD(_CorrectItem);
    Ref<SoundClip> FIELD(_ItemMoving);
    Ref<SoundClip> FIELD(_ItemReturn);

    BookPuzzleHandler();

    void OnDroppedCorrectItem(int id);

private:
    bool SetUp() override;
    void LayOut() override { mPlacedItems.clear(); }
    void Solved() override { ShowSolvedPicture(_PuzzleBase, _SkipPuzzle, true); }

    std::set<int> mPlacedItems;
};

} // namespace Quarrow::Puzzles::Grafton_BookPuzzle
