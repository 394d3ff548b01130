/*
 * Whether a piece may be carried is settled at the press and kept in mIsHeld until the release,
 * which drops the piece or sends it back. A recipe book that is out bars both the lift and the
 * drop.
 */
#include "Brewing.h"

namespace Quarrow::KH2::Puzzles {

INTERFACE(BrewingPuzzle)
INTERFACE(RecipeBook)

static constexpr float cLift = 0.3f;

bool BrewingPuzzle::TakesMoves() const {
    Ref<RecipeBook> book = FindOnBoard<RecipeBook>(*Owner());
    return TakesInput() && !(book && book->IsOut());
}

void BrewingPuzzle::CloseRecipes() const {
    if (Ref<RecipeBook> book = FindOnBoard<RecipeBook>(*Owner()))
        book->ExitPopup();
}

void RecipeBook::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        ShowPopup();
}

void BrewingPiece::OnPointerDown(PointerEvent&) {
    mIsHeld = Game()->TakesMoves();
    if (!mIsHeld)
        return;
    PutOn(Place() + Vec2(0, FromBoardUnits(cLift)));
    Lift();
}

void BrewingPiece::OnPointerUp(PointerEvent& event) {
    // The flag is read and cleared in one step, so a release after a refused press does nothing.
    if (!std::exchange(mIsHeld, false))
        return;
    Lower();
    if (event.forced || !Game()->TakesMoves())
        BackToStart();
    else
        Drop();
}

bool BrewingPiece::Reaches(Ref<Object> tip, Ref<Object> bowl, float reach) const {
    return Distance(tip->BoardPosition(), bowl->BoardPosition()) < reach;
}

} // namespace Quarrow::KH2::Puzzles
