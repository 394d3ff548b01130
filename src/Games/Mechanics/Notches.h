#pragma once

namespace Games {

// Where something stands that turns in even steps: a wheel of symbols, a tile, a gear. The step is the truth, and the picture
// follows it.
struct Notches {
    int count = 1, at = 0;

    int Beside(int steps) const { return ((at + steps) % count + count) % count; }
    void Turn(int steps) { at = Beside(steps); }
    float Degrees() const { return 360.0f * at / count; } // counter-clockwise
};

} // namespace Games
