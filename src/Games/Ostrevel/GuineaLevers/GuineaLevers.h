#pragma once
// A panel of three lever dials and a status light. The player turns a dial, and it snaps to the nearest of eight positions.
// Solved when all three stand at 0 degrees: the light turns green.
// "Guinea-LeverPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::guinealeverpuzzle {

class GuineaLeverManager;

class LeverDials : public Piece<GuineaLeverManager, Turnable> {
public:
    Ref<SoundClip> FIELD(dialRotateSound);

    void ResetDial() { SnapTo(mStartAngle); }

private:
    void Created() override { mStartAngle = Owner()->LocalAngle(); }
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    float mStartAngle = 0;
    TweenTicket mSoundPause; // runs after each sound
};

class GuineaLeverManager : public Puzzle {
public:
    std::vector<Ref<LeverDials>> REQUIRED(dials); // the first three count
    Ref<SpriteRenderer> FIELD(status);            // seen from the first release on
    Ref<Sprite> FIELD(greenFeedbackSp);

    GuineaLeverManager() : Puzzle({.id = "Guinea-LeverPuzzle", .resetsAtOnce = false}) {}

    void CheckForWin();

private:
    bool SetUp() override;
    void ShowReset() override;
    void Solved() override;

    void ShowStatus();
};

} // namespace com::quarrow::ozc::guinealeverpuzzle
