/*
 * Runs a lock of two wheels and a handle through three stages. A wheel that is let go starts
 * CheckCondition, which snaps it to a near angle and compares both wheels with the pair of the
 * present stage. A match lets HandleMovement raise mStage, which picks the next pair through
 * WinAngle; in the last stage the match completes the puzzle and the handle stays.
 */
#include "HutDoor.h"

namespace com::quarrow::KH2_CH4_SC2_PZ5_Hut_Door_Puzzle {

COMPONENT(Wheels)
COMPONENT(WheelManager)
COMPONENT(PopupController, HidePopup, ExitPopup)
COMPONENT(HutDoorPuzzleManager)

static constexpr int cStages = 3;
static constexpr float cHandleTurn = -120, cHandleSeconds = 0.75f;

// ---- A wheel ----

bool Wheels::Grip() {
    if (!Game()->TakesTurns())
        return false;
    Game()->Door()->PlaySound(WheelManager::Sounds::wheelRotation);
    return true;
}

void Wheels::LetGo(bool forced) {
    // A forced release takes the wheel back and skips CheckCondition, so it can't finish a pair.
    if (forced)
        return TurnBack();
    Game()->Door()->PlaySound(WheelManager::Sounds::wheelRotation);
    Schedule(Game()->Door()->CheckCondition(this));
}

// ---- The lock ----

// It shows the pair of the stage that was reached.
void WheelManager::SkipGame() {
    // mStage equals the handle turns made so far: in the third stage it is 2, and the handle goes
    // to 2 * -120 = -240 degrees.
    Play(LocalTurnTo(handlecenter, mStage * cHandleTurn, cHandleSeconds));
    for (int i : {0, 1})
        Play(LocalTurnTo(wheels[i]->Owner(), WinAngle(i), 1, {}, Turn::WholeDifference));
}

void WheelManager::PlaySound(Sounds sound) {
    // The enum value is the index, so this array must keep the order of Sounds.
    Puzzle::PlaySound(std::array{m_wheelSound, m_handleSound, m_correctSeqSound, m_clueSound}[static_cast<int>(sound)]);
}

// The last pair wins as the wheel is let go, the others count when it has snapped.
Routine WheelManager::CheckCondition(Ref<Wheels> wheel) {
    Puzzle::Lock busy = Game()->Busy();
    bool isLastStage = mStage == cStages - 1;
    // With the default tolerance of 20, a wheel left at 75 snaps to 60, while one left at 90 is
    // near no symbol and stays there.
    std::optional<int> snapAngle = FirstNearAngle(wheel->Owner()->LocalAngle(), snapAngles, offsetValue);
    if (isLastStage && IsPairSet())
        Game()->Completed();
    if (!snapAngle)
        co_return;
    co_await wheel->SnapTo(*snapAngle, 0.5f);
    if (!IsPairSet())
        co_return;
    PlaySound(Sounds::correctSequence);
    if (isLastStage)
        co_return;
    co_await Seconds(waitTimeforHandle);
    co_await HandleMovement();
}

Routine WheelManager::HandleMovement() {
    // HandleMovement isn't reached in the last stage, so mStage stops at 2 and WinAngle stays
    // within the lists that SetUp has checked.
    mStage++;
    PlaySound(Sounds::handleRotation);
    float angle = handlecenter ? handlecenter->Angle() : 0; // the one in the world counts, also on a turned door
    co_await Play(LocalTurnTo(handlecenter, angle + cHandleTurn, cHandleSeconds));
}

bool WheelManager::IsPairSet() const {
    auto isSet = [this](int i) { return IsNearAngle(wheels[i]->Owner()->LocalAngle(), WinAngle(i), offsetValue); };
    return isSet(0) && isSet(1);
}

// ---- The note ----

void PopupController::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        ShowPopup();
}

Ref<SoundClip> PopupController::OpenSound() const { return FindOnBoard<HutDoorPuzzleManager>(*Owner())->Door()->m_clueSound; }

// ---- The entry class ----

bool HutDoorPuzzleManager::SetUp() {
    if (!Door() || Door()->wheels.size() < 2)
        return WrongData("the board needs a WheelManager with two wheels");
    if (std::min(Door()->winPosDail_1.size(), Door()->winPosDail_2.size()) < cStages)
        return WrongData("winPosDail_1 and winPosDail_2 need an angle for each of the {} stages", cStages);
    return true;
}

void HutDoorPuzzleManager::PutClueAway() {
    if (popupController)
        popupController->ExitPopup();
}

} // namespace com::quarrow::KH2_CH4_SC2_PZ5_Hut_Door_Puzzle
