/*
 * A button either sets the direction or starts a turn of the circle. The turn moves mCurrentValue
 * along with the picture, and the value reached is written into the next free place of the row and
 * marked. Once the row is full it is compared with the solution, and a wrong one is cleared after
 * a pause. The length of mWritten is the shared state: it gives the next place and tells whether a
 * turn is the first.
 */
#include "LabExitDoor.h"

namespace Quarrow::KH2::Puzzles::CH5::PZ5::LabExitDoorPuzzle {

DATA_ASSET(SymbolData)
COMPONENT(needleButton)
COMPONENT(SymbolSolution)
COMPONENT(LabExitManager)

constexpr float cHalfStep = 15; // degrees: at the start, the needle stands between two symbols

void needleButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    SetShown(m_pressedState, true);
    Game()->PlayButtongSound();
    if (!IsClockButton) {
        Game()->m_sol->Schedule(Game()->m_sol->Turn(this));
        return;
    }
    if (m_fellowClockwiseButton)
        SetShown(m_fellowClockwiseButton->m_pressedState, false);
    Game()->m_sol->Choose(isAntiClockWise);
}

// A direction button stays pressed until its fellow is chosen.
void needleButton::OnPointerUp(PointerEvent&) {
    if (!IsClockButton)
        SetShown(m_pressedState, false);
}

bool SymbolSolution::SetUp() {
    if (noOfRequiredSymbol < 1 || std::ssize(m_requiredSymbolTypes) < noOfRequiredSymbol)
        return Game()->WrongData("m_requiredSymbolTypes needs one for each of noOfRequiredSymbol places");
    // Drops surplus entries, since CheckForCompletion compares whole rows and lengths have to
    // match.
    m_requiredSymbolTypes.resize(noOfRequiredSymbol);
    if (HighestValue < 1 || !AreIndexes(m_requiredSymbolTypes, HighestValue))
        return Game()->WrongData("the solution has to lie among the HighestValue symbols");
    NoteCheckMarks.resize(noOfRequiredSymbol);
    for (int place = 0; place < noOfRequiredSymbol; place++)
        mSymbols.push_back(Spawn(symbolTemplate, mParentSymbol, m_initialSympos + Vec2(x_dif * place, 0)));
    mStartAngle = SymbolCircle->LocalAngle();
    return true;
}

void SymbolSolution::LayOut() {
    mWritten.clear();
    mCurrentValue = Initialvalue;
    if (Game()->IsOpening())
        mIsAntiClockwise = false;
}

void SymbolSolution::resetGame() {
    LayOut();
    // Back between two symbols, which the first turn after an empty row counts on.
    SymbolCircle->SetLocalAngle(mStartAngle);
    for (int place = 0; place < noOfRequiredSymbol; place++) {
        mSymbols[place]->_Sprite = nullptr;
        SetShown(NoteCheckMarks[place], false);
    }
}

void SymbolSolution::SkipPuzzle() {
    // addSymbol takes its place from the length of mWritten, so the row has to be empty first.
    mWritten.clear();
    for (int value : m_requiredSymbolTypes)
        addSymbol(value);
    SymbolCircle->SetLocalAngle(270);
}

// The first turn begins half a step short of the next symbol, in either direction.
Routine SymbolSolution::Turn(Ref<needleButton> button) {
    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    bool isStart = mWritten.empty();
    // With 3 symbols at -30 degrees, the first clockwise turn is -90 + 15 = -75 and adds 3.
    // Anticlockwise, steps is 1 - 3 = -2, so the turn is 60 + 15 = 75. Later turns are full steps:
    // -90 or 90.
    int steps = mIsAntiClockwise ? (isStart ? 1 : 0) - button->M_timesAngle : button->M_timesAngle;
    float degrees = button->angleToRotate * steps + (isStart ? cHalfStep : 0);
    Game()->PlayRotaingSound();
    co_await Play(LocalTurnTo(button->SymbolCircle, degrees, 1, {}, Engine::Turn::Relative));
    // Keeps the value from 0 to HighestValue - 1: from 0, -2 steps among 12 symbols give 10.
    mCurrentValue = ((mCurrentValue + steps) % HighestValue + HighestValue) % HighestValue;
    addSymbol(mCurrentValue);
    if (std::ssize(mWritten) == noOfRequiredSymbol)
        CheckForCompletion();
}

void SymbolSolution::addSymbol(int value) {
    size_t place = mWritten.size();
    mWritten.push_back(value);
    mSymbols[place]->_Sprite = m_data ? EntryOf(m_data->m_sprites, value) : nullptr;
    SetPicture(NoteCheckMarks[place], value == m_requiredSymbolTypes[place] ? m_rightmark : m_wrongmark);
    SetShown(NoteCheckMarks[place], true);
}

void SymbolSolution::CheckForCompletion() {
    if (mWritten == m_requiredSymbolTypes)
        Game()->Completed();
    else
        Schedule(ClearWrongRow());
}

Routine SymbolSolution::ClearWrongRow() {
    // Stays busy through the pause, as another symbol would be written past the end of the full
    // row.
    Puzzle::Lock busy = Game()->Busy(), noButtons = Game()->Hide(Buttons::Both);
    co_await Seconds(1);
    resetGame();
}

} // namespace Quarrow::KH2::Puzzles::CH5::PZ5::LabExitDoorPuzzle
