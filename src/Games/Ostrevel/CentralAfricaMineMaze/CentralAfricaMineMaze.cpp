/*
 * Walks a marker through linked checkpoints and shows the scenery of the place where it stands. A
 * tap on an arrow becomes a direction; MovePlayer looks up the neighbour, makes it current,
 * changes the scenery and then moves the marker. The scenery is read from mCurrentCheckPoint, so
 * SetCheckPoint has to run before SettingWallAndBackground.
 */
#include "CentralAfricaMineMaze.h"

#include "App/Sound/VelloSoundManager.h"

namespace com::quarrow::ozc::centralafricadirectionalpuzzle {

COMPONENT(CentralAfricaCheckPoint)
COMPONENT(CentralAfricaArrowController)
COMPONENT(CentralAfricaGameManager)

// ---- A checkpoint ----

void CentralAfricaCheckPoint::Enabled() {
    // The order must match that of arrows. A shorter list is accepted, and the flags left over are
    // ignored.
    const std::array shown = {isUp, isDown, isLeft, isRight};
    for (size_t i = 0; i < std::min(arrows.size(), shown.size()); i++)
        SetShown(arrows[i], shown[i]);
}

CentralAfricaCheckPoint::Way CentralAfricaCheckPoint::WayTo(SwipeDirection direction) const {
    switch (direction) {
    case SwipeDirection::Up: return {upPoint, upAngleInMap};
    case SwipeDirection::Down: return {downPoint, downAngleInMap};
    case SwipeDirection::Left: return {leftPoint, leftAngleInMap};
    case SwipeDirection::Right: return {rightPoint, rightAngleInMap};
    // Without a direction the target is null, which MovePlayer takes as no way.
    default: return {};
    }
}

// ---- The arrows ----

SwipeDirection CentralAfricaArrowController::Direction() const {
    using enum SwipeDirection;
    // If several flags are set, the first in this order counts.
    return _Up ? Up : _Down ? Down : _Left ? Left : _Right ? Right : None;
}

void CentralAfricaArrowController::OnPointerDown(PointerEvent&) {
    if (!Game()->IsRunning() || !flowchart->Get<bool>("is_directional_pzl_dialog_done"))
        return;
    Puzzle::PlaySound(arrowTapSound);
    // A tap during a walk is still heard, but starts no second walk.
    if (!Game()->IsBusy())
        Schedule(Game()->MovePlayer(Direction()));
}

// ---- The maze ----

void CentralAfricaGameManager::Enabled() { VelloSoundManager::PauseAllAmbience(); }

void CentralAfricaGameManager::BaseDisabled() { VelloSoundManager::ResumeAllAmbience(); } // Disabled is the base's own

bool CentralAfricaGameManager::SetUp() {
    auto last = std::ranges::find_if(checkPoints, [](const auto& checkPoint) { return checkPoint->Is("60"); });
    if (last == checkPoints.end())
        return WrongData("checkPoints needs one that is named 60");
    mDestination = *last;
    return true;
}

// front() needs a list that is not empty; SetUp refuses an empty one, since it holds no "60".
void CentralAfricaGameManager::LayOut() { SetCheckPoint(checkPoints.front()); }

void CentralAfricaGameManager::ShowReset() {
    SettingWallAndBackground();
    player->SetPosition(mCurrentCheckPoint->Owner()->Position());
    Play(LocalTurnTo(player, 0, 0.1f));
}

void CentralAfricaGameManager::ShowSolved() {
    player->SetPosition(mDestination->Owner()->Position());
    SetShown(arrowParent, false);
    SetShown(finalDoorAndLift, true);
}

void CentralAfricaGameManager::SetCheckPoint(Ref<CentralAfricaCheckPoint> checkPoint) {
    mCurrentCheckPoint = checkPoint;
    // All are hidden first, so that only the new checkpoint stays active, whichever was shown
    // before.
    ShowAll(checkPoints, false);
    checkPoint->Owner()->SetActive(true);
}

void CentralAfricaGameManager::SettingWallAndBackground() const {
    // Hiding comes before showing: if two names share one object, hiding the second after showing
    // the first would switch it off again.
    for (const BgInfo& background : _BgInfo)
        SetShown(background.bgObject, false);
    auto seen = std::ranges::find(_BgInfo, mCurrentCheckPoint->bgName, &BgInfo::bgName); // others may have the same object
    if (seen != _BgInfo.end())
        SetShown(seen->bgObject, true);
    SetShown(frontWallObject, mCurrentCheckPoint->_IsFrontWall);
    SetShown(welcomeSignObject, mCurrentCheckPoint->Is("0"));
}

Routine CentralAfricaGameManager::MovePlayer(SwipeDirection direction) {
    auto [next, angle] = mCurrentCheckPoint->WayTo(direction);
    if (!next)
        co_return;
    // Taken only once a way is known, and held until the routine ends, so the arrows start no
    // other walk while the marker turns and moves.
    Lock busy = Busy();
    if (next->_IsDeadEnd && deadendflowchart)
        deadendflowchart->ExecuteBlock("DeadEnd");
    // The board shows the new place at once, while the marker still needs 0.2 + 0.5 = 0.7 s to get
    // there.
    SetCheckPoint(next);
    if (next != mDestination) // there the last scenery stays, behind the lift
        SettingWallAndBackground();
    co_await Play(LocalTurnTo(player, angle, 0.2f));
    // Keeps the direction of the first arrival for a later walk back. A checkpoint first entered
    // at 90 keeps 90; if he comes back down into it at 270, the marker is set to 90 again. An
    // angle given in the data is not overwritten.
    if (next->checkPointAngle == -1)
        next->checkPointAngle = player->LocalAngle();
    co_await Play(MoveTo(player, next->Owner()->Position(), 0.5f));
    if (direction == SwipeDirection::Down) // he has walked back, and looks ahead again
        player->SetLocalAngle(next->checkPointAngle);
    // Checked after the last move, so the lift appears and the puzzle completes only when the
    // marker has arrived.
    if (next == mDestination) {
        SetShown(finalDoorAndLift, true);
        Completed();
    }
}

} // namespace com::quarrow::ozc::centralafricadirectionalpuzzle
