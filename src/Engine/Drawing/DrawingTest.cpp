#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Drawing/SpriteRenderer.h"
#include "Engine/Harness/EngineTest.h"

#include <cstdlib>

namespace {

// Draws on a screen of 40 x 20 pixels, of which 10 are a unit.
class DrawingTest : public EngineTest {
protected:
    DrawingTest() {
        Screen::Current().SetSize({40, 20});
        // A picture of 2 x 2 fields: red and green above blue and white.
        File("fields.svg", Svg(20, 20,
                               "<rect width='10' height='10' fill='#f00'/><rect x='10' width='10' height='10' fill='#0f0'/>"
                               "<rect y='10' width='10' height='10' fill='#00f'/>"
                               "<rect x='10' y='10' width='10' height='10' fill='#fff'/>"));
        File("fields.svg.json", R"({"unitsPerPixel": 0.1})");
    }
    static std::string Svg(int width, int height, const std::string& shapes) {
        return "<svg xmlns='http://www.w3.org/2000/svg' width='" + std::to_string(width) + "' height='" + std::to_string(height) +
               "'>" + shapes + "</svg>";
    }
    void Draw(const std::string& objects) {
        Scene(R"({"objects": [{"name": "Camera", "Camera": {"_Size": 1, "_Background": "#000000"}},)" + objects + "]}");
        mPicture = Screen::Current().TakePicture();
        ASSERT_EQ(mPicture.width, 40);
    }
    // The colour of a point of the world, as "#rrggbb".
    std::string At(float x, float y) {
        uint32_t color = mPicture.At(static_cast<int>(20 + x * 10), static_cast<int>(10 - y * 10));
        char text[8];
        std::snprintf(text, sizeof text, "#%02x%02x%02x", color & 255, color >> 8 & 255, color >> 16 & 255);
        return text;
    }
    Pixels mPicture;
};

TEST_F(DrawingTest, ASpriteIsDrawnWhereItsObjectIs) {
    Draw(R"({"name": "Sprite", "at": [1, 0], "SpriteRenderer": "fields.svg"})");
    EXPECT_EQ(At(-0.5f, 0.5f), "#000000");
    EXPECT_EQ(At(0.5f, 0.5f), "#ff0000");
    EXPECT_EQ(At(1.5f, 0.5f), "#00ff00");
    EXPECT_EQ(At(0.5f, -0.5f), "#0000ff");
    EXPECT_EQ(At(1.5f, -0.5f), "#ffffff");
}

} // namespace
