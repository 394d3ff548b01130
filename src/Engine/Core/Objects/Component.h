#pragma once
#include "Engine/Core/Objects/Operation.h"
#include "Engine/Core/Time/Routine.h"

namespace Engine {

class Object;
class Asset;
class Component;
enum class Keep;
class Tween;
class TweenTicket;
class TweenSelection;
struct TweenId;

// What the engine knows about a component class. Classes register themselves from their own source file:
//
//     COMPONENT(Lamp, Blink, StopBlinking)
//
// names the class and the operations that content may call, besides those of its bases. A name that is registered twice ends
// the program: the linker takes two classes of one name for the same.
struct ComponentType {
    std::string name; // with its namespaces, "Gallery.Lamp"
    std::unique_ptr<Component> (*create)();
    const FieldList& (*fields)();
    std::vector<Operation> operations;
    bool frame, lateFrame, fixedStep; // whether it has these hooks; the others cost nothing each frame

    const Operation* FindOperation(std::string_view operation) const; // its own, or that of the nearest base

    static const ComponentType& Register(ComponentType type);
    using Cast = void* (*)(Component& component);
    static bool RegisterCast(const std::string& type, Cast cast);
    static const ComponentType* Find(std::string_view name); // null when there is none
    template <class T> static const ComponentType& Of() {
        const ComponentType* type = Find(TypeName<T>());
        if (!type)
            throw std::runtime_error(TypeName<T>() + " isn't registered with COMPONENT");
        return *type;
    }
};

[[noreturn]] void EndForTwoOfOneName(std::string_view name);

// A class attached to an object. Derive from it, override the hooks you need, and start everything that takes time
// through it, so that it ends when it should.
class Component : public Referable {
public:
    // ---- Hooks ----
    virtual void Created() {} // once, at its object's first activation
    virtual void Enabled() {} // each time it and its object have become active
    virtual void Started() {} // once, before its first frame
    virtual void Frame() {}
    virtual void LateFrame() {}
    virtual void FixedStep() {} // every 0.02 s of game time
    virtual void Disabled() {}
    virtual void Destroyed() {} // once, if it was ever created
    virtual void AppFocus(bool) {}
    virtual void AppQuitting() {}
    virtual void ParentChanged(Keep) {} // its own object has been moved below another
    // For classes that others derive from: each runs just before the hook of its name, whoever overrides that.
    virtual void BaseCreated() {}
    virtual void BaseEnabled() {}
    virtual void BaseFrame() {}
    virtual void BaseLateFrame() {}
    virtual void BaseDisabled() {}
    virtual void BaseAppFocus(bool) {}

    // ---- Where it is ----
    Ref<Object> Owner() const { return mOwner; }
    const ComponentType& Type() const { return *mType; }
    std::string Who() const; // "Gallery.Lamp on Board/Lamp", for the log, even while it is being destroyed
    template <class T> Ref<T> Get() const;
    bool IsEnabled() const { return mEnabledSelf; } // its own switch
    void SetEnabled(bool enabled);
    void* SeenAs(const std::string& type);     // as a T*, by name; null when it is none
    bool IsActive() const { return mEnabled; } // switched on, on an active object
    void Destroy();

    // ---- Routines and delayed calls ----
    // A component routine ends when its object is deactivated. On an inactive object it doesn't start.
    RoutineTicket Start(Routine routine);
    // The same, but once cut off it is kept, and RoutineTicket::Continue lets it go on. On an inactive object it is kept
    // before its first step.
    RoutineTicket StartContinuable(Routine routine);
    // Scheduled work goes on while the object is inactive, and ends when the component is destroyed.
    RoutineTicket Schedule(Routine routine);
    RoutineTicket After(double seconds, std::function<void()> call);
    RoutineTicket Every(double seconds, std::function<void()> call); // 0: once a frame
    void StopRoutines();                                             // the component routines started through this component
    WorkSelection ScheduledWork() const;                             // all of the group's
    // Lambdas too: Start([this]() -> Routine { ... }). The lambda is kept for as long as its routine runs.
    template <class F>
        requires std::is_same_v<std::invoke_result_t<F>, Routine>
    RoutineTicket Start(F routine) {
        return Start(KeepLambda(std::move(routine)));
    }
    template <class F>
        requires std::is_same_v<std::invoke_result_t<F>, Routine>
    RoutineTicket StartContinuable(F routine) {
        return StartContinuable(KeepLambda(std::move(routine)));
    }
    template <class F>
        requires std::is_same_v<std::invoke_result_t<F>, Routine>
    RoutineTicket Schedule(F routine) {
        return Schedule(KeepLambda(std::move(routine)));
    }

    // ---- Tweens: Play(MoveTo(_Coin, place, 0.5f, {.id = 1})) ----
    TweenTicket Play(const Tween& tween);
    TweenSelection Tweens() const; // all of the group's
    TweenSelection Tweens(const TweenId& id) const;
    TweenSelection TweensOf(const Referable* target) const; // whoever started them

