// A door lock of nine tiles. The player taps the arrows round it, each of which slides a row or a column, with a sound of its
// own. Solved when every cell shows its own picture. "Eswatini-DoorLockPuzzle_NW", outside Nimbrel "Eswatini-DoorLockPuzzle"
#include "Games/Ostrevel/EswatiniGridLock/ArrowGridLock.h"

namespace com::quarrow::nimbrel::EswatiniDoorLockPuzzle {

class EswatiniDoorLockManager : public ArrowGridLock {
public:
    Ref<SoundClip> FIELD(tileSlideSound);

    EswatiniDoorLockManager() : ArrowGridLock({.id = "Eswatini-DoorLockPuzzle", .nimbrelId = "Eswatini-DoorLockPuzzle_NW"}) {}

private:
    void LineShifted() override { PlaySound(tileSlideSound); }
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

COMPONENT(EswatiniDoorLockManager, OnDirectionButtonClicked, ScaleDirection, ReScaleDirection)

} // namespace com::quarrow::nimbrel::EswatiniDoorLockPuzzle
