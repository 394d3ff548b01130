#pragma once
// A vision of a mountain, in a gable window. A tap carries three panes round the middle of their group. The last tap wins at
// once, and the whole picture appears when its turn has ended. The id is the board's.
#include "Games/Dunmarra/TurningVisions/TurningVision.h"

namespace Quarrow::DQ::Puzzles::CH6::PZ1::VisionPuzzle {

class visionBlock : public TurningBlock {
public:
    Ref<SpriteRenderer> FIELD(sprite); // its own, unless it is given
    int FIELD(SpriteOrderWorking, 0);  // its order while it is carried

    void setRightfeedbackOff() { SetShown(M_Feedback, false); }

private:
    Ref<SpriteRenderer> Picture() const override { return sprite ? sprite : Piece::Picture(); }
    int OrderWhileTurning() const override { return SpriteOrderWorking; }
};

class VisionPuzzleManagerCh6 : public TurningVision {
public:
    VisionPuzzleManagerCh6() : TurningVision({.pausesUnder = cAnyCover}) {}

private:
    Routine Turn(Ref<TurningGroup> group) override;
    void ShowSolved() override;
    void Solved() override;
};

} // namespace Quarrow::DQ::Puzzles::CH6::PZ1::VisionPuzzle
