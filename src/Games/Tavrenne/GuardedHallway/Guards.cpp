/*
 * Sends the guards to and fro along their paths and reports a catch when a light touches the pair.
 * BeginPatrols matches records to guards by index, and each Patrol then runs as a coroutine of its
 * own. The guards share one animator and one walking sound, so a start or stop is followed by
 * UpdateWalking, which asks them all. PutGuardsAtStart stops no walk, so the patrols must have
 * been killed before it.
 */
#include "Guards.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

COMPONENT(GuardMovement)
COMPONENT(GuardsManager)
COMPONENT(PlayerDetection)

// ---- One guard ----

void GuardMovement::MoveGuards(GuardsPathData record, float delay) { mPatrol = Schedule(Patrol(std::move(record), delay)); }

// Takes the record by value because the coroutine outlives the call that starts it. The waypoints
// are read once, here, so points that move later don't change the path.
Routine GuardMovement::Patrol(GuardsPathData record, float delay) {
    std::vector<Vec2> path;
    for (const Ref<Object>& point : record._GuardsPathList)
        path.push_back(point->LocalPosition());
    co_await Until([this] { return Game()->IsRunning(); });
    co_await Seconds(delay);
    // Has no end of its own: KillTween stops it. A path A, B, C is walked as C, B, A on the next
    // lap, and each lap takes the full _Duration.
    for (;; std::ranges::reverse(path)) {
        RoatateObjectInLoop();
        mWalk = Play(MoveAlong(record._GuardToMoveTransform, path, record._Duration, {.ease = Ease::Linear},
                               {.local = true, .faceTheWay = true}));
        // Must come after mWalk is set, as IsWalking reads that ticket.
        Game()->_GuardManager->UpdateWalking();
        co_await mWalk;
        Game()->_GuardManager->UpdateWalking();
        EndRotation();
        co_await Seconds(Game()->_GuardManager->_Delay);
    }
}

void GuardMovement::RoatateObjectInLoop() {
    if (m_ObjectToRotate)
        mRotation = Play(LocalTurnTo(m_ObjectToRotate, m_RotatingAngle[2], m_RotatingDuration,
                                     {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

// The swing loops without end and may be cut off at any angle, so the part is put back by hand.
void GuardMovement::EndRotation() {
    mRotation.Kill();
    if (m_ObjectToRotate)
        m_ObjectToRotate->SetLocalAngle(m_StartingAngle[2]);
}

// The patrol goes first, so that the end of the walk can't send it on another lap.
void GuardMovement::KillTween() {
    mPatrol.Stop();
    mWalk.Kill();
    EndRotation();
}

// ---- All guards ----

// A board may have fewer guards than entries for them.
void GuardsManager::Created() {
    // Unusable records are emptied, not removed, so that the indexes still match
    // _GuardMovementArray. A path that isn't empty therefore promises a guard to move and no null
    // points, and the methods below rely on it.
    for (GuardsPathData& record : _GuardsPathDatas) {
        std::erase(record._GuardsPathList, nullptr);
        if (!record._GuardToMoveTransform)
            record._GuardsPathList.clear();
    }
}

void GuardsManager::BeginPatrols(float delay) {
    KillGuardsMovementTween();
    // With three records and two guards, two patrols begin.
    for (size_t guard = 0; guard < std::min(_GuardsPathDatas.size(), _GuardMovementArray.size()); guard++)
        if (_GuardMovementArray[guard] && !_GuardsPathDatas[guard]._GuardsPathList.empty())
            _GuardMovementArray[guard]->MoveGuards(_GuardsPathDatas[guard], delay);
}

void GuardsManager::PutGuardsAtStart() {
    for (const GuardsPathData& record : _GuardsPathDatas)
        if (!record._GuardsPathList.empty()) {
            record._GuardToMoveTransform->SetLocalPosition(record._GuardsPathList[0]->LocalPosition());
            record._GuardToMoveTransform->SetLocalAngle(record._DefaultRotation[2]);
        }
    for (const Ref<SpriteRenderer>& flash : m_Flashes)
        SetColor(flash, m_DefaultFlashColor);
}

// One of them may stand while another walks.
void GuardsManager::UpdateWalking() {
    Game()->ShowWalking(m_Animator ? m_Animator : Get<Animator>(), Game()->_GuardWalkingAudio,
                        std::ranges::any_of(_GuardMovementArray, [](const auto& guard) { return guard && guard->IsWalking(); }));
}

void GuardsManager::KillGuardsMovementTween() {
    for (const Ref<GuardMovement>& guard : _GuardMovementArray)
        if (guard)
            guard->KillTween();
    // A stopped patrol no longer reaches its own UpdateWalking, so the shared animation and sound
    // are brought up to date here.
    UpdateWalking();
}

// ---- A catch ----

void PlayerDetection::OnOverlapEnter(const Overlap& overlap) {
    if (PieceOf(*overlap.other)->Get<PlayerManager>())
        After(0, [this] { Game()->Catch(Owner()); }); // if the game has just paused, it counts afterwards
}

// Needs a flash, while figure may be null. A light that isn't in m_Flashes returns at once,
// without the delay.
Routine GuardsManager::ShowFailState(Ref<Object> flash, Ref<Object> figure) {
    Ref<SpriteRenderer> light = flash->Get<SpriteRenderer>();
    if (!light || !std::ranges::count(m_Flashes, light))
        co_return;
    light->_Color = m_CaughtFlashColor;
    // From a parent at (2, 1) to a figure at (2, 4) the direction is (0, 3), so its right side
    // turns straight up.
    if (figure)
        flash->Parent()->TurnRightTowards(figure->Position() - flash->Parent()->Position());
    co_await Seconds(m_ResetDelay);
}

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
