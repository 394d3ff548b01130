#include "LockerDial.h"

namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle {

COMPONENT(Wheel)
COMPONENT(LockerManager)
COMPONENT(LockerPuzzleManager, ChangeScaleOutDuration, ChangeScaleInDuration, ResetScaleTime)

static constexpr float cTurnSeconds = 0.5f;

// ---- The dial ----

bool Wheel::Grip() { return Game()->TakesInput(); }

void Wheel::Turn(float degrees) {
    Turnable::Turn(degrees);
    Game()->Locker()->CheckCondition(Owner()->LocalAngle());
}

void Wheel::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    Game()->Locker()->CheckStopPoint(Owner()->LocalAngle());
}

// ---- The lock ----

void LockerManager::LayOut() {
    presentIndex = 0;
    if (!mStartAngle)
        mStartAngle = wheel->LocalAngle();
    wheel->SetLocalAngle(*mStartAngle);
    ShowLights(false);
    waveEffect->Owner()->SetActive(false);
}

void LockerManager::Skip() {
    Play(LocalTurnTo(wheel, winAngles.back(), cTurnSeconds));
    ShowLights(true);
    waveEffect->Owner()->SetActive(false);
}

void LockerManager::CheckCondition(float angle) {
    if (!mWave.IsRunning() && IsNearAngle(angle, winAngles[presentIndex], soundMargin))
        mWave = Schedule(Unloacked());
}

void LockerManager::CheckStopPoint(float angle) {
    Schedule(IsNearAngle(angle, winAngles[presentIndex], lockMargin) ? LockNumberIn() : StartAgain());
}

Routine LockerManager::Unloacked() {
    Ref<Object> wave = waveEffect->Owner();
    Puzzle::PlaySound(m_waveSound);
    wave->SetScale(0);
    wave->SetActive(true);
    waveEffect->_Color = {};
    co_await Play(ScaleTo(wave, 1, 0.5f));
    co_await Play(FadeTo(waveEffect, 0, 0.3f));
    wave->SetScale(0);
    wave->SetActive(false);
}

Routine LockerManager::LockNumberIn() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_correctSound);
    TweenTicket settling = Play(LocalTurnTo(wheel, winAngles[presentIndex], cTurnSeconds));
    greenlights[presentIndex++]->SetActive(true);
    if (presentIndex == std::ssize(winAngles))
        Game()->Completed();
    co_await settling;
}

Routine LockerManager::StartAgain() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_wrongSound);
    redlight->SetLocalPosition(greenlights[presentIndex]->LocalPosition());
    redlight->SetActive(true);
    presentIndex = 0;
    co_await Play(LocalTurnTo(wheel, 0, cTurnSeconds));
    ShowLights(false);
}

void LockerManager::ShowLights(bool green) {
    redlight->SetActive(false);
    ShowAll(greenlights, green);
}

// ---- The entry class ----

bool LockerPuzzleManager::SetUp() {
    if (!Locker())
        return WrongData("the board needs a LockerManager");
    if (Locker()->winAngles.empty() || Locker()->winAngles.size() > Locker()->greenlights.size())
        return WrongData("winAngles needs an angle or more, and each of them one of the greenlights");
    return true;
}

} // namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle
