#include "PhagwaraLamps.h"

namespace com::quarrow::bx::PhagwaraPipeGasPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pipe)
COMPONENT(PipeController, OnPipePlaced)
COMPONENT(PipeSelector)
COMPONENT(PipeBoardSelector)
COMPONENT(LevelIndicator)
COMPONENT(LevelSolution)

} // namespace com::quarrow::bx::PhagwaraPipeGasPuzzle