    // ---- Holding its group still ----
    // The clock stands for the group's tweens, routines, calls, clips, figures, particles and trails, later ones too, and goes
    // on where it stood. Each thing keeps its own pause. Hooks still run, and groups within it have their own clocks.
    void HoldGroup(bool held);
    bool IsGroupHeld() const;

    // ---- Messages ----
    template <class T, class... Args> void Observe(int key, void (T::*handler)(Args...), Lifetime lifetime = Lifetime::Enabled) {
        auto call = [self = static_cast<T*>(this), handler]([[maybe_unused]] void* const* values) {
            [&]<size_t... I>(std::index_sequence<I...>) {
                (self->*handler)(*static_cast<Carried<Args>*>(values[I])...);
            }(std::index_sequence_for<Args...>());
        };
        Messages::Current().Observe(key, PayloadOf<Carried<Args>...>(), this, AddressOf(handler), call, lifetime);
    }
    template <class T, class... Args> void StopObserving(int key, void (T::*handler)(Args...)) {
        Messages::Current().Forget(key, PayloadOf<Carried<Args>...>(), this, AddressOf(handler));
    }

private:
    friend class Object;
    friend class World;
    friend class Scheduler;
    friend class Messages;
    friend class Reader;

    static Component* Make(const ComponentType& type, Object& owner);
    Component* CopyTo(Object& owner) const;
    void Create();
    void Wake();
    void UpdateEnabled();
    void RunFrame();
    void RunLateFrame();
    void Die();
    virtual void OwnerDeactivated() {} // for the engine: unlike Disabled, it also comes while the component is switched off

    template <class F> static Routine KeepLambda(F routine) { co_await routine(); }
    template <class Function> static std::string AddressOf(Function function) {
        return {reinterpret_cast<const char*>(&function), sizeof function};
    }

    Object* mOwner = nullptr;
    const ComponentType* mType = nullptr;
    struct Origin {
        std::string file;                         // the last that set its fields
        std::vector<std::shared_ptr<Asset>> uses; // the assets that were named there
    };
    std::shared_ptr<Origin> mOrigin; // shared with its copies; none when code has added it
    bool mEnabledSelf = true;
    bool mCreated = false, mAwake = false, mEnabled = false, mStarted = false, mDying = false, mEnded = false;
    bool mObserves = false, mRuns = false; // has observers, has routines: what to clean up
    uint8_t mHookLists = 0;                // which of the world's hook lists it is in
};

// Shows or hides something that may be unset. For a renderer or another component, it switches both that and its object.
void SetShown(Ref<Object> object, bool shown);
void SetShown(Ref<Component> component, bool shown);

// Whether a class overrides a hook: a private override can't be named from here, which tells as well.
#define ENGINE_OVERRIDES(Hook) (!requires { requires std::is_same_v<decltype(&T::Hook), void (Component::*)()>; })

template <class T> void* CastTo(Component& component) { return dynamic_cast<T*>(&component); }

template <class T> ComponentType DescribeComponent(std::vector<Operation> operations) {
    ComponentType::RegisterCast(TypeName<T>(), &CastTo<T>);
    return {TypeName<T>(),
            []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
            []() -> const FieldList& { return FieldsOf<T>(); },
            std::move(operations),
            ENGINE_OVERRIDES(Frame) || ENGINE_OVERRIDES(BaseFrame),
            ENGINE_OVERRIDES(LateFrame) || ENGINE_OVERRIDES(BaseLateFrame),
            ENGINE_OVERRIDES(FixedStep)};
}

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__)))
#define ENGINE_EXPAND1(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__)))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__)))
#define ENGINE_EXPAND3(...) __VA_ARGS__
#define ENGINE_OPERATIONS(Class, name, ...) \
    ::Engine::MakeOperation<&Class::name>::Named(#name), __VA_OPT__(ENGINE_OPERATIONS_AGAIN ENGINE_PARENS(Class, __VA_ARGS__))
#define ENGINE_OPERATIONS_AGAIN() ENGINE_OPERATIONS

// For abstract classes and interfaces that content refers to: INTERFACE(IMiniGame)
#define INTERFACE(Class)                                                   \
    [[maybe_unused]] static const bool ENGINE_JOIN(sInterface, __LINE__) = \
        ::Engine::ComponentType::RegisterCast(::Engine::TypeName<Class>(), &::Engine::CastTo<Class>);

#define COMPONENT(Class, ...)                                                                                                \
    [[maybe_unused]] static const ::Engine::ComponentType& ENGINE_JOIN(sType, __LINE__) = ::Engine::ComponentType::Register( \
        ::Engine::DescribeComponent<Class>({__VA_OPT__(ENGINE_EXPAND(ENGINE_OPERATIONS(Class, __VA_ARGS__)))}));

} // namespace Engine

#include "Engine/Core/Objects/Object.h"

namespace Engine {
template <class T> Ref<T> Component::Get() const { return mOwner->Get<T>(); }
} // namespace Engine
