#pragma once
// Things of which there is one. The instance is noted in the world, so a second start of the app begins without any, and
// it is held weakly: it reads as none once it is destroyed.
//
//     class EconomyManager : public AppSingleton<EconomyManager> { void InstanceCreated() override; };
//     class HintSystem : public SceneSingleton<HintSystem> { ... };
//     class NetworkManager : public Singleton<NetworkManager> { ... };
//
// A base other than Component is the second argument. What is no component is a World::Current().Part<T>().
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// If the object lies on a canvas, that one ends with its scene. So the object gets a canvas of its own, which looks the same.
void KeepAcrossScenes(Ref<Object> object);

template <class T> struct InstanceSlot {
    Ref<T> instance;
    bool wasTaken = false;

    static InstanceSlot& Current() { return World::Current().Part<InstanceSlot>(); }
};

// The first one that is created while none is alive becomes the instance. It lives and dies with its scene.
template <class T, class Base = Component> class SceneSingleton : public Base {
public:
    static Ref<T> Instance() { return InstanceSlot<T>::Current().instance; }

    void Created() final {
        Base::Created();
        if (Instance())
            return DuplicateCreated();
        InstanceSlot<T>::Current().instance = static_cast<T*>(this);
        if (OutlivesScenes())
            KeepAcrossScenes(this->Owner());
        InstanceCreated();
    }

protected:
    // In place of Created: one of the two runs.
    virtual void InstanceCreated() {}
    virtual void DuplicateCreated() {}

    bool IsInstance() const { return Instance().Get() == this; } // a duplicate gets its Destroyed hook too
    void ReleaseInstance() { // called by a component that stops being the instance before it dies
        if (IsInstance())
            InstanceSlot<T>::Current().instance = nullptr;
    }

private:
    virtual bool OutlivesScenes() const { return false; }
};

// The first one becomes the instance, and its object is kept across scenes. Later ones destroy their objects.
template <class T, class Base = Component> class AppSingleton : public SceneSingleton<T, Base> {
protected:
    void DuplicateCreated() override { this->Owner()->Destroy(); }

private:
    bool OutlivesScenes() const final { return true; }
};

// A service that is placed in a scene or made at its first use. It is kept across scenes from its creation on, so what a
// designer has set on it is still there at a first use in a later scene. Once it has been destroyed, or the app is quitting,
// there is none.
template <class T, class Base = Component> class Singleton : public Base {
public:
    static Ref<T> Instance() {
        InstanceSlot<T>& slot = InstanceSlot<T>::Current();
        if (World::Current().HasQuit() || (slot.wasTaken && !slot.instance)) {
            LogWarning("[Singleton] Instance '{}' already destroyed. Returning null.", TypeName<T>());
            return {};
        }
        if (!slot.instance) {
            Ref<T> found = World::Current().FindComponent<T>(); // its scene may be in the middle of being created
            Take(found ? found : Object::Create(TypeName<T>() + " (Singleton)")->template Add<T>());
        }
        return slot.instance;
    }

    void BaseCreated() override {
        Base::BaseCreated();
        if (!InstanceSlot<T>::Current().wasTaken)
            Take(static_cast<T*>(this));
    }

private:
    static void Take(Ref<T> instance) {
        InstanceSlot<T>::Current() = {instance, true};
        KeepAcrossScenes(instance->Owner());
    }
};

} // namespace Quarrow::App
