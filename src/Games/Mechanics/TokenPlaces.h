#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Which token stands on which place, both by number; a place holds one at most.
class TokenPlaces {
public:
    static constexpr int cNone = -1;

    explicit TokenPlaces(int places = 0) : mTokens(places, cNone) {}

    int TokenOn(int place) const { return mTokens.at(place); }
    int PlaceOf(int token) const { // -1: it stands nowhere
        auto found = std::ranges::find(mTokens, token);
        return found != mTokens.end() ? static_cast<int>(found - mTokens.begin()) : cNone;
    }
    bool IsFree(int place) const { return TokenOn(place) == cNone; }

    void Put(int token, int place) { // from wherever it stands
        std::ranges::replace(mTokens, token, cNone);
        mTokens.at(place) = token;
    }

private:
    std::vector<int> mTokens;
};

} // namespace Games
