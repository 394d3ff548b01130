#pragma once
// The lock of a trunk is an equation with gaps, and in each gap a dial shows one of its tiles. A swipe rolls a dial by a tile, up
// or down, and a tap rolls it up. Solved when every dial shows its correct tile: the trunk opens. The board gives the id.
#include "Games/Mechanics/JudgedPuzzle.h"
#include "Games/Mechanics/RollingStrip.h"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::Dunmarra::CH7::SC2::PZ2::TrunkEquationPuzzle {

class TrunkPuzzleManager;

class Dial : public Piece<TrunkPuzzleManager, Swiped<SwipeCounts::AtRelease, Component>> {
public:
    std::vector<Ref<Object>> REQUIRED(mNumberDials);  // its tiles from the top; the third one is in the window
    std::vector<Ref<Object>> FIELD(mSkipNumbersList); // the tiles of mNumberDials, as a skip shows them
    Ref<SoundClip> FIELD(m_DialAudioClip);
    Ref<SoundSource> FIELD(m_DialAudioSource);

    bool RememberPlaces();
    Ref<Object> CurrentDial() const { return mStrip.Tiles()[2]; }
    void ResetDial() { mStrip.Put(mNumberDials); }
    void SkipDial();
    Tween Roll(int steps) { return mStrip.Roll(steps, 0.5f); }
    void PlayDialSound();

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    void LetGo(const PointerEvent&) override { PlayDialSound(); }

    RollingStrip mStrip;
    double mPressed = 0;
};

class TrunkPuzzleManager : public JudgedPuzzle {
public:
    Ref<Object> FIELD(m_PuzzleOpenState);    // the open trunk
    float FIELD(m_MaxTouchThreshHold, 0.3f); // seconds of the longest tap
    std::vector<Ref<Dial>> REQUIRED(mDials);
    std::vector<Ref<Object>> FIELD(_CorrectDialCode); // the tile that each has to show
    std::vector<Ref<Object>> FIELD(m_slots);          // the slots of each dial, which are gone once the trunk is open

    Routine Roll(Ref<Dial> dial, int steps);

private:
    bool SetUp() override;
    void LayOut() override;
    void Judge() override;
    void ShowSolved() override;
    void Solved() override;

    bool IsCodeRight() const;
};

} // namespace com::quarrow::Dunmarra::CH7::SC2::PZ2::TrunkEquationPuzzle
