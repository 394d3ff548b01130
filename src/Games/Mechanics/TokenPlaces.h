#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// Which token is on which place. Both are numbers, and a place holds at most one token.
class TokenPlaces {
public:
    static constexpr int cNone = -1;

    explicit TokenPlaces(int places = 0) : mTokens(places, cNone) {}

    int TokenOn(int place) const { return mTokens.at(place); }
    int PlaceOf(int token) const { // cNone if it is on no place
        auto found = std::ranges::find(mTokens, token);
        return found != mTokens.end() ? static_cast<int>(found - mTokens.begin()) : cNone;
    }
    bool IsFree(int place) const { return TokenOn(place) == cNone; }

    void Put(int token, int place) { // its old place becomes free
        std::ranges::replace(mTokens, token, cNone);
        mTokens.at(place) = token;
    }

private:
    std::vector<int> mTokens;
};

} // namespace Games
