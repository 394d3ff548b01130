#pragma once
// The control desk of a power station, with two waves on its screen. Four buttons change the height and the number of the
// player's waves, step by step. Solved when they lie on those of the network. "Korba-WavesBalancingPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SineWave.h"

namespace Quarrow::BX::Puzzles::KorbaWaveBalancingPuzzle {

class KorbaPuzzleManager;

class KorbaPuzzleSineWave : public SineWave {
public:
    int FIELD(numberOfPoints, 70);

    void UpdateAmplitude(float delta) { _Amplitude = std::clamp(_Amplitude + delta, 0.1f, 1.0f); }
    void UpdateFrequency(float delta) { _Frequency = std::clamp(_Frequency + delta, 0.1f, 6.0f); }
    void UpdateSpeed(float delta) { animSpeed = std::clamp(animSpeed + delta, 0.0f, 5.0f); }
    void UpdatePhaseShift(float delta) { _PhaseShift = std::clamp(_PhaseShift + delta, -5.0f, 5.0f); }
};

class KorbaPuzzleButton : public Piece<KorbaPuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    int FIELD(triggerIndex); // 0 and 1 change the amplitude, up and down; 2 and 3 the frequency
    float FIELD(deltaShift, 0.1f);
    Ref<Object> FIELD(mPressedState); // shown while it isn't pressed. Unset, it is the first child

private:
    void Created() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
};

class KorbaPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(_RootObject);                // its vertical scale raises the waves, unless it is 0.5
    bool FIELD(isTouchActive, false);                 // no win while it is set
    float FIELD(_Threshold);                          // the tolerance for amplitude, frequency and heights
    Ref<KorbaPuzzleSineWave> REQUIRED(operatingWave); // the player's
    Ref<KorbaPuzzleSineWave> REQUIRED(waveToMatch);
    Ref<SoundClip> FIELD(_WavesFlowing);              // heard in a loop
    std::vector<Ref<SoundClip>> FIELD(_ButtonClicks); // three, of which one is heard
    std::string FIELD(hintJsonFileName);              // what other puzzles call hintJsonFile

    KorbaPuzzleManager();

    void ChangeAmplitudeOfCurrentWave(float delta) { operatingWave->UpdateAmplitude(delta); }
    void ChangeFrequencyOfCurrentWave(float delta) { operatingWave->UpdateFrequency(delta); }
    void ChangeSpeedOfCurrentWave(float delta) { operatingWave->UpdateSpeed(delta); }
    void ChangePhaseShiftOfCurrenttWave(float delta) { operatingWave->UpdatePhaseShift(delta); }
    void PlayPuzzleSounds() const;

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void Frame() override;
    void ShowSolved() override;
    void Closed() override { ShowWaves(false); }

    void CheckForWinningCondition();
    void Match();
    void ShowWaves(bool shown);
};

} // namespace Quarrow::BX::Puzzles::KorbaWaveBalancingPuzzle
