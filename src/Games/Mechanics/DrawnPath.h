#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A path that the player draws from stop to stop, be they cells, numbers or pieces. Which stops are neighbours is the puzzle's
// rule. After each step the puzzle draws its picture anew from Stops(), so that a step back leaves nothing behind.
template <class Stop> class DrawnPath {
public:
    enum class Step { Refused, Forward, Back };

    void Begin(const Stop& start) { mStops = {start}; }
    void Clear() { mStops.clear(); }
    bool Extend(const Stop& stop) { // false for one that it holds already
        if (Contains(stop))
            return false;
        mStops.push_back(stop);
        return true;
    }
    Step StepTo(const Stop& stop) { // the same, but onto the stop before the head it takes the head back
        if (!IsStepBack(stop))
            return Extend(stop) ? Step::Forward : Step::Refused;
        mStops.pop_back();
        return Step::Back;
    }

    bool Contains(const Stop& stop) const { return std::ranges::find(mStops, stop) != mStops.end(); }
    bool IsStepBack(const Stop& stop) const { return Length() > 1 && mStops[Length() - 2] == stop; }
    const Stop& Head() const { return mStops.at(mStops.size() - 1); } // throws when it is empty
    int Length() const { return static_cast<int>(mStops.size()); }
    const std::vector<Stop>& Stops() const { return mStops; }

private:
    std::vector<Stop> mStops;
};

// The way of a finger in small steps, since a fast one jumps over whole cells between two drag events. Its places are on the
// board.
class FingerWay {
public:
    void Begin(Vec2 place) { mLast = place; }
    std::vector<Vec2> MoveTo(Vec2 place) { // from just after the last place up to this one
        const Vec2 from = std::exchange(mLast, place);
        const int steps = 1 + static_cast<int>(Distance(from, place) / cStep);
        std::vector<Vec2> way;
        for (int step = 1; step <= steps; step++)
            way.push_back(Lerp(from, place, static_cast<float>(step) / steps));
        return way;
    }

private:
    static constexpr float cStep = 0.05f;

    Vec2 mLast;
};

} // namespace Games
