/*
 * Turns a drag on the pin into small turns of the lever and links the rings one after another.
 * Each small turn moves the lever, then the rings, and then looks for alignment, in that order,
 * because linked rings copy the lever's angle and alignment is measured between neighbouring
 * rings. Linking starts at ring 0 and goes up the list, and the last link completes the puzzle.
 * The pin's x shows how many rings are linked.
 */
#include "LinkedRings.h"

#include "App/Screens/AspectRatio.h"

namespace com::quarrow::dq::LockPuzzle {

COMPONENT(LockDial)
COMPONENT(LockPin)
COMPONENT(LockPuzzleManager)

static constexpr float cAlignedWithin = 2;                   // degrees
static constexpr float cPinStep = 0.5f, cLastPinStep = 0.7f; // how much deeper the pin goes
static constexpr float cPinY = -0.37f;                       // the height of a pin within the lever
static constexpr float cLongScreen = 2.22f;

// ---- The pin ----

void LockPin::LayOut() {
    Owner()->SetLocalPosition({pinInitXPosn, cPinY});
    PutLever(0);
    SetShown(pinGlow, false);
}

void LockPin::Put(float x) { Owner()->SetLocalPosition({x, Owner()->LocalPosition().y}); }

void LockPin::OnPointerDown(PointerEvent&) { SetShown(pinGlow, Game()->TakesInput()); }
void LockPin::OnPointerUp(PointerEvent&) { SetShown(pinGlow, false); }

bool LockPin::Grip() {
    mWanted = mCountedFrom = LeverAngle();
    mPinDirection = 0;
    return Game()->TakesInput();
}

// A degree at a time: a fast finger would carry the pin past a slot between two frames.
void LockPin::Turn(float degrees) {
    // The sum isn't clamped, so the lever stays under the finger. With a maximum of 45, a finger
    // that goes to 60 and back to 50 leaves the lever at 45, and it moves again only below that.
    mWanted += degrees;
    float start = LeverAngle(), goal = std::clamp(mWanted, minAngle, maxAngle);
    NoteDirection(goal);
    Game()->CheckDialAlignment(); // a ring may line up from the start
    // From 10 to 12.5 degrees it takes 3 steps of about 0.83. Without a change there are no steps
    // and nothing is divided by zero.
    int steps = static_cast<int>(std::ceil(std::abs(goal - start)));
    for (int step = 1; step <= steps && Game()->IsRunning(); step++) {
        PutLever(start + (goal - start) * step / steps);
        Game()->RotateDials((goal - start) / steps, mPinDirection == 1);
        Game()->CheckDialAlignment();
    }
}

void LockPin::LetGo(bool) { SetShown(pinGlow, false); }

// Gives the finger's place as seen from the lever's pivot, in the space of puzzleTransform, so the
// scale set in Opened doesn't matter.
Vec2 LockPin::FromCentre(Vec2 world) const {
    return Game()->puzzleTransform->ToLocal(world) - Owner()->Parent()->LocalPosition();
}

// A falling angle is clockwise. With a threshold of 1 and a count from 0, a goal of -0.6 changes
// nothing, while -1.2 counts as clockwise and becomes the new start of the count.
void LockPin::NoteDirection(float goal) {
    if (std::abs(goal - mCountedFrom) <= dirChangeThreshold)
        return;
    int direction = goal < mCountedFrom ? 1 : -1;
    mCountedFrom = goal;
    if (std::exchange(mPinDirection, direction) != direction && direction == 1)
        Puzzle::PlaySound(rotateDial);
}

// ---- The lock ----

LockPuzzleManager::LockPuzzleManager()
    : Puzzle({.id = "DQ_CH8_SC3_PZ6_Lock_Puzzle", .completion = cButtonsBackLast, .hides = Buttons::Reset}) {}

bool LockPuzzleManager::SetUp() {
    // ShowSolved subtracts 2 from this unsigned size, which would wrap round with a single ring.
    if (lockDials.size() < 2)
        return WrongData("it needs two lockDials or more");
    // std::clamp in Turn is undefined when the lower limit is above the upper one.
    if (lockPin->minAngle > lockPin->maxAngle)
        return WrongData("the pin's minAngle is above its maxAngle");
    return true;
}

void LockPuzzleManager::Opened() {
    bool isSmaller = IsOverCloseUp() && Common::ScreenAspectRatio() >= cLongScreen;
    if (_MinigameView)
        puzzleTransform->SetScale(isSmaller ? 0.8f : 1);
}

void LockPuzzleManager::InitPinAndDials() {
    lockPin->LayOut();
    for (size_t i = 0; i < lockDials.size(); i++) {
        if (i < initDialAngles.size())
            lockDials[i]->Owner()->SetLocalAngle(initDialAngles[i]);
        lockDials[i]->isLinkedWithPin = i == 0;
    }
}

// Linked rings take the lever's angle itself, so they can't drift from it. Loose ones add up half
// of each turn: -1 degree of the lever gives them -0.5.
void LockPuzzleManager::RotateDials(float leverTurn, bool turnsLoose) {
    for (const Ref<LockDial>& dial : lockDials) {
        Ref<Object> ring = dial->Owner();
        if (dial->isLinkedWithPin)
            ring->SetLocalAngle(lockPin->LeverAngle());
        else if (turnsLoose)
            ring->SetLocalAngle(ring->LocalAngle() + leverTurn / 2);
    }
}

// Several rings that line up are linked at once. The tolerance doesn't reach across 0 degrees: a ring at 359 isn't near one at 0.
void LockPuzzleManager::CheckDialAlignment() {
    // Going upwards lets one link lead to the next. With ring 0 at 11, ring 1 at 10 is linked and
    // set to 11, and then ring 2 at 12.5 is near enough too.
    for (size_t i = 1; i < lockDials.size(); i++) {
        float angle = WrapAngle(lockDials[i]->Owner()->LocalAngle());
        float before = WrapAngle(lockDials[i - 1]->Owner()->LocalAngle());
        if (!lockDials[i]->isLinkedWithPin && lockDials[i - 1]->isLinkedWithPin && std::abs(angle - before) <= cAlignedWithin)
            Link(i);
    }
}

void LockPuzzleManager::Link(size_t dial) {
    bool isLast = dial + 1 == lockDials.size();
    lockDials[dial]->isLinkedWithPin = true;
    lockDials[dial]->Owner()->SetLocalAngle(lockPin->LeverAngle());
    PlaySound(pinMove);
    lockPin->Put(lockPin->Owner()->LocalPosition().x - (isLast ? cLastPinStep : cPinStep));
    if (isLast)
        Completed();
}

void LockPuzzleManager::ShowSolved() {
    for (const Ref<LockDial>& dial : lockDials) {
        dial->Owner()->SetLocalAngle(0);
        dial->isLinkedWithPin = true;
    }
    lockPin->PutLever(0);
    // The same depth as by single links, but counted from the start, so it doesn't matter how many
    // were linked before. Three rings give 6.54 - 0.5 - 0.7 = 5.34.
    lockPin->Put(lockPin->pinInitXPosn - cPinStep * static_cast<float>(lockDials.size() - 2) - cLastPinStep);
}

} // namespace com::quarrow::dq::LockPuzzle
