/*
 * Keeps the world's list of pickables, each with its component: StartPicking adds an entry, and
 * StopPicking removes all entries of that pickable.
 */
#include "Engine/Drawing/Pickable.h"

#include "Engine/Core/Objects/World.h"

namespace Engine {

Pickables& Pickables::Current() { return World::Current().Part<Pickables>(); }

void Pickable::StartPicking(Component* self) { Pickables::Current().all.push_back({this, self}); }
void Pickable::StopPicking() {
    std::erase_if(Pickables::Current().all, [this](const Pickables::Target& target) { return target.pickable == this; });
}

} // namespace Engine
