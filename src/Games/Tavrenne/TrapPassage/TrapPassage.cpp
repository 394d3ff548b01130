/*
 * Runs a try from the opening talk to the closing one, with mStage saying which part is on. After
 * a move, CheckAfterMove() works out keys, newcomers, the door, the way out and the stone from the
 * cells where everyone stands. Hand-overs, walks out and failures run as routines that hold locks
 * on the board and its input; a death stops the first two, waits and restarts. LayOut() begins a
 * try by itself only once the opening talk is over; before that, RestOfInitialize() does it.
 */
#include "TrapPassage.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

using enum PlayerStates;

COMPONENT(TrapPassageMinigameManager, RestOfInitialize, RestOfComplete)

static constexpr float cTorchHandOverTime = 1.5f, cWalkOutTimePerCell = 0.4f;
static constexpr int cSnakeHeadOrder = 30;

TrapPassageMinigameManager::TrapPassageMinigameManager()
    : Puzzle({.id = "KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame",
              .completion = cButtonsBackLast,
              .hides = Buttons::Close,
              .resetsWhileBusy = false,
              .skipCompletes = false,
              .pausesUnder = cAnyCover}) {}

// ---- The start ----

bool TrapPassageMinigameManager::SetUp() {
    // Later code relies on this without checks: LayOut() takes the first stone cell and
    // HandTorchOver() reads rows 3 and 4.
    if (!_PuzzleData->HasPlacesForAllPieces())
        return WrongData("_PuzzleData needs five rows, a cell for the stone, and all its cells and the way out on the grid");
    // Each segment divides by the loop's length, so it must not be zero.
    if (_PuzzleData->_SnakeMaxSegments > 0 && !(SnakeLoopOf(*_PuzzleData).Length() > 0))
        return WrongData("_PuzzleData needs a loop for the snake");
    return true;
}

void TrapPassageMinigameManager::LayOut() {
    const GridPositionsData& level = *_PuzzleData;
    mPlayersAtGoal = 0;
    m_TorchForLiam->Init(0);
    m_RedGolemTorch->Init(1);
    m_BlueGolemTorch->Init(2);
    _GreenBridge->Init(level._BridgeGreenPassagePos);
    _BlueBridge->Init(level._BridgeBluePassagePos);
    _SpikesScript->Init(level._SpikesBlockPos);
    _GreenKey->Init(BridgeKeyColor::GREEN, level._BridgeGreenKeyPos);
    _BlueKey->Init(BridgeKeyColor::BLUE, level._BridgeBlueKeyPos);
    _RedKey->Init(BridgeKeyColor::RED, level._BridgeRedKeyPos);
    _StoneManager->Init(level._StoneGridPos.front());
    m_KeyManager->Owner()->SetActive(true);
    SetDoorOpen(false);
    m_RedGolem->Freeze();
    m_BlueGolem->Freeze();
    if (mStage != Stage::OpeningTalk)
        BeginTry();
}

// A close cuts a talk off, so the next opening begins that talk again.
void TrapPassageMinigameManager::Ready() {
    if (!IsInTalk())
        return;
    SetBarAlive({BarButton::Reset}, mStage != Stage::OpeningTalk);
    (mStage == Stage::OpeningTalk ? m_StartDialogue : m_EndDialogue)->Execute();
}

void TrapPassageMinigameManager::RestOfInitialize() {
    // A second run would spawn another snake on top of the first. The snake is made only here and
    // LayOut() does not touch it, so a new try does not send it back to its start.
    if (mStage != Stage::OpeningTalk)
        return;
    SetBarAlive({BarButton::Reset}, true);
    InitSnake();
    BeginTry();
}

void TrapPassageMinigameManager::InitSnake() {
    for (int i = 0; i < _PuzzleData->_SnakeMaxSegments; i++)
        Spawn(Pf_SnakeSegment, m_SnakeSegmentsParentTransform)->Init(i, cSnakeHeadOrder - i);
}

