/*
 * Checks the default cameras and the conversion of points in both directions. The expected numbers
 * follow from half the height in _Size and from the shape of the screen, and the second test sets
 * the screen's size for each case.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

using CameraTest = EngineTest;

void ExpectNear(Vec2 found, Vec2 expected) { EXPECT_LT(Distance(found, expected), 1e-4f) << found.x << ", " << found.y; }

TEST_F(CameraTest, ScenesWithoutACameraHaveADefaultView) {
    ExpectNear(Camera::Main()->ScreenToWorld({960, 540}), {0, 0});
    // The upper right corner of a screen of 1920 by 1080 pixels: 5.4 units up, and 5.4 * 1920 /
    // 1080 = 9.6 to the right.
    ExpectNear(Camera::Main()->ScreenToWorld({1920, 1080}), {9.6f, 5.4f});
    EXPECT_TRUE(Camera::UI()->_IsUICamera);
    Scene(R"({"name": "Camera", "Camera": 3})");
    EXPECT_EQ(Camera::Main(), At<Camera>("Camera"));
    At<Camera>("Camera")->SetEnabled(false);
    EXPECT_EQ(Camera::Main()->_Size, 5.4f);
}

TEST_F(CameraTest, PointsOfTheScreenAreFoundInTheWorldAndBack) {
    struct Case {
        const char* camera;
        Vec2 screen, point, world;
    };
    // In the turned case, the right side of the screen points up in the world. The middle of the
    // right edge is 10 units from the camera at 1, 0, which gives 1, 10.
    for (const Case& c : {Case{R"({"name": "Camera", "Camera": 5})", {1000, 500}, {250, 250}, {-5, 0}},
                          Case{R"({"name": "Camera", "at": [3, 2], "Camera": 5})", {1000, 500}, {1000, 500}, {13, 7}},
                          // Wide or narrow, the whole height is seen.
                          Case{R"({"name": "Camera", "Camera": 5})", {500, 1000}, {500, 1000}, {2.5f, 5}},
                          Case{R"({"name": "Camera", "at": [1, 0], "turn": 90, "Camera": 5})", {1000, 500}, {1000, 250}, {1, 10}},
                          // If the camera is scaled with its board, the view stays the same.
                          Case{R"({"name": "Board", "scale": 0.1, "children": [{"name": "Camera", "Camera": 5}]})",
                               {1000, 500},
                               {500, 500},
                               {0, 5}}}) {
        Scene(c.camera);
        Screen::Current().SetSize(c.screen);
        ExpectNear(Camera::Main()->ScreenToWorld(c.point), c.world);
        ExpectNear(Camera::Main()->WorldToScreen(c.world), c.point);
        ExpectNear(Camera::Main()->WorldToView(c.world), {c.point.x / c.screen.x, c.point.y / c.screen.y});
        // Several points lie on the edge of the view, where rounding could decide, so they are
        // moved by a hundredth towards the camera.
        EXPECT_TRUE(Camera::Main()->SeenWorld().Contains(Lerp(c.world, Camera::Main()->Owner()->Position(), 0.01f)));
    }
}

} // namespace
