#pragma once
#include "Engine/Core/Objects/Component.h"

#include <functional>
#include <vector>

namespace Engine {

// The device's back key. Whoever opened last is asked first, and the first that takes it ends it.
class BackKey {
public:
    BackKey();
    static BackKey& Current();

    // "take" tells whether it has done something. It is asked while its owner is active; observing again makes it the newest.
    void Observe(Component* owner, std::function<bool()> take);
    void Forget(const Component* owner);

    void Press() { mPresses++; } // from the window and plays; taken in at the next frame

private:
    struct Observer {
        Ref<Component> owner;
        std::function<bool()> take;
    };
    void Ask() const;
    std::vector<Observer> mObservers;
    int mPresses = 0;
};

} // namespace Engine
