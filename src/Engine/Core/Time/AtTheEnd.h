#pragma once
#include "Engine/Core/Objects/Operation.h"

namespace Engine {

// Calls a function at the end of the scope in which it is declared. In a routine, this is also when the routine is stopped:
//
//     AtTheEnd hide([light] { SetShown(light, false); });
//
// An exception in the function is logged, because a destructor that throws one ends the app.
template <class Call> class [[nodiscard]] AtTheEnd {
public:
    explicit AtTheEnd(Call call) : mCall(std::move(call)) {}
    AtTheEnd(const AtTheEnd&) = delete;
    AtTheEnd& operator=(const AtTheEnd&) = delete;
    ~AtTheEnd() {
        Guard(nullptr, [this] { mCall(); });
    }

private:
    Call mCall;
};

} // namespace Engine
