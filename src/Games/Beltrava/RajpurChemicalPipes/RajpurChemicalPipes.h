#pragma once
// Glass pipes in a laboratory. A tap turns one by a quarter. Solved when all those on the one possible way from flask to flask
// stand right; then the liquid shows in them.
// "Rajpur-Chemicalpipepuzzle", and "Rajpur-ChemicalPipePuzzle" in the Nimbrel collection
#include "Games/Mechanics/TurnedPipe.h"

namespace com::quarrow::bx::RajpurChemicalPipePuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Rajpur-Chemicalpipepuzzle", .nimbrelId = "Rajpur-ChemicalPipePuzzle"}) {}
};

class Pipe : public Piece<PuzzleStateController, TurnedPipe> {
public:
    Ref<Sprite> FIELD(m_DefaultSprite);
    Ref<Sprite> FIELD(m_SolutionSprite);               // the picture with the liquid
    std::vector<Ref<SoundClip>> FIELD(m_SoundsRotate); // taken in turn

    void Solve(bool skip) override;

private:
    void ShowFlow(bool shown) override;
    Ref<SoundClip> TakeTurnSound() override;

    size_t mSoundIndex = 0;
};

class PipeController : public PipeBoard<PuzzleState, Pipe> {
    void ResetPuzzle(bool initialize) override;
};

} // namespace com::quarrow::bx::RajpurChemicalPipePuzzle
