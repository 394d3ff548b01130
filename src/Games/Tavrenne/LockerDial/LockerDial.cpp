/*
 * Runs a dial that has to be released near one angle after another. The wheel reports its angle to
 * LockerManager, in each frame while held and once on release, and mNumbersSet says which entry of
 * winAngles is compared. A match moves it on; a miss sets it back to 0.
 */
#include "LockerDial.h"

namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle {

COMPONENT(Wheel)
COMPONENT(LockerManager)
COMPONENT(LockerPuzzleManager, ChangeScaleOutDuration, ChangeScaleInDuration, ResetScaleTime)

static constexpr float cTurnSeconds = 0.5f;

// ---- The dial ----

bool Wheel::Grip() { return mIsHeld = Game()->TakesInput(); }

void Wheel::Frame() {
    if (mIsHeld)
        Game()->Locker()->CheckCondition(Owner()->LocalAngle());
}

void Wheel::LetGo(bool forced) {
    mIsHeld = false;
    // A drag that was cut short turns back and counts neither as a hit nor as a miss.
    if (forced)
        return TurnBack();
    Game()->Locker()->CheckStopPoint(Owner()->LocalAngle());
}

// ---- The lock ----

void LockerManager::Skip() {
    Play(LocalTurnTo(wheel, winAngles.back(), cTurnSeconds));
    ShowLights(true);
    SetShown(waveEffect, false);
}

void LockerManager::CheckCondition(float angle) {
    // One wave at a time; while the dial stays in reach, the next starts after the last has ended.
    if (!mWave.IsRunning() && IsNearAngle(angle, winAngles[mNumbersSet], soundMargin))
        mWave = Schedule(Unloacked());
}

void LockerManager::CheckStopPoint(float angle) {
    // Whole turns don't count, so 833 is met at 833 - 720 = 113. With a margin of 5, a release at
    // 110 locks it and one at 120 starts again.
    Schedule(IsNearAngle(angle, winAngles[mNumbersSet], lockMargin) ? LockNumberIn() : StartAgain());
}

Routine LockerManager::Unloacked() {
    Puzzle::PlaySound(m_waveSound);
    if (!waveEffect)
        co_return;
    Ref<Object> wave = waveEffect->Owner();
    wave->SetScale(0);
    SetShown(waveEffect, true);
    waveEffect->_Color = {};
    co_await Play(ScaleTo(wave, 1, 0.5f));
    co_await Play(FadeTo(waveEffect, 0, 0.3f));
    wave->SetScale(0);
    wave->SetActive(false);
}

Routine LockerManager::LockNumberIn() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_correctSound);
    TweenTicket settling = Play(LocalTurnTo(wheel, winAngles[mNumbersSet], cTurnSeconds));
    // The turn above needs the old index, and so does this light; the count goes up just after
    // both.
    SetShown(greenlights[mNumbersSet++], true);
    if (mNumbersSet == std::ssize(winAngles))
        Game()->Completed();
    co_await settling;
}

Routine LockerManager::StartAgain() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_wrongSound);
    // Before the count is cleared, as the red light takes the place of the number that was missed.
    if (redlight && greenlights[mNumbersSet])
        redlight->SetLocalPosition(greenlights[mNumbersSet]->LocalPosition());
    SetShown(redlight, true);
    mNumbersSet = 0;
    co_await Play(LocalTurnTo(wheel, 0, cTurnSeconds));
    ShowLights(false);
}

void LockerManager::ShowLights(bool green) {
    SetShown(redlight, false);
    ShowAll(greenlights, green);
}

// ---- The entry class ----

bool LockerPuzzleManager::SetUp() {
    if (!Locker())
        return WrongData("the board needs a LockerManager");
    if (Locker()->winAngles.empty())
        return WrongData("winAngles needs an angle or more");
    // Fills up with empty entries, so that an index valid for winAngles is valid here too.
    Locker()->greenlights.resize(std::max(Locker()->greenlights.size(), Locker()->winAngles.size()));
    return true;
}

} // namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle
