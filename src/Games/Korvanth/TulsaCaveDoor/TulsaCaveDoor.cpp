/*
 * Lets the player drag pieces of several cells onto the free cells of a door. Grip lifts a piece
 * off its cells, and LetGo decides where it ends: at its start, back where it was taken, or on new
 * cells. Only the last of these asks the manager whether a piece is still missing. The cells that
 * a piece holds are kept in its Footprint, which is also what IsMissing reads.
 */
#include "TulsaCaveDoor.h"

namespace com::quarrow::ozc::TulsaJigsawPuzzle {

COMPONENT(GridItem)
COMPONENT(BlockCellItem)
COMPONENT(JigsawBlockItem)
COMPONENT(TulsaJigsawPuzzleManager, PlayBlockSelectSound, PlayBlockPlacedSound, PlayBlockResetSound)

// ---- A piece ----

void JigsawBlockItem::Reset() {
    // The cells are given up along with the place. A piece that kept them would still count as
    // lying on the grid.
    mCells.Leave();
    BackToStart();
}

bool JigsawBlockItem::Grip() {
    if (!Game()->TakesInput())
        return false;
    Game()->PlayBlockSelectSound();
    mCells.Lift();
    RaiseOrder(itemSpriteRenderer, 2);
    return true;
}

Vec2 JigsawBlockItem::Limit(Vec2 place) const {
    Ref<Object> lower = Game()->_LowerBoundT, upper = Game()->_UpperBoundT;
    return lower && upper ? Clamped(place, {PlaceOf(lower), PlaceOf(upper)}) : place;
}

void JigsawBlockItem::LetGo(bool forced) {
    RestoreOrder();
    if (forced)
        return mCells.PutBack();
    // Beside the door the piece goes to its start. Over the door, but without a fit, it goes back
    // to where this drag took it from.
    if (!IsOverDoor()) {
        Game()->PlayBlockResetSound();
        return Reset();
    }
    if (!TakeCells()) {
        PutOn(TakenFrom());
        return mCells.PutBack();
    }
    Game()->PlayBlockPlacedSound();
    Game()->UpdateJigsawBlockItems();
}

// All parts of the door have a tag of their own, also those on which no piece fits.
bool JigsawBlockItem::IsOverDoor() const {
    // The dragged piece lies under this point itself, so colliders that belong to pieces are left
    // out.
    ColliderList below =
        CollidersAt(Owner()->Position(),
                    {.accepts = [](const Collider& collider) { return !collider.Owner()->GetAbove<JigsawBlockItem>(); }});
    const std::string tag = below.empty() ? "" : below.front()->Owner()->Tag();
    return !tag.empty() && tag != "Untagged";
}

bool JigsawBlockItem::TakeCells() {
    std::vector<Ref<Object>> cells;
    std::ranges::transform(CellList, std::back_inserter(cells), &BlockCellItem::Place);
    // A cell fits a place when its position is inside the collider of that place.
    if (!mCells.Cover(cells, Game()->Owner()->GetAllBelow<GridItem>(), [](const Ref<GridItem>& place, const Ref<Object>& cell) {
            return place->Owner()->GetBelow<Collider>()->Contains(cell->Position());
        }))
        return false;
    // Moves the whole piece by the gap between its first cell and the place found for it. With the
    // cell at 1.1 and the place at 1.0, the piece shifts by -0.1 and its other cells go along.
    PutOn(Place() + PlaceOf(mCells.Places().front()) - PlaceOf(cells.front()));
    return true;
}

// ---- The door ----

void TulsaJigsawPuzzleManager::LayOut() {
    SetShown(m_SkipPuzzleImage, false);
    for (const Ref<JigsawBlockItem>& piece : blockItemsList)
        piece->Reset();
}

void TulsaJigsawPuzzleManager::ShowSolved() {
    ShowAll(blockItemsList, false);
    SetShown(m_SkipPuzzleImage, true);
}

void TulsaJigsawPuzzleManager::UpdateJigsawBlockItems() {
    // IsMissing is false for an inactive piece, so such a piece doesn't hold up the solution.
    if (std::ranges::none_of(blockItemsList, &JigsawBlockItem::IsMissing))
        Completed();
}

} // namespace com::quarrow::ozc::TulsaJigsawPuzzle
