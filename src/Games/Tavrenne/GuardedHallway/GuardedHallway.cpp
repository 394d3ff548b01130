#include "Guards.h"
#include "Overlay.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

COMPONENT(PathDatabase)
COMPONENT(HallwayPuzzleManager)
COMPONENT(PlayerManager)
COMPONENT(SelectionTrigger)

using enum SelectionNodes;

std::vector<Vec2> PathDatabase::GetMovablePathNodes(SelectionNodes from, SelectionNodes to) const {
    const PathData ways = from == None ? _StartingPathData : EntryOf(_PathData, static_cast<int>(from));
    const Paths way = EntryOf(ways._Paths, static_cast<int>(to));
    std::vector<Vec2> waypoints;
    for (const Ref<Object>& waypoint : way._PathNodesList)
        if (waypoint)
            waypoints.push_back(waypoint->LocalPosition());
    return waypoints;
}

// ---- The hallway ----

HallwayPuzzleManager::HallwayPuzzleManager()
    : Puzzle({.id = "KH2_CH2_SC1_PZ3_Hallway_Puzzle",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Both,
              .resetsToStart = false,
              .pausesUnder = cAnyCover}) {}

bool HallwayPuzzleManager::SetUp() {
    for (const Ref<SelectionTrigger>& trigger : Owner()->GetAllBelow<SelectionTrigger>()) {
        SelectionNodes node = trigger->_SelectionNode;
        auto index = static_cast<int>(node);
        if (!AreIndexes({index}, _PathDatabase->_StartingPathData._Paths.size()))
            return WrongData("_StartingPathData needs an entry for {}, node {}", trigger->Owner()->Name(), index);
        bool isLeftAgain =
            node != cFinalDoor && !_PathDatabase->IsClosed(node) && !_PathDatabase->GetMovablePathNodes(None, node).empty();
        if (isLeftAgain && !AreIndexes({index}, _PathDatabase->_PathData.size()))
            return WrongData("_PathData needs the ways from {}, node {}", trigger->Owner()->Name(), index);
    }
    return true;
}

void HallwayPuzzleManager::LayOut() {
    BeginNextTry();
    if (_GuardManager)
        _GuardManager->BeginPatrols(0.4f);
    _UIElements->StartFadeSequence();
}

void HallwayPuzzleManager::ShowTexts() { _UIElements->UpdateLocalization(); }

void HallwayPuzzleManager::Ready() {
    _UIElements->UpdateBlackOverlayScale(true);
    _UIElements->UnPauseCoroutine();
    // A close has ended the sounds of their steps.
    _PlayerManager->SetAnimationState(_PlayerManager->IsWalking());
    if (_GuardManager)
        _GuardManager->UpdateWalking();
}

void HallwayPuzzleManager::Closed() {
    _UIElements->UpdateBlackOverlayScale(false);
    _UIElements->ResetAreaLock();
    _UIElements->PauseCoroutine();
}

void HallwayPuzzleManager::BeginNextTry() {
    mIsCaught = false;
    OnMinigameReset.Raise();
}

// A reset ends the try as a catch does, and with the same message.
void HallwayPuzzleManager::ResetGame() {
    if (!BeginReset())
        return;
    BeginNextTry();
    mIsCaught = true;
    OnPlayerDetected.Raise({}, {});
}

void HallwayPuzzleManager::ShowSolved() {
    OnDestinationReached.Raise();
    _PlayerManager->KillTweenOnSkip();
    OnPlayerReached.Raise();
    _UIElements->UpdateKeyInRoom(true);
    _UIElements->UpdateKeyInHand(true);
    _UIElements->ResetAreaLock();
    _UIElements->SetTutorialPointerState(false);
    _UIElements->HideFeedback();
    if (_GuardManager)
        _GuardManager->PutGuardsAtStart();
    _PlayerManager->Owner()->SetLocalPosition(_PathDatabase->_FinalDestinationTransform->LocalPosition());
}

void HallwayPuzzleManager::MovePlayerToNode(SelectionNodes target, const std::function<void()>& onStart) {
    if (!TakesInput() || mIsCaught)
        return;
    if (_PathDatabase->IsClosed(target)) {
        LogInfo("door closed, returning from here");
        return;
    }
    if (target == cFinalDoor && !_UIElements->HasKeyCollected())
        return onStart();
    std::vector<Vec2> waypoints = _PathDatabase->GetMovablePathNodes(_PlayerManager->CurrentNode(), target);
    if (waypoints.empty())
        return;
    onStart();
    _PlayerManager->MovePlayer(std::move(waypoints), target);
}

