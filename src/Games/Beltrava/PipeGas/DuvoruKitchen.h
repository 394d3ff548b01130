#pragma once
// The gas pipes of a kitchen.
// "Duvoru-PipeGasFlowPuzzle", and "Duvoru-PipeGasPuzzle" in the Nimbrel collection
#include "Games/Beltrava/PipeGas/PipeGas.h"

namespace com::quarrow::bx::DuvoruPipeGasPuzzle {

class Pipe : public PipeGas::Pipe {};
class PipeController : public PipeGas::PipeController {};
class PipeSelector : public PipeGas::PipeSelector {};
class PipeBoardSelector : public PipeGas::PipeBoardSelector {};
class LevelIndicator : public PipeGas::LevelIndicator {};
class LevelSolution : public PipeGas::LevelSolution {};

class PuzzleStateController : public PipeGas::GasPuzzle {
public:
    PuzzleStateController() : GasPuzzle("Duvoru-PipeGasFlowPuzzle", "Duvoru-PipeGasPuzzle") {}
};

} // namespace com::quarrow::bx::DuvoruPipeGasPuzzle
