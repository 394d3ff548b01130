#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Drawing/Texture.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

union SDL_Event;

namespace Engine {

// Where the player sees the game: the app's window. Tests and plays have none; they can ask for a picture of any moment.
class Screen {
public:
    static Screen& Current();

    Vec2 Size() const { return mSize; } // in pixels
    void SetSize(Vec2 size);            // of the pictures, and of a window that is still to be opened

    // From now on each frame ends with drawing the scene into the window, and begins with the window's events.
    bool Open(const std::string& title); // false, with a line in the log, when there is no display
    // A frame isn't drawn while the window is hidden, nor when it would look like the last one.
    int64_t DrawnFrames() const { return mDrawnFrames; }
    // Hears the window's events: pointer, fingers, keys.
    void Listen(std::function<void(const SDL_Event&)> listener) { mListeners.push_back(std::move(listener)); }

    Pixels TakePicture();                                // empty, with a line in the log, when nothing here can draw
    bool SavePicture(const std::filesystem::path& file); // as PNG

private:
    void TakeEvents(class Graphics& graphics);
    void Show(Graphics& graphics);

    Vec2 mSize{1920, 1080};
    int64_t mDrawnFrames = 0;
    std::vector<std::function<void(const SDL_Event&)>> mListeners;
};

} // namespace Engine
