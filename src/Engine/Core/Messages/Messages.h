#pragma once
#include "Engine/Core/Objects/Field.h"

#include <functional>
#include <memory>
#include <string>
#include <tuple>
#include <unordered_map>
#include <vector>

namespace Engine {

// The types of what a message carries. Each list of types exists once, so its address names it.
using PayloadTypes = std::vector<const ValueType*>;
const PayloadTypes* KnownTypes(PayloadTypes types);
template <class... T> const PayloadTypes* PayloadOf() {
    static const PayloadTypes* const types = KnownTypes({&TypeOf<T>()...});
    return types;
}
// Texts travel as std::string, however they are written at the post.
template <class T> using Carried =
    std::conditional_t<std::is_convertible_v<std::decay_t<T>, std::string_view>, std::string, std::decay_t<T>>;

enum class Lifetime { Enabled, Destroyed }; // an observer ends when its component is disabled, or only when it is destroyed

// The message bus. An integer key and the types of what it carries make a channel; delivery is at once, and the observer
// that was added last hears it first.
class Messages {
public:
    static Messages& Current();
    using Handler = std::function<void(void* const* values)>;
    using Tap = std::function<void(int key, const PayloadTypes& types, void* const* values)>;

    // The same function (a member function's address as text) of the same owner counts once.
    void Observe(int key, const PayloadTypes* types, Component* owner, std::string function, Handler handler, Lifetime lifetime);
    void Forget(int key, const PayloadTypes* types, const Component* owner, const std::string& function);
    void ForgetDisabled(const Component* owner);
    void Post(int key, const PayloadTypes* types, void* const* values);
    void SetTap(Tap tap) { mTap = std::move(tap); } // hears every post before its observers, as tests and the console do

private:
    struct Observer {
        Ref<Component> owner;
        std::string function;
        Handler handler;
        Lifetime lifetime;
        bool gone = false; // taken out, perhaps while its message is being delivered
    };
    using Observers = std::vector<std::shared_ptr<Observer>>;
    template <class Which> static void Remove(Observers& observers, const Which& which);
    using Channels = std::unordered_map<const PayloadTypes*, Observers>; // of a key
    static bool Hears(const Observer& observer);
    static void WarnOfNearMiss(int key, const PayloadTypes& types, const Channels& channels);

    std::unordered_map<int, Channels> mChannels;
    Tap mTap;
};

// Post(key_MiniGame_Completed, pId());
template <class... Args> void Post(int key, const Args&... args) {
    std::tuple<Carried<Args>...> carried(args...);
    std::apply(
        [&](auto&... values) {
            void* addresses[] = {&values..., nullptr};
            Messages::Current().Post(key, PayloadOf<Carried<Args>...>(), addresses);
        },
        carried);
}

} // namespace Engine
