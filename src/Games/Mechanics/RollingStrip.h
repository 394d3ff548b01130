#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Tiles that lie one after another, of which a window shows some. Each roll takes them on by one place, and the one at the end
// comes in again at the other.
class RollingStrip {
public:
    enum class Window {
        AtFirst, // shows the first place, so the tile that goes round leaves and comes in there
        Within,  // shows neither end, so that tile changes ends at once
    };

    RollingStrip() = default;
    RollingStrip(std::vector<Vec2> places, Window window) : mPlaces(std::move(places)), mWindow(window) {}

    const std::vector<Ref<Object>>& Tiles() const { return mTiles; } // in the order of their places
    void Put(std::vector<Ref<Object>> tiles);                        // at once
    Tween Roll(int steps, float seconds); // 1 towards the first place, -1 away from it. Tiles() tells the new order at once

private:
    std::vector<Vec2> mPlaces;
    std::vector<Ref<Object>> mTiles;
    Window mWindow = Window::Within;
};

} // namespace Games
