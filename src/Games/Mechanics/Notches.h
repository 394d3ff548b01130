#pragma once
#include <algorithm>

namespace Games {

// The position of something that moves in equal steps, such as a wheel with symbols. The puzzle works with these whole numbers,
// and its picture follows them.
struct Notches {
    int count = 1, at = 0;
    int first = 0;     // the number of the first notch
    bool wraps = true; // whether the first notch comes after the last. If not, it stops there

    int Last() const { return first + count - 1; }
    bool Has(int notch) const { return notch >= first && notch <= Last(); }

    // If "at" is none of the notches, a step forward leads to the first one, and a step back to the last.
    int Beside(int steps) const {
        int from = Has(at) ? at - first : steps > 0 ? -1 : count;
        return first + (wraps ? ((from + steps) % count + count) % count : std::clamp(from + steps, 0, count - 1));
    }
    void Turn(int steps) { at = Beside(steps); }
    float Degrees() const { return 360.0f * (at - first) / count; } // counter-clockwise
};

} // namespace Games
