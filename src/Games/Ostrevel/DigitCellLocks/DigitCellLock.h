#pragma once
// What the tracker and the postbox share: a row of cells, each of which shows its next digit at a tap. Solved when the row reads
// the code.
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc {

class DigitCellLock;

class DigitCell : public Piece<DigitCellLock, SteppingPiece>, public PointerClickHandler {
private:
    void OnPointerClick(PointerEvent&) override;
};

class DigitCellLock : public SteppingPuzzle {
public:
    std::string FIELD(OutputSequence); // the code: a digit for each cell
    Ref<SoundClip> FIELD(_TapSound);

    void ChangeNumber(DigitCell& cell);

protected:
    using SteppingPuzzle::SteppingPuzzle;

    int DigitOfCode(size_t cell) const; // -1 where the code is too short
};

} // namespace com::quarrow::ozc
