/*
 * Lets the player tune one wave until it lies near enough to another. A released button hands its
 * step to the manager, which changes the amplitude or frequency of operatingWave within that
 * wave's own limits. Frame compares the two waves independently of the buttons, so a win follows
 * from the state of the waves and not from a tap. SetUp sizes both lines, LayOut starts them over,
 * and Ready shows them.
 */
#include "KorbaWaves.h"

namespace Quarrow::BX::Puzzles::KorbaWaveBalancingPuzzle {

COMPONENT(KorbaPuzzleSineWave)
COMPONENT(KorbaPuzzleButton)
COMPONENT(KorbaPuzzleManager, ChangeAmplitudeOfCurrentWave, ChangeFrequencyOfCurrentWave, ChangeSpeedOfCurrentWave,
          ChangePhaseShiftOfCurrenttWave)

static constexpr float cPointSpacing = 0.09f;
static constexpr size_t cClicks = 3;

// ---- A button ----

void KorbaPuzzleButton::Created() {
    if (!mPressedState)
        mPressedState = Owner()->Child(0);
}

void KorbaPuzzleButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    SetShown(mPressedState, false);
    Game()->PlayPuzzleSounds();
}

void KorbaPuzzleButton::OnPointerUp(PointerEvent& event) {
    SetShown(mPressedState, true);
    // The unpressed picture is back by now, so a forced release, or one while no input is taken,
    // changes no wave but still restores the button's look.
    if (event.forced || !Game()->TakesInput())
        return;
    switch (triggerIndex) {
    case 0: return Game()->ChangeAmplitudeOfCurrentWave(deltaShift);
    case 1: return Game()->ChangeAmplitudeOfCurrentWave(-deltaShift);
    case 2: return Game()->ChangeFrequencyOfCurrentWave(deltaShift);
    case 3: return Game()->ChangeFrequencyOfCurrentWave(-deltaShift);
    default: return;
    }
}

// ---- The entry class ----

KorbaPuzzleManager::KorbaPuzzleManager()
    : Puzzle({.id = "Korba-WavesBalancingPuzzle",
              .completion = cButtonsBackBetween,
              .hides = Buttons::Reset,
              .pausesUnder = cAnyCover}) {}

bool KorbaPuzzleManager::SetUp() {
    hintJsonFile = hintJsonFileName;
    if (_Threshold <= 0)
        return WrongData("_Threshold has to be above 0, or no waves are near enough");
    // The offset is a distance from 0.5 without a sign: scales of 0.3 and 0.7 both give 0.2.
    for (const Ref<KorbaPuzzleSineWave>& wave : {operatingWave, waveToMatch})
        wave->SetUpLine(wave->numberOfPoints, cPointSpacing, std::abs(0.5f - _RootObject->Scale().y));
    return true;
}

void KorbaPuzzleManager::LayOut() {
    operatingWave->StartOver();
    waveToMatch->StartOver();
}

void KorbaPuzzleManager::Ready() {
    ShowWaves(true);
    sounds.Loop(_WavesFlowing);
}

void KorbaPuzzleManager::Frame() {
    if (IsRunning() && !isTouchActive)
        CheckForWinningCondition();
}

void KorbaPuzzleManager::CheckForWinningCondition() {
    if (!operatingWave->IsNear(*waveToMatch, _Threshold))
        return;
    // IsNear leaves a tolerance, so the waves are laid together before the win is announced.
    Match();
    Completed();
}

void KorbaPuzzleManager::ShowSolved() {
    operatingWave->_Amplitude = waveToMatch->_Amplitude;
    operatingWave->_Frequency = waveToMatch->_Frequency;
    operatingWave->_PhaseShift = waveToMatch->_PhaseShift;
    Match();
}

void KorbaPuzzleManager::Match() {
    operatingWave->LieOn(*waveToMatch);
    waveToMatch->LieOn(*waveToMatch);
}

void KorbaPuzzleManager::ShowWaves(bool shown) {
    operatingWave->Owner()->SetActive(shown);
    waveToMatch->Owner()->SetActive(shown);
}

void KorbaPuzzleManager::PlayPuzzleSounds() const {
    // Silent unless there are exactly three clips. The remainder keeps the index within 0 to 2,
    // even if the draw gave 3.
    if (_ButtonClicks.size() == cClicks)
        PlaySound(_ButtonClicks[static_cast<size_t>(Random::ForLooks(0, cClicks)) % cClicks]);
}

} // namespace Quarrow::BX::Puzzles::KorbaWaveBalancingPuzzle
