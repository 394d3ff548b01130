/*
 * Spawns eleven barrels and checks the order in which they are tapped. A tap presses the barrel
 * and passes its index to ValidateSolution, which feeds the CodeEntry and picks the sound. A wrong
 * tap leads through ResetDelay back to LayOut, which clears the entry and raises all barrels; a
 * complete entry solves the puzzle.
 */
#include "BalliaBarrels.h"

#include <numeric>

COMPONENT(Barrel)
COMPONENT(BalliaBarrelSequencePuzzleManager)

constexpr int cBarrelCount = 11, cInOrder = cBarrelCount - 2;

void Barrel::InitBarrel(int index) {
    mIndex = index;
    SetBarrelState(false);
}

void Barrel::SetBarrelState(bool pressed) {
    barrelRender->_Sprite = pressed ? pressedState : defaultState;
    barrelRender->Owner()->SetScale(pressed ? 0.9f : 1);
}

void Barrel::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // It is pressed before it is judged, so a wrong barrel also stays down until the reset.
    SetBarrelState(true);
    Game()->ValidateSolution(mIndex);
}

bool BalliaBarrelSequencePuzzleManager::SetUp() {
    if (barrelPosns.size() < cBarrelCount)
        return WrongData("barrelPosns needs {} places", cBarrelCount);
    for (int i = 0; i < cBarrelCount; i++)
        mBarrels.push_back(Spawn(barrelTemplate, puzzleTransform, barrelPosns[i]));
    // The code is simply 0 to 8, so the order of barrelPosns decides the solution. Barrels 9 and
    // 10 are not in it, and tapping either is a mistake. So is tapping a pressed one again, as
    // each index occurs once.
    std::vector<int> order(cInOrder);
    std::iota(order.begin(), order.end(), 0);
    mEntry = CodeEntry(order);
    return true;
}

void BalliaBarrelSequencePuzzleManager::LayOut() {
    mEntry.Clear();
    for (int i = 0; const Ref<Barrel>& barrel : mBarrels)
        barrel->InitBarrel(i++);
}

void BalliaBarrelSequencePuzzleManager::ShowSolved() {
    for (int i = 0; const Ref<Barrel>& barrel : mBarrels)
        barrel->SetBarrelState(i++ < cInOrder);
}

void BalliaBarrelSequencePuzzleManager::ValidateSolution(int index) {
    CodeEntry::Verdict verdict = mEntry.Enter(index);
    PlaySound(verdict == CodeEntry::Verdict::Wrong ? wrongbarreltap : barreltap);
    if (verdict == CodeEntry::Verdict::Wrong)
        Schedule(ResetDelay());
    else if (verdict == CodeEntry::Verdict::Complete)
        Completed();
}

Routine BalliaBarrelSequencePuzzleManager::ResetDelay() {
    // The lock keeps further taps out of the entry until LayOut has cleared it.
    Lock busy = Busy();
    co_await Seconds(1);
    LayOut();
}
