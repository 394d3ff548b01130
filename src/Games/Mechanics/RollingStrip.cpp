/*
 * Keeps tiles in the order of their places and builds the tween that shifts them by one. The order
 * changes at once, while the tiles slide as the returned tween plays. Roll needs tiles from Put,
 * and at least two places.
 */
#include "Games/Mechanics/RollingStrip.h"

#include <algorithm>

namespace Games {

void RollingStrip::Put(std::vector<Ref<Object>> tiles) {
    if (tiles.size() != mPlaces.size())
        return;
    mTiles = std::move(tiles);
    for (size_t i = 0; i < mTiles.size(); i++)
        mTiles[i]->SetLocalPosition(mPlaces[i]);
}

Tween RollingStrip::Roll(int steps, float seconds) {
    bool forwards = steps > 0;
    std::ranges::rotate(mTiles, forwards ? mTiles.begin() + 1 : mTiles.end() - 1);
    // Forwards, A B C has become B C A, and A at index 2 goes round. Backwards it is C A B, and C
    // at index 0 does.
    size_t end = forwards ? mTiles.size() - 1 : 0;
    Vec2 last = mPlaces[end], beforeFirst = mPlaces[0] * 2 - mPlaces[1];
    Sequence roll;
    for (size_t i = 0; i < mTiles.size(); i++)
        if (i != end)
            roll.Insert(0, LocalMoveTo(mTiles[i], mPlaces[i], seconds));

    Ref<Object> round = mTiles[end];
    if (mWindow == Window::Within) {
        round->SetLocalPosition(last);
    } else if (forwards) {
        auto comeIn = [round, last] { round->SetLocalPosition(last); };
        roll.Insert(0, LocalMoveTo(round, beforeFirst, seconds, {.complete = comeIn}));
    } else {
        round->SetLocalPosition(beforeFirst);
        roll.Insert(0, LocalMoveTo(round, last, seconds));
    }
    return roll;
}

} // namespace Games
