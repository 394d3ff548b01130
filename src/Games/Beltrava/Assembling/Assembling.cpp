/*
 * Lets the player drag loose pieces and snaps those that are dropped close to their targets. Each
 * snap makes the board check all its pieces, and it completes when every one is in place. The
 * board also hands out the drawing order, so that the piece gripped last lies on top.
 */
#include "Assembling.h"

namespace Quarrow::Puzzles::Assembling {

INTERFACE(Part)

static constexpr float cReach = 0.5f; // the distance on the board, on each axis
static constexpr int cRestingOrder = 2;

// ---- A piece ----

void Part::PutInSlot(Ref<Object> slot) {
    PutOn(slot);
    SetOrder(Picture(), cRestingOrder);
}

void Part::SetColliderState(bool on) { SetTouchable(Area(), on); }

bool Part::Grip() {
    if (!Game()->TakesInput())
        return false;
    // The number rises with each grip and starts above the resting order: from 0 the first grip
    // gives 3 and the next 4.
    Game()->iLayerID = std::max(Game()->iLayerID, cRestingOrder) + 1;
    RaiseOrder(Picture(), Game()->iLayerID);
    return true;
}

Vec2 Part::Limit(Vec2 place) const { return OnlyInside(Game()->Bounded(place), Game()->area); }

bool Part::Fits() const { return IsNear(gCorrectForm, Vec2(1, 1) * FromBoardUnits(cReach)); }

void Part::LetGo(bool forced) {
    // Neither a forced release nor a miss moves the piece; it stays where it was dropped.
    if (forced || !Fits())
        return;
    PutInSlot(gCorrectForm);
    Game()->PlaySnapSound();
    Schedule(ShowFor(snapSign, 0.6));
    // Snapped has to come before the check, because a TurningPart counts as placed only once its
    // collider is off.
    Snapped();
    Game()->CheckPiecesPlaced();
}

void TurningPart::Tapped() {
    if (!Game()->TakesInput())
        return;
    Owner()->SetLocalAngle(Owner()->LocalAngle() - _fRotate_Value);
    Game()->PlayTurnSound();
}

// Angles are compared in the world, not within the parents. A piece a quarter turn off is refused
// even when it lies right on its target.
bool TurningPart::Fits() const { return Part::Fits() && std::abs(ShortestTurn(Owner()->Angle(), gCorrectForm->Angle())) < 0.16f; }

// ---- The board ----

bool Assembly::SetUp() {
    if (_Slots.size() < _Pieces.size())
        return WrongData("_Slots needs an entry for each of _Pieces");
    for (int i = 0; const Ref<Part>& piece : _Pieces) {
        if (piece->Owner()->Parent() != _PuzzleBG_transform)
            return WrongData("{} needs _PuzzleBG_transform for its parent", piece->Owner()->Name());
        // The slot only fills in for a target that isn't set. The index moves on either way, so
        // pieces and slots stay paired.
        if (Ref<Object> slot = _Slots[i++]; !piece->gCorrectForm)
            piece->gCorrectForm = slot;
    }
    return true;
}

void Assembly::LayOut() {
    // Snapping and solving switch colliders off, so each new layout has to switch them on again.
    for (const Ref<Part>& piece : _Pieces)
        piece->SetColliderState(true);
}

void Assembly::ShowReset() {
    for (const Ref<Part>& piece : _Pieces)
        SetOrder(piece->Picture(), cRestingOrder);
}

void Assembly::ShowSolved() {
    for (int i = 0; const Ref<Part>& piece : _Pieces) {
        Ref<Object> slot = _Slots[i++];
        piece->PutInSlot(slot);
        if (piece->Get<TurningPart>())
            piece->Owner()->SetLocalAngle(slot->LocalAngle());
    }
}

void Assembly::CheckPiecesPlaced() {
    // All pieces are tested afresh at each snap, as a plain one can be dragged off again. It has
    // to lie on its slot, so a target of its own must be at the same place.
    for (int i = 0; const Ref<Part>& piece : _Pieces)
        if (!piece->IsInPlace(_Slots[i++]))
            return;
    Completed();
}

void Assembly::Solved() {
    for (const Ref<Part>& piece : _Pieces)
        piece->SetColliderState(false);
}

} // namespace Quarrow::Puzzles::Assembling
