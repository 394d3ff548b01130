#pragma once
// Four by four buttons of four colours. The player taps two neighbours, and they slide into each other's cells; along the rim,
// none goes from one quarter into the next. Solved when each quarter has the four buttons of its colour.
// "Jalandhar-ButtonsPuzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::bx::JalandharButtonPuzzle {

class Button : public SwapPiece {
public:
    int FIELD(m_ButtonId); // its colour, 1 to 4

    void ShowChosen(Choice choice) override { Owner()->SetScale(choice == Choice::None ? 1 : 1.2f); }
    bool IsRight() const override;
};

class PuzzleManager : public Puzzle {
public:
    float FIELD(m_ButtonSwapDuration);                     // seconds
    std::vector<Ref<Button>> REQUIRED(m_AllSpriteObjects); // row by row, as they start
    Ref<SoundClip> FIELD(m_Clip_ButtonSwap);
    Ref<SoundClip> FIELD(m_Clip_PlaceButtons); // when it is solved

    PuzzleManager() : Puzzle({.id = "Jalandhar-ButtonsPuzzle"}) {}

    void RegisterSelectedButton(int rowId, int colId);
    void ResetPuzzle() { ResetGame(); }
    void PlayButtonSwapAudio() { PlaySound(m_Clip_ButtonSwap); }
    void PlayPlaceButtonsAudio() { PlaySound(m_Clip_PlaceButtons); }
    void PlayPuzzleCompletedAudio() { PlaySound(m_Clip_PlaceButtons); }

private:
    bool SetUp() override;
    void LayOut() override { mButtons.LayOut(); }
    void ShowSolved() override { mButtons.PutHome(); }
    void Solved() override { PlayPuzzleCompletedAudio(); }

    Swaps mButtons;
};

// A cell. It takes the taps for whichever button lies on it.
class ButtonHolder : public Piece<PuzzleManager>, public PointerClickHandler {
public:
    int FIELD(rowId);
    int FIELD(colId);

private:
    void OnPointerClick(PointerEvent&) override { Game()->RegisterSelectedButton(rowId, colId); }
};

} // namespace com::quarrow::bx::JalandharButtonPuzzle
