#pragma once
#include "Engine/Core/Objects/Field.h"

#include <unordered_map>

namespace Engine {

// Used while a tree is copied. It knows the copy of each original, and makes references point to the copies. Derive from it to do
// something else with each reference in the fields of a tree.
class Relinker {
public:
    virtual ~Relinker() = default;
    virtual void RelinkField(const FieldInfo& field, void* value) const { field.type->relink(value, *this); }
    void Add(const Referable* original, Referable* copy) { mCopies[original] = copy; }
    // If the target was copied too, the reference gets the copy. Otherwise it stays as it is.
    virtual void Relink(AnyRef& reference) const {
        const Referable* original = reference.Life();
        auto copy = mCopies.find(original);
        if (!original || copy == mCopies.end())
            return;
        // Both have the same class. So the part to which the reference pointed is at the same place in the copy.
        auto offset = static_cast<char*>(reference.Target()) - reinterpret_cast<const char*>(original);
        reference.Set(reinterpret_cast<char*>(copy->second) + offset, copy->second);
    }

private:
    std::unordered_map<const Referable*, Referable*> mCopies;
};

} // namespace Engine
