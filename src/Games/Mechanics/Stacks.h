#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// Several stacks of things. A rule tells what may lie on what. The puzzle has to ask IsTop before it takes a thing, and Takes
// before it puts one down.
template <class T> class Stacks {
public:
    using Rule = std::function<bool(const T& upper, const T& lower)>;

    Stacks() = default;
    Stacks(int count, Rule mayLieOn) : mStacks(count), mMayLieOn(std::move(mayLieOn)) {}

    const std::vector<T>& On(int stack) const { return mStacks.at(stack); } // the lowest first
    int StackOf(const T& thing) const {                                     // -1 if it is on none
        auto found = std::ranges::find_if(mStacks, [&](const auto& stack) { return std::ranges::count(stack, thing) > 0; });
        return found != mStacks.end() ? static_cast<int>(found - mStacks.begin()) : -1;
    }
    bool IsTop(const T& thing) const {
        return std::ranges::any_of(mStacks, [&](const auto& stack) { return !stack.empty() && stack.back() == thing; });
    }
    bool Takes(int stack, const T& thing) const { return On(stack).empty() || mMayLieOn(thing, On(stack).back()); }

    void Take(const T& thing) { // from whichever stack it is on
        for (std::vector<T>& each : mStacks)
            std::erase(each, thing);
    }
    void Put(const T& thing, int stack) {
        Take(thing);
        mStacks.at(stack).push_back(thing);
    }
    void Clear() { std::ranges::for_each(mStacks, &std::vector<T>::clear); }

private:
    std::vector<std::vector<T>> mStacks;
    Rule mMayLieOn;
};

} // namespace Games
