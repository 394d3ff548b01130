#include "SrinagarPipes.h"

namespace com::quarrow::bx::SrinagarPipePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pipe)
COMPONENT(PipeController)

void Pipe::Solve(bool skip) {
    if (skip && !m_CrossPipe)
        TurnTo(m_SolutionRotationIndex);
    ShowFlow(true);
}

void Pipe::ShowFlow(bool shown) {
    Ref<Object> flows = Owner()->Child(0);
    for (int flow = 0; flow <= (m_CrossPipe ? 1 : 0) && m_SolutionPipe && flows; flow++)
        SetShown(flows->Child(flow), shown && flow == (m_CrossPipe ? RotationIndex() : 0));
}

} // namespace com::quarrow::bx::SrinagarPipePuzzle
