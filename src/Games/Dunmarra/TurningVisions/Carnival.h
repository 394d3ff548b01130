#pragma once
// A vision of a carnival. A tap carries three blocks of the picture round the middle of their group; when all are right, the
// whole picture appears. The id is the board's.
#include "Games/Dunmarra/TurningVisions/TurningVision.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ5::VisionPuzzle {

class VisionCh2PuzzleManager : public TurningVision {
public:
    Ref<Object> FIELD(M_BlackOverlay); // lies over the painting, below the blocks

    VisionCh2PuzzleManager()
        : TurningVision({.completion = cButtonsBackLast, .hides = Buttons::Close, .pausesUnder = cAnyCover}) {}

private:
    void LayOut() override;
    Routine Turn(Ref<TurningGroup> group) override;
    void Solved() override;
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ5::VisionPuzzle
