#include "Engine/Drawing/Screen.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/PictureTest.h"

namespace {

class ScreenTest : public PictureTest {
protected:
    // A window like the app's, though nobody sees it.
    ScreenTest() {
        Graphics::Open(nullptr, {8, 4});
        Screen::Current().Open("Test");
    }
    void Happen(Uint32 type) {
        SDL_Event event{};
        event.type = type;
        SDL_PushEvent(&event);
        play.Frame();
    }
};

TEST_F(ScreenTest, FollowsItsWindow) {
    SDL_SetWindowSize(SDL_RenderGetWindow(Graphics::Open(nullptr, {})->Renderer()), 300, 200);
    play.Frame();
    EXPECT_EQ(Screen::Current().Size(), Vec2(300, 200));
    EXPECT_FALSE(world.HasQuit());
    Happen(SDL_QUIT);
    EXPECT_TRUE(world.HasQuit());
}

TEST_F(ScreenTest, PicturesComeBackWhenTheGraphicsCardHasLostThem) {
    Size(8, 4);
    std::string scene = R"({"name": "Sprite", "SpriteRenderer": "fields.svg"})", picture = Picture(scene);
    EXPECT_EQ(picture, "..rrgg..|..rrgg..|..bbww..|..bbww..");
    Happen(SDL_RENDER_DEVICE_RESET);
    EXPECT_EQ(Picture(), picture);
}

} // namespace
