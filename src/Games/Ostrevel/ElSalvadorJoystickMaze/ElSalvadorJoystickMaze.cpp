/*
 * Moves an arrow over a graph of checkpoints, in which each lists its neighbours with the angles
 * at which they lie. The arrow keeps its current, front and back checkpoints; after each turn or
 * move the front one is looked up again from the angle. Turns, moves and the rewind hold a busy
 * lock while they run, and the arrow refuses new orders meanwhile. The manager shows the
 * joystick's poses and starts the rewind at a reset and the solution run at a skip.
 */
#include "ElSalvadorJoystickMaze.h"

namespace com::quarrow::ozc::elsalvadorpuzzle {

COMPONENT(ElSalvadorCheckPoint)
COMPONENT(ElSalvadorPlayerArrow)
COMPONENT(ElSalvadorArrowController)
COMPONENT(ElSalvadorPuzzleManager, OnWinningCondtion, SkipPuzzle, MoveJoyStick, SetIdleJoyStick)

// ---- The buttons ----

void ElSalvadorArrowController::OnPointerDown(PointerEvent&) {
    Puzzle::PlaySound(tappingArrowSound);
    Schedule(ShowFor(myGlowObject, 0.5));
    if (!Game()->IsRunning())
        return;
    if (isRotationArrow) {
        player->RotatePlayerArrow(isClockwise ? -90 : 90);
        Game()->MoveJoyStick(isClockwise ? "right" : "left"); // also when the arrow has refused
    } else {
        player->MovePlayerArrow(isForwardArrow);
    }
}

// ---- The arrow ----

void ElSalvadorPlayerArrow::Created() {
    // Moves overwrite the three checkpoint fields, so their first values are kept here for
    // StandAtStart.
    mBegin = {currentCheckPoint, frontCheckPoint, backCheckPoint, Owner()->LocalPosition(), Owner()->LocalAngle()};
}

void ElSalvadorPlayerArrow::StandAtStart() {
    // Lets go of the lock that SetFinalState took, without which the arrow would stay busy after a
    // skip.
    mTravels = {};
    currentCheckPoint = mBegin.current;
    frontCheckPoint = mBegin.front;
    backCheckPoint = mBegin.back;
    mVisitedPoints = {currentCheckPoint};
    mCorrectedAngle = 90;
    Owner()->SetLocalAngle(mBegin.angle);
    Owner()->SetLocalPosition(mBegin.place);
}

void ElSalvadorPlayerArrow::RotatePlayerArrow(int degrees) {
    if (Game()->IsBusy())
        return;
    Puzzle::PlaySound(arrowMovingSound);
    Schedule([this, degrees]() -> Routine {
        // Turn takes no lock itself, because MoveBack runs it under its own; here the lock has to
        // come from the caller.
        Puzzle::Lock busy = Game()->Busy();
        co_await Turn(degrees);
    });
}

Routine ElSalvadorPlayerArrow::Turn(int degrees) {
    const int angle = mCorrectedAngle + degrees;
    co_await Play(LocalTurnTo(Owner(), angle, 0.5f));
    Game()->SetIdleJoyStick();
    // Keeps the angle above -180 and up to 180, as the checkpoints count it. From 180, a turn by
    // 90 plays to 270 and is then stored as -90, which is down.
    mCorrectedAngle = angle > 180 ? angle - 360 : angle <= -180 ? angle + 360 : angle;
    CalculateFrontCheckPoint();
}

void ElSalvadorPlayerArrow::CalculateFrontCheckPoint() {
    const std::vector<UpcomingCheckPoint>& ways = currentCheckPoint->_UpcomingCheckPoints;
    // The comparison is exact, so a _CheckpointAngle of 89.9 would never be found and its way
    // would be closed.
    auto ahead = std::ranges::find(ways, static_cast<float>(mCorrectedAngle), &UpcomingCheckPoint::_CheckpointAngle);
    frontCheckPoint = ahead != ways.end() ? ahead->_CheckPoint : nullptr;
}

void ElSalvadorPlayerArrow::MovePlayerArrow(bool forward) {
    if (Game()->IsBusy())
        return;
    Puzzle::PlaySound(arrowMovingSound);
    if (forward && frontCheckPoint)
        Schedule(MoveForward());
    if (!forward && backCheckPoint)
        Schedule(MoveBack());
}

TweenTicket ElSalvadorPlayerArrow::GoTo(const Object& point, float seconds) {
    return Play(MoveTo(Owner(), point.Position(), seconds));
}

Routine ElSalvadorPlayerArrow::MoveForward() {
    Puzzle::Lock busy = Game()->Busy();
    Game()->MoveJoyStick("up");
    co_await GoTo(*frontCheckPoint->Owner(), 1);
    // The checkpoint just left becomes the back one. The front one is now the current one as well,
    // until Arrive looks it up anew.
    backCheckPoint = std::exchange(currentCheckPoint, frontCheckPoint);
    Arrive();
}

// The arrow turns round while it moves back.
Routine ElSalvadorPlayerArrow::MoveBack() {
    Puzzle::Lock busy = Game()->Busy();
    const std::vector<UpcomingCheckPoint>& ways = currentCheckPoint->_UpcomingCheckPoints;
    // If the current checkpoint doesn't list the one behind it, the angle of the last move back is
    // used again.
    if (auto back = std::ranges::find(ways, backCheckPoint, &UpcomingCheckPoint::_CheckPoint); back != ways.end())
        mBackAngle = RoundToInt(back->_CheckpointAngle);
    // Turn adds this difference to the present angle, so it ends at mBackAngle: facing 90 with the
    // way back at -90, it gets -180. It isn't awaited and takes half a second of the move's one.
    // The front checkpoint it finds still belongs to the old place, and Arrive corrects that.
    Schedule(Turn(mBackAngle - mCorrectedAngle));
    co_await GoTo(*backCheckPoint->Owner(), 1);
    // After the swap, the back button leads to the checkpoint just left, so repeated taps go to
    // and fro between two checkpoints.
    std::swap(currentCheckPoint, backCheckPoint);
    Arrive();
}

void ElSalvadorPlayerArrow::Arrive() {
    Game()->SetIdleJoyStick(); // a tap on the way may have tilted it
    CalculateFrontCheckPoint();
    if (!std::ranges::count(mVisitedPoints, currentCheckPoint))
        mVisitedPoints.push_back(currentCheckPoint);
    if (currentCheckPoint->Owner()->Name() == "36")
        Game()->OnWinningCondtion();
}

void ElSalvadorPlayerArrow::SetInitState() { mRewind = Schedule(Rewind()); }

Routine ElSalvadorPlayerArrow::Rewind() {
    Puzzle::Lock busy = Game()->Busy();
    // Runs over a reversed copy, from the latest first visit to the start. Checkpoints that were
    // visited again are passed only once.
    for (const Ref<ElSalvadorCheckPoint>& point : std::vector(mVisitedPoints.rbegin(), mVisitedPoints.rend()))
        co_await GoTo(*point->Owner(), 0.5f);
    StandAtStart();
}

void ElSalvadorPlayerArrow::SetFinalState() {
    // The lock is a member, not a local of the routine, so the arrow stays locked after the run
    // has ended, until StandAtStart.
    mTravels = Game()->Busy();
    Schedule(TravelSolution());
}

Routine ElSalvadorPlayerArrow::TravelSolution() {
    // Entry 0 is the start, so the run begins with entry 1; a shorter list moves nothing.
    for (size_t i = 1; i < finalpathPoints.size(); i++)
        co_await GoTo(*finalpathPoints[i], 0.5f);
}

// ---- The board ----

void ElSalvadorPuzzleManager::LayOut() {
    // At the opening the arrow is put in place at once; a later reset lets it travel back.
    if (IsOpening())
        return player->StandAtStart();
    SetShown(cufflink, true);
    SetIdleJoyStick();
    SetButtonsAlive(true);
    player->SetInitState();
}

void ElSalvadorPuzzleManager::ResetGame() {
    // A second reset during the rewind would start another one, and both would move the arrow.
    if (!player->IsResetting())
        Puzzle::ResetGame();
}

void ElSalvadorPuzzleManager::Solved() {
    SetButtonsAlive(false);
    SetIdleJoyStick();
    SetShown(cufflink, false);
}

void ElSalvadorPuzzleManager::SkipPuzzle() {
    SetShown(cufflink, false);
    SetButtonsAlive(false);
    player->SetFinalState();
}

void ElSalvadorPuzzleManager::SetButtonsAlive(bool alive) const {
    for (const Ref<ElSalvadorArrowController>& button : Owner()->GetAllBelow<ElSalvadorArrowController>(true))
        SetTouchable(button->myCollider, alive);
}

void ElSalvadorPuzzleManager::MoveJoyStick(const std::string& direction) {
    // The turn buttons call this even when the arrow refuses. Without the check, a tap during the
    // rewind would tilt the stick, and Rewind doesn't set it back.
    if (player->IsResetting())
        return;
    ShowJoyStick(direction == "left"    ? leftJoyStick
                 : direction == "right" ? rightJoyStick
                 : direction == "up"    ? upJoyStick
                                        : nullptr);
}

void ElSalvadorPuzzleManager::ShowJoyStick(const Ref<Object>& pose) const {
    ShowOnly({leftJoyStick, rightJoyStick, upJoyStick, idleJoyStick}, pose);
}

} // namespace com::quarrow::ozc::elsalvadorpuzzle
