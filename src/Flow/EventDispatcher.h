#pragma once
#include "Engine/Core/Objects/World.h"

#include <map>
#include <typeindex>
#include <typeinfo>

namespace Flow {

using namespace Engine;

// Tells whoever listens what the player did with the things of the scene: the tap on a tappable object, the drag events.
class EventDispatcher {
public:
    static EventDispatcher& Current() { return World::Current().Part<EventDispatcher>(); }

    // While they are ignored, events reach nobody. Many parts of a chapter call this, and they aren't counted: the last call
    // decides.
    void IgnoreEvents(bool ignore) { mIgnoreEvents = ignore; }
    bool pIsIgnored() const { return mIgnoreEvents; }

    // The listener is called until its owner is destroyed or it is removed.
    template <class E> void AddListener(Component* owner, std::function<void(const E&)> listener) {
        mListeners[typeid(E)].push_back({owner, [listener](const void* event) { listener(*static_cast<const E*>(event)); }});
    }
    template <class E> void RemoveListener(const Component* owner) {
        std::erase_if(mListeners[typeid(E)],
                      [&](const Listener& listener) { return !listener.owner || listener.owner == owner; });
    }
    template <class E> void Raise(const E& event) { Tell(typeid(E), &event); }

private:
    struct Listener {
        Ref<Component> owner;
        std::function<void(const void*)> call;
    };
    void Tell(std::type_index type, const void* event);

    bool mIgnoreEvents = false;
    std::map<std::type_index, std::vector<Listener>> mListeners;
};

} // namespace Flow
