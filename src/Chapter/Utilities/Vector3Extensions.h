/*
 * Divides vectors component by component: {6, 8} by {2, 4} gives {3, 2}.
 */
#pragma once
#include "Engine/Base/Math.h"

namespace Quarrow::Common::Vector3Extensions {

inline Engine::Vec2 Divide(Engine::Vec2 a, Engine::Vec2 b) { return {a.x / b.x, a.y / b.y}; }

} // namespace Quarrow::Common::Vector3Extensions
