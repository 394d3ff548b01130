#pragma once
#include "Games/Base/Prelude.h"

#include <deque>

namespace Games {

// A piece that a finger pulls from place to place, at a speed of its own: class Tile : public Piece<Track, Pulled>
// It follows the whole way of a finger that is faster. If it went by where the finger is by now, it would cut corners.
class Pulled : public Component, public DragHandler {
public:
    void StopFollowing() { mWay.clear(); } // after the step that it is taking

protected:
    void Follow(Vec2 finger) {
        mWay.push_back(finger);
        if (!IsFollowing())
            mFollowing = Schedule(FollowWay());
    }
    bool IsFollowing() const { return mFollowing.IsRunning(); }

    virtual std::optional<Routine> StepTowards(Vec2 finger) = 0; // none: it is near enough, or can't get nearer

private:
    Routine FollowWay() {
        while (!mWay.empty())
            if (std::optional<Routine> step = StepTowards(mWay.front()))
                co_await *step;
            else
                mWay.pop_front();
    }

    std::deque<Vec2> mWay; // where the finger has been, and the piece hasn't followed yet
    RoutineTicket mFollowing;
};

} // namespace Games
