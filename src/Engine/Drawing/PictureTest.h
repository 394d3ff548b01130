#pragma once
#include "Harness/EngineTest.h"

namespace Engine {

// Tests what is drawn by small pictures in letters: . for black, r, g, b, w and y for red, green, blue, white and yellow, - for
// grey. Each pixel is the nearest of these. A unit is a pixel, and 0, 0 is the picture's centre.
//
// The content has "fields.svg", 4 x 4 pixels: red and green above blue and white; "half.svg", 8 x 4 pixels: black on the left and
// transparent on the right; and "white.svg", 1 x 1.
class PictureTest : public EngineTest {
protected:
    PictureTest();

    void Size(int width, int height);
    std::string Picture(); // its rows: "..rr|..bb"
    std::string Picture(const std::string& objects) {
        Scene("{\"objects\": [" + objects + "]}");
        std::string picture = Picture();
        EXPECT_EQ(Picture(), picture); // by now it is known which textures are opaque
        return picture;
    }
};

} // namespace Engine
