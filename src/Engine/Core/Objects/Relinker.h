#pragma once
#include "Engine/Core/Objects/Field.h"

#include <unordered_map>

namespace Engine {

// Knows, while a tree is copied, which copy stands for which original. It is led past every reference that fields
// hold, which serves others too: they override what is done there.
class Relinker {
public:
    virtual ~Relinker() = default;
    virtual void RelinkField(const FieldInfo& field, void* value) const { field.type->relink(value, *this); }
    void Add(const Referable* original, Referable* copy) { mCopies[original] = copy; }
    // A reference to something that was copied too turns to the copy; others stay as they are.
    virtual void Relink(AnyRef& reference) const {
        const Referable* original = reference.Life();
        auto copy = mCopies.find(original);
        if (!original || copy == mCopies.end())
            return;
        // Both are of one class, so what the reference saw of the original lies at the same place in the copy.
        auto offset = static_cast<char*>(reference.Target()) - reinterpret_cast<const char*>(original);
        reference.Set(reinterpret_cast<char*>(copy->second) + offset, copy->second);
    }

private:
    std::unordered_map<const Referable*, Referable*> mCopies;
};

} // namespace Engine
