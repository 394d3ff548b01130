/*
 * Turns a dial by button presses and switches the lamp at which it stops. A press starts
 * RotateDial, which holds the board busy through the turn and only then changes the lamp and
 * checks for the win. The active flags of glowObjects are the only record of which lamps are lit.
 */
#include "ThimbuRegulator.h"

namespace Quarrow::Common {

COMPONENT(RegulatorPuzzleBttn)
COMPONENT(RegulatorPuzzleManager)

static constexpr float cTurnSeconds = 1;

// ---- A button ----

void RegulatorPuzzleBttn::Created() {
    Game()->SetBttnColliderStatus.Listen(this, [this](bool status) { SetTouchable(myCollider, status); });
}

void RegulatorPuzzleBttn::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->RotateDial(sectorAngle, stepSize));
}

// ---- The regulator ----

bool RegulatorPuzzleManager::SetUp() {
    size_t lamps = mCurrentIndex.count;
    if (glowObjects.size() < lamps)
        return WrongData("needs {} glowObjects", lamps);
    glowObjects.resize(lamps);
    // A short list is filled up with empty entries, so one index fits both lists.
    unGlowObjects.resize(lamps);
    return true;
}

void RegulatorPuzzleManager::LayOut() {
    mCurrentIndex.at = 0;
    // On opening, the start lamps are lit at once. Later the dial first turns back, and
    // ResetPuzzle does the rest.
    if (!IsOpening()) {
        Schedule(ResetPuzzle());
        return;
    }
    SetLevelDesign();
    SetBttnColliderStatus.Raise(true);
}

Routine RegulatorPuzzleManager::ResetPuzzle() {
    Lock busy = Busy();
    SetAllGlowObjects(false);
    SetBttnColliderStatus.Raise(false);
    co_await Play(LocalTurnTo(dialObject, 0, cTurnSeconds));
    SetLevelDesign();
    SetBttnColliderStatus.Raise(true);
}

void RegulatorPuzzleManager::ShowSolved() { SetAllGlowObjects(true); }

void RegulatorPuzzleManager::SetLevelDesign() {
    // This only adds light, so a reset has to darken all lamps before. Indexes outside the list
    // are skipped.
    for (int index : initIndex)
        if (AreIndexes({index}, glowObjects.size()))
            SetGlowObject(index, true);
}

Routine RegulatorPuzzleManager::RotateDial(float angle, int indexOfPointer) {
    Lock busy = Busy();
    PlaySound(_TapSound);
    // The index moves on before the animation, and the lamp below is looked up with the new one.
    mCurrentIndex.Turn(indexOfPointer);
    co_await Play(LocalTurnTo(dialObject, dialObject->LocalAngle() + angle, cTurnSeconds));
    SetGlowObject(mCurrentIndex.at, !glowObjects[mCurrentIndex.at]->IsActiveSelf());
    CheckForWinningCondition();
}

void RegulatorPuzzleManager::SetGlowObject(int index, bool lit) {
    glowObjects[index]->SetActive(lit);
    SetShown(unGlowObjects[index], !lit);
}

void RegulatorPuzzleManager::SetAllGlowObjects(bool lit) {
    for (int i = 0; i < mCurrentIndex.count; i++)
        SetGlowObject(i, lit);
}

void RegulatorPuzzleManager::CheckForWinningCondition() {
    if (std::ranges::all_of(glowObjects, &Object::IsActiveSelf))
        Completed();
}

} // namespace Quarrow::Common
