#include "GpsProgram.h"

#include "EthopiaGps.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

COMPONENT(DizezidaArrowPlacementData)
COMPONENT(DizezidaArrowEntity)

static constexpr int cArrowOrder = 4, cDraggedOrder = 5;

// ---- The slots ----

void DizezidaArrowPlacementData::GeneratePlacementParent(int count) {
    for (const Ref<Object>& slot : _arrowParentEnities)
        slot->Destroy(); // this destroys its arrow too
    _arrowParentEnities.clear();
    mProgram.clear();
    mPlacedArrowSprs.clear();
    for (int slot = 0; slot < count; slot++) {
        _arrowParentEnities.push_back(
            Spawn(ArrowPlacementParentTemplate, Owner(), Vec2(_xStartPos, _yStartPos) + _IncrementValue * slot));
        _arrowParentEnities.back()->SetScale(1);
        _arrowParentEnities.back()->SetName(fmt::format("ArrowPlacementParent{}", slot));
    }
}

bool DizezidaArrowPlacementData::TakesDropAt(Vec2 world) const {
    Ref<Collider> area = _BoxCollider ? _BoxCollider : Get<Collider>();
    return _validEntityToPlace && mProgram.size() < _arrowParentEnities.size() && area && area->Contains(world);
}

void DizezidaArrowPlacementData::SetValidEntityTransformParent(Ref<SpriteRenderer> arrow, ArrowType direction) {
    arrow->Owner()->SetParent(_arrowParentEnities[mProgram.size()], Keep::LocalPlacement);
    arrow->Owner()->SetLocalPosition({});
    mProgram.push_back(direction);
    mPlacedArrowSprs.push_back(arrow);
    ChangePlacedArrowColor(static_cast<int>(mProgram.size()) - 1, ArrowColorCode::Default);
}

void DizezidaArrowPlacementData::ChangePlacedArrowColor(int slot, ArrowColorCode code) {
    if (size_t color = static_cast<size_t>(code); color < _PlacedArrowColors.size())
        mPlacedArrowSprs[slot]->_Color = _PlacedArrowColors[color];
}

void DizezidaArrowPlacementData::ChangeFeedbackSymbolStatus(int slot, bool shown) {
    SetShown(_arrowParentEnities[slot]->Child(0), shown);
}

// ---- The stock ----

void DizezidaArrowEntity::SetData(const ArrowsData& arrowsData) {
    _model = arrowsData;
    for (int index = 0; index < _model.count; index++) {
        _arrowSpriteArray.push_back(Spawn(Game()->_arrowTemplate, _arrowParent));
        _arrowSpriteArray.back()->Owner()->SetName(fmt::format("ArrowSprite{}", index));
        SetArrowUI(_arrowSpriteArray.back());
    }
    UpdateArrowCount();
}

void DizezidaArrowEntity::SetArrowUI(Ref<SpriteRenderer> arrow) const {
    arrow->_Order = cArrowOrder;
    Ref<Sprite> sprite = Game()->GetGameElementTypeSprite(EnumName(_model.type));
    if (!sprite)
        return;
    arrow->_Sprite = sprite;
    arrow->_FlipY = _model.type == ArrowType::Down;
    arrow->Owner()->SetLocalAngle(_model.type == ArrowType::Left ? 90 : _model.type == ArrowType::Right ? 270 : 0);
}

bool DizezidaArrowEntity::Grip() {
    if (!Game()->TakesInput() || _placementCount == std::ssize(_arrowSpriteArray))
        return false;
    RaiseOrder(_arrowSpriteArray[_placementCount], cDraggedOrder);
    Game()->SetTutorialParentStatus(false);
    return true;
}

Vec2 DizezidaArrowEntity::Limit(Vec2 place) const {
    const std::vector<Ref<Object>>& corners = Game()->_BoundaryT;
    if (corners.size() >= 2 && corners[0] && corners[1])
        return Clamped(place, {PlaceOf(corners[1]), PlaceOf(corners[0])});
    return Clamped(place, {{mXmin, mYmin}, {mXmax, mYmax}});
}

void DizezidaArrowEntity::LetGo(bool forced) {
    RestoreOrder();
    if (!forced && Game()->_cachedArrowPlacementData->TakesDropAt(Pointer::Current().World()))
        return PlaceArrow();
    PutOn(TakenFrom());
    Game()->SetTutorialParentStatus(true);
}

void DizezidaArrowEntity::PlaceArrow() {
    const Ref<SpriteRenderer>& arrow = _arrowSpriteArray[_placementCount++];
    arrow->_Sprite = Game()->GetGameElementTypeSprite("PA");
    Game()->_cachedArrowPlacementData->SetValidEntityTransformParent(arrow, _model.type);
    UpdateArrowCount();
    Game()->ArrowPlaced();
}

void DizezidaArrowEntity::UpdateArrowCount() {
    const int left = _model.count - _placementCount;
    SetText(_arrowCountText, left);
    SetShown(_TextComponets, left > 0);
}

} // namespace com::quarrow::ozc::ethopiagpspuzzle