void TrapPassageMinigameManager::BeginTry() {
    mStage = Stage::Crossing;
    m_FireBallThrower->StartThrowingFireBalls();
    m_RedGolem->Init(0);
    m_BlueGolem->Init(1);
    m_LiamPlayerManager->Init(WITHOUT_TORCH, _PuzzleData->_LiamStarGridPos);
    m_LeelaPlayerManager->Init(NOT_ENTERED, _PuzzleData->_LeelaStartGridPos);
    m_AshokAndElePlayerManager->Init(NOT_ENTERED, _PuzzleData->_AshokAndEleStartGridPos);
    m_LiamPlayerManager->WalkIn();
}

void TrapPassageMinigameManager::ResetGame() {
    if (!IsInTalk() && TakesInput())
        Puzzle::ResetGame();
}

// ---- The grid ----

Vec2 TrapPassageMinigameManager::ReturnLocalPositionBasedOnGridPosition(Cell cell) const {
    // Cell {3, 10} takes its x from column 10 and its y from row 3. at() throws for a cell off the
    // grid.
    return {_PuzzleData->_ColumnsPositions.at(cell.y), _PuzzleData->_RowsPositions.at(cell.x)};
}

// State plays no part here: one who still waits to enter, or has already left, also counts at its
// cell.
bool TrapPassageMinigameManager::WhetherAnyPlayerIsAtThisGridPos(Cell cell) const {
    return std::ranges::any_of(Players(), [cell](const Ref<PlayersManager>& player) { return player->m_CurrentGridPos == cell; });
}

bool TrapPassageMinigameManager::IsClosed(Cell cell) const {
    auto closes = [cell](const auto& piece) { return piece->m_CurrentGridPos == cell && !piece->IsOpen(); };
    return closes(_GreenBridge) || closes(_BlueBridge) || closes(_SpikesScript);
}

// ---- After a move ----

void TrapPassageMinigameManager::CheckAfterMove() {
    // The order matters. The door is judged before the way out, so the step that brings the key to
    // the door can also start the walk through it. The arrows come last, when the checks before
    // them may have brought back the stone or begun a routine.
    ScanPlayersAndStoneToCheckIfAnyIsOnKey();
    CheckWhetherNewPlayerIsToBeIntroduced();
    CheckWhetherDoorNeedsToBeOpened();
    CheckWhetherPlayerHasReachedDestination();
    CheckWhetherStoneNeedsToBeRespawned();
    ShowArrowsUnlessBusy();
}

// A stone that is gone still presses its key, until it has come back elsewhere.
void TrapPassageMinigameManager::ScanPlayersAndStoneToCheckIfAnyIsOnKey() {
    _SpikesScript->SetUpdateKeyPressedValues();
    for (const Ref<BridgeKeyManager>& key : {_GreenKey, _RedKey, _BlueKey})
        if (WhetherAnyPlayerIsAtThisGridPos(key->m_CurrentGridPos) || _StoneManager->m_CurrentGridPos == key->m_CurrentGridPos)
            key->OnKeyPressed();
        else
            key->OnKeyUnpressed();
}

// A step, a push, a hand-over and a walk out can overlap. The one that ends last shows the arrows.
void TrapPassageMinigameManager::ShowArrowsUnlessBusy() {
    if (!IsBusy())
        SetPlayersArrowsActiveState();
}

void TrapPassageMinigameManager::SetPlayersArrowsActiveState() {
    for (const Ref<PlayersManager>& player : Players())
        player->SetArrowsActiveState();
}

void TrapPassageMinigameManager::CheckWhetherNewPlayerIsToBeIntroduced() {
    Ref<PlayersManager> newcomer =
        m_LeelaPlayerManager->_State == NOT_ENTERED ? m_LeelaPlayerManager : m_AshokAndElePlayerManager;
    auto isInTheWay = [this](const Ref<PlayersManager>& player) { // players who wait may do so right there
        return player->_State != NOT_ENTERED && player->m_CurrentGridPos == _PuzzleData->_PlayerSpawnPosInGrid;
    };
    if (newcomer->_State != NOT_ENTERED || std::ranges::any_of(Players(), isInTheWay))
        return;
    for (const Ref<PlayersManager>& giver : {m_LiamPlayerManager, m_LeelaPlayerManager})
        if (giver->_WhetherCarryingTorch && giver->m_CurrentGridPos == _PuzzleData->_TorchTransferPosInGrid)
            mHandOver = Schedule(HandTorchOver(giver, newcomer));
}

