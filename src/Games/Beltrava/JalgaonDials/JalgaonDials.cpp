/*
 * Turns the needles in a routine that runs round after round until the puzzle is solved. Each
 * round marks all dials as turning, moves them frame by frame until presses have stopped them all,
 * and then shows the red or the green light for a second. mDialStoppedNumbers links the parts: a
 * press writes the caught number there, Turn skips the dials that have one, and the buttons read
 * it to stay down.
 */
#include "JalgaonDials.h"

namespace com::quarrow::bx::JalgaonGlowSequencePuzzle {

COMPONENT(JalgaonGlowSequencePuzzleManager, RegisterButtonClick, PlayButtonTapSound, PlayWrongSequenceSound)
COMPONENT(ButtonScript)

static constexpr size_t cDials = 4;
static constexpr int cNumbers = 12;
static constexpr float cStep = 360.f / cNumbers; // degrees from one number to the next, clockwise
static constexpr float cReach = 10;
static constexpr float cShortestPress = 0.3f; // seconds

// Numbers run clockwise and angles the other way, hence the minus: number 3 lies at -90 degrees,
// which is the same as 270.
static float AngleOf(int number) { return WrapAngle(-cStep * static_cast<float>(number)); }

// The number that a needle is passing, if it is near enough to one.
static std::optional<int> NumberAt(float angle) {
    // An angle of 275 gives 2.83, so 3, whose place at 270 is 5 degrees off and near enough. At
    // 285 the nearest number is 15 degrees away, and none is caught. The remainder turns 12 into 0
    // for a needle just short of a full turn.
    int nearest = RoundToInt((360 - angle) / cStep) % cNumbers;
    if (std::abs(ShortestTurn(angle, AngleOf(nearest))) < cReach)
        return nearest;
    return {};
}

void ButtonScript::OnPointerDown(PointerEvent&) {
    mIsHeld = true;
    mShownUntil = World::Current().Now() + cShortestPress;
    Game()->RegisterButtonClick(mButtonID);
}

// It stays down as long as its needle stands. So the player sees whether a press has caught a number.
void ButtonScript::Frame() {
    bool isShort = World::Current().Now() < mShownUntil;
    SetShown(mPressed, mIsHeld || isShort || Game()->HasStopped(mButtonID));
}

bool JalgaonGlowSequencePuzzleManager::SetUp() {
    // This must be found out before the lists are resized, as they have the full length
    // afterwards. Cutting off surplus entries matters too: mSolutions is compared as a whole with
    // the stopped numbers, and lists of unequal length never match.
    bool isComplete = std::min(mNeedleCenters.size(), mSolutions.size()) >= cDials;
    mNeedleCenters.resize(cDials);
    mSolutions.resize(cDials);
    return (isComplete && AreIndexes(mSolutions, cNumbers)) ||
           WrongData("it needs {} dials, and for each an entry from 0 to {} in mSolutions", cDials, cNumbers - 1);
}

void JalgaonGlowSequencePuzzleManager::Initvalues() {
    for (size_t dial = 0; dial < std::min(cDials, mInitAngles.size()); dial++)
        mNeedleCenters[dial]->SetLocalAngle(WrapAngle(mInitAngles[dial]));
    Schedule(RotateNeedles());
}

void JalgaonGlowSequencePuzzleManager::ShowSolved() {
    SetLights(false, true);
    // With these numbers HasStopped is true for each dial, so the buttons also look pressed.
    mDialStoppedNumbers = mSolutions;
    for (size_t dial = 0; dial < mNeedleCenters.size(); dial++)
        mNeedleCenters[dial]->SetLocalAngle(AngleOf(mSolutions[dial]));
}

// The list is empty until RotateNeedles has begun its first round, so the index is checked against
// its present length.
bool JalgaonGlowSequencePuzzleManager::HasStopped(int dial) const {
    return AreIndexes({dial}, mDialStoppedNumbers.size()) && mDialStoppedNumbers[dial] != cTurning;
}

// One sound for each press.
void JalgaonGlowSequencePuzzleManager::RegisterButtonClick(int buttonID) {
    if (!TakesInput() || !AreIndexes({buttonID}, mDialStoppedNumbers.size()))
        return;
    // A press too far from any number leaves the dial turning, and a press on a dial that already
    // stands doesn't change its number.
    int& stopped = mDialStoppedNumbers[buttonID];
    if (stopped == cTurning)
        stopped = NumberAt(mNeedleCenters[buttonID]->LocalAngle()).value_or(cTurning);
    if (HaveAllStopped() && mDialStoppedNumbers != mSolutions)
        PlayWrongSequenceSound();
    else
        PlayButtonTapSound();
}

// After a wrong sequence they go on from where they stopped.
Routine JalgaonGlowSequencePuzzleManager::RotateNeedles() {
    while (!IsSolved()) {
        SetLights(false, false);
        mDialStoppedNumbers.assign(mNeedleCenters.size(), cTurning);
        for (; !HaveAllStopped(); co_await NextFrame())
            Turn(mRotationSpeed * World::Current().FrameTime());
        co_await ShowLight();
    }
}

void JalgaonGlowSequencePuzzleManager::Turn(float degrees) {
    for (size_t dial = 0; dial < mNeedleCenters.size(); dial++)
        if (mDialStoppedNumbers[dial] == cTurning)
            mNeedleCenters[dial]->SetLocalAngle(WrapAngle(mNeedleCenters[dial]->LocalAngle() + degrees));
}

Routine JalgaonGlowSequencePuzzleManager::ShowLight() {
    // The lock is held until the routine ends, and so through the second in which the light can be
    // seen.
    Lock busy = Busy();
    bool isRight = mDialStoppedNumbers == mSolutions;
    SetLights(!isRight, isRight);
    if (isRight)
        Completed();
    co_await Seconds(1);
}

void JalgaonGlowSequencePuzzleManager::SetLights(bool red, bool green) {
    SetShown(mRedLight, red);
    SetShown(mGreenLight, green);
}

} // namespace com::quarrow::bx::JalgaonGlowSequencePuzzle
