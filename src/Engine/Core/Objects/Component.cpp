#include "Engine/Core/Objects/Component.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Scheduler.h"

#include <algorithm>
#include <map>

namespace Engine {

// ---- Types ----

static std::map<std::string, ComponentType, std::less<>>& Types() {
    static std::map<std::string, ComponentType, std::less<>> types;
    return types;
}

const ComponentType& ComponentType::Register(ComponentType type) {
    std::string name = type.name;
    auto [entry, isNew] = Types().emplace(name, std::move(type));
    if (!isNew)
        LogError("Two component classes are called {}", name);
    return entry->second;
}

const ComponentType* ComponentType::Find(std::string_view name) {
    auto entry = Types().find(name);
    return entry == Types().end() ? nullptr : &entry->second;
}

static std::map<std::string, ComponentType::Cast>& Casts() {
    static std::map<std::string, ComponentType::Cast> casts;
    return casts;
}

bool ComponentType::RegisterCast(const std::string& type, Cast cast) { return Casts().emplace(type, cast).second; }

void* Component::SeenAs(const std::string& type) {
    auto cast = Casts().find(type);
    return cast == Casts().end() ? nullptr : cast->second(*this);
}

const Operation* ComponentType::FindOperation(std::string_view operation) const {
    auto found = std::ranges::find(operations, operation, &Operation::name);
    return found == operations.end() ? nullptr : &*found;
}

void LogEscaped(const Component* component) {
    std::string who = component ? component->Who() : "A task";
    try {
        throw;
    } catch (const std::exception& error) {
        LogError("{}: {}", who, error.what());
    } catch (...) {
        LogError("{}: an error without a text", who);
    }
}

std::string Component::Who() const { return mType->name + " on " + mOwner->Path(); }

// ---- Life ----

Component* Component::Make(const ComponentType& type, Object& owner) {
    Component* component = type.create().release();
    component->mType = &type;
    component->mOwner = &owner;
    owner.mComponents.push_back(component);
    return component;
}

Component* Component::CopyTo(Object& owner) const {
    Component* copy = Make(*mType, owner);
    for (const FieldInfo& field : mType->fields())
        field.type->copy(field.In(copy), field.In(this));
    copy->mEnabledSelf = mEnabledSelf;
    return copy;
}

void Component::Create() {
    if (std::exchange(mCreated, true))
        return;
    Guard(this, [this] { Created(); });
}

// Its first Enabled comes only now, even when a Created hook has set the switch.
void Component::Wake() {
    mAwake = mCreated;
    UpdateEnabled();
}

void Component::SetEnabled(bool enabled) {
    mEnabledSelf = enabled;
    UpdateEnabled();
}

void Component::UpdateEnabled() {
    bool enabled = mEnabledSelf && mAwake && !mDying && mOwner->mActive;
    if (enabled == mEnabled)
        return;
    mEnabled = enabled;
    if (enabled) {
        World::Current().AddHooks(*this);
        Guard(this, [this] { Enabled(); });
    } else {
        Guard(this, [this] { Disabled(); });
        if (mObserves && !mEnabled)
            Messages::Current().ForgetDisabled(this);
    }
}

// A last hook may destroy the object, and that comes here again.
void Component::Die() {
    mDying = true;
    UpdateEnabled();
    if (mCreated && !std::exchange(mEnded, true))
        Guard(this, [this] { Destroyed(); });
    while (std::exchange(mRuns, false))
        World::Current().Part<Scheduler>().StopAll(this, true);
    Forget();
}

void Component::Destroy() {
    if (mDying)
        return;
    Die();
    std::erase(mOwner->mComponents, this);
    World::Current().mDestroyedComponents.emplace_back(this);
}

// ---- Routines ----

Scheduler& Scheduler::Current() { return World::Current().Part<Scheduler>(); }

RoutineTicket Component::Start(Routine routine) {
    return Scheduler::Current().Start(this, RunKind::Component, std::move(routine));
}
RoutineTicket Component::StartContinuable(Routine routine) {
    return Scheduler::Current().Start(this, RunKind::Continuable, std::move(routine));
}
RoutineTicket Component::Schedule(Routine routine) {
    return Scheduler::Current().Start(this, RunKind::Scheduled, std::move(routine));
}
RoutineTicket Component::After(double seconds, std::function<void()> call) {
    return Scheduler::Current().Call(this, seconds, std::move(call), false);
}
RoutineTicket Component::Every(double seconds, std::function<void()> call) {
    return Scheduler::Current().Call(this, seconds, std::move(call), true);
}
WorkSelection Component::ScheduledWork() const { return WorkSelection(GroupOf(this)); }

void Component::StopRoutines() {
    if (mRuns)
        Scheduler::Current().StopAll(this, false);
}

} // namespace Engine
