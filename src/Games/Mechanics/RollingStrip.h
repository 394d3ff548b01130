#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A row of tiles behind a window that shows only some of them. Each roll moves all tiles by one place, and the last one comes in
// again at the other end.
class RollingStrip {
public:
    enum class Window {
        AtFirst, // shows the first place, so the player sees how a tile leaves or comes in there
        Within,  // shows neither end, so a tile can jump from one end to the other
    };

    RollingStrip() = default;
    RollingStrip(std::vector<Vec2> places, Window window) : mPlaces(std::move(places)), mWindow(window) {}

    const std::vector<Ref<Object>>& Tiles() const { return mTiles; } // in the order of their places
    // Puts the tiles there without a move. Does nothing unless there is one for each place.
    void Put(std::vector<Ref<Object>> tiles);
    Tween Roll(int steps, float seconds); // 1 towards the first place, -1 away from it. Tiles() has the new order at once

private:
    std::vector<Vec2> mPlaces;
    std::vector<Ref<Object>> mTiles;
    Window mWindow = Window::Within;
};

} // namespace Games
