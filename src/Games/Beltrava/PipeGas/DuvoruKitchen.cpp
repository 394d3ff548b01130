// The gas pipes of a kitchen.
// "Duvoru-PipeGasFlowPuzzle", and "Duvoru-PipeGasPuzzle" in the Nimbrel collection
#include "Games/Beltrava/PipeGas/PipeGas.h"

namespace com::quarrow::bx::DuvoruPipeGasPuzzle {

class PuzzleStateController : public PipeGas::GasPuzzle {
public:
    PuzzleStateController() : GasPuzzle("Duvoru-PipeGasFlowPuzzle", "Duvoru-PipeGasPuzzle") {}
};
COMPONENT(PuzzleStateController)

COMPONENT_AS(Pipe, PipeGas::Pipe)
COMPONENT_AS(PipeController, PipeGas::PipeController, OnPipePlaced)
COMPONENT_AS(PipeSelector, PipeGas::PipeSelector)
COMPONENT_AS(PipeBoardSelector, PipeGas::PipeBoardSelector)
COMPONENT_AS(LevelIndicator, PipeGas::LevelIndicator)
COMPONENT_AS(LevelSolution, PipeGas::LevelSolution)

} // namespace com::quarrow::bx::DuvoruPipeGasPuzzle
