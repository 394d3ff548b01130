/*
 * Moves valves between holders and keeps two records of it: each valve's mCurrentHolder and each
 * holder's _IsOuccpied. LayOut raises OnPuzzleReset, on which the valves take their first holders.
 * A drop runs through LetGo and SnapOnHolder to CheckForWinningCondtion, which calls Completed.
 * The panel reaches the valves through its three events, to which they listen from Created on.
 */
#include "JapanPipeValves.h"

namespace com::quarrow::ozc::japanpipepuzzle {

COMPONENT(JapanPipePuzzleValveHolder, PlayWaterDrippingAnim)
COMPONENT(JapanPipePuzzleValve)
COMPONENT(JapanPipePuzzleManager)

static constexpr int cValvesToWin = 5;

// ---- A valve ----

void JapanPipePuzzleValve::Created() {
    Game()->OnPuzzleComplete.Listen(this, [this] { SetTouchable(myCollider, false); });
    Game()->OnPuzzleSkip.Listen(this, [this] {
        if (destinationHolder)
            PutOn(destinationHolder);
    });
    Game()->OnPuzzleReset.Listen(this, [this] { StandOn(initHolder); });
}

void JapanPipePuzzleValve::StandOn(Ref<JapanPipePuzzleValveHolder> holder) {
    mCurrentHolder = holder;
    holder->_IsOuccpied = true;
    if (!Game()->IsOpening())
        PutOn(holder);
}

bool JapanPipePuzzleValve::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(valvePickSound);
    mCurrentHolder->PlayWaterDrippingAnim(true);
    return true;
}

void JapanPipePuzzleValve::LetGo(bool forced) {
    if (!forced)
        SnapOnHolder();
    // After a move, mCurrentHolder is already the new holder, so the water stops there and goes on
    // dripping at the old one.
    mCurrentHolder->PlayWaterDrippingAnim(false);
}

void JapanPipePuzzleValve::SnapOnHolder() {
    Puzzle::PlaySound(valvePlaceSound);
    // The valve's own holder counts as occupied too, so a drop beside it ends in the jump back.
    if (auto nearest = NearestInReach(Game()->_PossibleHolder, FromBoardUnits(tolerance)); nearest && !(*nearest)->_IsOuccpied) {
        // Has to come before StandOn, which overwrites mCurrentHolder; the old holder would stay
        // occupied.
        mCurrentHolder->_IsOuccpied = false;
        StandOn(*nearest);
    } else {
        PutOn(TakenFrom());
    }
    Game()->CheckForWinningCondtion();
}

// ---- The panel ----

// At a reset, all holders are free before the first valve takes its own.
void JapanPipePuzzleManager::LayOut() {
    if (std::exchange(mWasLaidOut, true))
        for (const Ref<JapanPipePuzzleValveHolder>& holder : _PossibleHolder) {
            holder->_IsOuccpied = false;
            holder->PlayWaterDrippingAnim(holder->_ShowAnim);
        }
    OnPuzzleReset.Raise();
}

void JapanPipePuzzleManager::CheckForWinningCondtion() {
    std::vector<Ref<JapanPipePuzzleValve>> valves = Owner()->GetAllBelow<JapanPipePuzzleValve>();
    // Which valve stands on which winning holder makes no difference; only their number counts.
    if (std::ranges::count_if(valves, &JapanPipePuzzleValve::CheckIfOnCorrectHolder) == cValvesToWin)
        Completed();
}

void JapanPipePuzzleManager::Solved() {
    OnPuzzleComplete.Raise();
    for (const Ref<JapanPipePuzzleValveHolder>& holder : _PossibleHolder)
        holder->PlayWaterDrippingAnim(false);
    SetShown(bulbOn, true);
    SetShown(feedback1, false);
    SetShown(feedback2, false);
}

} // namespace com::quarrow::ozc::japanpipepuzzle
