/*
 * Plugs cables into connectors and compares their sums. SetUp numbers the holders, lets the wires
 * note their start and plugs in those from below, which stay there; LayOut unplugs only those from
 * above. A tap on a wire stores it in mTouchedWire, and a tap on a holder then plugs it in through
 * ConnectTop or takes one out through ReleaseTop. The holder knows its wires, while a wire moves
 * itself in ConnectTo and Release. CheckForPuzzleComplete follows each new cable.
 */
#include "KazakhstanCables.h"

namespace com::quarrow::ozc::kazakhstancableconnectionpuzzle {

DATA_ASSET(KazakhstanPuzzleDatabase)
COMPONENT(KazakhstanWireEntity)
COMPONENT(KazakhstanEntityItem)
COMPONENT(KazakhstanPuzzleManager)

static constexpr int cLooseSprite = 8;
static constexpr float cFlipValue = 180;                               // degrees about the y axis, of the first cable from below
static constexpr float cTopWireYpos = 1.38f, cBottomWireYpos = -1.55f; // the height of a straight cable's wires
static constexpr float cMissingHeight = -1;
static constexpr float cChimeDelay = 0.15f; // seconds

// ---- A cable ----

void KazakhstanWireEntity::SetUp() {
    // Set before the start is noted, so that Release brings the loose sprite back.
    if (_IsTopWire)
        _spriteR->_Sprite = Game()->WireSprite(cLooseSprite);
    mStartState = {Owner()->LocalPosition(), Owner()->Scale(), _spriteR->_FlipX, _spriteR->_Sprite};
}

// The wire goes straight into the connector at its own place, or leans to one beside it.
void KazakhstanWireEntity::ConnectTo(const KazakhstanEntityItem& holder) {
    // Wire 1 on holder 3 leans by 2 places: its x changes by -2 * ShiftPerPlace(), it is flipped,
    // and it takes sprite 1. On holder 1 it goes straight in and takes StraightSprite(), which is
    // 3 if _totalSpriteCount is 4.
    int places = std::abs(holder.Id() - _wireIndex);
    bool toTheLeft = holder.Id() < _wireIndex;
    Vec2 place = {holder.Owner()->LocalPosition().x, _IsTopWire ? cTopWireYpos : cBottomWireYpos};
    if (places > 0) {
        Ref<Object> height = EntryOf(_IsTopWire ? Game()->_TopWireYPoints : Game()->_BottomWireYPoints, _wireIndex);
        float shift = Game()->ShiftPerPlace() * places;
        // Counted from where the wire is now, so it has to be at its start. That holds because a
        // plugged-in wire can't be touched until Release has put it back.
        place.x = Owner()->LocalPosition().x + (toTheLeft ? shift : -shift);
        place.y = height ? height->LocalPosition().y : cMissingHeight;
    }
    SetTouchable(Area(), false);
    if (_IsBottomWire && _wireIndex == 0)
        Owner()->SetTilt({Owner()->Tilt().x, cFlipValue});
    Owner()->SetLocalPosition(place);
    Owner()->SetScale(1);
    _spriteR->_FlipX = !toTheLeft;
    _spriteR->_Sprite = Game()->WireSprite(places > 0 ? places - 1 : Game()->StraightSprite());
}

void KazakhstanWireEntity::Release() {
    SetTouchable(Area(), true);
    Owner()->SetLocalPosition(mStartState._initialPos);
    Owner()->SetScale(mStartState._initialScale);
    _spriteR->_FlipX = mStartState._initialFlipX;
    _spriteR->_Sprite = mStartState._initialSprite;
}

void KazakhstanWireEntity::Shake() {
    // A running tween is left to end, so that quick taps don't pile up shakes.
    if (!TweensOf(Owner()).Exists())
        Play(ShakeScale(Owner(), {0.1f, 0.1f}, 1, {.randomness = 0}));
}

void KazakhstanWireEntity::OnPointerClick(PointerEvent&) { Game()->OnWireClick(this); }

// ---- A connector ----

void KazakhstanEntityItem::SetUp(int id) {
    mId = id;
    SetLit(_CircleSpR, false);
}

void KazakhstanEntityItem::ConnectBottom(Ref<KazakhstanWireEntity> wire) {
    // The first wire from below keeps the holder; a second one with the same number is left where
    // it is.
    if (mBottomWire)
        return;
    mBottomWire = wire;
    wire->ConnectTo(*this);
}

void KazakhstanEntityItem::ConnectTop(Ref<KazakhstanWireEntity> wire) {
    // Expects a holder without a cable from above. OnHolderClick sees to that; otherwise the old
    // wire would be forgotten without a Release.
    mTopWire = wire;
    wire->ConnectTo(*this);
    Puzzle::PlaySound(Game()->_WireConnect);
}

void KazakhstanEntityItem::ReleaseTop(bool forced) {
    // The holder is emptied first, and the next cable may chime again. Without a cable, only the
    // light goes off. A forced release, as at a reset, makes no sound and no shake.
    if (Ref<KazakhstanWireEntity> wire = std::exchange(mTopWire, nullptr)) {
        wire->Release();
        mHasChimed = false;
        if (!forced) {
            wire->Shake();
            Puzzle::PlaySound(Game()->_WireDisconnect);
        }
    }
    SetLit(_CircleSpR, false);
}

void KazakhstanEntityItem::ShowSatisfied(Ref<Sprite> light) {
    SetPicture(_CircleSpR, light);
    SetLit(_CircleSpR, light);
    // Each check comes here again for a holder that is already right, so the flag keeps the chime
    // to one for each cable.
    if (!std::exchange(mHasChimed, true))
        After(cChimeDelay, [this] { Puzzle::PlaySound(Game()->_CorrectFeedback); });
}

void KazakhstanEntityItem::OnPointerClick(PointerEvent&) { Game()->OnHolderClick(*this); }

// ---- The board ----

bool KazakhstanPuzzleManager::SetUp() {
    size_t holders = _ConnectorEntities.size();
    // Both lists are as long as the row at least, so CheckForPuzzleComplete can look up a sum by
    // holder without a check of its own.
    if (_TopWiresArray.size() < holders || _PuzzleDatabase->_levelInfo._correctSumOrderInfo.size() < holders)
        return WrongData("it needs a cable from above and a sum for each of its {} holders", holders);
    // The numbers come first, because ConnectBottom leads to ConnectTo, which works out the lean
    // from them.
    for (int id = 0; const Ref<KazakhstanEntityItem>& holder : _ConnectorEntities)
        holder->SetUp(id++);
    // The wires note their start before ConnectBottom moves any of them.
    for (const std::vector<Ref<KazakhstanWireEntity>>* wires : {&_TopWiresArray, &_BottomWiresArray})
        for (const Ref<KazakhstanWireEntity>& wire : *wires)
            wire->SetUp();
    for (const Ref<KazakhstanWireEntity>& wire : _BottomWiresArray)
        if (AreIndexes({wire->_EntityToConnectIndex}, holders))
            _ConnectorEntities[wire->_EntityToConnectIndex]->ConnectBottom(wire);
    return std::ranges::all_of(_ConnectorEntities, &KazakhstanEntityItem::HasBottom) ||
           WrongData("each holder needs one of _BottomWiresArray with its number in _EntityToConnectIndex");
}

void KazakhstanPuzzleManager::LayOut() {
    Select(nullptr);
    for (const Ref<KazakhstanEntityItem>& holder : _ConnectorEntities)
        holder->ReleaseTop(true);
}

float KazakhstanPuzzleManager::ShiftPerPlace() const {
    return _WirePossiblePositions->LocalPosition().x - _WirePossibleMiddlePositions->LocalPosition().x;
}

Ref<Sprite> KazakhstanPuzzleManager::WireSprite(int id) const { return GetSpriteFromList(_PuzzleDatabase->_WireSpriteDatas, id); }

void KazakhstanPuzzleManager::Select(Ref<KazakhstanWireEntity> wire) {
    // With nullptr, this hides the mark of every cable from above.
    for (const Ref<KazakhstanWireEntity>& each : _TopWiresArray)
        SetShown(each->chosenMark, each == wire);
    mTouchedWire = wire;
}

void KazakhstanPuzzleManager::OnWireClick(Ref<KazakhstanWireEntity> wire) {
    if (!TakesInput())
        return;
    Select(wire);
    PlaySound(_WireSelect);
    wire->Shake();
}

void KazakhstanPuzzleManager::OnHolderClick(KazakhstanEntityItem& holder) {
    if (!TakesInput())
        return;
    // An occupied holder loses its cable even if another is chosen. That one stays chosen, so a
    // second tap plugs it in.
    if (!mTouchedWire || holder.HasTop())
        return holder.ReleaseTop(false);
    // A chosen cable from below isn't plugged in; the tap only ends the choice.
    if (mTouchedWire->_IsTopWire)
        holder.ConnectTop(mTouchedWire);
    Select(nullptr);
    CheckForPuzzleComplete();
}

void KazakhstanPuzzleManager::CheckForPuzzleComplete() {
    bool isComplete = true;
    // Doesn't stop at the first wrong holder, since each right one has to light up. Cable 2 above
    // and cable 1 below make 3, which has to be the sum set for this holder.
    for (const Ref<KazakhstanEntityItem>& holder : _ConnectorEntities) {
        int sum = _PuzzleDatabase->_levelInfo._correctSumOrderInfo[holder->Id()]._correctColorCodeSum;
        if (holder->HasTop() && holder->Sum() == sum)
            holder->ShowSatisfied(GetSpriteFromList(_PuzzleDatabase->_HolderSpriteDatas, holder->Id()));
        else
            isComplete = false;
    }
    if (isComplete)
        Completed();
}

} // namespace com::quarrow::ozc::kazakhstancableconnectionpuzzle
