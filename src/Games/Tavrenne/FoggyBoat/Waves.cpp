// What comes in each wave: the obstacles, their lanes, and the lane over which the bird leads past them.
#include "Games/Tavrenne/FoggyBoat/FoggyBoat.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame {

// Builds the stock of all three waves in advance. The first wave's obstacles also serve as
// companions in the third, so they are needed beyond their own wave.
void ObstaclesManager::MakeObstacles() {
    SpawnWave1();
    SpawnWave2Obstacles();
    SpawnWave3Obstacles();
    for (std::vector<Ref<Obstacle>>& wave : mObstacles)
        Random::Shuffle(wave);
}

void ObstaclesManager::Make(int wave, Ref<Obstacle> original) {
    Ref<Obstacle> obstacle = Spawn(original, Owner());
    obstacle->Owner()->SetActive(false);
    mObstacles[wave].push_back(obstacle);
}

void ObstaclesManager::SpawnWave1() {
    for (int kind : {0, 1, 2, 3, 4, 1})
        Make(0, ObstacleHolder[kind].obstaclePrefab);
}

// The wave has each of the first five kinds at most twice, then three that float and two wrecks.
void ObstaclesManager::SpawnWave2Obstacles() {
    std::vector<int> kinds;
    // PrefabCount is taken off the two places of a kind: 0 adds it twice, 1 once, 2 not at all.
    for (int kind = 0; kind < 5; kind++)
        for (int count = ObstacleHolder[kind].PrefabCount; count < 2; count++)
            kinds.push_back(kind);
    Random::Shuffle(kinds);
    // Up to ten kinds are cut to nine after the shuffle, so chance decides which one drops out.
    // The min keeps resize from filling a shorter list up with kind 0.
    kinds.resize(std::min<size_t>(kinds.size(), 9));
    kinds.insert(kinds.end(), {5, 5, 5, 6, 6});
    for (int kind : kinds)
        Make(1, ObstacleHolder[kind].obstaclePrefab);
}

void ObstaclesManager::SpawnWave3Obstacles() {
    for (int i = 0; i < 9; i++)
        Make(2, Prefabs[Random::Int(0, 4)]);
    for (int kind : {4, 4, 4, 6, 6, 6})
        Make(2, Prefabs[kind]);
}

// ---- The next obstacle ----

static int RandomSide() { return Random::Chance(0.5f) ? 0 : 2; }

void ObstaclesManager::SpawnObj() {
    // The flags are to describe just what is launched by this call, so the old ones go first.
    m_bird->resetbirdFreeArea();
    const std::vector<Ref<Obstacle>>& obstacles = mObstacles[mWave];
    Ref<Obstacle> obstacle = obstacles[mObstacleNumber % obstacles.size()]; // in a long wave, the first ones come again
    mLastLane = DrawLane(*obstacle);
    int floats = 0;
    if (obstacle->obsState == obstacleState::move)
        floats = 1 - mLastLane;
    // Must be set before Launch, which starts the growth with it.
    obstacle->m_ScaleTime = m_ScaleTime[mWave];
    Launch(obstacle, mLastLane, floats);
    GuideBird(*obstacle);
}

int ObstaclesManager::DrawLane(const Obstacle& obstacle) {
    // The first wave switches between a side and the middle, going by the lane where the newest
    // obstacle is now, after steering.
    if (mWave == 0)
        return mActiveObstacles.empty() || mActiveObstacles.back()->currentDir == 1 ? RandomSide() : 1;
    // A draw that was not used is kept for the next call. With entry 1 standing for lane 1, a
    // wreck drawn there goes to side 0 instead; the next call finds 1 and 0 different and takes
    // entry 1 without drawing.
    if (mLastDrawn == mLastLane) {
        mLastDrawn = Random::Int(0, static_cast<int>(M_SpawnLocations.size()) - 1); // any but that one
        // Steps over the last lane: if that was 1, a draw of 0 stays 0 and a draw of 1 becomes 2.
        mLastDrawn += mLastDrawn >= mLastLane;
    }
    const int lane = M_SpawnLocations.at(mLastDrawn).SpawnDirection;
    const bool leavesTheMiddle =
        obstacle.obsState == obstacleState::wreck || (obstacle.obsState == obstacleState::move && mWave == 1);
    return lane == 1 && leavesTheMiddle ? RandomSide() : lane;
}

// Marks what the bird must avoid. One that floats from lane 0 blocks 1 and 2 but not the lane it
// leaves; a wreck in lane 2 blocks 1 and 2; one that stays blocks its own lane.
void ObstaclesManager::Launch(Ref<Obstacle> obstacle, int lane, int floats) {
    if (obstacle->obsState == obstacleState::move && lane != 1)
        m_bird->Occupy(2 - lane);
    if (obstacle->obsState != obstacleState::idle)
        m_bird->Occupy(1);
    if (obstacle->obsState != obstacleState::move)
        m_bird->Occupy(lane);
    // Taken out and added again, it is in the list once and is the newest, which DrawLane relies
    // on.
    std::erase(mActiveObstacles, obstacle); // it may still be on the water
    mActiveObstacles.push_back(obstacle);
    obstacle->Launch(lane, floats, YSpeed[mWave], M_SpawnLocations.at(lane).M_spawnLocation);
}

// In the third wave, an obstacle that stays in its lane has a companion.
void ObstaclesManager::SpawningObstacle(int lane) {
    Launch(mObstacles[0].at(mNextCompanion), lane, 0);
    mNextCompanion = (mNextCompanion + 1) % static_cast<int>(mObstacles[0].size());
}

// Runs after Launch, because moveTo looks at the lanes marked there. A companion is launched
// before the bird is sent, for the same reason.
void ObstaclesManager::GuideBird(const Obstacle& obstacle) {
    const int lane = mLastLane, otherSide = 2 - lane;
    if (obstacle.obsState == obstacleState::wreck)
        return GuideBirdTo(otherSide);
    if (obstacle.obsState == obstacleState::move)
        return GuideBirdTo(lane == 2 ? 2 : 0);
    if (mWave < 2)
        return GuideBirdTo(lane == 1 ? RandomSide() : 1);
    if (lane == 1) {
        const int side = RandomSide();
        SpawningObstacle(side);
        return GuideBirdTo(2 - side);
    }
    // For obstacles at a side, three companions in a row block the middle and the fourth blocks
    // the other side. The bird is sent to whichever lane is left.
    const bool isMiddleFree = ++mCompanionsInMiddle > 3;
    if (isMiddleFree)
        mCompanionsInMiddle = 0;
    SpawningObstacle(isMiddleFree ? otherSide : 1);
    GuideBirdTo(isMiddleFree ? 1 : otherSide);
}

void ObstaclesManager::GuideBirdTo(int lane) {
    // While the boat moves, the bird is not sent; only the wish is noted, without the lane.
    mIsBirdWaiting = mIsBoatMoving;
    if (!mIsBoatMoving)
        m_bird->moveTo(lane);
}

} // namespace Quarrow::KH2::Puzzles::CH3::PZ5::BoatMiniGame
