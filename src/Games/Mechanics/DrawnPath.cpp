/*
 * Rebuilds the way of a finger between two drag events. WayOf turns the screen places kept by
 * PointerWay into world places and ends with the present one, so its result is never empty.
 */
#include "Games/Mechanics/DrawnPath.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Input/PointerWay.h"

namespace Games {

std::vector<Vec2> WayOf(const PointerEvent& finger) {
    std::vector<Vec2> way;
    for (Vec2 place : World::Current().Part<PointerWay>().screen)
        way.push_back(Camera::Of(finger.hit)->ScreenToWorld(place));
    way.push_back(finger.world);
    return way;
}

std::vector<Vec2> FingerWay::MoveTo(const PointerEvent& finger) {
    static constexpr float cStep = 0.05f;
    std::vector<Vec2> way;
    for (Vec2 corner : WayOf(finger)) {
        const Vec2 place = finger.hit ? finger.hit->WorldToBoard(corner) : finger.board;
        const Vec2 from = std::exchange(mLast, place);
        // Rounded down plus one, so that no step is longer than cStep: 0.12 gives 1 + 2 = 3 steps
        // of 0.04.
        const int steps = 1 + static_cast<int>(Distance(from, place) / cStep);
        for (int step = 1; step <= steps; step++)
            way.push_back(Lerp(from, place, static_cast<float>(step) / steps));
    }
    return way;
}

} // namespace Games
