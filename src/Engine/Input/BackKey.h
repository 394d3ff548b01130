#pragma once
#include "Engine/Core/Objects/Component.h"

#include <functional>
#include <vector>

namespace Engine {

// The device's back key. The observer that was added last is asked first. When one has used the key, the others aren't asked.
class BackKey {
public:
    BackKey();
    static BackKey& Current();

    // "take" returns whether it has used the key. It is called only while its owner is active. Observing again makes it the
    // newest.
    void Observe(Component* owner, std::function<bool()> take);
    void Forget(const Component* owner);

    void Press() { mPresses++; } // called by the window and by plays. It takes effect in the next frame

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
