#pragma once
// A tablet with four strips of symbols round a decoder wheel. A swipe up or down shows a strip's next or previous symbol; the
// wheel turns freely, and only helps to read. Solved when the strips show their targets: the tablet parts in two.
// The board gives the id.
#include "Flow/Block.h"
#include "Games/Mechanics/Swiped.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::KH2::Puzzles::CH2::SC2::PZ4::CipherPuzzleState1 {

class CipherPuzzleManager;

class CipherSymbolData : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(M_Leftsprites), FIELD(M_rightsprites); // by symbol
    std::vector<Vec2> FIELD(M_SymbolPos); // the places of the symbols of each strip. The first two are left ones
    std::vector<int> FIELD(startSymbols, {0, 0, 0, 0});
    std::vector<int> FIELD(TargetSymbols, {0, 0, 0, 0});
};

class CipherSwipe : public Piece<CipherPuzzleManager, Swiped<SwipeCounts::AtRelease>> {
public:
    Ref<CipherSymbolData> REQUIRED(M_data);
    int FIELD(M_totalSymbols, 7); // the last symbol's number
    bool isLeft = false;

private:
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    void ShowFace() override;
};

class CipherWheel : public Piece<CipherPuzzleManager, Turnable> {
public:
    Ref<Flow::Block> FIELD(m_CipherEndDialog); // runs once the tablet has parted
    Ref<SoundClip> FIELD(m_wheelSound), FIELD(mWheelSnapSound);

    static float clampAngle(float angle);
    void PlayDialog();

private:
    bool Grip() override;
    void LetGo(bool forced) override;
};

class CipherPuzzleManager : public SteppingPuzzle {
public:
    Ref<CipherSymbolData> REQUIRED(M_Data);
    Ref<CipherSwipe> REQUIRED(M_CipherPrefab);
    int FIELD(noOFRequiresSymbolPos, 4); // how many strips there are
    Ref<Object> REQUIRED(M_CipherParent);
    Ref<Object> FIELD(M_FinalState), FIELD(m_final2State); // the two halves, which part to the left and to the right
    Ref<CipherWheel> FIELD(M_CipherWheel);
    Ref<SoundClip> FIELD(m_SwipeSound);

    CipherPuzzleManager() : SteppingPuzzle({.hides = Buttons::Reset, .resetsToStart = false}) {} // the wheel stays as it is

private:
    bool SetUp() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override { Conclude(); }

    Routine puzzleComplete();
    void Conclude();

    bool mIsConcluded = true; // the closing words have begun, or aren't due
};

} // namespace Quarrow::KH2::Puzzles::CH2::SC2::PZ4::CipherPuzzleState1
