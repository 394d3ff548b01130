// A door lock of nine symbols. The player taps the arrows round it, each of which shifts a row or a column.
// Solved when every cell shows its own symbol.
// "Eswatini-DoorLockPuzzle"
#include "ArrowGridLock.h"

namespace com::quarrow::ozc::EswatiniDoorLockPuzzle {

class EswatiniDoorLockManager : public ArrowGridLock {
public:
    EswatiniDoorLockManager() : ArrowGridLock({.id = "Eswatini-DoorLockPuzzle"}) {}
};

COMPONENT(EswatiniDoorLockManager, OnDirectionButtonClicked, ScaleDirection, ReScaleDirection)

} // namespace com::quarrow::ozc::EswatiniDoorLockPuzzle
