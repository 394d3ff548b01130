#pragma once
// A field radio with a black wave on its screen. Four dials change a coloured wave: its height, frequency, speed and place.
// Once it lies on the black one it locks, and a second later the other coloured wave is in control; a button changes between them
// too. Solved when both are locked. "Latvia-SignalBoostingPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SineWave.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::latviasignalboostingpuzzle {

class LatviaSignalPuzzleManager;
struct Parameter;

class LatviaSignalPuzzleSineWave : public SineWave {
public:
    void ChangeColorToRed();   // off
    void ChangeColorToGreen(); // shows the green light
};

struct PuzzleParameter { // changes for each degree of a dial's angle
    float FIELD(_AmpFac);
    float FIELD(_FreFac);
    float FIELD(_SpeedFac);
    float FIELD(_PhaseShiftFac);
};

class LatviaSignalPuzzleDatabase : public DataAsset {
public:
    PuzzleParameter FIELD(_PuzzleParameters);
};

// The farther it is turned from 0 to 360 degrees, the more each of its steps changes.
class LatviaSignalPuzzleDial : public Piece<LatviaSignalPuzzleManager, Turnable> {
public:
    int FIELD(myID, 1); // 1 changes the amplitude, 2 the frequency, 3 the speed, 4 the phase shift
    Ref<LatviaSignalPuzzleDatabase> REQUIRED(database);
    float FIELD(diffAngle); // degrees from change to change

    void StartOver();

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    void TurnABit(float degrees);
    void ChangeParameter(float direction);
    void Set(float value);
    const Parameter& Changed() const;

    std::optional<float> mStartAngle;
    float mLastAngle = 0; // at the last change
    float mValueAtGrip = 0;
};

class LatviaSignalPuzzleButton : public Piece<LatviaSignalPuzzleManager>, public PointerClickHandler {
private:
    void OnPointerClick(PointerEvent& event) override;
};

class LatviaSignalPuzzleManager : public Puzzle {
public:
    // Its x scale is the waves' length in tens of units. The more its y scale differs from 0.5, the higher the waves lie.
    Ref<Object> REQUIRED(_RootObject);
    float FIELD(_Threshold); // the tolerance for amplitude, frequency and heights
    Ref<LatviaSignalPuzzleSineWave> REQUIRED(sineWave1);
    Ref<LatviaSignalPuzzleSineWave> REQUIRED(sineWave2);
    Ref<LatviaSignalPuzzleSineWave> REQUIRED(blackSineWave);
    Ref<Object> FIELD(_LockedSign1); // shown once sineWave1 is locked
    Ref<Object> FIELD(_LockedSign2);
    Ref<SoundClip> FIELD(_RotateDial);
    Ref<SoundClip> FIELD(_WavesFlowing); // heard in a loop

    LatviaSignalPuzzleManager();

    void toggleSineWave();
    Ref<LatviaSignalPuzzleSineWave> CurrentSineWave() const { return mCurrentSineWave; }

    bool isTouchActive = false; // a dial is held, and no wave locks

private:
    bool SetUp() override;
    void LayOut() override;
    void ResetGame() override;
    void Ready() override;
    void LateFrame() override; // after the waves
    void ShowSolved() override;
    void Solved() override;
    void Closed() override { ShowWaves(false); }

    Routine LockWave();
    void ShowLocked();
    void ShowWaves(bool shown);
    std::vector<Ref<LatviaSignalPuzzleSineWave>> Waves() const { return {sineWave1, sineWave2, blackSineWave}; }

    Ref<LatviaSignalPuzzleSineWave> mCurrentSineWave;
    bool mToggle = false;
};

} // namespace com::quarrow::ozc::latviasignalboostingpuzzle
