/*
 * Lets books be dragged to places on a shelf and checks them one by one. A book keeps the places
 * it touches in mTouched; when let go, it switches itself off and hands itself to the latest,
 * which shows the small icon in its stead. A right book is reported to the handler, which shuts
 * that place and opens the next. A wrong one stays marked for half a second under a lock and is
 * then put back.
 */
#include "GraftonBooks.h"

namespace Quarrow::Puzzles::Grafton_BookPuzzle {

COMPONENT(DragItem)
COMPONENT(DropPoint)
COMPONENT(BookPuzzleHandler)

// ---- A book ----

void DragItem::Reset() {
    BackToStart();
    Owner()->SetActive(true);
}

bool DragItem::Grip() {
    if (IsGliding() || !Game()->TakesInput())
        return false;
    Puzzle::PlaySound(Game()->_ItemMoving);
    RaiseOrder(Picture(), mTempSortingOrder);
    return true;
}

Vec2 DragItem::Limit(Vec2 place) const { return Clamped(place, AreaBetween(Game()->_BoundsTransforms)); }

void DragItem::OnOverlapEnter(const Overlap& overlap) {
    // A place is listed once for each overlap reported, so it may be in the list more than once.
    if (Ref<DropPoint> place = PieceOf(*overlap.other)->Get<DropPoint>())
        mTouched.push_back(place);
}

void DragItem::OnOverlapLeave(const Overlap& overlap) {
    // With no other collider the place is null, which is never in the list, so nothing is erased.
    Ref<DropPoint> place = overlap.other ? PieceOf(*overlap.other)->Get<DropPoint>() : nullptr;
    if (auto left = std::ranges::find(mTouched, place); left != mTouched.end()) // another collider may still touch it
        mTouched.erase(left);
}

void DragItem::LetGo(bool forced) {
    if (forced)
        return;
    RestoreOrder();
    if (mTouched.empty())
        return ReturnToOrginalPos();
    Ref<DropPoint> place = mTouched.back();
    Owner()->SetActive(false);
    place->OnItemDropped(this);
}

void DragItem::ReturnToOrginalPos() {
    Puzzle::PlaySound(Game()->_ItemReturn);
    GlideTo(StartPlace(), 0.3f);
}

// ---- A place ----

void DropPoint::OnItemDropped(Ref<DragItem> book) {
    bool isRight = book->_OrderId == _CorrectEntityOrderId;
    _EntitySpR->_Sprite = book->smallIcon;
    _HighlightSpR->_Sprite = isRight ? correct : wrong;
    ShowBook(true);
    // The place runs the wait, as the book is switched off until Reset.
    if (isRight)
        Game()->OnDroppedCorrectItem(book->_OrderId);
    else
        Schedule(WaitToReset(book));
}

Routine DropPoint::WaitToReset(Ref<DragItem> book) {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.5);
    book->Reset();
    Puzzle::PlaySound(Game()->_ItemReturn);
    ShowBook(false);
}

void DropPoint::ShowBook(bool shown) {
    _EntitySpR->SetEnabled(shown);
    _HighlightSpR->SetEnabled(shown);
}

// ---- The shelf ----

BookPuzzleHandler::BookPuzzleHandler()
    : Puzzle({.id = "Grafton-Bookpuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

bool BookPuzzleHandler::SetUp() {
    // Ensures an entry in dropPos for every id from 0 to mTotalItems - 1.
    return std::ssize(dropPos) >= mTotalItems || WrongData("dropPos needs {} colliders", mTotalItems);
}

void BookPuzzleHandler::OnDroppedCorrectItem(int id) {
    // A number that is already shelved is not counted or sounded again.
    if (!mPlacedItems.insert(id).second)
        return;
    SetTouchable(EntryOf(dropPos, id), false);
    // Book 2 shuts place 2 and opens 3. With six books, book 5 opens none, since 5 + 1 is not
    // below 6.
    if (id + 1 < mTotalItems)
        SetTouchable(EntryOf(dropPos, id + 1), true);
    PlaySound(_CorrectItem);
    if (std::ssize(mPlacedItems) == mTotalItems)
        Completed();
}

} // namespace Quarrow::Puzzles::Grafton_BookPuzzle
