#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

union SDL_Event;

namespace Engine {

// The app's window. Tests and plays have no window, but can take a picture at any moment.
class Screen {
public:
    static Screen& Current();

    Vec2 Size() const { return mSize; } // in pixels
    void SetSize(Vec2 size);            // sets the size of the pictures, and of a window that is opened later

    // Opens the window. From now on each frame begins with the window's events, and ends with drawing the scene.
    bool Open(const std::string& title); // if there is no display, this is logged, and the result is false
    // How many frames were drawn. A frame isn't drawn if the window is hidden, or if it would look like the last one.
    int64_t DrawnFrames() const { return mDrawnFrames; }
    // The listener gets the window's events, such as those of the mouse, the fingers and the keys.
    void Listen(std::function<void(const SDL_Event&)> listener) { mListeners.push_back(std::move(listener)); }

    Pixels TakePicture(); // if nothing on this machine can draw, this is logged, and the result is empty
    bool SavePicture(const std::filesystem::path& file); // saves it as PNG

private:
    void TakeEvents(class Graphics& graphics);
    void Show(Graphics& graphics);

    Vec2 mSize{1920, 1080};
    int64_t mDrawnFrames = 0;
    std::vector<std::function<void(const SDL_Event&)>> mListeners;
};

} // namespace Engine
