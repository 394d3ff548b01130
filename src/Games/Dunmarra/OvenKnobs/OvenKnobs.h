#pragma once
// An oven with knobs and dial needles. A tap turns a knob, and each needle that is linked to it by a sixth clockwise. Solved when
// every needle stands at its angle. The board gives the id.
#include "Games/Mechanics/JudgedPuzzle.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ7::OvenPuzzle {

class OvenPuzzleManager;

class Knobs : public Piece<OvenPuzzleManager>, public PointerDownHandler {
public:
    int FIELD(M_RotateId, 0);          // 1 turns it to the left, 0 to the right. With any other number, only its needles turn
    std::vector<int> FIELD(M_needles); // the numbers of its needles. One that stands here twice turns once, and sounds twice

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Rotate();
};

class OvenPuzzleManager : public JudgedPuzzle {
public:
    std::vector<Ref<OvenPuzzle::Knobs>> FIELD(Knobs); // which a reset and a skip turn back
    std::vector<Ref<Object>> REQUIRED(M_needles);
    Ref<SoundSource> FIELD(M_AudioSource); // if there is none, no sound is heard
    Ref<SoundClip> FIELD(M_Clip_DrawerSound);
    std::vector<std::array<float, 3>> FIELD(M_FinalRotation); // the right angles of each needle; the third is its turn

    OvenPuzzleManager() : JudgedPuzzle({.pausesUnder = cAnyCover}) {}

    void RotateNeedles(const std::vector<int>& numbers);
    void PlayKeySelectAudio();
    void CheckForCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Judge() override { CheckForCompletion(); }
    void ShowSolved() override;

    float Right(int needle) const { return M_FinalRotation[needle][2]; }
    void Put(int needle, float degrees);
    void TurnKnobsBack();

    std::vector<float> mStands; // the angle of each needle, or to which it turns
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ7::OvenPuzzle
