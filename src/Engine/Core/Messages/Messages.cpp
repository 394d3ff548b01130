#include "Engine/Core/Messages/Messages.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/Component.h"

#include <set>

namespace Engine {

const PayloadTypes* KnownTypes(PayloadTypes types) {
    static std::set<PayloadTypes> known;
    return &*known.insert(std::move(types)).first;
}

template <class Which> void Messages::Remove(Observers& observers, const Which& which) {
    std::erase_if(observers, [&](const auto& observer) { return observer->gone = !observer->owner || which(*observer); });
}

void Messages::Observe(int key, const PayloadTypes* types, Component* owner, std::string function, Handler handler,
                       Lifetime lifetime) {
    Observers& observers = mChannels[key][types];
    Remove(observers, [](const Observer&) { return false; });
    for (const auto& observer : observers)
        if (observer->owner == owner && observer->function == function)
            return;
    observers.push_back(std::make_shared<Observer>(Observer{owner, std::move(function), std::move(handler), lifetime}));
    owner->mObserves = true;
}

void Messages::Forget(int key, const PayloadTypes* types, const Component* owner, const std::string& function) {
    Remove(mChannels[key][types],
           [&](const Observer& observer) { return observer.owner == owner && observer.function == function; });
}

void Messages::ForgetDisabled(const Component* owner) {
    for (auto& [key, channels] : mChannels)
        for (auto& [types, observers] : channels)
            Remove(observers,
                   [&](const Observer& observer) { return observer.owner == owner && observer.lifetime == Lifetime::Enabled; });
}

// Whether the observer gets messages. If it was added in Created, it gets them from then on, also before its Enabled is called.
bool Messages::Hears(const Observer& observer) {
    const Component* owner = observer.owner;
    return !observer.gone && owner &&
           (observer.lifetime == Lifetime::Destroyed || owner->IsActive() || (owner->IsEnabled() && owner->Owner()->IsActive()));
}

static std::string NamesOf(const PayloadTypes& types) {
    std::string names;
    for (const ValueType* type : types)
        names.append(names.empty() ? "" : ", ").append(type->name);
    return names;
}

// The same key can be used for different numbers of values. But if only the types differ, this is probably a mistake, such as 0.5
// for 0.5f.
void Messages::WarnOfNearMiss(int key, const PayloadTypes& types, const Channels& channels) {
    for (const auto& [expected, observers] : channels)
        for (const auto& observer : observers)
            if (expected->size() == types.size() && Hears(*observer))
                return LogWarning("Nobody hears message {} with ({}), but {} waits for it with ({})", key, NamesOf(types),
                                  observer->owner->Who(), NamesOf(*expected));
}

void Messages::Post(int key, const PayloadTypes* types, void* const* values) {
    if (mTap)
        mTap(key, *types, values);
    auto channels = mChannels.find(key);
    if (channels == mChannels.end())
        return;
    auto channel = channels->second.find(types);
    if (channel == channels->second.end())
        return WarnOfNearMiss(key, *types, channels->second);
    // Observers can be added and removed meanwhile. Removed ones aren't called any more, and new ones get the next message.
    Observers observers = channel->second;
    for (size_t i = observers.size(); i-- > 0;)
        if (Observer& observer = *observers[i]; Hears(observer))
            Guard(observer.owner, [&] { observer.handler(values); });
}

} // namespace Engine
