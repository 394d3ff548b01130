/*
 * Simulates a lock whose dials push each other round by their needles. The player turns just the
 * first dial; the manager splits each turn into small steps, and a dial whose needle is met by a
 * linked one becomes linked and turns along. Reversing the direction drops all but the first,
 * which leaves the others where they are. When the player lets go, each dial is compared with its
 * solution angle.
 */
#include "NumberLock.h"

#include "App/Screens/AspectRatio.h"

#include <numbers>

namespace com::quarrow::dq::NumberLockPuzzle {

COMPONENT(DialNeedle)
COMPONENT(Dial)
COMPONENT(NumberLockPuzzleManager)

static constexpr float cTolerance = 10, cSoundEvery = 10; // degrees

bool Dial::Touches(const Dial& other) const {
    return needlePointer->Get<Collider>()->Meets(*other.needlePointer->Get<Collider>());
}

Vec2 Dial::FromCentre(Vec2 world) const {
    // All dials measure from the centre of the first. The subtraction needs that CenterPoint's
    // local place to be in the units of puzzleTransform.
    return Game()->puzzleTransform->ToLocal(world) - Game()->numberDials[0]->CenterPoint->LocalPosition();
}

bool Dial::Grip() { return Game()->TakesInput(); }

void Dial::Turn(float degrees) {
    // Dragging any other dial has no effect; those move only when pushed.
    if (Game()->numberDials[0] != this)
        return;
    int direction = degrees > 0 ? 1 : -1;
    // The threshold is in radians: a turn of 3 degrees counts as 0.052. A smaller turn than the
    // threshold neither drops dials nor changes mDirection, so a trembling finger doesn't lose
    // them.
    if (std::abs(degrees) * std::numbers::pi / 180 > dirAngleThreshold && std::exchange(mDirection, direction) != direction)
        Game()->DropDials();
    Game()->TurnDials(degrees);
    if (HasTurnedBy(cSoundEvery))
        Game()->sounds.PlayUnlessPlaying(ringrotate);
}

void Dial::LetGo(bool forced) {
    Game()->sounds.Stop(ringrotate);
    // The sound stops in either case, but only a release by the player can solve the puzzle.
    if (!forced)
        Game()->CheckPositions();
}

NumberLockPuzzleManager::NumberLockPuzzleManager()
    : Puzzle({.id = "DQ_CH3_SC1_PZ1_Number_Lock_Puzzle", .completion = cButtonsBackLast}) {}

bool NumberLockPuzzleManager::SetUp() {
    if (std::min(defaultDialAngles.size(), solnDialAngles.size()) < numberDials.size())
        return WrongData("defaultDialAngles and solnDialAngles need one entry for each of the {} dials", numberDials.size());
    if (!numberDials[0]->CenterPoint)
        return WrongData("the first of numberDials needs a CenterPoint");
    // Touches uses these colliders without a check.
    for (const Ref<Dial>& dial : numberDials)
        if (!dial->needlePointer->Get<Collider>())
            return WrongData("the needlePointer of {} needs a collider", dial->Owner()->Name());
    return true;
}

void NumberLockPuzzleManager::LayOut() {
    SetShown(numberGlow, false);
    SetAngles(defaultDialAngles);
    DropDials();
    // 0 equals neither direction, so a needle that touches an earlier one from the start is picked
    // up only after the two have parted.
    for (const Ref<Dial>& dial : numberDials)
        dial->linkRotateDir = 0;
    // The flag isn't cleared here, so overlays that were swapped once are swapped again after each
    // new layout.
    if (mAreOverlaysSwapped)
        SwapOverlays();
}

void NumberLockPuzzleManager::Opened() {
    if (CloseUpName() == "Drawer_Popup")
        SetScaleTimes(_MiniGameView, {.in = 1, .out = 1});
    if (start)
        start->SetLocalPosition(AspectRatioChecker::IsAspectRatioFourByThree() ? Vec2(0.91f, -4.93f) : Vec2(0.68f, -3.79f));
}

void NumberLockPuzzleManager::ShowSolved() { SetAngles(solnDialAngles); }

void NumberLockPuzzleManager::Solved() {
    SetShown(numberGlow, true);
    SetScaleTimes(_MiniGameView, {.in = 1, .out = 1});
    SwapOverlays();
}

// A degree at a time: the needles are thin, and would pass through each other between two frames.
void NumberLockPuzzleManager::TurnDials(float degrees) {
    // A turn of 2.5 degrees becomes three steps of 0.83. A turn of 0 gives no steps, and so no
    // division by zero.
    int steps = static_cast<int>(std::ceil(std::abs(degrees)));
    for (int step = 0; step < steps; step++)
        Nudge(degrees / steps);
}

// A needle that already touches an earlier one is picked up only in the direction in which it was pushed before. In the other
// direction the two are moving apart.
void NumberLockPuzzleManager::Nudge(float degrees) {
    int direction = degrees > 0 ? 1 : -1;
    // Collected before anything turns, so that a touch found afterwards is a new contact or a
    // renewed push.
    std::vector<Ref<Dial>> free;
    for (const Ref<Dial>& dial : numberDials)
        if (!dial->isLinked && (dial->linkRotateDir == direction || !EarlierDialTouching(dial)))
            free.push_back(dial);
    // All linked dials turn by the same angle, so they keep their distances.
    for (const Ref<Dial>& dial : numberDials)
        if (dial->isLinked)
            dial->Rotate(degrees);
    // Goes in the order of the dials, so one that is linked here can link a later one in the same
    // step.
    for (const Ref<Dial>& dial : free)
        if (Ref<Dial> pusher = EarlierDialTouching(dial); pusher && pusher->isLinked) {
            dial->isLinked = true;
            // DropDials keeps this value. A dial pushed in direction 1 is left behind when the
            // turn reverses, and is picked up again once direction 1 brings the needle back to it.
            dial->linkRotateDir = direction;
            PlaySound(dial->needlePointer->needletouch);
        }
}

Ref<Dial> NumberLockPuzzleManager::EarlierDialTouching(Ref<Dial> dial) const {
    // Stops at the dial itself, which must be in the list. The first dial has none before it and
    // gets an empty result; if several touch, the earliest counts.
    for (int i = 0; numberDials[i] != dial; i++)
        if (numberDials[i]->Touches(*dial))
            return numberDials[i];
    return {};
}

void NumberLockPuzzleManager::DropDials() {
    // The first dial always stays linked, as it is the one that drives the rest.
    for (const Ref<Dial>& dial : numberDials)
        dial->isLinked = dial == numberDials[0];
}

void NumberLockPuzzleManager::SetAngles(const std::vector<float>& angles) {
    // Needs an entry for each dial, which SetUp has checked for both lists.
    for (int i = 0; const Ref<Dial>& dial : numberDials)
        dial->Owner()->SetLocalAngle(angles[i++]);
}

void NumberLockPuzzleManager::SwapOverlays() {
    mAreOverlaysSwapped = true;
    SetShown(blackOverlaypopup, true);
    SetShown(blackOverlaypuzzle, false);
}

// The tolerance doesn't reach across 0 degrees: a dial at 355 isn't near 0.
void NumberLockPuzzleManager::CheckPositions() {
    bool allNear = true;
    for (int i = 0; const Ref<Dial>& dial : numberDials) {
        float solnAngle = solnDialAngles[i++];
        bool isNear = std::abs(WrapAngle(dial->Owner()->LocalAngle()) - solnAngle) <= cTolerance;
        // A dial that is near snaps into place even if others are still wrong. With a solution of
        // 90, a dial at 97 moves to 90 and one at 101 stays.
        if (isNear)
            dial->Owner()->SetLocalAngle(solnAngle);
        // The loop doesn't stop at the first wrong dial, so that the later ones can snap too.
        allNear &= isNear;
    }
    if (allNear)
        Completed();
}

} // namespace com::quarrow::dq::NumberLockPuzzle