Routine TrapPassageMinigameManager::HandTorchOver(Ref<PlayersManager> giver, Ref<PlayersManager> newcomer) {
    // The torch is taken off the giver before the wait, so a check made meanwhile cannot start a
    // second hand-over with it.
    giver->_State = WITHOUT_TORCH;
    giver->_WhetherCarryingTorch = false;
    PlayPlayerEnteringGridSound();
    newcomer->Init(WITHOUT_TORCH, _PuzzleData->_PlayerSpawnPosInGrid);
    {
        // Both locks end with this block, or this routine's own busy lock would keep the arrows
        // hidden at the end.
        Lock busy = Busy(), noInput = SceneInputOff();
        // Rows are numbered from the top, so this is negative: with row 3 at y 1 and row 4 at y 0,
        // the glow moves by -1.
        Vec2 oneRowDown = {0, _PuzzleData->_RowsPositions[4] - _PuzzleData->_RowsPositions[3]};
        co_await Play(LocalMoveTo(giver->_TorchCollectedGlow, oneRowDown, cTorchHandOverTime, {.relative = true}));
    }
    newcomer->ShowOwnLight();
    giver->PutTorchAway();
    ShowArrowsUnlessBusy();
}

void TrapPassageMinigameManager::CheckWhetherDoorNeedsToBeOpened() {
    for (const Ref<PlayersManager>& player : Players())
        if (!mIsDoorOpen && player->_WhetherCarryingKey && player->m_CurrentGridPos == _PuzzleData->_KeyDepositPosInGrid) {
            PlayKeyInsertionSound();
            PlayDoorOpeningSound();
            SetDoorOpen(true);
            player->GiveUpKey();
        }
}

void TrapPassageMinigameManager::SetDoorOpen(bool isOpen) {
    mIsDoorOpen = isOpen;
    SetShown(m_KeyInserted, isOpen);
    SetShown(m_DoorClosed, !isOpen);
    SetShown(m_DoorOpened, isOpen);
}

void TrapPassageMinigameManager::CheckWhetherPlayerHasReachedDestination() {
    std::vector<Ref<PlayersManager>> walkers;
    // Who stands on the first exit cell walks first, as the walk of the others leads over that
    // cell. count() keeps a player from being listed twice if both exit cells are the same.
    for (Cell exit : {_PuzzleData->_PlayerExitPosInGrid0, _PuzzleData->_PlayerExitPosInGrid1})
        for (const Ref<PlayersManager>& player : Players())
            if (player->m_CurrentGridPos == exit && player->_State != REACHED && !std::ranges::count(walkers, player))
                walkers.push_back(player);
    if (mIsDoorOpen && !walkers.empty())
        mWalkOut = Schedule(WalkOut(walkers));
}

// Each walks to the cell before the door, to the right through the door, and up if its place lies there.
Routine TrapPassageMinigameManager::WalkOut(std::vector<Ref<PlayersManager>> walkers) {
    Lock busy = Busy(), noInput = SceneInputOff();
    const Cell exit = _PuzzleData->_PlayerExitPosInGrid0;
    for (const Ref<PlayersManager>& walker : walkers) {
        auto walkTo = [&](Cell cell, int cells) {
            return Play(LocalMoveTo(walker->Owner(), ReturnLocalPositionBasedOnGridPosition(cell), cells * cWalkOutTimePerCell));
        };
        // With the exit at {4, 10} and an arrival at {3, 12}, outside is {4, 12}: two cells to the
        // right in 0.8 seconds, then one up in 0.4.
        Cell arrival = _PuzzleData->ArrivalCell(mPlayersAtGoal), outside = {exit.x, arrival.y};
        walker->DeactivateAllArrows();
        if (walker->m_CurrentGridPos != exit)
            co_await walkTo(exit, 1);
        co_await walkTo(outside, outside.y - exit.y);
        if (arrival != outside)
            co_await walkTo(arrival, 1);
        // Only now does the walker count as arrived, so a death on the way leaves the count as it
        // was. The count also picks the next walker's place.
        walker->EmptyHands(REACHED);
        walker->SetPlayerGridPos(arrival);
        mPlayersAtGoal++;
    }
    // Called directly, since this routine still holds the busy lock and ShowArrowsUnlessBusy()
    // would do nothing. Input is given back before the closing talk begins.
    SetPlayersArrowsActiveState();
    noInput = {};
    if (mPlayersAtGoal == std::ssize(Players()))
        BeginClosingTalk();
}

