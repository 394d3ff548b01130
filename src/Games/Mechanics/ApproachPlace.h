#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Moves a piece to a place in its parent, quickly at first and then ever more slowly. In each frame it covers the part
// speed * frame time of the way that is left. At the distance "within", it is put on the place:
//
//     co_await ApproachPlace(tile, place, lerpSpeed, 0.001f);
Routine ApproachPlace(Ref<Object> piece, Vec2 to, float speed, float within);

} // namespace Games
