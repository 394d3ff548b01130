#pragma once
// The lock of a hut: two wheels and a handle. The player turns the wheels, which snap to a symbol when they are near one. The
// lock asks for three pairs of angles in turn, and the handle moves on after each of the first two. A note opens as a clue.
// Solved with the third pair. The board gives the id.
#include "Games/Mechanics/CluePopup.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::KH2_CH4_SC2_PZ5_Hut_Door_Puzzle {

class HutDoorPuzzleManager;

class Wheels : public Piece<HutDoorPuzzleManager, Turnable> {
    bool Grip() override;
    void LetGo(bool forced) override;
};

class WheelManager : public Piece<HutDoorPuzzleManager> {
public:
    enum class Sounds { wheelRotation, handleRotation, correctSequence, clue };

    float FIELD(waitTimeforHandle, 0); // seconds from a right pair to the handle's turn
    Ref<Object> FIELD(handlecenter);
    Ref<SoundClip> FIELD(m_correctSeqSound);
    Ref<SoundClip> FIELD(m_wheelSound);
    Ref<SoundClip> FIELD(m_handleSound);
    Ref<SoundClip> FIELD(m_clueSound);
    std::vector<Ref<Wheels>> REQUIRED(wheels);
    std::vector<int> FIELD(winPosDail_1, {180, 240, 180}); // degrees of the first wheel, by stage
    std::vector<int> FIELD(winPosDail_2, {180, 300, 60});
    int FIELD(offsetValue, 20); // degrees: the tolerance of snaps and pairs
    std::vector<int> FIELD(snapAngles, {0, 60, 120, 180, 240, 300, 360});

    void LayOut() { mStage = 0; }
    void SkipGame();

    void PlaySound(Sounds sound);
    Routine CheckCondition(Ref<Wheels> wheel);

private:
    Routine HandleMovement();
    float WinAngle(int wheel) const { return (wheel == 0 ? winPosDail_1 : winPosDail_2)[mStage]; }
    bool IsPairSet() const;

    int mStage = 0;
};

// Sits on the note, beside its collider.
class PopupController : public LayeredClue {
public:
    Ref<Object> FIELD(popup);

private:
    void OnPointerDown(PointerEvent&) override;
    Ref<Object> Popup() const override { return popup; }
    Ref<SoundClip> OpenSound() const override;
};

class HutDoorPuzzleManager : public Puzzle {
public:
    Ref<PopupController> FIELD(popupController);

    HutDoorPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

    Ref<WheelManager> Door() const { return FindOnBoard<WheelManager>(*Owner()); }
    bool TakesTurns() const { return TakesInput() && !(popupController && popupController->IsOut()); }

private:
    bool SetUp() override;
    void LayOut() override { Door()->LayOut(); }
    void ShowSolved() override { Door()->SkipGame(); }
    void Solved() override { PutClueAway(); }
    void Closed() override { PutClueAway(); }

    void PutClueAway();
};

} // namespace com::quarrow::KH2_CH4_SC2_PZ5_Hut_Door_Puzzle
