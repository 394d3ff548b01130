#pragma once
// What the gun, the fingerprint and the mirror share. Loose pieces lie over a picture, and the player drags them. One that is let
// go near its target snaps onto it, and any other stays where it is. Solved when all are in place.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::Puzzles::Assembling {

class Assembly;

class Part : public Piece<Assembly, TapOrDrag> {
public:
    Ref<Object> FIELD(gCorrectForm); // its target; without it, its slot
    Ref<Object> FIELD(snapSign);     // shown for a moment when it snaps

    void PutInSlot(Ref<Object> slot);
    virtual void SetColliderState(bool on);
    virtual bool IsInPlace(Ref<Object> slot) const { return IsNear(slot, 1e-5f); }

protected:
    void Tapped() override {}
    virtual bool Fits() const; // whether it is near enough to its target to snap
    virtual void Snapped() {}

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
};

// A tap turns it. It snaps only when it is turned as its target is, and then it is fixed.
class TurningPart : public Part {
public:
    float FIELD(_fRotate_Value, 90); // degrees, clockwise

    // One that is fixed from the start may have no collider.
    bool IsInPlace(Ref<Object>) const override { return !Area() || !Area()->IsEnabled(); }

private:
    void Tapped() override;
    bool Fits() const override;
    void Snapped() override { SetColliderState(false); }
};

class Assembly : public Puzzle {
public:
    std::vector<Ref<Part>> REQUIRED(_Pieces);
    std::vector<Ref<Object>> REQUIRED(_Slots); // one for each
    Ref<Object> REQUIRED(_PuzzleBG_transform); // the pieces' parent

    void CompletePuzzle() { Skip(); }
    void ResetPuzzle() { ResetGame(); }

    virtual Vec2 Bounded(Vec2 place) const { return place; }
    virtual void PlaySnapSound() = 0;
    virtual void PlayTurnSound() {}
    void CheckPiecesPlaced();

    const Box area;   // while the finger is outside, the piece doesn't follow it
    int iLayerID = 0; // the order of the piece that was dragged last

protected:
    Assembly(PuzzleRules rules, Box dragArea) : Puzzle(std::move(rules)), area(dragArea) {}

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Solved() override;

private:
    void ShowSolved() override;
};

} // namespace Quarrow::Puzzles::Assembling
