/*
 * Lets the player drag and turn the pieces of a photo until each lies upright on its own place.
 * Both a drop and a tap end in LockEntityIfValidPlaced and then in the check for the end, in that
 * order, since the check reads the flag that locking sets. The handler keeps the pictures dragged
 * last, and their sorting orders decide what a new drag is drawn above. A reset reaches the pieces
 * through the OnReset event.
 */
#include "UlladullaPhotoFrame.h"

#include "App/Screens/AspectRatio.h"

namespace Quarrow::Puzzles::Ulladulla_PhotoFramePuzzle {

COMPONENT(PuzzlePiece)
COMPONENT(PhotoFrameHandler, CheckIfNeedToScale)

static constexpr size_t cPieces = 10;
static constexpr float cReach = 1;
static constexpr int cLockedOrder = 2;

// ---- A piece ----

void PuzzlePiece::Created() {
    Game()->OnReset.Listen(this, &PuzzlePiece::LayOut);
    BackToStart();
    // The order from content is saved before mNewSortingOrder replaces it, so that LayOut can
    // bring it back. A piece that uses its own picture keeps its order from the start.
    if (_SpR)
        mInitSortingOrder = std::exchange(_SpR->_Order, mNewSortingOrder);
    else if ((_SpR = Picture()))
        mInitSortingOrder = _SpR->_Order;
}

void PuzzlePiece::LayOut() {
    BackToStart();
    _IsValidPlaced = false;
    _CurrentAttachedTransform = nullptr;
    _SpR->_Order = mInitSortingOrder;
}

bool PuzzlePiece::CanMove() const { return !_IsValidPlaced && Game()->TakesInput(); }

bool PuzzlePiece::Grip() {
    if (!CanMove())
        return false;
    Puzzle::PlaySound(Game()->_ItemDrag);
    // With nothing dragged before, the default of 30 gives 31. Otherwise it is one more than the
    // order of the picture dragged last.
    RaiseOrder(_SpR, Game()->OrderAboveDragged(mTempSortingOrder));
    return true;
}

Vec2 PuzzlePiece::Limit(Vec2 place) const { return Clamped(place, AreaBetween(Game()->_BoundsTransforms)); }

void PuzzlePiece::LetGo(bool forced) {
    if (!forced)
        Game()->CheckEntityAndPlace(*this);
}

void PuzzlePiece::Tapped() {
    if (CanMove())
        Schedule(TurnOnce());
}

Routine PuzzlePiece::TurnOnce() {
    // Held until the routine ends. CanMove asks TakesInput, so a second tap can't start from a
    // half-turned angle.
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->_ItemTap);
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + mAngleIncrement[2], 0.5f));
    // Has to wait for the end of the turn, because the piece locks at an angle of exactly 0. A
    // piece at 90 gets there with one tap of -90.
    Game()->LockEntityIfValidPlaced(*this);
    Game()->CheckForEntityValidAttachedTransform();
}

// ---- The frame ----

bool PhotoFrameHandler::SetUp() {
    // Counts the entries before empty ones and inactive pieces are dropped, so the lists need ten
    // entries even if fewer are in play.
    if (_AllEntites.size() != cPieces || _TargetsTransforms.size() != cPieces)
        return WrongData("_AllEntites and _TargetsTransforms need {} entries each", cPieces);
    std::erase_if(_AllEntites, [](const Ref<PuzzlePiece>& piece) { return !piece || !piece->Owner()->IsActiveSelf(); });
    std::erase(_TargetsTransforms, nullptr);
    for (const Ref<PuzzlePiece>& piece : _AllEntites)
        if (!piece->_SpR)
            return WrongData("{} of _AllEntites needs a picture", piece->Owner()->Name());
    return true;
}

// At first the pieces lie as they have set themselves up.
void PhotoFrameHandler::LayOut() {
    mLastDragged.clear();
    // The first call just sets the flag. From the second on, the event sends the pieces through
    // their own LayOut.
    if (std::exchange(mWasLaidOut, true))
        OnReset.Raise();
}

void PhotoFrameHandler::CheckIfNeedToScale() {
    if (_ScalableParent && AspectRatioChecker::IsAspectRatioFourByThree())
        _ScalableParent->SetScale(0.625f);
}

int PhotoFrameHandler::OrderAboveDragged(int otherwise) const {
    return (mLastDragged.empty() ? otherwise : mLastDragged.back()->_Order) + 1;
}

void PhotoFrameHandler::AddTheEntitySpR(Ref<SpriteRenderer> picture) {
    if (std::ranges::count(mLastDragged, picture))
        return;
    // A third picture starts the list afresh: after A and B, dragging C leaves C alone in it.
    if (mLastDragged.size() >= 2)
        mLastDragged.clear();
    mLastDragged.push_back(picture);
}

// The local positions count, also if pieces and places have different parents.
void PhotoFrameHandler::CheckEntityAndPlace(PuzzlePiece& piece) {
    AddTheEntitySpR(piece._SpR);
    // Takes the first place within reach in list order, not the nearest, and doesn't ask whether
    // another piece lies there.
    auto place =
        std::ranges::find_if(_TargetsTransforms, [&](const auto& it) { return piece.IsNear(it->LocalPosition(), cReach); });
    // A drop away from the places clears the old one, so a later tap can't lock the piece there.
    piece._CurrentAttachedTransform = place != _TargetsTransforms.end() ? *place : nullptr;
    if (piece._CurrentAttachedTransform)
        piece.PutOn(piece._CurrentAttachedTransform->LocalPosition());
    LockEntityIfValidPlaced(piece);
    CheckForEntityValidAttachedTransform();
}

void PhotoFrameHandler::LockEntityIfValidPlaced(PuzzlePiece& piece) {
    Ref<Object> place = piece._CurrentAttachedTransform;
    if (!place || place != piece._FinalAttachedTransform || piece.Owner()->LocalAngle() != 0)
        return;
    piece._IsValidPlaced = true;
    // The piece leaves the list first, so that just the loose picture takes over its order. If the
    // piece had 32, the loose one gets 32 and the locked one sinks to 2.
    std::erase(mLastDragged, piece._SpR);
    for (const Ref<SpriteRenderer>& loose : mLastDragged)
        loose->_Order = piece._SpR->_Order;
    piece._SpR->_Order = cLockedOrder;
}

void PhotoFrameHandler::CheckForEntityValidAttachedTransform() {
    if (std::ranges::all_of(_AllEntites, &PuzzlePiece::_IsValidPlaced))
        Completed();
}

} // namespace Quarrow::Puzzles::Ulladulla_PhotoFramePuzzle
