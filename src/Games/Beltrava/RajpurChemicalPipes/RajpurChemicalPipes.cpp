#include "RajpurChemicalPipes.h"

namespace com::quarrow::bx::RajpurChemicalPipePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pipe)
COMPONENT(PipeController)

void Pipe::Solve(bool skip) {
    if (skip)
        TurnTo(m_SolutionRotationIndex);
    ShowFlow(true);
}

void Pipe::ShowFlow(bool shown) { SetPicture(Picture(), shown ? m_SolutionSprite : m_DefaultSprite); }

Ref<SoundClip> Pipe::TakeTurnSound() {
    return m_SoundsRotate.empty() ? nullptr : m_SoundsRotate[mSoundIndex++ % m_SoundsRotate.size()];
}

void PipeController::ResetPuzzle(bool initialize) {
    PipeBoard::ResetPuzzle(initialize);
    if (initialize)
        for (int index = 0; const Ref<Pipe>& pipe : mPipes)
            pipe->Owner()->SetName(pipe->Owner()->Name() + std::to_string(index++));
}

} // namespace com::quarrow::bx::RajpurChemicalPipePuzzle
