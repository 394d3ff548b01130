#include "DanceEntity.h"

namespace Games {

INTERFACE(DancePart)
INTERFACE(DanceEntity)

using Verdict = DanceEntity::Verdict;

EntityType DanceEntity::TypeOf(const std::string& token) {
    auto has = [&](char letter) { return token.find(letter) != std::string::npos; };
    return has('R')   ? EntityType::Tapable
           : has('P') ? EntityType::MultiTap
           : has('Y') ? EntityType::HeldAndRelease
                      : EntityType::None;
}

void DanceEntity::SetData(const std::string& index, const std::vector<DanceEntityData>& data) {
    _EntityIndex = index;
    for (const DanceEntityData& entry : data)
        if (entry._EntityIndex == index)
            _RequiredTapCount = entry._TapCount;
    std::erase(_SpriteRenderers, nullptr);
    std::erase(_MovingEntitySubChilds, nullptr);
    mInitialEntitySprites.clear(); // a tutorial may practise it twice
    for (const Ref<SpriteRenderer>& renderer : _SpriteRenderers)
        mInitialEntitySprites.push_back(renderer->_Sprite);
}

void DanceEntity::ResetEntity() {
    _WasExecuted = isTailOnLine = mIsSpoiled = mHasMissedPart = false;
    mPress = Press::None;
    for (size_t i = 0; i < mInitialEntitySprites.size(); i++)
        _SpriteRenderers[i]->_Sprite = mInitialEntitySprites[i];
    for (const Ref<DancePart>& part : _MovingEntitySubChilds)
        part->_WasEntityExecuted = part->isOnLine = false;
}

DanceMove DanceEntity::Wanted() const { return WantsTap() ? DanceMove::Tap : WantsHold() ? DanceMove::Hold : DanceMove::None; }

// ---- Taps ----

bool DanceEntity::IsInParts() const { return _ContainsSubChilds && !_MovingEntitySubChilds.empty(); }

bool DanceEntity::IsRightTap(int count, int highest) const { return CanBeHit() && highest == 1 && count == _RequiredTapCount; }

// Entities with other tokens, such as R2, pass by whatever the player does.
Verdict DanceEntity::Tap(int count, int highest) {
    static const std::set<std::string> cPurple = {"P1", "P2", "P3", "P4", "P5"};
    if (cPurple.contains(_EntityIndex) && IsInParts() && CanBeHit())
        return TapPart(count, highest);
    if (_EntityIndex != "R1")
        return Verdict::Nothing;
    if (!IsRightTap(count, highest)) {
        mIsSpoiled = true;
        return Verdict::Miss;
    }
    _WasExecuted = true;
    return Verdict::Hit;
}

Verdict DanceEntity::TapPart(int count, int highest) {
    Ref<DancePart> part = PartOnLine();
    if (!part) {
        mIsSpoiled = true;
        return Verdict::Miss;
    }
    if (highest != 1 || count != part->_RequiredTap || part->_WasEntityExecuted)
        return Verdict::Nothing;
    part->_WasEntityExecuted = true;
    _WasExecuted = std::ranges::all_of(_MovingEntitySubChilds, &DancePart::_WasEntityExecuted);
    return _WasExecuted ? Verdict::Hit : Verdict::PartHit;
}

Ref<DancePart> DanceEntity::PartOnLine() const {
    Ref<DancePart> found;
    for (const Ref<DancePart>& part : _MovingEntitySubChilds)
        if (part->isOnLine && (!found || found->_WasEntityExecuted))
            found = part;
    return found;
}

bool DanceEntity::WantsTap() const {
    if (Type() == EntityType::Tapable)
        return IsRightTap(1, 1);
    return IsInParts() && CanBeHit() && PartOnLine() && !PartOnLine()->_WasEntityExecuted;
}

// ---- Holds ----

bool DanceEntity::WantsHold() const {
    std::vector<Ref<DancePart>> markers = Owner()->GetAllBelow<DancePart>();
    return Type() == EntityType::HeldAndRelease &&
           (mPress == Press::Held ||
            (mPress == Press::None && _ContainsTapAndHoldSubchild && std::ranges::any_of(markers, &DancePart::isOnLine)));
}

void DanceEntity::Hold() {
    if (WantsHold())
        mPress = Press::Held;
}

void DanceEntity::LetGo() {
    if (mPress == Press::Held && !isTailOnLine)
        mPress = Press::LetGo;
}

// ---- It leaves the line ----

Verdict DanceEntity::Leave(Ref<DancePart> part) {
    if (!IsInParts() || part->_WasEntityExecuted)
        return Verdict::Nothing;
    mIsSpoiled = true;
    return std::exchange(mHasMissedPart, true) ? Verdict::Nothing : Verdict::Miss;
}

Verdict DanceEntity::Leave() {
    if (_WasExecuted || mHasMissedPart)
        return Verdict::Nothing;
    _WasExecuted = mPress == Press::Held;
    return _WasExecuted ? Verdict::Hit : Verdict::Miss;
}

} // namespace Games
