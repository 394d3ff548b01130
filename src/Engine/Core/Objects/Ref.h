#pragma once
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <vector>

namespace Engine {

// Something that can be destroyed while others still refer to it: objects, components, assets.
class Referable {
public:
    Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable() { Forget(); }

protected:
    void Forget(); // every reference reads none from now on, though the memory may live a little longer

private:
    friend class AnyRef;
    struct ReferableSlot {
        Referable* target;
        uint32_t generation;
    };
    static inline std::vector<ReferableSlot> sSlots; // slots are reused, their generations are not
    uint32_t mSlot, mGeneration;
};

class AnyRef;

class DestroyedReference : public std::runtime_error {
public:
    DestroyedReference() : std::runtime_error("a call on something that is destroyed or was never set") {}
    DestroyedReference(const AnyRef& reference, const char* signature);
    const void* mReference = nullptr; // only to be compared: tells which field it was
};

// A reference whatever it refers to.
class AnyRef {
public:
    AnyRef() = default;

    // What is referred to, as the thing that lives and dies; null once it is destroyed.
    Referable* Life() const {
        return mTarget && Referable::sSlots[mSlot].generation == mGeneration ? Referable::sSlots[mSlot].target : nullptr;
    }
    void* Target() const { return mTarget && Referable::sSlots[mSlot].generation == mGeneration ? mTarget : nullptr; }
    bool WasSet() const { return mTarget; } // destroyed since or not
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

// A weak reference: cheap to copy, reads as null once its target is destroyed, and throws when called through then.
// It is how everything that outlives a statement (fields, closures, waits) holds objects, components and assets.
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

    // The same thing seen as another of its types, an interface for example; null when it has no such type.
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

template <class T> struct std::hash<Engine::Ref<T>> {
    size_t operator()(const Engine::Ref<T>& ref) const { return std::hash<void*>()(ref.Target()); }
};
