/*
 * Runs a hallway where a pair walks from node to node while guards patrol. Choosing a node looks
 * up the waypoints from the node last reached, and PlayerManager walks them as one routine. On
 * arrival it records the new node, raises OnPlayerReached and lets the manager check for the final
 * door. Being caught stops the pair and the guards and shows a message, from which the next try
 * begins. Until then mIsCaught blocks further moves and further catches.
 */
#include "Guards.h"
#include "Overlay.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

COMPONENT(PathDatabase)
COMPONENT(HallwayPuzzleManager)
COMPONENT(PlayerManager)
COMPONENT(SelectionTrigger)

using enum SelectionNodes;

// The ways are indexed by the values of the nodes, with a table of their own for the start, where
// the node is None. Empty entries are skipped, and an empty result means that there is no way. The
// points are local to the parent of the waypoints.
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
        // Checked first, because the lookup below uses the same index.
        if (!AreIndexes({index}, _PathDatabase->_StartingPathData._Paths.size()))
            return WrongData("_StartingPathData needs an entry for {}, node {}", trigger->Owner()->Name(), index);
        // A node needs ways of its own if the pair can go there from the start and on again. That
        // leaves out the final door, closed doors and nodes without a way from the start.
        bool isLeftAgain =
            node != cFinalDoor && !_PathDatabase->IsClosed(node) && !_PathDatabase->GetMovablePathNodes(None, node).empty();
        if (isLeftAgain && !AreIndexes({index}, _PathDatabase->_PathData.size()))
            return WrongData("_PathData needs the ways from {}, node {}", trigger->Owner()->Name(), index);
    }
    return true;
}

void HallwayPuzzleManager::LayOut() {
    BeginTry(0.4f);
    _UIElements->ShowMessage(Message::First);
}

void HallwayPuzzleManager::ShowTexts() { _UIElements->UpdateLocalization(); }

void HallwayPuzzleManager::Ready() {
    _UIElements->BoardOpened();
    // A close has ended the sounds of all steps.
    _PlayerManager->SetAnimationState(_PlayerManager->IsWalking());
    if (_GuardManager)
        _GuardManager->UpdateWalking();
}

void HallwayPuzzleManager::Closed() { _UIElements->BoardCloses(); }

void HallwayPuzzleManager::ShowSolved() {
    // Ends the walk first, or it would go on moving the pair away from the place set below.
    _PlayerManager->KillTweenOnSkip();
    // Takes the chosen mark off the nodes, since each SelectionTrigger listens for this.
    OnPlayerReached.Raise();
    _UIElements->ShowSolved();
    if (_GuardManager)
        _GuardManager->PutGuardsAtStart();
    _PlayerManager->Owner()->SetLocalPosition(_PathDatabase->_FinalDestinationTransform->LocalPosition());
}

void HallwayPuzzleManager::Solved() {
    _UIElements->EndPulses();
    if (_GuardManager)
        _GuardManager->KillGuardsMovementTween();
}

// ---- A try ----

void HallwayPuzzleManager::BeginTry(float delay) {
    mIsCaught = false;
    _PlayerManager->ResetToStart();
    _UIElements->ShowStart();
    if (_GuardManager)
        _GuardManager->BeginPatrols(delay);
}

// The checks run from the state of the game to the door, the key and the way. A closed door or a
// missing way gives no sound and no mark; the final door without the key does sound, and shows its
// lock state.
void HallwayPuzzleManager::MovePlayerToNode(Ref<SelectionTrigger> room) {
    if (!TakesInput() || mIsCaught)
        return;
    _UIElements->StopFadeSequenceCoroutine();
    SelectionNodes target = room->_SelectionNode;
    if (_PathDatabase->IsClosed(target)) {
        LogInfo("door closed, returning from here");
        return;
    }
    if (target == cFinalDoor && !_UIElements->HasKeyCollected()) {
        PlaySound(_RoomSelectionAudio);
        _UIElements->AreaLockState(2);
        return;
    }
    std::vector<Vec2> waypoints = _PathDatabase->GetMovablePathNodes(_PlayerManager->CurrentNode(), target);
    if (waypoints.empty())
        return;
    PlaySound(_RoomSelectionAudio);
    // The mark stays until OnPlayerReached is raised, by an arrival or by a new try.
    room->SetChosen(true);
    _UIElements->ShowSpotlights(false);
    _PlayerManager->MovePlayer(std::move(waypoints), target);
}

