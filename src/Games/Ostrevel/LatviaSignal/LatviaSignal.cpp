/*
 * Writes the turns of the dials into the wave that is in control, and locks that wave when it
 * comes near the black one. A turn goes from Turn through TurnABit and ChangeParameter to Set,
 * which changes mCurrentSineWave. LateFrame compares that wave with the black one and schedules
 * LockWave, which completes the puzzle or passes control on through toggleSineWave. Grip sets
 * isTouchActive and LetGo clears it, so that no wave locks in the middle of a turn.
 */
#include "LatviaSignal.h"

namespace com::quarrow::ozc::latviasignalboostingpuzzle {

DATA_ASSET(LatviaSignalPuzzleDatabase)
COMPONENT(LatviaSignalPuzzleSineWave)
COMPONENT(LatviaSignalPuzzleDial)
COMPONENT(LatviaSignalPuzzleButton)
COMPONENT(LatviaSignalPuzzleManager)

static constexpr float cPointSpacing = 0.1f, cPointsOfScale = 100;
static constexpr float cSpeedWhenOn = 0.5f;
static constexpr float cLockedSeconds = 1;
static constexpr float cFinestTurn = 1, cSoundTurn = 0.25f; // degrees

// What one dial changes: the wave's field, the factor for it in the database, and the limits of
// the value. The rows of cParameters stand in the order of myID.
struct Parameter {
    float SineWave::* value;
    float PuzzleParameter::* factor;
    float lowest, highest;
};
static const std::array<Parameter, 4> cParameters = {{
    {&SineWave::_Amplitude, &PuzzleParameter::_AmpFac, -1.2f, 1.2f},
    {&SineWave::_Frequency, &PuzzleParameter::_FreFac, -6, 6},
    {&SineWave::animSpeed, &PuzzleParameter::_SpeedFac, 0, 5},
    {&SineWave::_PhaseShift, &PuzzleParameter::_PhaseShiftFac, -5, 5},
}};

// ---- A wave ----

void LatviaSignalPuzzleSineWave::ChangeColorToRed() {
    animSpeed = 0;
    _SineWave->SetEnabled(false);
}

void LatviaSignalPuzzleSineWave::ChangeColorToGreen() {
    // Overwrites the speed set by a dial each time the wave gets control.
    animSpeed = cSpeedWhenOn;
    _SineWave->SetEnabled(true);
}

// ---- A dial ----

void LatviaSignalPuzzleDial::StartOver() {
    // Only the first layout notes the angle; later ones go back to it.
    if (!mStartAngle)
        mStartAngle = Owner()->LocalAngle();
    Owner()->SetLocalAngle(*mStartAngle);
    mLastAngle = 0;
}

bool LatviaSignalPuzzleDial::Grip() {
    if (!Game()->TakesInput())
        return false;
    Game()->isTouchActive = true;
    mValueAtGrip = (*Game()->CurrentSineWave()).*Changed().value;
    return true;
}

void LatviaSignalPuzzleDial::LetGo(bool forced) {
    Game()->isTouchActive = false;
    if (!forced)
        return;
    // A forced end undoes the whole turn, on the dial and in the wave.
    TurnBack();
    Set(mValueAtGrip);
}

// Turns in small steps, so that a fast finger changes the wave as much as a slow one.
void LatviaSignalPuzzleDial::Turn(float degrees) {
    // A turn of 2.5 degrees is made in steps of 1, 1 and 0.5, and a negative one likewise towards
    // 0.
    while (degrees != 0) {
        float left = MoveTowards(degrees, 0, cFinestTurn);
        TurnABit(degrees - left);
        degrees = left;
    }
}

void LatviaSignalPuzzleDial::TurnABit(float degrees) {
    Turnable::Turn(degrees);
    // Small steps add up, as mLastAngle moves only at a change. With a diffAngle of 5, five steps
    // of 1 degree change nothing yet, and the sixth does.
    if (std::abs(ShortestTurn(mLastAngle, Owner()->LocalAngle())) > diffAngle) {
        mLastAngle = Owner()->LocalAngle();
        ChangeParameter(degrees < 0 ? 1 : -1);
    }
    if (HasTurnedBy(cSoundTurn))
        Game()->sounds.PlayUnlessPlaying(Game()->_RotateDial);
}

void LatviaSignalPuzzleDial::ChangeParameter(float direction) {
    const Parameter& changed = Changed();
    float value = (*Game()->CurrentSineWave()).*changed.value;
    // mLastAngle is the angle just reached. With a factor of 0.01, a change at 90 degrees is 0.9,
    // and at 10 degrees 0.1. An amplitude of 0.5 would go to 1.4 and is held at 1.2.
    value += direction * mLastAngle * database->_PuzzleParameters.*changed.factor;
    Set(std::clamp(value, changed.lowest, changed.highest));
}

void LatviaSignalPuzzleDial::Set(float value) {
    SineWave& wave = *Game()->CurrentSineWave();
    // The frequency is set through Retune, also when LetGo puts the old value back.
    if (Changed().value == &SineWave::_Frequency)
        wave.Retune(value);
    else
        wave.*Changed().value = value;
}

const Parameter& LatviaSignalPuzzleDial::Changed() const { return cParameters[myID - 1]; }

void LatviaSignalPuzzleButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->toggleSineWave();
}

