#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// What the fingers do anywhere on the screen, told to whoever its events are wired to. Both stand still while the puzzle does.

// Taps, and how many quick ones came in a row.
class GestureMultiTouch : public Piece<Puzzle> {
public:
    bool FIELD(IgnoreGuiFingers, true);
    float FIELD(TapThreshold, 0.2f);   // seconds: a longer press is no tap, and a tap that begins later opens a new row
    Event<int, int> FIELD(OnMultiTap); // how many in this row, and the most fingers that were down at once

private:
    void Frame() override;
    int FingersDown() const;

    int MultiTapCount = 0, HighestFingerCount = 0, lastFingerCount = 0;
    float age = 0; // since the last press began
};

// Fingers that stay down, wherever they move meanwhile. The events tell which finger.
class GestureFingerHeld : public Piece<Puzzle> {
public:
    bool FIELD(IgnoreIfStartedOverGui, false);
    float FIELD(MinimumAge, 1); // seconds after which a press is held
    Event<int> FIELD(onFingerHeldDown);
    Event<int> FIELD(onFingerHeldSet); // in each frame
    Event<int> FIELD(onFingerHeldUp);

private:
    void Frame() override;

    std::map<int, double> mHeld; // by finger, since when it is down
};

} // namespace Games
