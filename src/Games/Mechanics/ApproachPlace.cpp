#include "Games/Mechanics/ApproachPlace.h"

namespace Games {

Routine ApproachPlace(Ref<Object> piece, Vec2 to, float speed, float within) {
    AtTheEnd arrive([&] { // also if a skip ends the move
        if (piece)
            piece->SetLocalPosition(to);
    });
    // The way that is left is a number of its own. Added to the position, the last small steps would be lost by rounding.
    Vec2 left = to - piece->LocalPosition();
    do {
        co_await NextFrame();
        left = Approach(left, {}, speed * World::Current().FrameTime());
        piece->SetLocalPosition(to - left);
    } while (left.Length() > within && speed > 0);
}

} // namespace Games
