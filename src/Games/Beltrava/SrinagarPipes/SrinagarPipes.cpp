/*
 * Shows the water in the pipes of the solution, and for a skip first turns them into place.
 */
#include "SrinagarPipes.h"

namespace com::quarrow::bx::SrinagarPipePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pipe)
COMPONENT(PipeController)

void Pipe::Solve(bool skip) {
    // A crossing keeps its rotation, because ShowFlow has a picture for either position, picked by
    // RotationIndex().
    if (skip && !m_CrossPipe)
        TurnTo(m_SolutionRotationIndex);
    ShowFlow(true);
}

void Pipe::ShowFlow(bool shown) {
    Ref<Object> flows = Owner()->Child(0);
    if (!m_SolutionPipe || !flows)
        return;
    const int count = m_CrossPipe ? 2 : 1, current = m_CrossPipe ? RotationIndex() : 0;
    for (int flow = 0; flow < count; flow++)
        SetShown(flows->Child(flow), shown && flow == current);
}

} // namespace com::quarrow::bx::SrinagarPipePuzzle
