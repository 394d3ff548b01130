#pragma once
#include "Games/Base/Prelude.h"

#include <deque>

namespace Games {

// The base of a piece that follows the finger from place to place, at its own speed: class Tile : public Piece<Track, Pulled>
// If the finger is faster, the piece still follows its whole way, and doesn't cut corners.
class Pulled : public Component, public DragHandler {
public:
    void StopFollowing() { mWay.clear(); } // the piece finishes its present step

protected:
    void Follow(Vec2 finger) {
        mWay.push_back(finger);
        if (!IsFollowing())
            mFollowing = Schedule(FollowWay());
    }
    bool IsFollowing() const { return mFollowing.IsRunning(); }

    virtual std::optional<Routine> StepTowards(Vec2 finger) = 0; // empty if the piece is near enough, or can't get nearer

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
