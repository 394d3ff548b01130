#pragma once
#include "Engine/Colliders/Collider.h"

namespace Engine {

struct Overlap {
    Ref<Collider> own, other; // that of the object that is told, and the one it meets
};

// A component derives from it to be told what its object's colliders overlap. At least one of the two colliders has to be
// a trigger. Each enter is followed by one leave: when they part, or inside the call that switches either off.
class OverlapHandler {
public:
    virtual void OnOverlapEnter(const Overlap&) {}
    virtual void OnOverlapStay(const Overlap&) {} // in each further pass: fixed steps, drags and drops
    virtual void OnOverlapLeave(const Overlap&) {}
};

} // namespace Engine
