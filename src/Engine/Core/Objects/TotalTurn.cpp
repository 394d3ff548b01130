/*
 * Sums local angles through all parents.
 */
#include "Engine/Core/Objects/TotalTurn.h"

namespace Engine {

static float TurnAbove(const Object& object) { return object.Parent() ? TotalTurn(*object.Parent()) : 0; }

float TotalTurn(const Object& object) { return WrapAngle(TurnAbove(object) + object.LocalAngle()); }
// Under a parent with a total turn of 30, 90 gives a local angle of 60.
void SetTotalTurn(Object& object, float degrees) { object.SetLocalAngle(degrees - TurnAbove(object)); }

} // namespace Engine
