/*
 * The swapping itself is left to mBooks, which gets the books with their start cells and calls
 * back to have the shelf judged. The books translate between the foot points used for places and
 * the middles of their pictures. The board gathers the ids of books found right, and its events
 * switch their colliders on and off.
 */
#include "AnkaraBookshelf.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace com::quarrow::ozc::ankarabookpuzzle {

COMPONENT(AnkaraPuzzleBook)
COMPONENT(AnkaraPuzzleManager, ResetPuzzle)

static constexpr size_t cBooksToWin = 20;

void AnkaraPuzzleBook::SetUp() {
    Game()->OnPuzzleReset.Listen(this, &AnkaraPuzzleBook::SetInitState);
    Game()->OnPuzzleSkip.Listen(this, &AnkaraPuzzleBook::DisableCollider);
    Game()->OnPuzzleComplete.Listen(this, &AnkaraPuzzleBook::DisableCollider);
    // Half the picture's height in the parent's units: a height of 3 under a parent scaled by 2
    // gives 0.75. Point() subtracts it and Put() adds it, so it is set before the book joins
    // mBooks.
    mFootToMiddle.y = Ratio(Picture()->WorldBounds().Size().y, Owner()->Parent()->WorldScale().y) / 2;
}

void AnkaraPuzzleBook::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    Owner()->SetScale(choice == Choice::None ? 1 : 1.1f);
}

void AnkaraPuzzleBook::Put(Vec2 foot) {
    SwapPiece::Put(foot + mFootToMiddle);
    Picture()->_Order = 11;
}

Routine AnkaraPuzzleBook::GlideTo(Vec2 foot, float seconds) {
    // A gliding book passes in front of the resting ones, which have 11.
    Picture()->_Order = 12;
    return SwapPiece::GlideTo(foot + mFootToMiddle, seconds);
}

bool AnkaraPuzzleManager::SetUp() {
    if (_AllEntities.size() < cBooksToWin)
        return WrongData("_AllEntities needs {} books", cBooksToWin);
    for (const Ref<AnkaraPuzzleBook>& book : _AllEntities) {
        book->SetUp();
        mBooks.Add(book, book->_InitID);
    }
    return mBooks.SetUp(this, {.picking = {.firstSound = _bookSelectionSound}, .glideSound = _bookSwapSound, .judge = [this] {
                                   CheckForWinningCondtion();
                               }});
}

void AnkaraPuzzleManager::LayOut() {
    mCorrectBooks.clear();
    mBooks.LayOut();
    OnPuzzleReset.Raise();
}

void AnkaraPuzzleManager::ShowSolved() {
    OnPuzzleSkip.Raise();
    ShowSolvedPicture(_PuzzleBase, _OnSkip, true);
}

void AnkaraPuzzleManager::CheckForWinningCondtion() {
    // The set takes an id once, however often its book is found right.
    for (const Ref<AnkaraPuzzleBook>& book : _AllEntities)
        if (book->IsRight())
            mCorrectBooks.insert(book->Owner()->Id());
    if (mCorrectBooks.size() < cBooksToWin)
        return;
    OnPuzzleComplete.Raise();
    Completed();
}

} // namespace com::quarrow::ozc::ankarabookpuzzle
