#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// A path that the player draws from stop to stop. A stop can be a cell, a number or a piece. The puzzle decides which stops are
// neighbours. After each step it draws the whole path again from Stops(), so that a step back leaves nothing behind.
template <class Stop> class DrawnPath {
public:
    enum class Step { Refused, Forward, Back };

    void Begin(const Stop& start) { mStops = {start}; }
    void Clear() { mStops.clear(); }
    bool Extend(const Stop& stop) { // false if the path contains it already
        if (Contains(stop))
            return false;
        mStops.push_back(stop);
        return true;
    }
    Step StepTo(const Stop& stop) { // like Extend, but a step to the last stop but one removes the last stop
        if (!IsStepBack(stop))
            return Extend(stop) ? Step::Forward : Step::Refused;
        mStops.pop_back();
        return Step::Back;
    }

    bool Contains(const Stop& stop) const { return std::ranges::find(mStops, stop) != mStops.end(); }
    bool IsStepBack(const Stop& stop) const { return Length() > 1 && mStops[Length() - 2] == stop; }
    const Stop& Head() const { return mStops.at(mStops.size() - 1); } // the last stop. Throws if there is none
    int Length() const { return static_cast<int>(mStops.size()); }
    const std::vector<Stop>& Stops() const { return mStops; }

private:
    std::vector<Stop> mStops;
};

// Splits the way of a finger into small steps, because a fast finger jumps over whole cells between two drag events. All places
// are on the board.
class FingerWay {
public:
    void Begin(Vec2 place) { mLast = place; }
    std::vector<Vec2> MoveTo(const PointerEvent& finger) { // from just after the last place up to the present one
        std::vector<Vec2> way;
        for (Vec2 place : finger.way) {
            const Vec2 from = std::exchange(mLast, place);
            const int steps = 1 + static_cast<int>(Distance(from, place) / cStep);
            for (int step = 1; step <= steps; step++)
                way.push_back(Lerp(from, place, static_cast<float>(step) / steps));
        }
        return way;
    }

private:
    static constexpr float cStep = 0.05f;

    Vec2 mLast;
};

} // namespace Games
