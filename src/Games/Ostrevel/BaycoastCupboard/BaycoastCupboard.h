#pragma once
// A cupboard with three knobs, each on a track of its own. The player drags them to and fro; let go, a knob jumps to the nearest
// slot. Solved when all three rest on their destinations.
// "Baycoast-CupboardLockPuzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::adminroomcupboardlockpuzzle {

class AdminPuzzleManager;

class AdminPuzzleKnob : public Piece<AdminPuzzleManager>, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    std::vector<Ref<Object>> REQUIRED(pathObjectList); // its slots, from the left
    Ref<Collider> FIELD(myCollider);
    Ref<Object> REQUIRED(finalPos); // the slot where it belongs
    Ref<SoundClip> FIELD(knobMovingSound);

    void RememberStart() { mInitX = Owner()->LocalPosition().x; }
    // The destination may be a marker of its own, whose place differs from the slot's by a rounding error.
    bool IsOnDestination() const { return Distance(Owner()->LocalPosition(), finalPos->LocalPosition()) < 1e-5f; }

private:
    void Created() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void SwitchOff() { SetTouchable(myCollider, false); }
    Routine GlideToStart();
    void GoToDestination();

    float mInitX = 0;
    Vec2 mOffset;    // the way from the finger to the knob
    Vec2 mTakenFrom; // where the press began
    bool mCanDrag = false;
};

class AdminPuzzleManager : public Puzzle {
public:
    Event<> OnPuzzleComplete, OnPuzzleReset, OnPuzzleSkip;

    AdminPuzzleManager();

    void CheckForWinningCondtion();

private:
    bool SetUp() override;
    void ShowReset() override { OnPuzzleReset.Raise(); }
    void Ready() override;
    void ShowSolved() override { OnPuzzleSkip.Raise(); }
    void Solved() override { OnPuzzleComplete.Raise(); }
};

} // namespace com::quarrow::ozc::adminroomcupboardlockpuzzle
