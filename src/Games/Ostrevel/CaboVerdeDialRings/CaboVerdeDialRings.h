#pragma once
// A round picture, cut into a fixed centre and five rings that are turned out of place. The player turns the rings freely.
// Solved when, as the finger lifts, each stands within five degrees of upright.
// "CaboVerde-DialClipPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::caboverdedialclippuzzle {

class CaboVerdeManager : public Puzzle {
public:
    Event<> OnPuzzleReset, OnPuzzleSkip;

    CaboVerdeManager() : Puzzle({.id = "CaboVerde-DialClipPuzzle", .resetsAtOnce = false}) {}

    void PuzzleComplete() { Completed(); }

private:
    void ShowReset() override { OnPuzzleReset.Raise(); }
    void ShowSolved() override { OnPuzzleSkip.Raise(); }
};

// One collider takes the presses for all rings: the distance from its centre tells which is meant.
class CaboVerdeRingController : public Piece<CaboVerdeManager, Turnable>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<SoundClip> FIELD(_RotateSound);
    std::vector<Ref<Object>> REQUIRED(ringList);    // the centre disc, then the rings outwards
    std::vector<Ref<Object>> REQUIRED(pointerList); // a marker on the outer edge of each of them
    Ref<CircleCollider> REQUIRED(myCollider);

private:
    void Created() override;
    void ResetPuzzle();
    void SkipPuzzle();

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override { return Game()->TakesInput() && mCurrentCircleID > 0; }
    Vec2 FromCentre(Vec2 world) const override { return Ring()->Parent()->ToLocal(world) - Ring()->LocalPosition(); }
    std::vector<Driven> DrivenWheels() const override { return {{Ring()}}; }
    void LetGo(bool forced) override;

    int GetRingUnderMousePointer(Vec2 onBoard) const;
    Ref<Object> Ring() const { return ringList[mCurrentCircleID]; }

    int mCurrentCircleID = -1; // the ring that was pressed; -1 is none
    std::vector<float> mStartAngles;
};

} // namespace com::quarrow::ozc::caboverdedialclippuzzle
