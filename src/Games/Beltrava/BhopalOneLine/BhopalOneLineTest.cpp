/*
 * Plays the first level with one stroke over four corner dots, in short frames and in long ones.
 */
#include "BhopalOneLine.h"

#include "Harness/EngineTest.h"

using BhopalOneLineTest = EngineTest;

TEST_F(BhopalOneLineTest, OneQuickStrokeTakesEveryCornerAlsoOnASlowPhone) {
    for (int placesInFrame : {1, 8}) {
        play.RunText("puzzle Bhopal-Onelinepuzzle \n press Marker");
        Vec2 from = Pointer::Current().Screen();
        int fed = 0;
        for (const char* corner : {"Dot2@0,0", "Dot0@0,0", "Dot8@0,0", "Dot11@0,0"}) {
            const Vec2 to = Play::Place(corner).OnScreen(false);
            for (int part = 1; part <= 6; part++) {
                Pointer::Current().Feed(TouchPhase::Moved, Lerp(from, to, static_cast<float>(part) / 6));
                // Both runs feed 80 places a second. With 8 in a frame, frames run after places 8,
                // 16 and 24, but the corners come at 6, 12, 18 and 24, so the first three must be
                // found between frames.
                if (++fed % placesInFrame == 0) // a slow frame doesn't end at a corner
                    play.Frame(placesInFrame / 80.0);
            }
            from = to;
        }
        play.RunText("release \n until Board CurrentLevel 1 within 2");
    }
}
