#pragma once
#include "Engine/Drawing/Recording.h"
#include "Engine/Drawing/Texture.h"

#include <SDL.h>

#include <memory>
#include <unordered_map>

namespace Engine {

// The connection to the graphics card: a window, visible or not, and its renderer. It is made when it is first needed and
// stays until the app ends, while textures and whole worlds come and go.
class Graphics {
public:
    // With a title it has a window to see. Null, with a line in the log, when nothing here can draw.
    static Graphics* Open(const char* title, Vec2 size);
    static void Close();

    SDL_Renderer* Renderer() const { return mRenderer; }
    Vec2 WindowSize() const; // in pixels
    void ForgetTextures();   // the card has lost them
    static void Forget(const Texture* texture);
    static void Outdate(const Texture* texture);
    // Takes pixels ahead of the first drawing; false when it has taken enough in this frame.
    static bool Send(const Texture* texture, const std::shared_ptr<const Pixels>& pixels);
    static bool Lacks(const Texture* texture);

    bool IsHidden() const; // or minimized
    static bool IsOffScreen();

    // ---- Frames ----
    using Record = std::function<void(Recording&)>;
    bool Show(const Record& record);              // false when the window shows just that already: then nothing is drawn
    void ForgetShown() { mShownIsValid = false; } // the window may have lost its picture
    void Finish();                                // waits until the card has drawn all that it was given
    Pixels Picture(Vec2 size, const Record& record);

private:
    struct Uploaded {
        SDL_Texture* texture = nullptr;
        int width = 0, height = 0;
        bool outdated = true;
    };

    Graphics() = default;
    SDL_Texture* Upload(const Texture* texture, std::shared_ptr<const Pixels> pixels = nullptr);
    SDL_Texture* MakeTarget(int width, int height) const;
    void Draw(const Recording& frame, SDL_Texture* target);
    void Aim(SDL_Texture* target, const SDL_Rect* clip = nullptr);
    void AimAside(SDL_Texture*& layer, Vec2 size, const SDL_Rect& part);
    void Copy(SDL_Texture* from, SDL_BlendMode mode, const SDL_Rect* part);

    static inline Graphics* sCurrent = nullptr;
    SDL_Window* mWindow = nullptr;
    SDL_Renderer* mRenderer = nullptr;
    std::unordered_map<const Texture*, Uploaded> mTextures;
    int64_t mSendFrame = 0;
    size_t mSentPixels = 0; // in that frame

    Recording mNext, mShown;
    bool mShownIsValid = false;
    SDL_Texture *mPictures = nullptr, *mShapes = nullptr; // as large as the target, to draw aside what is masked
};

} // namespace Engine
