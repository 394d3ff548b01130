#include "Games/Mechanics/ApproachPlace.h"

namespace Games {

Routine ApproachPlace(Ref<Object> piece, Vec2 to, float speed, float within) {
    // What is left is counted apart from the place, where rounding would swallow the last small steps.
    Vec2 left = to - piece->LocalPosition();
    do {
        co_await NextFrame();
        left = Approach(left, {}, speed * World::Current().FrameTime());
        piece->SetLocalPosition(to - left);
    } while (left.Length() > within && speed > 0);
    piece->SetLocalPosition(to);
}

} // namespace Games
