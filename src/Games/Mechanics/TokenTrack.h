#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// Tokens on a track. Each new one goes to the first stop, and moves all others to their next stop.
class TokenTrack {
public:
    struct Stop {
        Ref<Object> place;
        float arc = 0; // how far the way to it bends upwards. Downwards, if negative
    };

    explicit TokenTrack(std::vector<Stop> stops = {}) : mStops(std::move(stops)) {}
    Routine Push(Ref<Component> puzzle, Ref<Object> token, float seconds, float othersSeconds); // ends when the new one arrives
    void Clear() { mTokens.clear(); }
    const std::vector<Ref<Object>>& Tokens() const { return mTokens; } // the oldest first
    bool Holds(const Ref<Object>& token) const { return std::ranges::count(mTokens, token) > 0; }

private:
    std::vector<Stop> mStops;
    std::vector<Ref<Object>> mTokens;
};

} // namespace Games
