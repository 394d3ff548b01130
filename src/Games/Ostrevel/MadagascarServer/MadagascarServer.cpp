#include "MadagascarServer.h"

namespace com::quarrow::ozc::madagascarserverhackpuzzle {

using Socket = Ref<ServerHackPathWidget>;

COMPONENT(ServerHackPathWidget)
COMPONENT(ServerHackPlayerManager, OnPathWidgetClicked, OnBackButtonClick)
COMPONENT(ServerHackEnemyManager, OnBackButtonClick)
COMPONENT(ServerHackLevelManager)
INTERFACE(ServerChase)
COMPONENT(ServerHackPuzzleManager, OnAllLevelsCompleted)

static constexpr double cTapDelay = 0.2;
static constexpr float cStepTime = 1;
static constexpr double cLevelFailedTime = 2;
static constexpr int cSight = 4; // steps

ServerHackPuzzleManager::ServerHackPuzzleManager()
    : ServerChase(
          {.id = "Madagascar-ServerHeckPuzzle", .completion = {Announce::HudOff, Announce::Completed}, .resetsToStart = false}) {}

// ---- The pieces ----

void ServerHackPathWidget::Created() { std::erase(m_PathWidgetList, nullptr); }

void ServerHackPathWidget::OnPointerDown(PointerEvent&) { Game()->TryMove(this); }

void ServerHackPlayerManager::OnPathWidgetClicked(Socket node) { Game()->TryMove(node); }

void ServerHackPiece::SetData() {
    mNode = m_StartPoint;
    Owner()->SetBoardPosition(mNode->Owner()->BoardPosition());
}

TweenTicket ServerHackPiece::StepTo(Socket node) {
    mNode = node;
    return mMove = Play(BoardMoveTo(Owner(), node->Owner()->BoardPosition(), cStepTime));
}

void ServerHackEnemyManager::SetData() {
    ServerHackPiece::SetData();
    Node()->IsEnemyOccupied = true;
}

TweenTicket ServerHackEnemyManager::MoveTo(Ref<ServerHackPathWidget> node) {
    Node()->IsEnemyOccupied = false;
    node->IsEnemyOccupied = true;
    return StepTo(node);
}

// ---- Levels ----

bool ServerChase::SetUp() {
    return mLevels.SetUp(this, serverHackLevelManagerList.size(), [this] { LoadNextLevel(mLevels.Current()); });
}

void ServerChase::LoadNextLevel(int level) {
    if (mLevel)
        mLevel->Owner()->Destroy();
    mLevel = Spawn(serverHackLevelManagerList[level], parentObject, {});
    std::erase(mLevel->m_EnemyManagerList, nullptr);
    mLevel->m_PlayerManager->SetData();
    for (const Ref<ServerHackEnemyManager>& enemy : mLevel->m_EnemyManagerList)
        enemy->SetData();
}

void ServerChase::GameOver(bool isPlayerWon) {
    if (isPlayerWon)
        return mLevels.Win(0, [this] { PlaySound(_levelCompleteSound); });
    mNotice.Stop();
    mNotice = Schedule(ShowFor(_LevelFailedGO, cLevelFailedTime));
    PlaySound(_levelFailSound);
    LoadNextLevel(mLevels.Current()); // it can be played while the notice still shows
}

// ---- Turns ----

void ServerChase::TryMove(Socket node) {
    if (TakesInput())
        mTap = Schedule(Tap(node));
}

// The turn begins a moment after the tap. A close in this moment cancels it.
Routine ServerChase::Tap(Socket node) {
    Lock busy = Busy();
    co_await Seconds(cTapDelay);
    if (mLevel->m_PlayerManager->Node()->IsNextTo(node))
        Schedule(PlayTurn(node));
}

Routine ServerChase::PlayTurn(Socket node) {
    Lock busy = Busy(), blocked = SceneInputOff();
    PlaySound(_playerMovingSound);
    co_await mLevel->m_PlayerManager->StepTo(node);
    if (node->IsDestination || node->IsEnemyOccupied)
        GameOver(node->IsDestination);
    else
        co_await MoveEnemy();
}

// The guards move at the same time, but choose their ways one after another, so that no two go to the same socket.
Routine ServerChase::MoveEnemy() {
    PlaySound(_enemyMovingSound);
    std::vector<TweenTicket> steps;
    for (const Ref<ServerHackEnemyManager>& enemy : mLevel->m_EnemyManagerList) {
        co_await EndOfFrame();
        if (Socket node = NextNodeOf(*enemy))
            steps.push_back(enemy->MoveTo(node));
    }
    for (const TweenTicket& step : steps)
        co_await step;
    if (mLevel->m_PlayerManager->Node()->IsEnemyOccupied)
        GameOver(false);
}

Socket ServerChase::NextNodeOf(const ServerHackEnemyManager& enemy) const {
    Socket node = CheckPlayerNearToEnemy(enemy.Node());
    return node && !node->IsEnemyOccupied ? node : GetUnOccupiedPos(enemy.Node()->m_PathWidgetList);
}

static bool IsReached(Socket goal, Socket from, int steps) {
    return steps == 0 ? from == goal : std::ranges::any_of(from->m_PathWidgetList, [&](const Socket& next) {
        return IsReached(goal, next, steps - 1);
    });
}

// The first step on a shortest way to the player; of two, the one that the node lists first. Other guards don't block the way:
// only its first node has to be free.
Socket ServerChase::CheckPlayerNearToEnemy(Socket enemyNode) const {
    for (int steps = 0; steps < cSight; steps++)
        for (const Socket& next : enemyNode->m_PathWidgetList)
            if (IsReached(mLevel->m_PlayerManager->Node(), next, steps))
                return next;
    return nullptr;
}

// Tries random sockets, as many times as there are. If none of them was free, the guard stays where it is.
Socket ServerChase::GetUnOccupiedPos(const std::vector<Socket>& nodes) {
    for (size_t draw = 0; draw < nodes.size(); draw++)
        if (Socket node = Random::Pick(nodes); !node->IsEnemyOccupied)
            return node;
    return nullptr;
}

} // namespace com::quarrow::ozc::madagascarserverhackpuzzle
