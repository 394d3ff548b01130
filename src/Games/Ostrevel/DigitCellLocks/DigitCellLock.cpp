/*
 * Hands a cell's tap to its lock, which steps the cell and turns the code's characters into target
 * digits.
 */
#include "DigitCellLock.h"

namespace com::quarrow::ozc {

void DigitCell::OnPointerClick(PointerEvent&) { Game()->ChangeNumber(*this); }

void DigitCellLock::ChangeNumber(DigitCell& cell) {
    if (StepAndJudge(cell, _TapSound))
        Schedule(Rest(0.05));
}

int DigitCellLock::DigitOfCode(size_t cell) const { return cell < OutputSequence.size() ? OutputSequence[cell] - '0' : -1; }

} // namespace com::quarrow::ozc
