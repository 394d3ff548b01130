#pragma once
#include "Engine/Colliders/Collider.h"

namespace Engine {

struct Overlap {
    Ref<Collider> own, other; // the one for which the handler is told, and the one that it overlaps
};

// Derive a component from this to be told when a collider of its object, or of a child without such a component, overlaps
// another. At least one of the two has to be a trigger. Each enter is followed by exactly one leave. If a collider is switched
// off, the leave comes inside that call.
class OverlapHandler {
public:
    virtual void OnOverlapEnter(const Overlap&) {}
    // Called at each later check, as long as they overlap: after fixed steps, drags and drops.
    virtual void OnOverlapStay(const Overlap&) {}
    virtual void OnOverlapLeave(const Overlap&) {}
};

} // namespace Engine
