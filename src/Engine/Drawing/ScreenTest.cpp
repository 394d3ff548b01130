/*
 * Checks the screen with a real window: its size and focus, lost and oversized textures, parallel
 * loading, and which frames are drawn at all. The fixture opens the window, and the tests then
 * change the scene or push SDL events. Nothing of that takes effect until play.Frame() runs the
 * phases that Screen has registered. Results are read from the world's state, from pictures
 * written as letters, or from the number of drawn frames.
 */
#include "Engine/Drawing/Screen.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/PictureTest.h"

#include <SDL_opengles2.h>

using namespace Engine;

namespace {

// Shows a texture that the test has made, as videos and labels do with theirs.
class Slide : public Drawable {
public:
    // A second call destroys the old texture and builds the new one in the same memory. So its
    // address stays the same, which a case in the last test relies on.
    void Make() {
        texture.emplace([] { return std::make_shared<Pixels>(1, 1); });
    }
    void Draw(Painter& painter) const override { painter.DrawBox({}, WorldBounds(), {}, texture ? &*texture : nullptr); }
    Box WorldBounds() const override { return {{0, 0}, {1, 1}}; }
    std::optional<Texture> texture;
};
COMPONENT(Slide)

class ScreenTest : public PictureTest {
protected:
    // A window like the app's, though nobody sees it.
    ScreenTest() {
        Graphics::Open(nullptr, {8, 4});
        Screen::Current().Open("Test");
        // Screen skips the drawing while its window is hidden, so the window must be shown before
        // frames can be counted.
        SDL_ShowWindow(Window());
    }
    static SDL_Window* Window() { return SDL_RenderGetWindow(Graphics::Open(nullptr, {})->Renderer()); }
    // The event only waits in SDL's queue, until the next frame takes it.
    static void Send(Uint32 type, Uint8 windowEvent = 0) {
        SDL_Event event{};
        event.type = type;
        event.window.event = windowEvent;
        SDL_PushEvent(&event);
    }
    void Happen(Uint32 type) {
        Send(type);
        play.Frame();
    }
    // Three frames show that a change is drawn once and not again: a result of 1 means that the
    // other two were skipped.
    int64_t DrawnOfThreeFrames() {
        int64_t before = Screen::Current().DrawnFrames();
        for (int i = 0; i < 3; i++)
            play.Frame();
        return Screen::Current().DrawnFrames() - before;
    }
};

TEST_F(ScreenTest, EdgesAreNotSmoothedWhereTheProcessorDraws) {
    auto getString = reinterpret_cast<PFNGLGETSTRINGPROC>(SDL_GL_GetProcAddress("glGetString"));
    if (!std::string_view(reinterpret_cast<const char*>(getString(GL_RENDERER))).starts_with("llvmpipe"))
        GTEST_SKIP() << "This machine has graphics hardware";
    SDL_GL_LoadLibrary(nullptr); // keeps the driver loaded: it leaks when it is unloaded
    // An open window would keep its old settings, so it is closed before one is opened with a
    // title, as the app does.
    Graphics::Close();
    ASSERT_TRUE(Graphics::Open("Test", {8, 4}));
    // No window has -1 samples, so a query that fails can't pass for the expected 0.
    int samples = -1;
    SDL_GL_GetAttribute(SDL_GL_MULTISAMPLESAMPLES, &samples);
    EXPECT_EQ(samples, 0);
    Graphics::Close();
}

TEST_F(ScreenTest, FollowsItsWindow) {
    SDL_SetWindowSize(Window(), 300, 200);
    play.Frame();
    EXPECT_EQ(Screen::Current().Size(), Vec2(300, 200));
    // The app's event always says the opposite of the window's event before it. The focus is lost,
    // comes back with the foreground, stays when the window gains it too, and is lost again with
    // the background.
    for (bool focused : {false, true}) {
        Send(SDL_WINDOWEVENT, focused ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST);
        play.Frame();
        EXPECT_EQ(world.HasFocus(), focused);
        Happen(focused ? SDL_APP_WILLENTERBACKGROUND : SDL_APP_DIDENTERFOREGROUND);
        EXPECT_EQ(world.HasFocus(), !focused);
    }
    EXPECT_FALSE(world.HasQuit());
    Happen(SDL_QUIT);
    EXPECT_TRUE(world.HasQuit());
}

TEST_F(ScreenTest, PicturesComeBackWhenTheGraphicsCardHasLostThem) {
    Size(8, 4);
    std::string scene = R"({"name": "Sprite", "SpriteRenderer": "fields.svg"})", picture = Picture(scene);
    EXPECT_EQ(picture, "..rrgg..|..rrgg..|..bbww..|..bbww..");
    // As SDL does on a phone: the old context is gone for good.
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_MakeCurrent(Window(), SDL_GL_CreateContext(Window()));
    // Screen answers this event with a restart of the graphics. The new context has none of the
    // old one's textures, so they must have been loaded again if the picture is the same as
    // before.
    Happen(SDL_RENDER_DEVICE_RESET);
    EXPECT_EQ(Picture(), picture);
}

TEST_F(ScreenTest, ShowsPicturesThatAreTooLargeForTheGraphicsCard) {
    Size(4, 4);
    SDL_RendererInfo card;
    SDL_GetRendererInfo(Graphics::Open(nullptr, {})->Renderer(), &card);
    Scene(R"({"name": "Camera", "Camera": 2})");
    Object::Create("Slide")->Add<Slide>()->texture.emplace([&] {
        // Two rows more than the card can hold in one texture.
        auto pixels = std::make_shared<Pixels>(2, card.max_texture_height + 2);
        std::ranges::fill(pixels->colors, 0xff0000ff);
        return pixels;
    });
    // The box from 0, 0 to 1, 1 covers a single pixel, the one to the right of the middle and
    // above it.
    EXPECT_EQ(Picture(), "....|..r.|....|....");
}

TEST_F(ScreenTest, NewPicturesAreLoadedAtTheSameTime) {
    Scene(R"({"name": "Camera", "Camera": 2})");
    std::atomic<int> begun = 0, together = 0;
    for (const char* name : {"One", "Two"})
        Object::Create(name)->Add<Slide>()->texture.emplace([&] {
            begun++;
            // Each loader waits until the other has begun too, but gives up after 1000 tries, so
            // that the test ends even if they run one after the other.
            for (int i = 0; i < 1000 && begun < 2; i++)
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            together += begun;
            return std::make_shared<Pixels>(1, 1);
        });
    play.Frame();
    // If both overlap, each adds 2. One after the other, the first would give up and add 1, and
    // the second would add 2, which makes 3.
    EXPECT_EQ(together, 4);
}

TEST_F(ScreenTest, DrawsAFrameOnlyWhenItLooksUnlikeTheLast) {
    Scene(R"({"objects": [{"name": "Camera", "Camera": 2}, {"name": "Sprite", "SpriteRenderer": "fields.svg"}]})");
    Ref<SpriteRenderer> sprite = At<SpriteRenderer>("Sprite");
    Ref<Slide> slide = Object::Create("Slide")->Add<Slide>();
    // No drawable uses this texture, so a change of it must not lead to a new frame.
    Texture unseen([] { return std::make_shared<Pixels>(1, 1); });
    struct Case {
        const char* change;
        int drawn;
        std::function<void()> make;
    };
    // The cases build on each other, so their order matters. The slide needs its texture before
    // the pixels can change, and the move while hidden is only drawn once the window is shown
    // again. After fading out, the sprite returns at a height of 4.1, just out of view, so that
    // nothing looks different until it comes down to 3.9.
    for (const Case& c : std::initializer_list<Case>{
             {"the first", 1, [] {}},
             {"nothing", 0, [] {}},
             {"a move", 1, [&] { sprite->Owner()->SetPosition({0.01f, 0}); }},
             {"a tint", 1, [&] { sprite->_Color.g = 0.5f; }},
             {"the order", 1, [&] { sprite->_Order = 1; }},
             {"masked", 1, [&] { sprite->_MaskInteraction = MaskInteraction::Inside; }},
             {"masked the other way", 1, [&] { sprite->_MaskInteraction = MaskInteraction::Outside; }},
             {"the background", 1, [] { Camera::Main()->_Background.r = 1; }},
             {"a texture arrives", 1, [&] { slide->Make(); }},
             {"its pixels change", 1, [&] { slide->texture->Changed(); }},
             {"another takes its address", 1, [&] { slide->Make(); }},
             {"one that isn't seen changes", 0, [&] { unseen.Changed(); }},
             {"a picture is taken", 0, [&] { Picture(); }},
             {"uncovered", 1, [] { Send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_EXPOSED); }},
             {"the card is reset", 1, [] { Send(SDL_RENDER_DEVICE_RESET); }},
             {"resized", 1, [] { SDL_SetWindowSize(Window(), 30, 20); }},
             {"hidden", 0, [] { SDL_HideWindow(Window()); }},
             {"a move while hidden", 0, [&] { sprite->Owner()->SetPosition({1, 0}); }},
             {"shown", 1, [] { SDL_ShowWindow(Window()); }},
             {"faded out", 1, [&] { sprite->_Color.a = 0, sprite->_MaskInteraction = {}; }},
             {"a move of what has faded out", 0, [&] { sprite->Owner()->SetPosition({0, 0}); }},
             {"back, beyond the edge", 0, [&] { sprite->_Color.a = 1, sprite->Owner()->SetPosition({0, 4.1f}); }},
             {"over the edge", 1, [&] { sprite->Owner()->SetPosition({0, 3.9f}); }},
         }) {
        c.make();
        EXPECT_EQ(DrawnOfThreeFrames(), c.drawn) << c.change;
    }
}

} // namespace