// ---- The entry class ----

LatviaSignalPuzzleManager::LatviaSignalPuzzleManager()
    : Puzzle({.id = "Latvia-SignalBoostingPuzzle", .resetsToStart = false, .pausesUnder = {Cover::Hint}}) {}

bool LatviaSignalPuzzleManager::SetUp() {
    if (_Threshold <= 0)
        return WrongData("_Threshold has to be above 0, or no waves are near enough");
    // Changed() takes myID - 1 as an index without a check, so a wrong number has to stop here.
    for (const Ref<LatviaSignalPuzzleDial>& dial : Owner()->GetAllBelow<LatviaSignalPuzzleDial>(true))
        if (!AreIndexes({dial->myID - 1}, cParameters.size()))
            return WrongData("{} needs a myID from 1 to {}", dial->Who(), cParameters.size());
    // A scale of 3 by 0.8 gives 300 points, 0.1 apart, at a height of 0.3; a y scale of 0.2 gives
    // the same height.
    Vec2 scale = _RootObject->Scale();
    for (const Ref<LatviaSignalPuzzleSineWave>& wave : Waves())
        wave->SetUpLine(RoundToInt(scale.x * cPointsOfScale), cPointSpacing, std::abs(0.5f - scale.y));
    return true;
}

void LatviaSignalPuzzleManager::LayOut() {
    for (const Ref<LatviaSignalPuzzleSineWave>& wave : Waves())
        wave->StartOver();
    for (const Ref<LatviaSignalPuzzleDial>& dial : Owner()->GetAllBelow<LatviaSignalPuzzleDial>(true))
        dial->StartOver();
    // toggleSineWave turns mToggle to true, so sineWave1 begins if neither wave is matched.
    mToggle = isTouchActive = false;
    toggleSineWave();
    ShowLocked();
}

// A reset keeps a locked wave locked, and the other one in control.
void LatviaSignalPuzzleManager::ResetGame() {
    if (!IsRunning())
        return;
    // The press ends before the waves are reset, because a forced LetGo writes mValueAtGrip into
    // the current wave. The dials keep their angles.
    Pointer::Current().EndPress();
    sounds.StopAllButLoops();
    for (const Ref<LatviaSignalPuzzleSineWave>& wave : {sineWave1, sineWave2})
        wave->ResetSineWave();
}

void LatviaSignalPuzzleManager::Ready() {
    ShowWaves(true);
    sounds.Loop(_WavesFlowing);
}

void LatviaSignalPuzzleManager::toggleSineWave() {
    mToggle = !mToggle;
    sineWave1->ChangeColorToRed();
    sineWave2->ChangeColorToRed();
    // mToggle decides only while neither wave is matched. After that the unmatched one has
    // control, however often the button is tapped.
    bool isFirst = sineWave2->IsMatched() || (!sineWave1->IsMatched() && mToggle);
    mCurrentSineWave = isFirst ? sineWave1 : sineWave2;
    mCurrentSineWave->ChangeColorToGreen();
}

void LatviaSignalPuzzleManager::LateFrame() {
    if (!IsRunning())
        return;
    // Holds the wave in place after LockWave, until control passes on, and keeps LockWave from
    // being scheduled again.
    if (mCurrentSineWave->IsMatched())
        mCurrentSineWave->LieOn(*blackSineWave); // it also scrolls on with it, so that one sees that it holds
    else if (!isTouchActive && mCurrentSineWave->IsNear(*blackSineWave, _Threshold))
        Schedule(LockWave());
}

Routine LatviaSignalPuzzleManager::LockWave() {
    // Lives as long as the routine, so also through the wait below.
    Lock busy = Busy();
    mCurrentSineWave->LieOn(*blackSineWave);
    ShowLocked();
    if (sineWave1->IsMatched() && sineWave2->IsMatched()) {
        Completed();
        co_return;
    }
    co_await Seconds(cLockedSeconds);
    toggleSineWave();
}

void LatviaSignalPuzzleManager::ShowSolved() {
    for (const Ref<LatviaSignalPuzzleSineWave>& wave : {sineWave1, sineWave2})
        wave->LieOn(*blackSineWave);
    ShowLocked();
}

void LatviaSignalPuzzleManager::ShowLocked() {
    SetShown(_LockedSign1, sineWave1->IsMatched());
    SetShown(_LockedSign2, sineWave2->IsMatched());
}

// The black wave would go on and leave the others behind.
void LatviaSignalPuzzleManager::Solved() { blackSineWave->LieOn(*blackSineWave); }

void LatviaSignalPuzzleManager::ShowWaves(bool shown) { ShowAll(Waves(), shown); }

} // namespace com::quarrow::ozc::latviasignalboostingpuzzle
