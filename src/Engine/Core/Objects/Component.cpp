/*
 * Keeps the table of component classes and leads each component through its life. Classes enter
 * the table before main. Make builds a component from its entry and attaches it to an object; then
 * come Create, Wake, UpdateEnabled at each change, and Die. Flags are set before the hooks are
 * called, so hooks may call back into these functions. Routines and delayed calls go to the
 * scheduler with the component as their owner, so that Die can stop them.
 */
#include "Engine/Core/Objects/Component.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Scheduler.h"

#include <algorithm>
#include <cstring>
#include <fmt/ranges.h>
#include <map>
#include <set>
#include <unordered_map>

namespace Engine {

// ---- Types ----

// Each component in a scene file looks a class up in several namespaces, among thousands of classes: hence the hash table.
struct HashOfName : std::hash<std::string_view> {
    using is_transparent = void; // for a search without a copy of the name
};
using TypeTable = std::unordered_map<std::string, ComponentType, HashOfName, std::equal_to<>>;

// The table is created on first use, because the static variables that register classes are
// initialized in no fixed order across source files.
static TypeTable& Types() {
    static TypeTable types;
    return types;
}

// This happens before main, when the log doesn't exist yet.
void EndForTwoOfOneName(std::string_view name) {
    fmt::print(stderr, "Two classes are called {}: give one of them another name or namespace\n", name);
    // Ends at once, without running the destructors of static objects.
    std::_Exit(EXIT_FAILURE);
}

const ComponentType& ComponentType::Register(ComponentType type) {
    // Copied first, because the type is moved into the table in the same call that needs the name
    // as key.
    std::string name = type.name;
    auto [entry, isNew] = Types().emplace(name, std::move(type));
    if (!isNew)
        EndForTwoOfOneName(name);
    // References to entries of an unordered_map stay valid when it grows, so components can keep a
    // pointer to their type.
    return entry->second;
}

bool ComponentType::AddForm(const std::string& type, Operation operation) {
    // at throws if the class isn't registered yet, so OPERATION has to stand after COMPONENT in
    // the source file.
    Types().at(type).operations.push_back(std::move(operation));
    return true;
}

const ComponentType* ComponentType::Find(std::string_view name) {
    auto entry = Types().find(name);
    return entry == Types().end() ? nullptr : &entry->second;
}

std::vector<std::string> FullNames(std::string_view name) {
    std::vector<std::string> names;
    for (const auto& [full, type] : Types())
        if (full.ends_with(fmt::format(".{}", name)))
            names.push_back(full);
    std::ranges::sort(names);
    // Cut only after sorting, so the result is always the same four names and doesn't depend on
    // the order of the hash table.
    names.resize(std::min<size_t>(names.size(), 4));
    return names;
}

std::string DescribeComponents(const std::string& word) {
    std::set<std::string> all;
    for (const auto& [name, type] : Types()) {
        if (!strcasestr(("." + name).c_str(), word.c_str())) // "." lists them all
            continue;
        std::string text = name + "\n";
        // A bare object without an owner, whose hooks aren't called. It only serves to read the
        // default values of the fields.
        std::unique_ptr<Component> sample = type.create();
        for (const FieldInfo& field : type.fields())
            text += fmt::format("    {}: {} = {}\n", field.name, field.type->name, TextOf(field.In(sample.get()), *field.type));
        all.insert(text);
    }
    return fmt::format("{}", fmt::join(all, ""));
}

// Kept apart from Types, because interfaces and abstract classes have a cast but can't be created.
static std::map<std::string, ComponentType::Cast>& Casts() {
    static std::map<std::string, ComponentType::Cast> casts;
    return casts;
}

bool ComponentType::RegisterCast(const std::string& type, Cast cast) { return Casts().emplace(type, cast).second; }

bool CanBeReferredTo(const std::string& type) { return Casts().contains(type); }

void* Component::SeenAs(const std::string& type) {
    auto cast = Casts().find(type);
    return cast == Casts().end() ? nullptr : cast->second(*this);
}

const Operation* ComponentType::FindOperation(std::string_view operation) const {
    if (auto own = std::ranges::find(operations, operation, &Operation::name); own != operations.end())
        return &*own;
    // Only an object of the class shows which classes are its bases.
    const ComponentType* nearest = nullptr;
    const Operation* found = nullptr;
    std::unique_ptr<Component> sample = create();
    for (const auto& [other, type] : Types()) {
        auto offered = std::ranges::find(type.operations, operation, &Operation::name);
        // A base replaces the nearest one so far only if it derives from it. If B derives from A
        // and both offer the operation, B wins in either order: B can be seen as A, but A can't be
        // seen as B.
        if (offered != type.operations.end() && sample->SeenAs(other) && (!nearest || type.create()->SeenAs(nearest->name)))
            nearest = &type, found = &*offered;
    }
    return found;
}

void LogEscaped(const Component* component) { LogEscaped(component, LogLevel::Error); }

// Call this only inside a catch block: it throws the current exception again to learn its type,
// and without one the program would end.
void LogEscaped(const Component* component, LogLevel level) {
    std::string who = component ? component->Who() : "A task";
    try {
        throw;
    } catch (const DestroyedReference& error) {
        if (component)
            ForEachReference(const_cast<Component*>(component), component->Type().fields(),
                             [&](AnyRef& reference, const std::string& field) {
                                 // The error knows only the address of the reference, so the field
                                 // is found by comparing addresses.
                                 if (&reference == error.mReference)
                                     who += ": " + field;
                             });
        Log(level, fmt::format("{}: {}", who, error.what()));
    } catch (const std::exception& error) {
        Log(level, fmt::format("{}: {}", who, error.what()));
    } catch (...) {
        Log(level, who + ": an error without a text");
    }
}

std::string Component::Who() const { return mType->name + " on " + mOwner->Path(); }

// ---- Life ----

Component::Component() = default;
Component::~Component() = default;

// The owner's list holds the component as a plain pointer from here on, until Destroy passes it to
// the world. No hook is called yet.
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
    // The state of its life isn't copied. The copy starts as not created and gets its own Created
    // and Enabled.
    copy->mOrigin = mOrigin;
    copy->mEnabledSelf = mEnabledSelf;
    copy->mIsComplete = mIsComplete;
    return copy;
}

