#pragma once
#include "Engine/Drawing/Recording.h"
#include "Engine/Drawing/Texture.h"

#include <SDL.h>

#include <memory>
#include <unordered_map>

namespace Engine {

// The connection to the graphics card: a window, which may be invisible, and its renderer. It is created when it is needed for
// the first time, and stays until the program ends, also when a test creates another world.
class Graphics {
public:
    // With a title, the window is visible. If nothing on this machine can draw, this is logged, and the result is null.
    static Graphics* Open(const char* title, Vec2 size);
    static void Close();

    SDL_Renderer* Renderer() const { return mRenderer; }
    Vec2 WindowSize() const; // in pixels
    void Restart();          // call it when the card has lost everything
    static void Forget(const Texture* texture);
    static void Outdate(const Texture* texture);
    // Sends pixels to the card before they are drawn for the first time. False if enough was sent in this frame.
    static bool Send(const Texture* texture, const std::shared_ptr<const Pixels>& pixels);
    static bool Lacks(const Texture* texture);

    bool IsHidden() const; // also true for a minimized window
    static bool IsOffScreen();

    // ---- Frames ----
    using Record = std::function<void(Recording&)>;
    bool Show(const Record& record); // if the window shows the same already, nothing is drawn, and the result is false
    void ForgetShown() { mShownIsValid = false; } // call it when the window may have lost its picture
    void Finish();                                // waits until the card has drawn everything
    Pixels Picture(Vec2 size, const Record& record);

private:
    struct Uploaded {
        SDL_Texture* texture = nullptr;
        int width = 0, height = 0;
        bool outdated = true;
    };

    Graphics() = default;
    SDL_Texture* Upload(const Texture* texture, std::shared_ptr<const Pixels> pixels = nullptr);
    void UploadNew(const Recording& frame);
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
    size_t mSentPixels = 0; // the pixels that were sent in the present frame

    Recording mNext, mShown;
    bool mShownIsValid = false;
    SDL_Texture *mPictures = nullptr, *mShapes = nullptr; // as large as the target. Masked things are first drawn here
};

} // namespace Engine
