#include "Engine/Core/Messages/Messages.h"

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
    Observers& observers = mChannels[{key, types}];
    Remove(observers, [](const Observer&) { return false; });
    for (const auto& observer : observers)
        if (observer->owner == owner && observer->function == function)
            return;
    observers.push_back(std::make_shared<Observer>(Observer{owner, std::move(function), std::move(handler), lifetime}));
    owner->mObserves = true;
}

void Messages::Forget(int key, const PayloadTypes* types, const Component* owner, const std::string& function) {
    Remove(mChannels[{key, types}],
           [&](const Observer& observer) { return observer.owner == owner && observer.function == function; });
}

void Messages::ForgetDisabled(const Component* owner) {
    for (auto& [channel, observers] : mChannels)
        Remove(observers,
               [&](const Observer& observer) { return observer.owner == owner && observer.lifetime == Lifetime::Enabled; });
}

void Messages::Post(int key, const PayloadTypes* types, void* const* values) {
    if (mTap)
        mTap(key, *types, values);
    auto channel = mChannels.find({key, types});
    if (channel == mChannels.end())
        return;
    // Observers may come, go and post meanwhile: those that go are passed over, those that come hear the next one.
    Observers observers = channel->second;
    for (size_t i = observers.size(); i-- > 0;)
        if (Observer& observer = *observers[i]; !observer.gone && observer.owner)
            Guard(observer.owner, [&] { observer.handler(values); });
}

} // namespace Engine
