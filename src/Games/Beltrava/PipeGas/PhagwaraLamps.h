/*
 * Derives an empty class in this namespace from each shared part of the gas pipe puzzle, so that
 * behaviour stays in PipeGas, and a controller that supplies the id of this board.
 */
#pragma once
// The gas pipes of street lamps.
// "Phagwara-PipeGasFlowPuzzle"
#include "Games/Beltrava/PipeGas/PipeGas.h"

namespace com::quarrow::bx::PhagwaraPipeGasPuzzle {

class Pipe : public PipeGas::Pipe {};
class PipeController : public PipeGas::PipeController {};
class PipeSelector : public PipeGas::PipeSelector {};
class PipeBoardSelector : public PipeGas::PipeBoardSelector {};
class LevelIndicator : public PipeGas::LevelIndicator {};
class LevelSolution : public PipeGas::LevelSolution {};

class PuzzleStateController : public PipeGas::GasPuzzle {
public:
    PuzzleStateController() : GasPuzzle("Phagwara-PipeGasFlowPuzzle") {}
};

} // namespace com::quarrow::bx::PhagwaraPipeGasPuzzle
