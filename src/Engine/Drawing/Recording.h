#pragma once
#include "Engine/Drawing/Drawable.h"

#include <SDL_render.h>

namespace Engine {

// All that the graphics card has to do for one frame, in pixels with y down. A frame is recorded before it is drawn, so it
// can be compared with the last one, and nothing in the scene has to tell when it has changed.
class Recording final : public Painter {
public:
    struct Area : SDL_Rect {
        bool operator==(const Area& b) const { return x == b.x && y == b.y && w == b.w && h == b.h; }
    };
    struct Step {
        enum Kind { Triangles, Quads, Clip, BeginMasked, BeginShapes, KeepInside, KeepOutside } kind;
        Area area{};
        const Texture* texture = nullptr;
        int vertexCount = 0, indexCount = 0; // they follow those of the step before; quads need no indices
        bool operator==(const Step&) const = default;
    };

    void Begin(Vec2 size); // forgets the frame before, and keeps its memory
    bool operator==(const Recording& other) const;
    bool Uses(const Texture* texture) const;

    // ---- While it is being recorded ----
    Vec2 TargetSize() const { return mSize; }
    void SetBackground(Color color) { mBackground = color; }
    void Look(const Matrix& toTarget) { mToTarget = toTarget; } // from the world
    void SetAlpha(float alpha) { mAlpha = alpha; }              // of all that is drawn from now on
    void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) override;
    // As DrawBox for the square from 0, 0 to 1, 1, but faster, and nothing when it lies outside the target.
    void DrawPicture(const Matrix& squareToWorld, uint32_t tint, const Texture* texture, Box part);
    static uint32_t Tint(Color color, float alpha); // for DrawPicture; 0 isn't seen
    float PixelsPerUnit() const override { return mToTarget.y.Length(); }

    Area ClipTo(const Box& world); // within the present area, which it gives back
    void Restore(Area clip);

    // What is drawn between these lies within a box of the world and is drawn aside. At the end it comes into the picture,
    // but only inside or only outside of the shapes that are drawn after BeginShapes.
    void BeginMasked(const Box& world) { mSteps.push_back({Step::BeginMasked, ToTarget(world)}); }
    void BeginShapes() { mSteps.push_back({Step::BeginShapes}); }
    void EndMasked(bool inside) { mSteps.push_back({inside ? Step::KeepInside : Step::KeepOutside, mClip}); }

    // ---- To draw it ----
    SDL_Color Background() const;
    const std::vector<Step>& Steps() const { return mSteps; }
    const SDL_Vertex* Vertices() const { return mVertices.data(); }
    const int* Indices() const { return mIndices.data(); }
    const int* QuadIndices() const { return mQuadIndices.data(); } // enough for any step

private:
    Step& StepFor(Step::Kind kind, const Texture* texture);
    void AddQuadIndices();
    Area ToTarget(const Box& world) const;

    Vec2 mSize;
    Color mBackground;
    std::vector<Step> mSteps;
    // They only grow: clearing what is about to be written would take a good part of a frame's time.
    std::vector<SDL_Vertex> mVertices;
    std::vector<int> mIndices, mQuadIndices;
    size_t mVertexCount = 0, mIndexCount = 0;

    Matrix mToTarget;
    float mAlpha = 1;
    Area mClip{};
};

} // namespace Engine