void HallwayPuzzleManager::CheckForMinigameComplete() {
    if (_PlayerManager->CurrentNode() != cFinalDoor)
        return;
    LogInfo("MINIGAME COMPLETE {}", pId());
    Completed();
}

void HallwayPuzzleManager::Catch(Ref<Object> flash) {
    if (!IsRunning() || mIsCaught)
        return;
    // A pair that stands still is not noticed, so the player can wait at a node until the guards
    // have passed.
    if (!_PlayerManager->IsWalking()) {
        LogInfo("player not detected");
        return;
    }
    PlaySound(_CaughtAudio);
    Schedule(LoseTry(flash));
    LogInfo("player detected ");
}

Routine HallwayPuzzleManager::LoseTry(Ref<Object> flash) {
    // Set before the wait below, so that no move can begin and no second catch can count while the
    // scene plays.
    mIsCaught = true;
    _PlayerManager->KillTweenOnSkip();
    if (_GuardManager) {
        _GuardManager->KillGuardsMovementTween();
        // ResetGame passes no flash. Then nobody has been seen, and the message comes without the
        // scene.
        if (flash)
            co_await _GuardManager->ShowFailState(flash, _PlayerManager->NearestTo(flash->Position()));
    }
    _UIElements->ShowMessage(Message::Caught); // a tap on it begins the next try
}

void HallwayPuzzleManager::BeginNextTry() {
    if (!IsRunning())
        return;
    if (_GuardManager)
        _GuardManager->PutGuardsAtStart();
    BeginTry(0.5f);
}

// The new try is lost at once, so that the player begins when he is ready.
void HallwayPuzzleManager::ResetGame() {
    if (!BeginReset())
        return;
    BeginTry(0.5f);
    Schedule(LoseTry({}));
}

// Without an animator there is no sound of steps either, as the return comes first.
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

void PlayerManager::ResetToStart() {
    KillTweenOnSkip();
    // None makes the next lookup use the ways from the start.
    mSelectedNode = None;
    Owner()->SetLocalPosition(m_StartPoint->LocalPosition());
    Owner()->SetLocalAngle(m_StartAngle[2]);
    Game()->OnPlayerReached.Raise();
}

void PlayerManager::MovePlayer(std::vector<Vec2> waypoints, SelectionNodes target) {
    mWalk = Schedule(Walk(std::move(waypoints), target));
}

// Stopping mWalk also skips the rest of Walk, so the pair does not count as having arrived and
// mSelectedNode keeps the last node reached.
void PlayerManager::KillTweenOnSkip() {
    mWalk.Stop();
    TweensOf(Owner()).Kill();
    SetAnimationState(false);
}

Routine PlayerManager::Walk(std::vector<Vec2> waypoints, SelectionNodes target) {
    {
        Puzzle::Lock showing = Game()->Showing(); // a close stops them, or they would run past the guards unseen
        SetAnimationState(true);
        // Turns the pair at the waypoints, with the up axis pointing away from the next one. The
        // waypoints are local, so they are taken to world space before the subtraction. The test
        // against the size covers the end of the way, where no next point is left.
        auto turn = [this, waypoints](int left) {
            if (left < std::ssize(waypoints))
                Owner()->TurnUpTowards(Owner()->Position() - Owner()->Parent()->ToWorld(waypoints[static_cast<size_t>(left)]));
        };
        // With bySpeed, _Duration acts as a speed, so a longer way takes longer.
        co_await Play(
            MoveAlong(Owner(), waypoints, _Duration, {.ease = Ease::Linear, .bySpeed = true}, {.local = true, .waypoint = turn}));
        // Set only after the walk, so a walk that is cut short changes neither the node nor the
        // key.
        mSelectedNode = target;
        if (target == cKeyRoom)
            Game()->_UIElements->UpdateKey(true);
        SetAnimationState(false);
        Game()->OnPlayerReached.Raise();
    }
    // Stands outside the block, so the lock is released before the puzzle can complete.
    Game()->CheckForMinigameComplete();
}

void PlayerManager::SetAnimationState(bool walking) {
    Game()->ShowWalking(m_Animator ? m_Animator : Get<Animator>(), Game()->_PlayerWalkingAudio, walking);
}

// If either figure is missing, m_PlayerOne is returned, which may itself be empty. Otherwise the
// nearer one is: distances of 1.2 and 0.8 give m_PlayerTwo, and a tie gives m_PlayerOne.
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
    // No node has to know which one was chosen: an arrival, a new try and a skip clear the mark on
    // all that listen.
    Game()->OnPlayerReached.Listen(this, [this] { SetChosen(false); });
}

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
