#pragma once
#include "Engine/Drawing/Drawable.h"

#include <SDL_render.h>

namespace Engine {

// Everything that the graphics card has to draw in one frame, in pixels with y pointing down. Each frame is recorded first and
// compared with the last one. So the engine draws only when something has changed, and objects don't have to report changes.
class Recording final : public Painter {
public:
    struct Area : SDL_Rect {
        bool operator==(const Area& b) const { return x == b.x && y == b.y && w == b.w && h == b.h; }
    };
    struct Step {
        enum Kind { Triangles, Quads, Clip, BeginMasked, BeginShapes, KeepInside, KeepOutside } kind;
        Area area{};
        const Texture* texture = nullptr;
        // The step's vertices and indices follow those of the step before. Quads need no indices.
        int vertexCount = 0, indexCount = 0;
        bool operator==(const Step&) const = default;
    };

    void Begin(Vec2 size); // forgets the last frame, but keeps the memory for the next one
    bool operator==(const Recording& other) const;
    bool Uses(const Texture* texture) const;

    // ---- While it is being recorded ----
    Vec2 TargetSize() const { return mSize; }
    void SetBackground(Color color) { mBackground = color; }
    void Look(const Matrix& toTarget) { mToTarget = toTarget; } // the matrix converts places in the world
    void SetTint(Color tint) { mTint = tint; }                  // multiplied with everything that is drawn from now on
    void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) override;
    // Draws the square from 0, 0 to 1, 1. Faster than DrawBox, and does nothing if the square is outside the target. If it
    // is opaque and fills the target, as the photo of an open board does, all that was drawn before is forgotten. Not for use
    // with a mask.
    void DrawPicture(const Matrix& squareToWorld, uint32_t tint, const Texture* texture, Box part);
    static uint32_t Tint(Color color, float alpha); // the tint that DrawPicture takes. 0 is invisible
    float PixelsPerUnit() const override { return mToTarget.y.Length(); }
    bool IsTurned() const { return mToTarget.x.y != 0; } // whether the camera is, so that upright boxes look turned

    Area ClipTo(const Box& world); // limits drawing to a box inside the present area, and returns the present area
    void Restore(Area clip);

    // Draws with a mask: first the pictures, all inside a box of the world, and after BeginShapes the shapes of the mask. At the
    // end, the pictures are visible only inside or only outside of the shapes.
    void BeginMasked(const Box& world) { mSteps.push_back({Step::BeginMasked, ToTarget(world)}); }
    void BeginShapes() { mSteps.push_back({Step::BeginShapes}); }
    void EndMasked(bool inside) { mSteps.push_back({inside ? Step::KeepInside : Step::KeepOutside, mClip}); }

    // ---- To draw it ----
    SDL_Color Background() const;
    const std::vector<Step>& Steps() const { return mSteps; }
    const SDL_Vertex* Vertices() const { return mVertices.data(); }
    const int* Indices() const { return mIndices.data(); }
    const int* QuadIndices() const { return mQuadIndices.data(); } // there are enough of them for any step

private:
    Step& StepFor(Step::Kind kind, const Texture* texture);
    void AddQuadIndices();
    void ForgetSteps();
    bool FillsTarget(const Box& box) const;
    Area ToTarget(const Box& world) const;

    Vec2 mSize;
    Color mBackground;
    std::vector<Step> mSteps;
    // These lists never get smaller, because clearing them before each frame would be slow.
    std::vector<SDL_Vertex> mVertices;
    std::vector<int> mIndices, mQuadIndices;
    size_t mVertexCount = 0, mIndexCount = 0;

    Matrix mToTarget;
    Color mTint;
    Area mClip{};
};

} // namespace Engine
