#include "DigitCellLock.h"

namespace com::quarrow::ozc {

void DigitCell::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->ChangeNumber(this));
}

Routine DigitCellLock::ChangeNumber(Ref<DigitCell> cell) {
    StepAndJudge(*cell, _TapSound);
    Lock busy = Busy();
    co_await Seconds(0.05);
}

int DigitCellLock::DigitOfCode(size_t cell) const { return cell < OutputSequence.size() ? OutputSequence[cell] - '0' : -1; }

} // namespace com::quarrow::ozc
