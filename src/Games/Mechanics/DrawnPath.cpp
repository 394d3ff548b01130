#include "Games/Mechanics/DrawnPath.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Input/PointerWay.h"

namespace Games {

std::vector<Vec2> FingerWay::MoveTo(const PointerEvent& finger) {
    static constexpr float cStep = 0.05f;
    std::vector<Vec2> corners, way;
    if (finger.hit)
        for (Vec2 place : World::Current().Part<PointerWay>().screen)
            corners.push_back(finger.hit->WorldToBoard(Camera::Of(finger.hit)->ScreenToWorld(place)));
    corners.push_back(finger.board);
    for (Vec2 corner : corners) {
        const Vec2 from = std::exchange(mLast, corner);
        const int steps = 1 + static_cast<int>(Distance(from, corner) / cStep);
        for (int step = 1; step <= steps; step++)
            way.push_back(Lerp(from, corner, static_cast<float>(step) / steps));
    }
    return way;
}

} // namespace Games
