#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Tokens on a track. Each new one takes the first stop, and pushes all that are there one stop on.
class TokenTrack {
public:
    struct Stop {
        Ref<Object> place;
        float arc = 0; // how high the way to it rises above a straight line; below it for a negative height
    };

    explicit TokenTrack(std::vector<Stop> stops = {}) : mStops(std::move(stops)) {}
    Routine Push(Ref<Component> puzzle, Ref<Object> token, float seconds, float othersSeconds); // until the new one has arrived
    void Clear() { mTokens.clear(); }
    const std::vector<Ref<Object>>& Tokens() const { return mTokens; } // the oldest first
    bool Holds(const Ref<Object>& token) const { return std::ranges::count(mTokens, token) > 0; }
    bool IsFull() const { return mTokens.size() >= mStops.size(); }

private:
    std::vector<Stop> mStops;
    std::vector<Ref<Object>> mTokens;
};

} // namespace Games
