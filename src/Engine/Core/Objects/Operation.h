#pragma once
#include "Engine/Core/Messages/Messages.h"

#include <functional>
#include <string>
#include <tuple>
#include <vector>

namespace Engine {

enum class LogLevel;

// A member function of a component or of an object that content may call by name: from buttons, component events, clips and
// flowcharts.
struct Operation {
    std::string_view name;
    PayloadTypes parameters;
    void (*call)(Referable& target, void* const* arguments);
};

template <auto Function> struct MakeOperation;
template <class T, class Result, class... Args, Result (T::*Function)(Args...)> struct MakeOperation<Function> {
    static Operation Named(std::string_view name) {
        return {name, {&TypeOf<std::decay_t<Args>>()...}, [](Referable& target, void* const* arguments) {
                    Call(static_cast<T&>(target), arguments, std::index_sequence_for<Args...>());
                }};
    }
    template <size_t... I> static void Call(T& target, [[maybe_unused]] void* const* arguments, std::index_sequence<I...>) {
        (target.*Function)(*static_cast<std::decay_t<Args>*>(arguments[I])...);
    }
};

// A call that a content file names: "Door -> Open", "-> Blink", "Board/Lamp -> SetColour(3)". Every object also has SetActive,
// and every component SetEnabled, which needs its class: "Lamp -> SpriteRenderer.SetEnabled(false)".
class WiredCall {
public:
    // Passes the arguments that the content file names. If it names none, passes the values of the event.
    void Run(const PayloadTypes& types, void* const* values) const;
    const Ref<Referable>& Target() const { return mTarget; }

private:
    friend struct Codec<WiredCall>;
    Ref<Referable> mTarget; // a component or an object
    const Operation* mOperation = nullptr;
    std::vector<std::shared_ptr<void>> mFixed;
};
template <> struct Codec<WiredCall> {
    static void Read(WiredCall& value, const Json& json, Reader& reader);
    static void Write(const WiredCall& value, Json& json);
    static void Relink(WiredCall& value, const Relinker& relinker);
};

// Logs the exception that is being handled, as an error unless told otherwise.
void LogEscaped(const Component* component);
void LogEscaped(const Component* component, LogLevel level);

// Calls a function for a component. An exception ends only this call, and is logged with the component's name.
template <class Call> void Guard(const Component* component, const Call& call) {
    try {
        call();
    } catch (...) {
        LogEscaped(component);
    }
}

// Raise calls first the operations that the content file names, and then the listeners in the order in which they were added,
// with the same values. A listener is called also while its owner is inactive, and removed when the owner is destroyed. A
// listener that is added during a Raise is called from the next one on. A copy of the event has the calls of the content file,
// but no listeners.
template <class... Args> class Event {
public:
    Event() = default;
    Event(const Event& other) : mWired(other.mWired) {}
    Event& operator=(const Event& other) {
        mWired = other.mWired;
        return *this;
    }

    void Listen(Component* owner, std::function<void(Args...)> listener) { mListeners.push_back({owner, std::move(listener)}); }
    template <class T> void Listen(T* owner, void (T::*listener)(Args...)) {
        Listen(owner, [owner, listener](Args... args) { (owner->*listener)(args...); });
    }
    void Forget(const Component* owner) {
        std::erase_if(mListeners, [&](const Listener& listener) { return listener.owner == owner; });
    }
    void Raise(Args... args) {
        void* values[] = {&args..., nullptr};
        for (const WiredCall& call : std::vector(mWired))
            call.Run(*PayloadOf<std::decay_t<Args>...>(), values);
        std::erase_if(mListeners, [](const Listener& listener) { return !listener.owner; });
        for (const Listener& listener : std::vector(mListeners))
            if (listener.owner)
                Guard(listener.owner, [&] { listener.call(args...); });
    }

private:
    friend struct Codec<Event>;
    struct Listener {
        Ref<Component> owner;
        std::function<void(Args...)> call;
    };
    std::vector<WiredCall> mWired;
    std::vector<Listener> mListeners;
};

template <class... Args> struct Codec<Event<Args...>> {
    static void Read(Event<Args...>& value, const Json& json, Reader& reader) {
        Codec<std::vector<WiredCall>>::Read(value.mWired, json, reader);
    }
    static void Write(const Event<Args...>& value, Json& json) { Codec<std::vector<WiredCall>>::Write(value.mWired, json); }
    static void Relink(Event<Args...>& value, const Relinker& relinker) {
        Codec<std::vector<WiredCall>>::Relink(value.mWired, relinker);
    }
};

} // namespace Engine
