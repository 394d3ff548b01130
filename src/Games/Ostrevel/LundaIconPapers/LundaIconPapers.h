#pragma once
// Papers that each show a part of an icon. The player drags them, and they jump from point to point of a grid; they may overlap.
// Solved when three lie on their own points: the icon, a camera, lights up.
// "Lunda_Icon_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::lundaiconpuzzle {

class LundaIconPuzzleManager;

class LundaPaperMovement : public Piece<LundaIconPuzzleManager, Draggable>, public PointerDownHandler, public PointerUpHandler {
public:
    float FIELD(gridSize, 1.5f); // from point to point, in its parent's units
    Vec2 FIELD(finalPos);
    Ref<Collider> FIELD(myCollider);

    void SetToInitState() { BackToStart(); }
    void SetToFinalState();
    void DisableColliders() { SetTouchable(myCollider, false); }
    bool IsOnTarget() const { return IsNear(finalPos, 0.005f); }

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void OnPointerUp(PointerEvent& event) override;
    void LetGo(bool forced) override; // the move has been judged at OnPointerUp, as a tap is
};

class LundaIconPuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(glowingCamera);
    Ref<SoundClip> FIELD(_PaperPickSound);
    Ref<SoundClip> FIELD(_PaperPlaceSound);

    Event<> OnResetPuzzle, OnSkipPuzzle, OnPuzzleComplete;

    LundaIconPuzzleManager() : Puzzle({.id = "Lunda_Icon_Puzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void SkipLundaPuzzle();
    void PlayPaperPickSound() { PlaySound(_PaperPickSound); }
    void PlayPaperPlaceSound() { PlaySound(_PaperPlaceSound); }
    void CheckForWinningCondition();

private:
    void LayOut() override { OnResetPuzzle.Raise(); }
    void ShowSolved() override { SkipLundaPuzzle(); }
    void Solved() override;
};

} // namespace com::quarrow::ozc::lundaiconpuzzle
