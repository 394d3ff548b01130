/*
 * Moves arrows from the stock into the program. DizezidaArrowEntity spawns the arrows of one
 * direction and gives them out in turn; a drop over the slots passes the arrow to
 * DizezidaArrowPlacementData, which puts it in the next free slot. There mProgram and mArrows grow
 * together, so one slot number finds both the direction and the picture.
 */
#include "GpsProgram.h"

#include "EthopiaGps.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

COMPONENT(DizezidaArrowPlacementData)
COMPONENT(DizezidaArrowEntity)

static constexpr int cArrowOrder = 4, cDraggedOrder = 5;

// ---- The slots ----

void DizezidaArrowPlacementData::GeneratePlacementParent(int count) {
    for (const Ref<Object>& slot : mSlots)
        slot->Destroy(); // this destroys its arrow too
    mSlots.clear();
    mProgram.clear();
    mArrows.clear();
    for (int slot = 0; slot < count; slot++) {
        mSlots.push_back(Spawn(ArrowPlacementParentTemplate, Owner(), Vec2(_xStartPos, _yStartPos) + _IncrementValue * slot));
        mSlots.back()->SetScale(1);
        mSlots.back()->SetName(fmt::format("ArrowPlacementParent{}", slot));
    }
}

bool DizezidaArrowPlacementData::TakesDropAt(Vec2 world) const {
    Ref<Collider> area = _BoxCollider ? _BoxCollider : Get<Collider>();
    // The test for a free slot is what keeps SetValidEntityTransformParent from indexing past
    // mSlots.
    return _validEntityToPlace && mProgram.size() < mSlots.size() && area && area->Contains(world);
}

void DizezidaArrowPlacementData::SetValidEntityTransformParent(Ref<SpriteRenderer> arrow, ArrowType direction) {
    // The size of the program is the number of the next free slot, so the arrow has to get its
    // parent before the direction is added.
    arrow->Owner()->SetParent(mSlots[mProgram.size()], Keep::LocalPlacement);
    arrow->Owner()->SetLocalPosition({});
    mProgram.push_back(direction);
    mArrows.push_back(arrow);
    ChangePlacedArrowColor(static_cast<int>(mProgram.size()) - 1, ArrowColorCode::Default);
}

void DizezidaArrowPlacementData::ChangePlacedArrowColor(int slot, ArrowColorCode code) {
    // Without a color for this code the arrow keeps the one it has. The slot must hold an arrow.
    if (size_t color = static_cast<size_t>(code); color < _PlacedArrowColors.size())
        mArrows[slot]->_Color = _PlacedArrowColors[color];
}

void DizezidaArrowPlacementData::ChangeFeedbackSymbolStatus(int slot, bool shown) { SetShown(mSlots[slot]->Child(0), shown); }

// ---- The stock ----

void DizezidaArrowEntity::SetData(const ArrowsData& arrowsData) {
    mData = arrowsData;
    // Adds to mArrows without clearing it, so a holder takes its data once; each level spawns new
    // holders.
    for (int index = 0; index < mData.count; index++) {
        mArrows.push_back(Spawn(Game()->_arrowTemplate, _arrowParent));
        mArrows.back()->Owner()->SetName(fmt::format("ArrowSprite{}", index));
        SetArrowUI(mArrows.back());
    }
    UpdateArrowCount();
}

void DizezidaArrowEntity::SetArrowUI(Ref<SpriteRenderer> arrow) const {
    arrow->_Order = cArrowOrder;
    Ref<Sprite> sprite = Game()->GetGameElementTypeSprite(EnumName(mData.type));
    if (!sprite)
        return;
    arrow->_Sprite = sprite;
    // The picture points up, so Down is flipped, while Left and Right are turned.
    arrow->_FlipY = mData.type == ArrowType::Down;
    arrow->Owner()->SetLocalAngle(mData.type == ArrowType::Left ? 90 : mData.type == ArrowType::Right ? 270 : 0);
}

bool DizezidaArrowEntity::Grip() {
    // mPlacedArrows is also the index of the next arrow to drag, and equals the size once the
    // stock is used up.
    if (!Game()->TakesInput() || mPlacedArrows == std::ssize(mArrows))
        return false;
    RaiseOrder(mArrows[mPlacedArrows], cDraggedOrder);
    Game()->SetTutorialParentStatus(false);
    return true;
}

Vec2 DizezidaArrowEntity::Limit(Vec2 place) const {
    const std::vector<Ref<Object>>& corners = Game()->_BoundaryT;
    // The second corner is the lower left one and gives the minimum. Without both corners the
    // limits are the holder's own.
    if (corners.size() >= 2 && corners[0] && corners[1])
        return Clamped(place, {PlaceOf(corners[1]), PlaceOf(corners[0])});
    return Clamped(place, {{mXmin, mYmin}, {mXmax, mYmax}});
}

void DizezidaArrowEntity::LetGo(bool forced) {
    RestoreOrder();
    // A forced release never places the arrow, even over the slots; it goes back to where it was
    // taken from.
    if (!forced && Game()->_cachedArrowPlacementData->TakesDropAt(Pointer::Current().World()))
        return PlaceArrow();
    PutOn(TakenFrom());
    Game()->SetTutorialParentStatus(true);
}

void DizezidaArrowEntity::PlaceArrow() {
    const Ref<SpriteRenderer>& arrow = mArrows[mPlacedArrows++];
    // The flip and angle from SetArrowUI stay, so this one picture serves for all four directions.
    arrow->_Sprite = Game()->GetGameElementTypeSprite("PA");
    Game()->_cachedArrowPlacementData->SetValidEntityTransformParent(arrow, mData.type);
    UpdateArrowCount();
    Game()->ArrowPlaced();
}

void DizezidaArrowEntity::UpdateArrowCount() {
    const int left = mData.count - mPlacedArrows;
    SetText(_arrowCountText, left);
    SetShown(_TextComponets, left > 0);
}

} // namespace com::quarrow::ozc::ethopiagpspuzzle