void Component::Create() {
    if (std::exchange(mCreated, true))
        return;
    // This isn't checked earlier, because a template can leave the field to the file that uses it.
    for (const std::string& field : UnsetFields(this, mType->fields())) {
        mIsComplete = false;
        LogError("{}: {}: {}.{}: it has to be set", mOrigin ? mOrigin->file : "Added by code", mOwner->Path(), mType->name,
                 field);
    }
    // Comes before the hooks, as they may already use these references.
    FillIn(Need::Required);
    Guard(this, [this] { BaseCreated(), Created(); });
}

// One missing part of a screen would otherwise keep all others from working. A spare one is like a template: never active, in no
// scene, and copied with the object. The app's own classes have no spare ones, because they do more than being seen and pressed.
void Component::FillIn(Need need) {
    for (const FieldInfo& field : mType->fields()) {
        // Need::None is excluded by itself; otherwise a field counts if its need is at or below
        // the one asked for.
        bool isNeeded = field.need != Need::None && field.need <= need;
        auto* reference = isNeeded && field.type->target ? static_cast<AnyRef*>(field.In(this)) : nullptr;
        // Objects that don't come from a file get no spare parts.
        if (!reference || reference->WasSet() || !mOwner->mFile)
            continue;
        const std::string& target = *field.type->target;
        const ComponentType* type = target.starts_with("Engine.") ? ComponentType::Find(target) : nullptr;
        if (!type && target != TypeName<Object>())
            continue;
        auto& spare = mOwner->mTemplates.emplace_back(new Object("Spare"));
        spare->mFile = mOwner->mFile;
        spare->mTemplateOf = mOwner->mFile.get();
        spare->mActiveSelf = false;
        // Right for a field that refers to an Object. For a component class, the reference is set
        // again below, to the new part.
        reference->Set(spare.get(), spare.get());
        if (type) {
            Component* part = Make(*type, *spare);
            reference->Set(part->SeenAs(target), part);
        }
    }
}

// Calls Enabled for the first time. It isn't called earlier, even if a Created hook has switched the component on.
void Component::Wake() {
    // Without a preceding Create this stays false, so Enabled never comes before Created.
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
    // Set before the hooks. If Enabled calls SetEnabled(false), the nested call sees the change
    // and runs Disabled at once, within Enabled.
    mEnabled = enabled;
    if (enabled) {
        World::Current().AddHooks(*this);
        Guard(this, [this] { BaseEnabled(), Enabled(); });
    } else {
        Guard(this, [this] { BaseDisabled(), Disabled(); });
        // Disabled may have switched the component on again. Then its observers have to stay.
        if (mObserves && !mEnabled)
            Messages::Current().ForgetDisabled(this);
    }
}

void Component::RunFrame() {
    BaseFrame();
    Frame();
}

void Component::RunLateFrame() {
    BaseLateFrame();
    LateFrame();
}

// The last hooks may destroy the object, which calls this function again.
void Component::Die() {
    // Has to come first: it makes UpdateEnabled switch the component off for good, and a nested
    // Destroy return at once.
    mDying = true;
    UpdateEnabled();
    if (mCreated && !std::exchange(mEnded, true))
        Guard(this, [this] { Destroyed(); });
    // Repeated, because work that is being stopped may start new work, which has to be stopped
    // too.
    while (std::exchange(mRuns, false))
        Scheduler::Current().StopAll(this, true);
    Forget();
}

void Component::Destroy() {
    if (mDying)
        return;
    Die();
    std::erase(mOwner->mComponents, this);
    // Not deleted here, because the component may be destroying itself from one of its own hooks,
    // which still has to return.
    World::Current().mDestroyedComponents.emplace_back(this);
}

// ---- Routines ----

RoutineTicket Component::Start(Routine routine) {
    return Scheduler::Current().Start(this, RunKind::Component, std::move(routine));
}
RoutineTicket Component::Schedule(Routine routine) {
    return Scheduler::Current().Start(this, RunKind::Scheduled, std::move(routine));
}
RoutineTicket Component::After(double seconds, std::function<void()> call) {
    // The last argument tells whether the call repeats.
    return Scheduler::Current().Call(this, seconds, std::move(call), false);
}
RoutineTicket Component::Every(double seconds, std::function<void()> call) {
    return Scheduler::Current().Call(this, seconds, std::move(call), true);
}
WorkSelection Component::ScheduledWork() const { return WorkSelection(GroupOf(this)); }

void Component::StopRoutines() {
    // mRuns isn't reset, because scheduled work may go on and Die still has to stop it.
    if (mRuns)
        Scheduler::Current().StopAll(this, false);
}

} // namespace Engine
