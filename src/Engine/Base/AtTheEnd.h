#pragma once
#include <utility>

namespace Engine {

// Calls a function at the end of the scope in which it is declared. In a routine, this is also when the routine is stopped:
//
//     AtTheEnd hide([light] { SetShown(light, false); });
template <class Call> class [[nodiscard]] AtTheEnd {
public:
    explicit AtTheEnd(Call call) : mCall(std::move(call)) {}
    AtTheEnd(const AtTheEnd&) = delete;
    AtTheEnd& operator=(const AtTheEnd&) = delete;
    ~AtTheEnd() { mCall(); }

private:
    Call mCall;
};

} // namespace Engine
