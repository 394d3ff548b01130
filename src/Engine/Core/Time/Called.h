#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

// Lets a routine wait for a call, if that hasn't come yet: Called landed; Fly(item, landed); co_await landed;
class Called {
public:
    void operator()(auto&&...) const { *mCame = true; } // whatever it is called with
    bool HasCome() const { return *mCame; }
    auto operator co_await() const {
        struct Awaiter : Wait {
            bool isReady;
            bool await_ready() const { return isReady; }
        };
        return Awaiter{Until([came = mCame] { return *came; }), HasCome()};
    }

private:
    std::shared_ptr<bool> mCame = std::make_shared<bool>(false);
};

} // namespace Engine
