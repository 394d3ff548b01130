#pragma once
// A row of spoons in a tray. The player taps two, and they slide past each other. Solved when each lies in its own slot; twins
// may lie in slot 2 or in slot 12. A reset and a skip slide all of them at once.
// "Germany-CutleryTrayPuzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::ozc::germanycutlerypuzzle {

class GermanyPuzzleManager;

// It moves only sideways.
class GermanySpoon : public Piece<GermanyPuzzleManager, SwapPiece> {
public:
    int FIELD(initPosID);                    // its slot at the start, from 1
    Ref<Object> REQUIRED(finalPosTransform); // marks its own slot; the marks are siblings, in the slots' order
    Ref<Collider> FIELD(myCollider);
    Vec2 FIELD(mScaleUpVec, {1.2f, 1.2f}); // its scale while it is chosen
    bool FIELD(_IsMultipleFinalId);        // a twin

    void ShowChosen(Choice choice) override { Owner()->SetScale(choice == Choice::None ? mEntityScale : mScaleUpVec); }
    bool IsRight() const override;
    void Put(Vec2 point) override { Owner()->SetLocalPosition({point.x, Owner()->LocalPosition().y}); }
    Routine GlideTo(Vec2 point, float seconds) override { co_await Play(LocalMoveXTo(Owner(), point.x, seconds)); }

private:
    void Created() override;
    void DisableMyCollider() { SetTouchable(myCollider, false); }
    void SetFinalState();
    Routine SetInitialState();

    Vec2 mEntityScale = {1, 1};
    float mInitPos = 0;
};

class GermanyPuzzleManager : public Puzzle {
public:
    std::vector<Ref<GermanySpoon>> REQUIRED(_EntitySpoons); // each placed in its start slot
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_SwapSound);

    Event<> OnPuzzleComplete, OnPuzzleSkip, OnPuzzleReset;

    GermanyPuzzleManager() : Puzzle({.id = "Germany-CutleryTrayPuzzle", .resetsWhileBusy = false, .resetsAtOnce = false}) {}

    void ResetPuzzle() { ResetGame(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { OnPuzzleComplete.Raise(); }

    Swaps mSpoons;
};

} // namespace com::quarrow::ozc::germanycutlerypuzzle
