#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Two components that report what the fingers do anywhere on the screen. On a board, both pause with the puzzle.

// Reports each tap, with the number of quick taps in a row.
class GestureMultiTouch : public Component {
public:
    bool FIELD(IgnoreGuiFingers, true);
    float FIELD(TapThreshold, 0.2f);   // seconds: a longer press is no tap, and a tap that begins later opens a new row
    Event<int, int> FIELD(OnMultiTap); // how many in this row, and the most fingers that were down at once

private:
    void Frame() override;
    int FingersDown() const;

    int mMultiTapCount = 0, mHighestFingerCount = 0, mLastFingerCount = 0;
    float mAge = 0; // seconds since the last press began
};

// Reports fingers that stay down, even if they move. The events tell which finger it is.
class GestureFingerHeld : public Component {
public:
    bool FIELD(IgnoreIfStartedOverGui, false);
    float FIELD(MinimumAge, 1); // seconds after which a press is held
    Event<int> FIELD(onFingerHeldDown);
    Event<int> FIELD(onFingerHeldSet); // raised in each frame
    Event<int> FIELD(onFingerHeldUp);

private:
    void Frame() override;

    std::map<int, double> mHeld; // by finger, since when it is down
};

} // namespace Games
