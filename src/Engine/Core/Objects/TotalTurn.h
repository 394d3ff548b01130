#pragma once
#include "Engine/Core/Objects/Object.h"

namespace Engine {

// How far an object and all above it are turned together. That is its Angle(), unless something above it is mirrored or
// stretched: what stands upright in a mirrored room has a total turn of 0, and an angle of 180.
float TotalTurn(const Object& object);
void SetTotalTurn(Object& object, float degrees);

} // namespace Engine
