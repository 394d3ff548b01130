#pragma once
// The circuit board of a gate, cut into square tiles. A tap turns one by a quarter, clockwise. Solved when each stands as it
// should. "Asansol-GateTechPuzzle", and "Durgapur-MatchSequencePuzzle" in the Nimbrel collection
#include "Games/Base/StateController.h"

namespace com::quarrow::bx::DurgapurMatchSequencePuzzle {

enum class PuzzleState { INIT, RESET, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Asansol-GateTechPuzzle", .nimbrelId = "Durgapur-MatchSequencePuzzle"}) {}

private:
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

// Its turns are quarters from 0, clockwise.
class Circuit : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    int FIELD(m_StartRotation, 0);
    int FIELD(m_WinRotation, 0);
    float FIELD(m_RotationDuration, 0.2f);             // seconds
    std::vector<Ref<SoundClip>> FIELD(m_SoundsRotate); // taken in turn
    Event<> FIELD(OnRotationComplete);                 // when a turn has brought it to m_WinRotation

    void ResetCircuit() { Put(m_StartRotation); }
    void Solve() { Put(m_WinRotation); }
    bool IsCorrectOrder() const { return mCurrentRotation == m_WinRotation; }

private:
    void OnPointerClick(PointerEvent&) override;
    Routine Turn();
    void Put(int rotation);

    int mCurrentRotation = 0;
    size_t mSoundIndex = 0;
};

class CircuitBoard : public StateListener<PuzzleState> {
public:
    void OnCircuitRotationComplete(); // wired to the event of every tile

private:
    void OnPuzzleStateChanged(PuzzleState state) override;

    std::vector<Ref<Circuit>> mCircuits;
};

} // namespace com::quarrow::bx::DurgapurMatchSequencePuzzle
