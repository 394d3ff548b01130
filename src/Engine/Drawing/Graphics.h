#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Texture.h"

#include <SDL.h>

#include <memory>
#include <unordered_map>

namespace Engine {

// The connection to the graphics card: a window, visible or not, and its renderer. It is made when it is first needed and
// stays until the app ends, while textures and whole worlds come and go.
class Graphics final : public Painter {
public:
    // With a title it has a window to see. Null, with a line in the log, when nothing here can draw.
    static Graphics* Open(const char* title, Vec2 size);

    SDL_Renderer* Renderer() const { return mRenderer; }
    Vec2 WindowSize() const; // in pixels
    void ForgetTextures();   // the card has lost them
    static void Forget(const Texture* texture);
    static void Outdate(const Texture* texture);
    // Takes pixels ahead of the first drawing; false when it has taken enough in this frame.
    static bool Send(const Texture* texture, const std::shared_ptr<const Pixels>& pixels);
    static bool Lacks(const Texture* texture);

    // ---- A frame: "draw" is called with the target ready ----
    void Show(const std::function<void()>& draw);
    Pixels Picture(Vec2 size, const std::function<void()>& draw);

    // ---- While it is being drawn ----
    Vec2 TargetSize() const { return mSize; }
    void Clear(Color background);
    void Look(const Matrix& toTarget) { mToTarget = toTarget; } // from the world to pixels with y down
    void SetAlpha(float alpha) { mAlpha = alpha; }              // of all that is drawn from now on
    void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) override;
    float PixelsPerUnit() const override { return mToTarget.y.Length(); }

    using Clip = std::optional<SDL_Rect>;
    Clip ClipTo(const Box& world); // within the present one, which it gives back
    void Restore(Clip clip);

    // What is drawn between these lies within a box of the world and is drawn aside. At the end it comes into the picture,
    // but only inside or only outside of the shapes that are drawn after BeginShapes.
    void BeginMasked(const Box& world);
    void BeginShapes();
    void EndMasked(bool inside);

private:
    struct Uploaded {
        SDL_Texture* texture = nullptr;
        int width = 0, height = 0;
        bool outdated = true;
    };

    Graphics() = default;
    SDL_Texture* Upload(const Texture* texture, std::shared_ptr<const Pixels> pixels = nullptr);
    SDL_Texture* MakeTarget(int width, int height) const;
    void Aim(SDL_Texture* target);
    void AimAside(SDL_Texture*& layer);
    void Copy(SDL_Texture* from, SDL_BlendMode mode, const SDL_Rect* part);
    void Flush();
    SDL_Rect ToTarget(const Box& world) const;

    static inline Graphics* sCurrent = nullptr;
    SDL_Window* mWindow = nullptr;
    SDL_Renderer* mRenderer = nullptr;
    std::unordered_map<const Texture*, Uploaded> mTextures;
    int64_t mSendFrame = 0;
    size_t mSentPixels = 0; // in that frame

    SDL_Texture* mTarget = nullptr; // null: the window
    Vec2 mSize;
    Matrix mToTarget;
    float mAlpha = 1;
    Clip mClip;

    // Pictures as large as the target, to draw aside, and the part of them that is in use.
    SDL_Texture *mPictures = nullptr, *mShapes = nullptr;
    SDL_Rect mAside{};
    SDL_Texture* mOuterTarget = nullptr;
    Clip mOuterClip;

    // The batch that is being collected.
    const Texture* mTexture = nullptr;
    std::vector<SDL_Vertex> mVertices;
    std::vector<int> mIndices;
};

} // namespace Engine
