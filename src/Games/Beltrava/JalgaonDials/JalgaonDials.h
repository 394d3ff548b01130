#pragma once
// Four dials, whose needles turn by themselves. A press of a dial's button stops its needle on the number that it is passing, if
// it is near enough to one. When all four stand, it is solved if they show the right numbers; otherwise they turn on.
// "Jalgaon-Glowsequence"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::bx::JalgaonGlowSequencePuzzle {

class JalgaonGlowSequencePuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(mNeedleCenters); // by dial
    float FIELD(mRotationSpeed);                       // degrees a second, clockwise below 0
    Ref<Object> FIELD(mRedLight), FIELD(mGreenLight);
    Ref<SoundClip> FIELD(buttontapsound), FIELD(WrongSequenceSound);
    std::vector<int> FIELD(mSolutions);    // the numbers that the dials must show, from 0 to 11
    std::vector<float> FIELD(mInitAngles); // degrees

    JalgaonGlowSequencePuzzleManager() : Puzzle({.id = "Jalgaon-Glowsequence"}) {}

    void RegisterButtonClick(int buttonID);
    void PlayButtonTapSound() { PlaySound(buttontapsound); }
    void PlayWrongSequenceSound() { PlaySound(WrongSequenceSound); }
    bool HasStopped(int dial) const;

private:
    bool SetUp() override;
    void LayOut() override { Initvalues(); }
    void ShowSolved() override;

    void Initvalues();
    void Turn(float degrees);
    Routine RotateNeedles();
    Routine ShowLight();
    void SetLights(bool red, bool green);
    bool HaveAllStopped() const { return !std::ranges::count(mDialStoppedNumbers, cTurning); }

    static constexpr int cTurning = -1;
    std::vector<int> mDialStoppedNumbers;
    SHOWN(mDialStoppedNumbers);
};

class ButtonScript : public Piece<JalgaonGlowSequencePuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    int FIELD(mButtonID);        // its dial
    Ref<Object> FIELD(mPressed); // its look when it is down

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override { mIsHeld = false; }
    void Frame() override;

    bool mIsHeld = false;
    double mShownUntil = 0; // a short press can be seen, too
};

} // namespace com::quarrow::bx::JalgaonGlowSequencePuzzle
