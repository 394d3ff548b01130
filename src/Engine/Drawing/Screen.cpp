/*
 * Ties the window to the frames of the world. Open registers two steps: in the Arrivals phase the
 * waiting events are taken, and in the Drawing phase the scene is shown. Frames and pictures both
 * get their content from RecordScene, which asks the world's DrawList. They share mSize, which
 * follows the window as soon as there is one.
 */
#include "Engine/Drawing/Screen.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Graphics.h"

#include <stb_image_write.h>

#include <algorithm>

namespace Engine {

Screen& Screen::Current() { return World::Current().Part<Screen>(); }

// Neither side gets smaller than 1 pixel: {0, 200} becomes {1, 200}.
void Screen::SetSize(Vec2 size) { mSize = {std::max(size.x, 1.0f), std::max(size.y, 1.0f)}; }

static void RecordScene(Recording& frame) { World::Current().Part<DrawList>().Draw(frame); }

bool Screen::Open(const std::string& title) {
    Graphics* graphics = Graphics::Open(title.c_str(), mSize);
    if (!graphics)
        return false;
    // The window may have got another size than the one asked for.
    SetSize(graphics->WindowSize());
    World& world = World::Current();
    world.On(Phase::Arrivals, [this, graphics] { TakeEvents(*graphics); });
    world.On(Phase::Drawing, [this, graphics] { Show(*graphics); });
    return true;
}

void Screen::Show(Graphics& graphics) {
    if (graphics.IsHidden() || !graphics.Show(RecordScene))
        return;
    mDrawnFrames++;
    if (Graphics::IsOffScreen()) // if there is no display, frames would pile up in the driver
        graphics.Finish();
}

// A phone may put the app to sleep before it tells that the window has lost the focus. So what comes first counts.
static std::optional<bool> FocusAfter(const SDL_Event& event) {
    // The window part of an event has a meaning only in window events, so it isn't read in others.
    const int ofWindow = event.type == SDL_WINDOWEVENT ? event.window.event : SDL_WINDOWEVENT_NONE;
    if (ofWindow == SDL_WINDOWEVENT_FOCUS_GAINED || event.type == SDL_APP_DIDENTERFOREGROUND)
        return true;
    if (ofWindow == SDL_WINDOWEVENT_FOCUS_LOST || event.type == SDL_APP_WILLENTERBACKGROUND)
        return false;
    return {};
}

void Screen::TakeEvents(Graphics& graphics) {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // After these, the window may no longer show the last frame. Without this, an unchanged
        // scene wouldn't be drawn again.
        if (event.type == SDL_WINDOWEVENT || event.type == SDL_RENDER_TARGETS_RESET || event.type == SDL_APP_DIDENTERFOREGROUND)
            graphics.ForgetShown();
        if (event.type == SDL_QUIT)
            World::Current().Quit();
        else if (event.type == SDL_RENDER_DEVICE_RESET)
            graphics.Restart();
        else if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            SetSize(graphics.WindowSize());
        else if (std::optional<bool> focus = FocusAfter(event); focus && *focus != World::Current().HasFocus())
            World::Current().SetFocus(*focus);
        // Listeners also get the events that were handled above, and after the size and the focus
        // have been updated.
        for (size_t i = 0; i < mListeners.size(); i++)
            mListeners[i](event);
    }
}

Pixels Screen::TakePicture() {
    Graphics* graphics = Graphics::Open(nullptr, mSize);
    return graphics ? graphics->Picture(mSize, RecordScene) : Pixels();
}

bool Screen::SavePicture(const std::filesystem::path& file) {
    Pixels picture = TakePicture();
    // A pixel has 4 bytes, so a row of 1920 pixels has 7680. An empty picture has no width and
    // counts as a failure before anything is written.
    bool saved = picture.width > 0 &&
                 stbi_write_png(file.c_str(), picture.width, picture.height, 4, picture.colors.data(), picture.width * 4);
    if (!saved)
        LogError("The picture {} can't be saved", file.string());
    return saved;
}

} // namespace Engine
