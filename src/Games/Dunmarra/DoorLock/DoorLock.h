#pragma once
// Five number wheels on a door. A swipe up or down rolls a wheel by one digit. Solved when each shows its required digit.
// The id is the board's.
#include "Games/Mechanics/RollingStrip.h"
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ8::DoorLockPuzzle {

class DoorLockPuzzleManager;

class NumberIdentity : public Component {}; // a digit

class ArrangeNumber : public Piece<DoorLockPuzzleManager, Swiped<SwipeCounts::AtRelease>> {
public:
    Ref<Object> REQUIRED(NumberStartPos);               // the place of the digit that counts; the next ones lie below it
    std::vector<Ref<NumberIdentity>> REQUIRED(Numbers); // from 0 to 9

    void Initialized();
    Tween Roll(int steps);

private:
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    void ShowFace() override;

    RollingStrip mStrip;
};

class DoorLockPuzzleManager : public SteppingPuzzle {
public:
    Ref<SoundSource> FIELD(m_AudioSource); // if there is none, no click is heard
    Ref<SoundClip> FIELD(m_Clip_KeySelected);
    float FIELD(M_lerpTime, 1);                          // seconds of a roll
    float FIELD(Y_Offset, 1.95f);                        // the distance from one digit to the next
    float FIELD(X_Offset, 2.61f);                        // the distance from one wheel to the next
    std::vector<int> FIELD(M_FinalIds, {4, 7, 6, 1, 2}); // from the left
    Ref<ArrangeNumber> REQUIRED(M_combination);          // the wheels are its copies
    Ref<Object> REQUIRED(m_startposCombination);         // the place of the left one
    Ref<Object> REQUIRED(ParentCombination);

    DoorLockPuzzleManager() : SteppingPuzzle({.hides = Buttons::Reset, .resets = false, .pausesUnder = cAnyCover}) {}

    void ResetPuzzle();
    Routine Roll(Ref<ArrangeNumber> wheel, int steps);

private:
    bool SetUp() override;
    void PlayKeySelectAudio();
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ8::DoorLockPuzzle
