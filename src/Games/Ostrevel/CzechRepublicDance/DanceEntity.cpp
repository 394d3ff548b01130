/*
 * Judges taps, holds and departures for one entity and answers with a verdict, which the caller
 * shows and scores. SetData has to come before ResetEntity, because it remembers the sprites that
 * are restored there. Taps can turn mState from Open to Hit, while a hold goes through Held and
 * becomes a hit when the entity leaves. The isOnLine flags of the parts are set from outside and
 * tell what a tap meets.
 */
#include "DanceEntity.h"

namespace Games {

INTERFACE(DancePart)
INTERFACE(DanceEntity)

using Verdict = DanceEntity::Verdict;

EntityType DanceEntity::Type() const {
    auto has = [this](char letter) { return _EntityIndex.find(letter) != std::string::npos; };
    return has('R')   ? EntityType::Tapable
           : has('P') ? EntityType::MultiTap
           : has('Y') ? EntityType::HeldAndRelease
                      : EntityType::None;
}

void DanceEntity::SetData(const std::string& index, const std::vector<DanceEntityData>& data) {
    _EntityIndex = index;
    // Without an entry for this token the template's count stays. If several match, the last one
    // counts.
    for (const DanceEntityData& entry : data)
        if (entry._EntityIndex == index)
            _RequiredTapCount = entry._TapCount;
    // Empty entries go first, so that the sprites saved below have the same indexes as their
    // renderers.
    std::erase(_SpriteRenderers, nullptr);
    std::erase(_MovingEntitySubChilds, nullptr);
    mInitialEntitySprites.clear(); // a tutorial may practise it twice
    for (const Ref<SpriteRenderer>& renderer : _SpriteRenderers)
        mInitialEntitySprites.push_back(renderer->_Sprite);
}

void DanceEntity::ResetEntity() {
    mState = State::Open;
    isTailOnLine = false;
    for (size_t i = 0; i < mInitialEntitySprites.size(); i++)
        _SpriteRenderers[i]->_Sprite = mInitialEntitySprites[i];
    for (const Ref<DancePart>& part : Owner()->GetAllBelow<DancePart>(true))
        part->_WasEntityExecuted = part->isOnLine = false;
}

// ---- What counts ----

// Taps don't count for other tokens, such as R2.
Verdict DanceEntity::Tap(int count, int highest) {
    static const std::set<std::string> cPurple = {"P1", "P2", "P3", "P4", "P5"};
    if (_EntityIndex == "R1") {
        const bool isRight = mState == State::Open && highest == 1 && count == _RequiredTapCount;
        if (!isRight && isForTutorial)
            return Verdict::Nothing;
        // Only an open entity changes. A second tap after a hit is a miss, but the hit stays.
        if (mState == State::Open)
            mState = isRight ? State::Hit : State::Spoiled;
        return isRight ? Verdict::Hit : Verdict::Miss;
    }
    if (!cPurple.contains(_EntityIndex) || !IsInParts() || mState != State::Open)
        return Verdict::Nothing;
    Ref<DancePart> part = PartOnLine();
    // A tap between two balls spoils the whole entity, even if the earlier balls were hit.
    if (!part) {
        mState = State::Spoiled;
        return Verdict::Miss;
    }
    // A wrong count on a ball costs nothing, so the player can try again while it is on the line.
    if (highest != 1 || count != part->_RequiredTap || part->_WasEntityExecuted)
        return Verdict::Nothing;
    part->_WasEntityExecuted = true;
    if (!std::ranges::all_of(_MovingEntitySubChilds, &DancePart::_WasEntityExecuted))
        return Verdict::PartHit;
    mState = State::Hit;
    return Verdict::Hit;
}

void DanceEntity::Hold() {
    if (Wanted() == DanceMove::Hold)
        mState = State::Held;
}

void DanceEntity::LetGo() {
    // Once the tail is on the line, lifting the finger changes nothing, and Held becomes a hit in
    // Leave.
    if (mState == State::Held && !isTailOnLine)
        mState = State::Spoiled;
}

Verdict DanceEntity::Leave(Ref<DancePart> part) {
    if (!IsInParts() || part->_WasEntityExecuted || IsDecided())
        return Verdict::Nothing;
    // Missed keeps the other balls and the whole entity from counting as a miss again when they
    // leave.
    mState = State::Missed;
    return Verdict::Miss;
}

Verdict DanceEntity::Leave() {
    if (IsDecided())
        return Verdict::Nothing;
    if (mState != State::Held)
        return Verdict::Miss;
    mState = State::Hit;
    return Verdict::Hit;
}

DanceMove DanceEntity::Wanted() const {
    if (mState != State::Open)
        return mState == State::Held ? DanceMove::Hold : DanceMove::None;
    if (Type() == EntityType::Tapable)
        return _RequiredTapCount == 1 ? DanceMove::Tap : DanceMove::None;
    Ref<DancePart> part = PartOnLine();
    if (!part || part->_WasEntityExecuted)
        return DanceMove::None;
    if (Type() == EntityType::HeldAndRelease)
        return _ContainsTapAndHoldSubchild ? DanceMove::Hold : DanceMove::None;
    return IsInParts() ? DanceMove::Tap : DanceMove::None;
}

Ref<DancePart> DanceEntity::PartOnLine() const {
    Ref<DancePart> found;
    // A part that was hit gives way to the next one. With two balls on the line, the first is
    // found until it is hit, then the second.
    for (const Ref<DancePart>& part : Owner()->GetAllBelow<DancePart>())
        if (part->isOnLine && (!found || found->_WasEntityExecuted))
            found = part;
    return found;
}

} // namespace Games
