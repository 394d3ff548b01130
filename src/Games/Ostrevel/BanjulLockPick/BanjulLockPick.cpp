/*
 * Moves a pick step by step through a row of pins and works out which pins it holds down. The
 * manager keeps the pick's place as one number, mDepth, from which follows which piece is under
 * which pin. A step is first tested by CanEnter and IsPickFree, and either jams or goes on to
 * SetDepth, UpdatePins and CheckCompletion, in that order, since the pins are worked out from the
 * new depth. A turn skips the tests and toggles the pins in place.
 */
#include "BanjulLockPick.h"

namespace com::quarrow::ozc::banjullockpickpuzzle {

DATA_ASSET(BanjulPuzzleDatabase)
COMPONENT(BanjulPinEntity)
COMPONENT(BanjulLockPieceEntity, ChangeLockPickSprite)
COMPONENT(BanjulPuzzleManager, MoveLockPickHolderToPosition, OnRotateButtonClick)

using enum SpriteType;
using enum BanjulMinigameSoundsId;

bool BanjulPinEntity::SetUp(const PinEntityData& model) {
    mData = model;
    // SetDown reckons both places from this one, so calling it twice with the same value doesn't
    // move the pin further.
    mUpPlace = Owner()->LocalPosition();
    Owner()->SetActive(model._IsActive);
    if (Picture() && model._IsInverted)
        Picture()->_FlipY = true;
    return Picture() != nullptr;
}

void BanjulPinEntity::SetDown(bool down) {
    if (!mData._IsActive)
        return;
    _IsPinDown = down;
    Picture()->_Sprite = Game()->SpriteOf(down ? PinDown : PinUp);
    Vec2 push = {0, mData._IsInverted ? 0.25f : -0.25f};
    Owner()->SetLocalPosition(down ? mUpPlace + push : mUpPlace);
}

bool BanjulLockPieceEntity::SetUp(bool canBend) {
    mCanBend = canBend;
    if (!Picture())
        return false;
    mStraightAngle = Picture()->Owner()->LocalAngle();
    mIsFlippedY = Picture()->_FlipY;
    return true;
}

void BanjulLockPieceEntity::LayOut() { Become(Is(End) ? End : Middle); }

void BanjulLockPieceEntity::ChangeLockPickSprite() {
    Game()->Sound(Bend);
    if (mCanBend && Game()->TakesInput())
        Become(Is(Middle) ? Angular : Middle);
}

void BanjulLockPieceEntity::Become(SpriteType type) {
    _lockPickSpriteType = type;
    Picture()->_Sprite = Game()->SpriteOf(type);
    // The bent picture is drawn flipped and at angle 0. A straight one gets back the flip and
    // angle that SetUp recorded, so SetUp has to run first.
    Picture()->_FlipY = type == Angular || mIsFlippedY;
    Picture()->Owner()->SetLocalAngle(type == Angular ? 0 : mStraightAngle);
}

bool BanjulPuzzleManager::SetUp() {
    if (_pinEntities.empty() || std::ssize(_lockPEntities) < PinCount() ||
        std::ssize(_PuzzleDatabase->_pinEntityInfo) < PinCount())
        return WrongData("it needs _pinEntities, and for each of them one of _lockPEntities and of _pinEntityInfo");
    _lockPEntities.resize(PinCount());
    for (int i = 0; i < PinCount(); i++) {
        if (!_pinEntities[i] || !_pinEntities[i]->SetUp(_PuzzleDatabase->_pinEntityInfo[i]) || !_lockPEntities[i] ||
            !_lockPEntities[i]->SetUp(i < PinCount() - 1))
            return WrongData("pin {0} or piece {0} is missing, or has no SpriteRenderer", i);
    }
    // The step is the gap between the first two pins: with them at x 1 and 1.8 it is 0.8. With
    // fewer than three pins the default stays.
    if (PinCount() >= 3)
        mIncrementValue = std::abs(_pinEntities[1]->Owner()->LocalPosition().x - _pinEntities[0]->Owner()->LocalPosition().x);
    mInitialHolderPosition = _lockPickHolder->LocalPosition();
    return true;
}

void BanjulPuzzleManager::LayOut() {
    mIsLockPickRotated = false;
    SetDepth(cOutside);
    for (int i = 0; i < PinCount(); i++) {
        _lockPEntities[i]->LayOut();
        _pinEntities[i]->SetDown(false);
    }
}

void BanjulPuzzleManager::ShowReset() {
    PlaceRotateArrow();
    ShowBendButtons(true);
    SetShown(_puzzleCompletePanel, false);
}

void BanjulPuzzleManager::MoveLockPickHolderToPosition(int direction) {
    int depth = mDepth + direction;
    if (!TakesInput() || depth > cDeepest)
        return;
    ShowBendButtons(depth < 0);
    bool enters = CanEnter(depth, direction), isFree = IsPickFree(direction);
    if (enters != isFree)
        Sound(Stuck);
    if (!enters || !isFree)
        return Jam(direction);
    Sound(direction >= 1 ? Pushed : Return);
    // A pull at depth -2 asks for -3, passes both tests, sounds like a return and moves nothing.
    // Inwards the last stop is PinCount() - 2, so the tip never reaches the last pin, which stays
    // up if it is active.
    if (depth < cOutside || depth > PinCount() - 2)
        return;
    SetDepth(depth);
    UpdatePins(true);
    CheckCompletion();
}

// It gives a little, and comes back.
void BanjulPuzzleManager::Jam(int direction) {
    // Putting the holder back first ends a jam that is still playing. Otherwise rest would be read
    // in mid-move, and repeated jams would make the pick drift.
    SetDepth(mDepth);
    float rest = _lockPickHolder->LocalPosition().x, push = 0.15f * mIncrementValue * static_cast<float>(direction);
    Play(Sequence().Append(LocalMoveXTo(_lockPickHolder, rest + push, 0.06f)).Append(LocalMoveXTo(_lockPickHolder, rest, 0.1f)));
}

void BanjulPuzzleManager::OnRotateButtonClick() {
    Sound(Rotate);
    if (!TakesInput())
        return;
    mIsLockPickRotated = !mIsLockPickRotated;
    for (const Ref<BanjulLockPieceEntity>& piece : _lockPEntities)
        piece->ShowRotated(mIsLockPickRotated);
    PlaceRotateArrow();
    // Each active pin up to the tip changes over, so a second turn at the same depth undoes the
    // first.
    UpdatePins(false);
    CheckCompletion();
}

void BanjulPuzzleManager::SetDepth(int depth) {
    mDepth = depth;
    TweensOf(_lockPickHolder).Kill();
    // The recorded place stands for depth -2: with a step of 0.7, depth 1 lies 3 * 0.7 = 2.1 to
    // the right of it.
    _lockPickHolder->SetLocalPosition(mInitialHolderPosition + Vec2(mIncrementValue * (depth - cOutside), 0));
}

void BanjulPuzzleManager::PlaceRotateArrow() {
    if (_rotateArrow)
        _rotateArrow->SetLocalPosition({-7, mIsLockPickRotated ? -0.15f : -2});
}

void BanjulPuzzleManager::ShowBendButtons(bool shown) {
    for (const Ref<BanjulLockPieceEntity>& piece : _lockPEntities)
        SetShown(piece->_arrowEnity, shown);
    if (shown)
        SetShown(_leftArrow, true);
}

// At depth 2, for example, the tip is at pin 2, and piece 2 has just entered the lock.
bool BanjulPuzzleManager::CanEnter(int depth, int direction) const {
    if (depth < 0)
        return true;
    if (depth >= PinCount())
        return false;
    const BanjulLockPieceEntity& piece = *_lockPEntities[depth];
    bool isOpen = _pinEntities[depth]->IsOpenFor(mIsLockPickRotated);
    if (piece.Is(Middle))
        return isOpen || (depth > 0 && direction < 0);
    // A rule of this lock: if the sixth pin takes no part, a bent sixth piece can't enter while the fourth one is bent too.
    bool isBarred = depth == 5 && _lockPEntities[3]->Is(Angular) && !_PuzzleDatabase->_pinEntityInfo[5]._IsActive;
    // For a bent piece to enter, the pick must be turned over and the pin at the tip inverted or
    // inactive. The first piece can't enter bent at all, as depth has to be above 0.
    return depth > 0 && piece.Is(Angular) && mIsLockPickRotated && isOpen && !isBarred;
}

// A bent piece catches on a raised pin above it. The fourth piece also catches on one above the piece that goes ahead of it.
bool BanjulPuzzleManager::IsPickFree(int direction) const {
    // With the tip at pin 4, a bent piece 3 is at pin 1. A push also looks at piece 2, at pin 2,
    // and a pull at piece 4, at pin 0.
    for (int i = 0; i < PinCount(); i++)
        if (_lockPEntities[i]->Is(Angular) && (IsUnderRaisedPin(i) || (i == 3 && IsUnderRaisedPin(i - direction))))
            return false;
    return true;
}

bool BanjulPuzzleManager::IsUnderRaisedPin(int piece) const {
    return piece >= 0 && piece <= mDepth && _pinEntities[mDepth - piece]->IsUp();
}

// Pins that the pick hasn't reached are up. A turn pushes or releases each of the others, and so does a bend that comes to one. A
// straight piece only releases those that it can pass.
void BanjulPuzzleManager::UpdatePins(bool moving) {
    for (int i = 0; i < PinCount(); i++) {
        BanjulPinEntity& pin = *_pinEntities[i];
        if (i > mDepth)
            pin.SetDown(false);
        else if (!moving || !_lockPEntities[mDepth - i]->Is(Middle))
            pin.SetDown(!pin._IsPinDown);
        else if (pin.IsOpenFor(mIsLockPickRotated))
            pin.SetDown(false);
    }
}

void BanjulPuzzleManager::CheckCompletion() {
    if (std::ranges::none_of(_pinEntities, &BanjulPinEntity::IsUp))
        Completed();
}

Ref<Sprite> BanjulPuzzleManager::SpriteOf(SpriteType type) const {
    // Records are looked up by the enumerator's own name, such as PinUp, so renaming one means
    // renaming it in the data too.
    std::string name(EnumName(type));
    Ref<Sprite> sprite = GetSpriteFromList(_PuzzleDatabase->_BanjulSpriteData, name);
    if (!sprite)
        LogError("No Sprite Available for type  {}", name);
    return sprite;
}

} // namespace com::quarrow::ozc::banjullockpickpuzzle