void HallwayPuzzleManager::Catch(Ref<Object> flash) {
    if (!IsRunning() || mIsCaught)
        return;
    if (!_PlayerManager->IsWalking()) {
        LogInfo("player not detected");
        return;
    }
    mIsCaught = true;
    _PlayerManager->KillTweenOnSkip();
    PlaySound(_CaughtAudio);
    OnPlayerDetected.Raise(flash, _PlayerManager->NearestTo(flash->Position()));
    LogInfo("player detected ");
}

void HallwayPuzzleManager::CheckForMinigameComplete() {
    if (_PlayerManager->CurrentNode() != cFinalDoor)
        return;
    LogInfo("MINIGAME COMPLETE {}", pId());
    OnDestinationReached.Raise();
    Completed();
}

void HallwayPuzzleManager::ShowWalking(Ref<Animator> animator, Ref<SoundClip> steps, bool walking) {
    if (!animator)
        return;
    if (walking)
        sounds.Loop(steps);
    else
        sounds.Stop(steps);
    animator->SetInt("move", walking);
}

// ---- The pair ----

void PlayerManager::Created() { Game()->OnMinigameReset.Listen(this, &PlayerManager::ResetToStart); }

void PlayerManager::ResetToStart() {
    KillTweenOnSkip();
    mSelectedNode = None;
    Owner()->SetLocalPosition(m_StartPoint->LocalPosition());
    Owner()->SetLocalAngle(m_StartAngle[2]);
    Game()->OnPlayerReached.Raise();
    Game()->_UIElements->OnSelectionClicked(true);
}

void PlayerManager::MovePlayer(std::vector<Vec2> waypoints, SelectionNodes target) {
    mWalk = Schedule(Walk(std::move(waypoints), target));
}

void PlayerManager::KillTweenOnSkip() {
    mWalk.Stop();
    TweensOf(Owner()).Kill();
    SetAnimationState(false);
}

Routine PlayerManager::Walk(std::vector<Vec2> waypoints, SelectionNodes target) {
    {
        Puzzle::Lock showing = Game()->Showing(); // a close stops them, or they would run past the guards unseen
        SetAnimationState(true);
        auto turn = [this, waypoints](int left) {
            if (left < std::ssize(waypoints))
                Owner()->TurnUpTowards(Owner()->Position() - Owner()->Parent()->ToWorld(waypoints[static_cast<size_t>(left)]));
        };
        co_await Play(
            MoveAlong(Owner(), waypoints, _Duration, {.ease = Ease::Linear, .bySpeed = true}, {.local = true, .waypoint = turn}));
        mSelectedNode = target;
        if (target == cKeyRoom) {
            Game()->_UIElements->UpdateKeyInRoom(true);
            Game()->_UIElements->UpdateKeyInHand(true);
        }
        SetAnimationState(false);
        Game()->OnPlayerReached.Raise();
    }
    Game()->CheckForMinigameComplete();
}

void PlayerManager::SetAnimationState(bool walking) {
    Game()->ShowWalking(m_Animator ? m_Animator : Get<Animator>(), Game()->_PlayerWalkingAudio, walking);
}

Ref<Object> PlayerManager::NearestTo(Vec2 world) const {
    if (!m_PlayerOne || !m_PlayerTwo)
        return m_PlayerOne;
    auto distance = [world](const Ref<Object>& figure) { return Distance(figure->Position(), world); };
    return distance(m_PlayerOne) <= distance(m_PlayerTwo) ? m_PlayerOne : m_PlayerTwo;
}

// ---- The nodes ----

void SelectionTrigger::Created() {
    if (!m_SpriteRenderer)
        m_SpriteRenderer = Get<SpriteRenderer>();
    Game()->OnPlayerReached.Listen(this, &SelectionTrigger::PlayerReachedDestination);
}

void SelectionTrigger::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->_UIElements->StopFadeSequenceCoroutine();
    Game()->_UIElements->SetTutorialPointerState(false);
    Game()->MovePlayerToNode(_SelectionNode, [this] {
        Puzzle::PlaySound(Game()->_RoomSelectionAudio);
        UpdateSpriteRendererState(true);
    });
}

void SelectionTrigger::PlayerReachedDestination() { UpdateSpriteRendererState(false); }

void SelectionTrigger::UpdateSpriteRendererState(bool state) {
    if (!m_SpriteRenderer)
        return;
    Ref<UIElements> elements = Game()->_UIElements;
    if (state && _SelectionNode == cFinalDoor && !elements->HasKeyCollected())
        return elements->AreaLockState(2);
    m_SpriteRenderer->SetEnabled(state);
    elements->OnSelectionClicked(false);
}

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
