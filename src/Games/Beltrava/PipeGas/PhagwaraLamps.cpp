// The gas pipes of street lamps.
// "Phagwara-PipeGasFlowPuzzle"
#include "Games/Beltrava/PipeGas/PipeGas.h"

namespace com::quarrow::bx::PhagwaraPipeGasPuzzle {

// Passes on just its own id and leaves nimbrelId at the default of GasPuzzle. Finding and checking
// the board is inherited, so a change to the rules of play belongs in PipeGas and affects both
// boards.
class PuzzleStateController : public PipeGas::GasPuzzle {
public:
    PuzzleStateController() : GasPuzzle("Phagwara-PipeGasFlowPuzzle") {}
};
COMPONENT(PuzzleStateController)

COMPONENT_AS(Pipe, PipeGas::Pipe)
COMPONENT_AS(PipeController, PipeGas::PipeController, OnPipePlaced)
COMPONENT_AS(PipeSelector, PipeGas::PipeSelector)
COMPONENT_AS(PipeBoardSelector, PipeGas::PipeBoardSelector)
COMPONENT_AS(LevelIndicator, PipeGas::LevelIndicator)
COMPONENT_AS(LevelSolution, PipeGas::LevelSolution)

} // namespace com::quarrow::bx::PhagwaraPipeGasPuzzle
