#include "DuvoruKitchen.h"

namespace com::quarrow::bx::DuvoruPipeGasPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pipe)
COMPONENT(PipeController, OnPipePlaced)
COMPONENT(PipeSelector)
COMPONENT(PipeBoardSelector)
COMPONENT(LevelIndicator)
COMPONENT(LevelSolution)

} // namespace com::quarrow::bx::DuvoruPipeGasPuzzle
