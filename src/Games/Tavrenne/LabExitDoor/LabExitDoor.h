#pragma once
// The lock of a laboratory's door: a circle of symbols behind a needle. Two buttons choose its direction, and others turn it by
// so many symbols; the one at the needle is then written into a row, and marked. A full row with a mistake is cleared. Solved
// when all of it is right. The board gives the id.
#include "Games/Base/Puzzle.h"

namespace Quarrow::KH2::Puzzles::CH5::PZ5::LabExitDoorPuzzle {

class LabExitManager;

class SymbolData : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(m_sprites); // by value
};

class needleButton : public Piece<LabExitManager>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<Object> FIELD(SymbolCircle); // the circle that the button turns
    int FIELD(M_timesAngle);         // by how many symbols it turns the circle
    float FIELD(angleToRotate, -30); // degrees from one symbol to the next. Clockwise is negative
    Ref<Object> FIELD(m_pressedState);
    bool FIELD(IsClockButton, false);                 // it only chooses a direction
    bool FIELD(isAntiClockWise, false);               // that direction
    Ref<needleButton> FIELD(m_fellowClockwiseButton); // the one for the other direction

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
};

class SymbolSolution : public Piece<LabExitManager> {
public:
    Ref<Object> REQUIRED(SymbolCircle);
    Ref<SpriteRenderer> REQUIRED(symbolTemplate); // one place of the row
    Ref<Object> REQUIRED(mParentSymbol);          // the row
    Vec2 FIELD(m_initialSympos);                  // the place of the first symbol, in the row's units
    float FIELD(x_dif);                           // the distance from one symbol to the next
    int FIELD(noOfRequiredSymbol);
    std::vector<int> FIELD(m_requiredSymbolTypes); // the solution, by place
    Ref<SymbolData> FIELD(m_data);
    int FIELD(Initialvalue);                                // the value at the needle
    int FIELD(HighestValue);                                // how many symbols there are
    std::vector<Ref<SpriteRenderer>> FIELD(NoteCheckMarks); // by place
    Ref<Sprite> FIELD(m_rightmark);
    Ref<Sprite> FIELD(m_wrongmark);

    bool SetUp();
    void LayOut();
    void resetGame();
    void SkipPuzzle();

    void Choose(bool antiClockWise) { mIsAntiClockwise = antiClockWise; }
    Routine Turn(Ref<needleButton> button);

private:
    void addSymbol(int value);
    void CheckForCompletion();
    Routine ClearWrongRow();

    std::vector<Ref<SpriteRenderer>> mSymbols;
    std::vector<int> mWritten;
    int mCurrentValue = 0;
    bool mIsAntiClockwise = false;
    float mStartAngle = 0;
};

class LabExitManager : public Puzzle {
public:
    Ref<SymbolSolution> REQUIRED(m_sol);
    Ref<SoundClip> FIELD(m_RotateSound);
    Ref<SoundClip> FIELD(m_ButtonSound);

    LabExitManager() : Puzzle({.resetsToStart = false /* the chosen direction stays */, .restAfterReset = 1}) {}

    void PlayRotaingSound() { PlaySound(m_RotateSound); }
    void PlayButtongSound() { PlaySound(m_ButtonSound); }

private:
    bool SetUp() override { return m_sol->SetUp(); }
    void LayOut() override { m_sol->LayOut(); }
    void ShowReset() override { m_sol->resetGame(); }
    void ShowSolved() override { m_sol->SkipPuzzle(); }
};

} // namespace Quarrow::KH2::Puzzles::CH5::PZ5::LabExitDoorPuzzle
