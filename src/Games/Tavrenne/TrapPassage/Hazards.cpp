/*
 * Moves the hazards of the passage. Each snake segment holds its own distance along a loop built
 * from the level's corners, and both its place and its angle follow from that distance. The
 * fireball thrower is a timed routine that ends by itself once the try is over, so each try has to
 * start it again. A held group stops the snake and the falling fireballs.
 */
#include "Hazards.h"

#include "TrapPassage.h"

#include <numbers>

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

COMPONENT(SnakeSegmentManager)
COMPONENT(SnakeSegmentMaskScript)
COMPONENT(GolemManager)
COMPONENT(FireBallManager)
COMPONENT(FireBallThrowerManager)

// ---- The snake ----

Path SnakeLoopOf(const GridPositionsData& level) {
    constexpr int cStepsPerCorner = 30;
    float radius = level._SnakeDistanceBetweenSegments;
    const std::array centres = {level._SnakeBottomRightPos + Vec2(-radius, radius),
                                level._SnakeBottomLeftPos + Vec2(radius, radius), level._SnakeTopLeftPos + Vec2(radius, -radius),
                                level._SnakeTopRightPos + Vec2(-radius, -radius)};
    std::vector<Vec2> points = {level._SnakeHeadInitPos};
    for (int corner = 0; corner < std::ssize(centres); corner++)
        for (int step = 0; step <= cStepsPerCorner; step++) {
            // Angles run downward from 0, which is clockwise with y up: the bottom right corner
            // goes from 0 to -90 degrees, the bottom left from -90 to -180. Each corner starts
            // where the straight side from the last one ends, so no side needs points of its own.
            float angle = -(corner + static_cast<float>(step) / cStepsPerCorner) * std::numbers::pi_v<float> / 2;
            points.push_back(centres[corner] + Vec2(std::cos(angle), std::sin(angle)) * radius);
        }
    points.push_back(level._SnakeHeadInitPos);
    return Path(points, false);
}

void SnakeSegmentManager::Init(int segmentIndex, int sortingOrder) {
    const GridPositionsData& level = *Game()->_PuzzleData;
    m_SegmentIndex = segmentIndex;
    Ref<Object> shown = segmentIndex == 0 ? m_Head : segmentIndex == level._SnakeMaxSegments - 1 ? m_Tail : m_Body;
    ShowOnly({m_Head, m_Body, m_Tail}, shown);
    if (shown)
        SetOrder(shown->GetBelow<SpriteRenderer>(), sortingOrder);
    mLoop = SnakeLoopOf(level);
    Advance(-segmentIndex * level._SnakeDistanceBetweenSegments);
}

void SnakeSegmentManager::Frame() {
    if (!IsGroupHeld() && !Game()->HasFailed())
        Advance(m_Speed * World::Current().FrameTime());
}

void SnakeSegmentManager::Advance(double distance) {
    mDistance += distance;
    // floor() also wraps a distance below zero, which each segment behind the head starts with: on
    // a loop of 20, -0.6 becomes 19.4.
    mDistance -= std::floor(mDistance / mLoop.Length()) * mLoop.Length();
    Path::Place place = mLoop.At(mDistance);
    Owner()->SetLocalPosition(place.point);
    // Unturned, its picture points down.
    Owner()->SetLocalAngle(std::atan2(place.direction.x, -place.direction.y) * 180 / std::numbers::pi_v<float>);
}

// ---- Golems ----

void GolemManager::Init(int id) {
    _ID = id;
    // Undoes Freeze(), which leaves the speed at 0.
    _PatrolAnimator->_Speed = 1;
}

// ---- Fireballs ----

void FireBallManager::Frame() {
    if (IsGroupHeld())
        return;
    float speed = Game()->m_FireBallThrower->m_SpeedOfFireBalls;
    Owner()->SetLocalPosition(Owner()->LocalPosition() - Vec2(0, speed * World::Current().FrameTime()));
    if (Owner()->LocalPosition().y <= Game()->_PuzzleData->_FireBallsFinalPos.y)
        Owner()->Destroy();
}

Routine FireBallThrowerManager::Throw() {
    Ref<GridPositionsData> level = Game()->_PuzzleData;
    while (Pf_FireBall) {
        co_await Seconds(level->_FireBallsTimeIntervalBetweenFireBallsSpawn);
        // Asked after the wait, since the try may have ended meanwhile.
        if (!Game()->IsCrossing())
            break;
        Spawn(Pf_FireBall, Owner(), level->_FireBallsInitPos);
    }
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
