#pragma once
// Nine numbered blocks on a monitor. The player taps two, and they change places at once. Solved when each row and both diagonals
// add up to the same sum; the columns don't count. The monitor then shows a code.
// "Baku_Monitor_Puzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::ozc::bakumonitorpuzzle {

class BlockItem : public SwapPiece {
public:
    int FIELD(m_Value);
    Ref<SpriteRenderer> FIELD(m_Border);
    Ref<SpriteRenderer> FIELD(m_Background); // takes the border's colour while it is chosen
    Ref<Object> FIELD(finalPositionTr);      // where a skip puts it

    void ShowChosen(Choice choice) override {
        if (m_Background && m_Border)
            m_Background->_Color = choice == Choice::None ? Color() : m_Border->_Color;
    }
};

class BakuMonitorPuzzleManager : public Puzzle {
public:
    std::vector<Ref<BlockItem>> REQUIRED(m_BlockItem); // row by row
    int FIELD(m_TotalSum, 15);
    Ref<Object> FIELD(m_CodeObject);
    Ref<SoundClip> FIELD(_SwapSound);

    BakuMonitorPuzzleManager() : Puzzle({.id = "Baku_Monitor_Puzzle"}) {}

    void OnResetPuzzle() { ResetGame(); }
    void OnSkipPuzzle() { Skip(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;
    void BaseDisabled() override;

    void CheckSum();
    Routine SendcompleteMessage();

    Swaps mBlocks;
};

} // namespace com::quarrow::ozc::bakumonitorpuzzle
