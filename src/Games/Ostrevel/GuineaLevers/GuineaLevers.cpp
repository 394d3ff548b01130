/*
 * Lets dials turn freely under the finger, snaps them on release and then checks the first three.
 * The status light appears at each check, and its picture changes only on a win.
 */
#include "GuineaLevers.h"

namespace com::quarrow::ozc::guinealeverpuzzle {

COMPONENT(LeverDials)
COMPONENT(GuineaLeverManager)

static constexpr int cDials = 3;

// ---- A dial ----

bool LeverDials::Grip() { return Game()->TakesInput(); }

void LeverDials::Turn(float degrees) {
    Turnable::Turn(degrees);
    // Small movements turn the dial silently, and a sound is followed by 0.8 seconds without
    // another.
    if (std::abs(degrees) < 0.5f || mSoundPause.IsRunning())
        return;
    Puzzle::PlaySound(dialRotateSound);
    mSoundPause = Play(Timer(0.8f));
}

void LeverDials::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    // A dial let go at 70 degrees goes to 90, and one at 22.5 to 0. The check waits for the snap,
    // as it reads the dial's actual angle.
    SnapTo(NearestMultiple(Owner()->LocalAngle(), 45, Halfway::Down), 0.1f, [this] { Game()->CheckForWin(); });
}

// ---- The panel ----

bool GuineaLeverManager::SetUp() { return dials.size() >= cDials || WrongData("dials needs {} entries", cDials); }

void GuineaLeverManager::ShowReset() {
    for (const Ref<LeverDials>& dial : dials)
        dial->ResetDial();
    Play(FadeTo(status, 0, 0.5f));
}

void GuineaLeverManager::Solved() {
    for (const Ref<LeverDials>& dial : dials | std::views::take(cDials))
        dial->SnapTo(0, 0.5f);
    ShowStatus();
    SetPicture(status, greenFeedbackSp);
}

void GuineaLeverManager::ShowStatus() {
    if (!status)
        return;
    // Left running, it would go on lowering the alpha set below.
    TweensOf(status).Kill(); // the fade of a reset
    status->_Color.a = 1;
}

void GuineaLeverManager::CheckForWin() {
    ShowStatus();
    auto isRight = [](const Ref<LeverDials>& dial) { return IsNearAngle(dial->Owner()->LocalAngle(), 0, 1); };
    if (std::ranges::all_of(dials | std::views::take(cDials), isRight))
        Completed();
}

} // namespace com::quarrow::ozc::guinealeverpuzzle
