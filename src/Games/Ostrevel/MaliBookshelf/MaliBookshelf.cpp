/*
 * Flips books on a shelf and judges the pulled ones after each tap. A book changes its own state
 * and then has the manager look at the whole shelf through mBooks: a wrong book starts the delayed
 * push-back, and seven right ones complete the puzzle.
 */
#include "MaliBookshelf.h"

#include <cctype>

namespace com::quarrow::ozc::malibookshelfpuzzle {

DATA_ASSET(MaliPuzzleDatabase)
COMPONENT(MaliPuzzleBook)
COMPONENT(MaliPuzzleManager, SkipPuzzle)

constexpr int cBooksToPull = 7;

void MaliPuzzleBook::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Flip();
    Game()->PlayBookSound(IsOn());
    Game()->CheckForWinningCondtion();
}

void MaliPuzzleBook::ShowState() {
    // The colour Red with Hearts gives red_hearts, or red_hearts_pulled once the book is out.
    std::string key = fmt::format("{}_{}{}", _BookType._ColorName, EnumName(_BookType._BookSymbol), IsOn() ? "_pulled" : "");
    std::ranges::transform(key, key.begin(), [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    SetPicture(Picture(), GetSpriteFromList(Game()->_PuzzleDatabase, &MaliPuzzleDatabase::_MaliSpriteData, key));
}

bool MaliPuzzleManager::SetUp() {
    for (const Ref<MaliPuzzleBook>& book : Owner()->GetAllBelow<MaliPuzzleBook>(true))
        mBooks.Add(book, book->_IsCorrectBook);
    // With fewer right books, the count that wins could not be reached.
    return mBooks.CountRight() >= cBooksToPull || WrongData("it needs {} books with _IsCorrectBook", cBooksToPull);
}

void MaliPuzzleManager::LayOut() {
    mBooks.Clear();
    SetBookCollider(true);
}

void MaliPuzzleManager::SkipPuzzle() {
    mBooks.ShowSolution();
    SetBookCollider(false);
}

void MaliPuzzleManager::SetBookCollider(bool enabled) {
    for (const Ref<MaliPuzzleBook>& book : Owner()->GetAllBelow<MaliPuzzleBook>(true))
        SetTouchable(book->mycollider, enabled);
}

void MaliPuzzleManager::CheckForWinningCondtion() {
    // Wrong books are ruled out first, so the count below is of right books only.
    if (mBooks.HasWrongOn())
        Schedule(PushAllBack());
    else if (mBooks.CountOn() == cBooksToPull)
        Completed();
}

Routine MaliPuzzleManager::PushAllBack() {
    Lock busy = Busy();
    // LayOut switches the colliders on again after the wait.
    SetBookCollider(false);
    co_await Seconds(1);
    PlayBookSound(false);
    LayOut();
}

} // namespace com::quarrow::ozc::malibookshelfpuzzle
