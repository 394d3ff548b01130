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
// names the class and the operations that content may call. It also has the operations of its base classes. If two classes have
// the same full name, the program stops at its start, because the linker would mix them up.
struct ComponentType {
    std::string name; // includes its namespace: "Gallery.Lamp"
    std::unique_ptr<Component> (*create)();
    const FieldList& (*fields)();
    std::vector<Operation> operations;
    bool frame, lateFrame, fixedStep; // whether it overrides these hooks. Otherwise they aren't called, and cost nothing

    const Operation* FindOperation(std::string_view operation) const; // its own, or that of the nearest base class
    static bool AddForm(const std::string& type, Operation operation);

    static const ComponentType& Register(ComponentType type);
    using Cast = void* (*)(Component&);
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

// The base of all classes that are attached to objects. Override the hooks that you need. Start routines, delayed calls and
// tweens with the functions of this class, so that they end together with the component.
class Component : public Referable {
public:
    Component();
    ~Component() override;

    // ---- Hooks ----
    virtual void Created() {} // once, when its object is activated for the first time
    virtual void Enabled() {} // each time when the component becomes active
    virtual void Started() {} // once, before its first frame
    virtual void Frame() {}
    virtual void LateFrame() {}
    virtual void FixedStep() {} // every 0.02 s of game time
    virtual void Disabled() {}
    virtual void Destroyed() {} // once, if Created was called
    virtual void AppFocus(bool) {}
    virtual void AppQuitting() {}
    virtual void ParentChanged(Keep) {} // its own object has got another parent
    virtual void FieldsChanged() {}     // a clip has set one of its fields
    // For classes that serve as bases. Each runs just before the hook without "Base", also if a derived class overrides that one.
    virtual void BaseCreated() {}
    virtual void BaseEnabled() {}
    virtual void BaseFrame() {}
    virtual void BaseLateFrame() {}
    virtual void BaseDisabled() {}
    virtual void BaseAppFocus(bool) {}

    // ---- Where it is ----
    Ref<Object> Owner() const { return mOwner; }
    const ComponentType& Type() const { return *mType; }
    std::string Who() const; // for the log: "Gallery.Lamp on Board/Lamp". Also works while it is being destroyed
    template <class T> Ref<T> Get() const;
    bool IsEnabled() const { return mEnabledSelf; } // switched on, also if its object is inactive
    void SetEnabled(bool enabled);
    void* SeenAs(const std::string& type); // this component as a pointer to the type with this name; null if it has no such type
    bool IsActive() const { return mEnabled; }      // switched on, and its object is active
    bool IsComplete() const { return mIsComplete; } // content has set all of its REQUIRED fields
    void Destroy();

    // ---- Routines and delayed calls ----
    // The routine ends when the object is deactivated. On an inactive object it doesn't start.
    RoutineTicket Start(Routine routine);
    // The functions below start work that continues while the object is inactive. It ends when the component is destroyed.
    RoutineTicket Schedule(Routine routine);
    RoutineTicket After(double seconds, std::function<void()> call);
    RoutineTicket Every(double seconds, std::function<void()> call); // 0: once a frame
    void StopRoutines();                                             // stops what Start of this component has started
    WorkSelection ScheduledWork() const;                             // all scheduled work of its group
    // They also take lambdas: Start([this]() -> Routine { ... }). The lambda is kept as long as its routine runs.
    template <class F>
        requires std::is_same_v<std::invoke_result_t<F>, Routine>
    RoutineTicket Start(F routine) {
        return Start(KeepLambda(std::move(routine)));
    }
    template <class F>
        requires std::is_same_v<std::invoke_result_t<F>, Routine>
    RoutineTicket Schedule(F routine) {
        return Schedule(KeepLambda(std::move(routine)));
    }

    // ---- Tweens: Play(MoveTo(_Coin, place, 0.5f, {.id = 1})) ----
    TweenTicket Play(const Tween& tween);
    TweenSelection Tweens() const; // all tweens of its group
    TweenSelection Tweens(const TweenId& id) const;
    TweenSelection TweensOf(const Referable* target) const; // all tweens with this target, also those of other groups

