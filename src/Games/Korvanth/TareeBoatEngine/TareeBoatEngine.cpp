/*
 * Lets linked wheels turn with the finger and locks them in pairs when two arrows of one name come
 * close. A drag runs from Grip through Turn to LetGo, which has the wheel and its linked wheels
 * search their arrows. A pair that is found locks the wheels that carry it, and the lock that
 * brings the count to totalWheels raises COMPLETED. That state comes back to the listeners, which
 * lock the wheels, hide the arrows and open the door.
 */
#include "TareeBoatEngine.h"

namespace Quarrow::Puzzles::TareeboatenginePuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Wheel)
COMPONENT(Arrow)
COMPONENT(KeyDoor)

bool PuzzleStateController::SetUp() {
    for (const Ref<Wheel>& wheel : Owner()->GetAllBelow<Wheel>())
        if (!wheel->WheelTransform())
            return WrongData("{} needs a child named Wheel", wheel->Owner()->Name());
    return true;
}

// ---- A wheel ----

void Wheel::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::COMPLETED)
        return Lock();
    // INIT has to read the angle before the line below writes it back. RESET then returns to that
    // same angle. Null links go here because the drag code follows the links without a check.
    if (state == PuzzleState::INIT) {
        mDefaultRotation = WheelTransform()->LocalAngle();
        std::erase(connectedWheels, nullptr);
    }
    WheelTransform()->SetLocalAngle(mDefaultRotation);
    mIsLocked = false;
}

void Wheel::Lock() {
    WheelTransform()->SetLocalAngle(0);
    mIsLocked = true;
    // The count includes this wheel, as its flag is set just above. COMPLETED also calls Lock, so
    // IsSolved is asked to keep those calls from raising it again.
    int locked = std::ranges::count_if(Game()->Owner()->GetAllBelow<Wheel>(), &Wheel::mIsLocked);
    if (locked == totalWheels && !Game()->IsSolved())
        Raise(PuzzleState::COMPLETED);
}

bool Wheel::Grip() {
    if (mIsLocked || !Game()->TakesInput())
        return false;
    mStartPosition = Finger();
    Puzzle::PlaySound(sndTurn);
    return true;
}

std::vector<Turnable::Driven> Wheel::DrivenWheels() const {
    std::vector<Driven> wheels = {{WheelTransform()}};
    // A locked wheel stays at 0 even when a wheel linked to it is dragged.
    for (const Ref<Wheel>& wheel : connectedWheels)
        if (!wheel->mIsLocked)
            wheels.push_back({wheel->WheelTransform()});
    return wheels;
}

// It follows the finger's way round the start of the drag, not round its own centre.
void Wheel::Turn(float) {
    float direction = (Finger() - mStartPosition).Angle();
    // If the direction goes from 10 to 15 degrees, the turn of 5 is cut to 1.8 with the default
    // limit.
    Turnable::Turn(std::clamp(ShortestTurn(std::exchange(mLastRotation, direction), direction), -deltaLimit, deltaLimit));
}

void Wheel::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    FindPairs();
    // The linked wheels have turned too, so their arrows may have met a partner that this wheel
    // doesn't carry.
    for (const Ref<Wheel>& wheel : connectedWheels)
        wheel->FindPairs();
}

void Wheel::FindPairs() {
    for (const Ref<Arrow>& arrow : WheelTransform()->GetAllBelow<Arrow>())
        if (arrow->IsPairFound())
            Puzzle::PlaySound(sndWheelLock);
}

// ---- An arrow ----

void Arrow::OnPuzzleStateChanged(PuzzleState state) {
    if (state != PuzzleState::INIT)
        Picture()->SetEnabled(state == PuzzleState::RESET);
}

// The circle also finds this arrow's own collider, so a pair is exactly two entries: itself and
// one partner. A third arrow of that name within reach means no pair. The count on the list keeps
// an arrow with several colliders from being entered twice.
bool Arrow::IsPairFound() {
    if (!Picture()->IsEnabled())
        return false;
    std::vector<Ref<Arrow>> pair;
    float reach = radius_range * Owner()->Board()->WorldScale().x;
    for (const Ref<Collider>& collider : CollidersInCircle(Owner()->Position(), reach))
        if (Ref<Arrow> arrow = PieceOf(*collider)->Get<Arrow>();
            arrow && arrow->Owner()->Name() == Owner()->Name() && !std::ranges::count(pair, arrow))
            pair.push_back(arrow);
    if (pair.size() != 2)
        return false;
    for (const Ref<Arrow>& arrow : pair) {
        arrow->Picture()->SetEnabled(false);
        if (Ref<Wheel> wheel = arrow->Owner()->GetAbove<Wheel>())
            wheel->Lock();
    }
    return true;
}

// ---- The door ----

void KeyDoor::OnPuzzleStateChanged(PuzzleState state) {
    if (state != PuzzleState::COMPLETED)
        return;
    Play(LocalMoveXTo(leftDoor, -doorOpenDistance, doorOpenDuration, {.relative = true}));
    Play(LocalMoveXTo(rightDoor, doorOpenDistance, doorOpenDuration, {.relative = true}));
    Puzzle::PlaySound(sndDoorOpen);
}

} // namespace Quarrow::Puzzles::TareeboatenginePuzzle
