#pragma once
// Stone jaws bar a stick's way with four pairs of teeth. A button scrolls the symbol of its tooth. The Move button closes the
// jaws: teeth with the right symbol light up and open, and the stick slides as far as whole pairs let it. Solved when all four
// do. The id is the board's.
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::KH2::CH8::Teeth_Puzzle {

class TeethPuzzleManager;

enum class Sounds { Stone, Teeth, StickSliding };

class SwapSlot : public Piece<TeethPuzzleManager, SteppingPiece> {
public:
    std::vector<Ref<Object>> REQUIRED(symList); // its ring of symbols
    int FIELD(correntIndex, 0), FIELD(initalIndex, 0);

    Routine SwitchSlots(int steps);
    Routine ResetSlot();

private:
    void ShowFace() override;
    Routine Scroll(Ref<Object> out, bool upwards);
};

class SwapBtn : public Piece<TeethPuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    enum class Btntype { Swap, Move };
    Btntype FIELD(btntype, Btntype::Swap);
    int FIELD(buttonIndex, 0); // the slot that it scrolls
    Ref<Object> FIELD(btnPressedState);
    Ref<Object> FIELD(glowState); // shines with the tooth of its own place in the list

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
};

class TeethManager : public Piece<TeethPuzzleManager> {
public:
    Ref<Object> REQUIRED(stick);
    std::vector<Ref<Object>> REQUIRED(stickPosList); // where the stick is at rest, before each of the four pairs, and past them
    std::vector<Ref<SwapSlot>> REQUIRED(slotList);   // the slots of the upper teeth, then of the lower ones below them
    std::vector<Ref<Object>> REQUIRED(teethList);    // the teeth, in the order of the slots. The first child of each is its light
    std::vector<Ref<SwapBtn>> FIELD(btnsList);       // the buttons, in the order of the slots. The Move button may follow
    Ref<SoundClip> FIELD(m_stoneSound), FIELD(m_teethSound), FIELD(m_stickSound);

    bool IsComplete() const;
    void ResetGame();
    void Skip();
    void SwapSymbol(int slot);
    Routine TeethDrop();
    void PlaySound(Sounds sound) const;

private:
    void ShowMatch(size_t tooth, bool shown);
    void Open(size_t tooth, float seconds);
    Routine MoveStick();

    static constexpr float cMoveSeconds = 0.2f;
};

class TeethPuzzleManager : public SteppingPuzzle {
public:
    TeethPuzzleManager() : SteppingPuzzle({.resetsWhileBusy = false, .resetsAtOnce = false, .restAfterReset = 1}) {}

    Ref<TeethManager> teeth;

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override {} // only the jaws judge the symbols
    void ShowSolved() override;
};

} // namespace com::quarrow::KH2::CH8::Teeth_Puzzle
