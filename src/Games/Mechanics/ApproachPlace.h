#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Each frame the piece goes speed * frame time of the way that is left to a place in its parent. Once it is within that distance,
// it is put exactly there: co_await ApproachPlace(tile, place, lerpSpeed, 0.001f);
Routine ApproachPlace(Ref<Object> piece, Vec2 to, float speed, float within);

} // namespace Games