void TrapPassageMinigameManager::CheckWhetherStoneNeedsToBeRespawned() {
    // The first free cell takes the stone out of REMOVED, so the rest are passed over. If none is
    // free, the check after the next move tries again.
    for (Cell cell : _PuzzleData->_StoneGridPos)
        if (_StoneManager->_State == StoneDamageStatus::REMOVED && !WhetherAnyPlayerIsAtThisGridPos(cell))
            _StoneManager->Init(cell);
}

// ---- A death ----

void TrapPassageMinigameManager::CheckWhetherPlayerIsOnSpikesAndTheSpikesAreUp(Cell cell) {
    // The stage is asked again for each player, as one death already ends the try.
    for (const Ref<PlayersManager>& player : Players())
        if (IsCrossing() && player->m_CurrentGridPos == cell)
            player->SetStatesOFPlayerWhenSpikesAreOutUnderIt();
}

// All three stop where they are, so that nobody comes in or arrives in a lost try.
void TrapPassageMinigameManager::ShowFailureMessage() {
    // The snake and the fireball thrower read the stage and stop by themselves, so neither is
    // stopped below.
    mStage = Stage::Failed;
    mHandOver.Stop();
    mWalkOut.Stop();
    _StoneManager->InterruptMovement();
    for (const Ref<PlayersManager>& player : Players()) {
        player->InterruptMovement();
        TweensOf(player->Owner()).Kill();
        player->DeactivateAllArrows();
        SetShown(player->_MaskOfBlackOverlay, false);
    }
    m_RedGolem->Freeze();
    m_BlueGolem->Freeze();
    for (const Ref<TorchManager>& torch : {m_TorchForLiam, m_RedGolemTorch, m_BlueGolemTorch})
        SetShown(torch->_BlackOverlayForTorch, false);
    Schedule(Fail());
}

Routine TrapPassageMinigameManager::Fail() {
    {
        Lock busy = Busy(), noInput = SceneInputOff();
        co_await Seconds(1);
        SetShown(m_FailureMessage, true);
        SetShown(m_BlackOverlay, false);
        co_await Seconds(2.5);
    }
    // Both locks are gone by now, 3.5 seconds after the death. The stage is still Failed, so
    // LayOut() starts the next try without the talk.
    Restart();
}

// ---- The end ----

void TrapPassageMinigameManager::Skip() {
    if (mStage != Stage::ClosingTalk)
        Puzzle::Skip();
}

void TrapPassageMinigameManager::ShowSolved() {
    m_StartDialogue->Stop(); // it may be in the chapter's story
    // Those who walked out hold the places from 0 up, so the rest are filled from the back: with
    // two out, the third gets place 2; with none out, Liam gets 2, Leela 1 and AshokAndEle 0.
    int place = std::ssize(Players());
    for (const Ref<PlayersManager>& player : Players()) {
        if (player->_State != REACHED)
            player->SetPlayerGridPos(_PuzzleData->ArrivalCell(--place));
        player->EmptyHands(REACHED);
    }
    m_KeyManager->Owner()->SetActive(false);
    SetDoorOpen(true);
    BeginClosingTalk();
}

void TrapPassageMinigameManager::BeginClosingTalk() {
    mStage = Stage::ClosingTalk;
    m_EndDialogue->Execute();
}

// Completion is reported only here, so a skipped puzzle also goes through the closing talk first.
void TrapPassageMinigameManager::RestOfComplete() {
    LogInfo("{} completed!", pId());
    Completed();
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
