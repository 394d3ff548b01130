#pragma once
#include <algorithm>

namespace Games {

// Where something stands that moves in even steps: a wheel of symbols, a tile, a gear. The step is the truth, and the picture
// follows it.
struct Notches {
    int count = 1, at = 0;
    int first = 0;     // the number of the first notch
    bool wraps = true; // false: it stops at its ends

    int Last() const { return first + count - 1; }
    bool Has(int notch) const { return notch >= first && notch <= Last(); }

    // From a place that is no notch, such as a blank, a step forward leads to the first and a step back to the last.
    int Beside(int steps) const {
        int from = Has(at) ? at - first : steps > 0 ? -1 : count;
        return first + (wraps ? ((from + steps) % count + count) % count : std::clamp(from + steps, 0, count - 1));
    }
    void Turn(int steps) { at = Beside(steps); }
    float Degrees() const { return 360.0f * (at - first) / count; } // counter-clockwise
};

} // namespace Games
