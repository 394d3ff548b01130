/*
 * Gives each Referable a slot with a generation, by which a reference can tell whether its target
 * still lives. Forget raises the generation, so older references stop matching, and frees the slot
 * for a later constructor, which takes over the raised number.
 */
#include "Engine/Core/Objects/Ref.h"

#include "Engine/Core/Objects/Field.h"

namespace Engine {

static std::vector<uint32_t>& FreeSlots() {
    static std::vector<uint32_t> slots;
    return slots;
}

Referable::Referable() {
    if (FreeSlots().empty()) {
        mSlot = static_cast<uint32_t>(sSlots.size());
        sSlots.push_back({this, 1});
    } else {
        mSlot = FreeSlots().back();
        FreeSlots().pop_back();
        sSlots[mSlot].target = this;
    }
    mGeneration = sSlots[mSlot].generation;
}

void Referable::Forget() {
    // Forget may run early and again in the destructor. The second time must not free a slot that
    // may have a new owner.
    if (sSlots[mSlot].generation != mGeneration)
        return;
    sSlots[mSlot].generation++;
    FreeSlots().push_back(mSlot);
}

DestroyedReference::DestroyedReference(const AnyRef& reference, const char* signature)
    : std::runtime_error(std::string("a call on something") +
                         (reference.WasSet() ? " that is destroyed: " : " that was never set: ") + TypeNameIn(signature)),
      mReference(&reference) {}

void AnyRef::Fail(const char* signature) const {
    if (!WasSet())
        throw UnsetReference(*this, signature);
    throw DestroyedReference(*this, signature);
}

} // namespace Engine
