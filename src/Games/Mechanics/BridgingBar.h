#pragma once
#include "Games/Mechanics/Draggable.h"

namespace Games {

// The numbers of the nodes that the two ends of a bar touch. -1 is no node.
struct BarEnds {
    int left = -1, right = -1;

    bool Touch(int node) const { return node >= 0 && (left == node || right == node); }
    bool Meet(const BarEnds& other) const { return Touch(other.left) || Touch(other.right); }
};

// A bar that the player slides along a row of nodes. Neither end can leave the track.
class BridgingBar : public Draggable {
public:
    float LeftEnd() const { return Place().x - HalfWidth(); }

    BarEnds ends; // the puzzle sets them each time the bar is put down

protected:
    struct Limits {
        float left, right;
    };
    virtual float HalfWidth() const = 0;
    virtual Limits Track() const = 0;

private:
    Vec2 Limit(Vec2 place) const final {
        float y = TakenFrom().y;
        return Clamped(place, {{Track().left + HalfWidth(), y}, {Track().right - HalfWidth(), y}});
    }
};

} // namespace Games