    // ---- Holding its group still ----
    // Stops the clock of the group, and with it all of its tweens, routines, delayed calls, clips, figures, particles and trails,
    // also those that are started later. HoldGroup(false) lets them continue; what was paused separately stays paused. Hooks are
    // still called, and groups inside this one have their own clocks.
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
    template <class T, class... Args>
    void Observe(MessageKey<Carried<Args>...> key, void (T::*handler)(Args...), Lifetime lifetime = Lifetime::Enabled) {
        Observe(key.number, handler, lifetime);
    }
    template <class T, class... Args> void StopObserving(int key, void (T::*handler)(Args...)) {
        Messages::Current().Forget(key, PayloadOf<Carried<Args>...>(), this, AddressOf(handler));
    }
    template <class T, class... Args> void StopObserving(MessageKey<Carried<Args>...> key, void (T::*handler)(Args...)) {
        StopObserving(key.number, handler);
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
    void FillIn(Need need);
    void Wake();
    void UpdateEnabled();
    void RunFrame();
    void RunLateFrame();
    void Die();
    virtual void OwnerDeactivated() {} // unlike Disabled, it is also called if the component is switched off

    template <class F> static Routine KeepLambda(F routine) { co_await routine(); }
    template <class Function> static std::string AddressOf(Function function) {
        return {reinterpret_cast<const char*>(&function), sizeof function};
    }

    Object* mOwner = nullptr;
    const ComponentType* mType = nullptr;
    struct Origin {
        std::string file;                         // the last file that set its fields
        std::vector<std::shared_ptr<Asset>> uses; // the assets that this file names
    };
    std::shared_ptr<Origin> mOrigin; // shared with its copies. Null if code has added the component
    bool mEnabledSelf = true, mIsComplete = true;
    bool mCreated = false, mAwake = false, mEnabled = false, mStarted = false, mDying = false, mEnded = false;
    bool mObserves = false, mRuns = false; // whether there are observers and routines to clean up
    uint8_t mHookLists = 0;                // which of the world's hook lists it is in
};

// Whether a class overrides a hook. If the override is private, the expression doesn't compile, which also means yes.
#define ENGINE_OVERRIDES(Hook) (!requires { requires std::is_same_v<decltype(&T::Hook), void (Component::*)()>; })

template <class T> void* CastTo(Component& component) { return dynamic_cast<T*>(&component); }

template <class T> ComponentType DescribeComponent(const std::string& name, std::vector<Operation> operations) {
    ComponentType::RegisterCast(TypeName<T>(), &CastTo<T>);
    return {name,
            [] { return std::unique_ptr<Component>(new T()); },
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

// Registers an abstract class or an interface, so that fields can refer to it: INTERFACE(IMiniGame)
#define INTERFACE(Class)                                                   \
    [[maybe_unused]] static const bool ENGINE_JOIN(sInterface, __LINE__) = \
        ::Engine::ComponentType::RegisterCast(::Engine::TypeName<Class>(), &::Engine::CastTo<Class>);

// Registers a class, with the operations that content may call: COMPONENT(Radio, Play, Stop)
#define COMPONENT(Class, ...) ENGINE_COMPONENT(Class, Class __VA_OPT__(, ) __VA_ARGS__)

// The same under another name, by which content knows the class as well: COMPONENT_AS(OldRadio, Radio, Play, Stop). The name
// belongs to the namespace in which this stands.
#define COMPONENT_AS(Name, Class, ...) \
    class Name;                        \
    ENGINE_COMPONENT(Name, Class __VA_OPT__(, ) __VA_ARGS__)

#define ENGINE_COMPONENT(Name, Class, ...)                                                \
    [[maybe_unused]] static const ::Engine::ComponentType& ENGINE_JOIN(sType, __LINE__) = \
        ::Engine::ComponentType::Register(::Engine::DescribeComponent<Class>(             \
            ::Engine::TypeName<Name>(), {__VA_OPT__(ENGINE_EXPAND(ENGINE_OPERATIONS(Class, __VA_ARGS__)))}));

// Adds an operation that has several forms, after COMPONENT: OPERATION(Radio, Play, const std::string&, float). Content tells
// them apart by the number of arguments.
#define OPERATION(Class, name, ...)                                                                     \
    [[maybe_unused]] static const bool ENGINE_JOIN(sForm, __LINE__) = ::Engine::ComponentType::AddForm( \
        ::Engine::TypeName<Class>(),                                                                    \
        ::Engine::MakeOperation<static_cast<void (Class::*)(__VA_ARGS__)>(&Class::name)>::Named(#name));

} // namespace Engine

#include "Engine/Core/Objects/Object.h"

namespace Engine {
template <class T> Ref<T> Component::Get() const { return mOwner->Get<T>(); }
} // namespace Engine
