#pragma once
#include "Engine/Core/Objects/Field.h"

#include <functional>
#include <memory>
#include <string>
#include <tuple>
#include <unordered_map>
#include <vector>

namespace Engine {

// The types of the values in a message. Each list of types exists only once, so lists can be compared by their addresses.
using PayloadTypes = std::vector<const ValueType*>;
const PayloadTypes* KnownTypes(PayloadTypes types);
template <class... T> const PayloadTypes* PayloadOf() {
    static const PayloadTypes* const types = KnownTypes({&TypeOf<T>()...});
    return types;
}
// Texts are always sent as std::string, also if they are posted as literals.
template <class T> using Carried =
    std::conditional_t<std::is_convertible_v<std::decay_t<T>, std::string_view>, std::string, std::decay_t<T>>;

enum class Lifetime { Enabled, Destroyed }; // an observer is removed when its component is disabled, or only when it is destroyed

// The message bus. A message reaches the observers of the same key and the same types of values. They are called at once,
// beginning with the one added last.
class Messages {
public:
    static Messages& Current();
    using Handler = std::function<void(void* const* values)>;
    using Tap = std::function<void(int key, const PayloadTypes& types, void* const* values)>;

    // Observing with the same function twice has no effect. "function" is the member function's address as text.
    void Observe(int key, const PayloadTypes* types, Component* owner, std::string function, Handler handler, Lifetime lifetime);
    void Forget(int key, const PayloadTypes* types, const Component* owner, const std::string& function);
    void ForgetDisabled(const Component* owner);
    void Post(int key, const PayloadTypes* types, void* const* values);
    // The function is called for every message, before the observers. Tests and plays use it.
    void SetTap(Tap tap) { mTap = std::move(tap); }

private:
    struct Observer {
        Ref<Component> owner;
        std::string function;
        Handler handler;
        Lifetime lifetime;
        bool gone = false; // removed. This may happen while its message is being delivered
    };
    using Observers = std::vector<std::shared_ptr<Observer>>;
    template <class Which> static void Remove(Observers& observers, const Which& which);
    using Channels = std::unordered_map<const PayloadTypes*, Observers>; // the observers of one key
    static bool Hears(const Observer& observer);
    static void WarnOfNearMiss(int key, const PayloadTypes& types, const Channels& channels);

    std::unordered_map<int, Channels> mChannels;
    Tap mTap;
};

// A message's number together with the types of its values, so that the compiler checks whoever posts or observes it:
//
//     constexpr MessageKey<bool, int> key_ShowHideUIScreen{12}; // shown, screen id
template <class... Values> struct MessageKey {
    int number;
};

template <class... Args> void Post(int key, const Args&... args) {
    std::tuple<Carried<Args>...> carried(args...);
    std::apply(
        [&](auto&... values) {
            void* addresses[] = {&values..., nullptr};
            Messages::Current().Post(key, PayloadOf<Carried<Args>...>(), addresses);
        },
        carried);
}

// Post(key_MiniGame_Completed, pId());
template <class... Values, class... Args> void Post(MessageKey<Values...> key, const Args&... args) {
    Post(key.number, Values{args}...); // with braces, a number isn't taken for a bool
}

} // namespace Engine
