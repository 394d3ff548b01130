#pragma once
// The channels of a water garden. A tap turns one by a quarter. Solved when all those on the one possible way from the spring to
// the fountain stand right; then the water runs.
// "Srinagar-PipePuzzle", and "Srinagar-PipePuzzle_NW" in the Nimbrel collection
#include "Games/Mechanics/TurnedPipe.h"

namespace com::quarrow::bx::SrinagarPipePuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Srinagar-PipePuzzle", .nimbrelId = "Srinagar-PipePuzzle_NW"}) {}

private:
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

// Its first child holds the pictures of the flow: one, or for a crossing one for each of its positions.
class Pipe : public TurnedPipe {
public:
    Ref<SoundClip> FIELD(m_SoundRotate);

    void Solve(bool skip) override;

private:
    void ShowFlow(bool shown) override;
    Ref<SoundClip> TakeTurnSound() override { return m_SoundRotate; }
};

class PipeController : public PipeBoard<PuzzleState, Pipe> {};

} // namespace com::quarrow::bx::SrinagarPipePuzzle
