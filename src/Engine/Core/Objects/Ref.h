#pragma once
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <vector>

namespace Engine {

// The base of what a Ref can refer to: objects, components and assets.
class Referable {
public:
    Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable() { Forget(); }

protected:
    void Forget(); // from now on every reference is null, although the memory may be freed later

private:
    friend class AnyRef;
    struct ReferableSlot {
        Referable* target;
        uint32_t generation;
    };
    static inline std::vector<ReferableSlot> sSlots; // a slot is used again, but each time with a new generation
    uint32_t mSlot, mGeneration;
};

class AnyRef;

class DestroyedReference : public std::runtime_error {
public:
    DestroyedReference(const AnyRef& reference, const char* signature);
    const void* mReference; // the address of the reference. Only for finding out which field it was
};
class UnsetReference : public DestroyedReference { // it was never set
    using DestroyedReference::DestroyedReference;
};

// A reference to something of any type.
class AnyRef {
public:
    AnyRef() = default;

    // The target as a Referable; null if it was destroyed.
    Referable* Life() const {
        return mTarget && Referable::sSlots[mSlot].generation == mGeneration ? Referable::sSlots[mSlot].target : nullptr;
    }
    void* Target() const { return mTarget && Referable::sSlots[mSlot].generation == mGeneration ? mTarget : nullptr; }
    bool WasSet() const { return mTarget; } // also true if the target was destroyed since
    void Set(void* target, const Referable* life) {
        mTarget = life ? target : nullptr;
        mSlot = life ? life->mSlot : 0;
        mGeneration = life ? life->mGeneration : 0;
    }

protected:
    [[noreturn]] void Fail(const char* signature) const;

private:
    void* mTarget = nullptr;
    uint32_t mSlot = 0, mGeneration = 0;
};

// A reference that doesn't keep its target alive. When the target is destroyed, the reference becomes null, and a call through it
// throws an exception. Use it instead of a pointer wherever the target may be destroyed meanwhile: in members, lambdas and
// routines.
template <class T> class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { Set(Address(target), target); }
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) {
        T* target = other.Get();
        Set(Address(target), other.Life());
    }

    T* Get() const { return static_cast<T*>(Target()); }
    operator T*() const { return Get(); }
    T* operator->() const {
        T* target = Get();
        if (!target)
            Fail(__PRETTY_FUNCTION__);
        return target;
    }
    T& operator*() const { return *operator->(); }

    // The target as another type, for example an interface that it implements. Null if it has no such type.
    template <class U> Ref<U> As() const {
        Ref<U> other;
        U* target = dynamic_cast<U*>(Get());
        other.Set(target, target ? Life() : nullptr);
        return other;
    }

private:
    static void* Address(const T* target) { return const_cast<void*>(static_cast<const void*>(target)); }
};

} // namespace Engine
