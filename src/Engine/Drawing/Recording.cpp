/*
 * Collects the vertices, indices and steps of one frame, so that it can be compared with another
 * and then drawn. Begin starts a frame. Draw and DrawPicture convert places in the world to pixels
 * and append to the last step if its kind and texture fit, otherwise to a new one. The lists keep
 * old content behind mVertexCount and mIndexCount, so these counts, not the sizes of the lists,
 * tell what belongs to the frame.
 */
#include "Engine/Drawing/Recording.h"

#include "Engine/Drawing/Texture.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace Engine {

// Matrix, tint and background keep their values from the frame before until they are set again.
void Recording::Begin(Vec2 size) {
    mSize = size;
    mClip = {{0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}};
    ForgetSteps();
}

void Recording::ForgetSteps() {
    mSteps.clear();
    mVertexCount = mIndexCount = 0;
}

// Compares bytes, and only the used part of the lists. Tint and matrix are left out, because they
// are already worked into the vertices. Textures are compared by address, so new pixels in the
// same texture make no difference here.
bool Recording::operator==(const Recording& other) const {
    auto same = [](const auto& a, const auto& b, size_t count) {
        return count == 0 || std::memcmp(a.data(), b.data(), count * sizeof a[0]) == 0;
    };
    return mSize == other.mSize && mBackground == other.mBackground && mSteps == other.mSteps &&
           same(mVertices, other.mVertices, mVertexCount) && same(mIndices, other.mIndices, mIndexCount);
}

bool Recording::Uses(const Texture* texture) const { return std::ranges::find(mSteps, texture, &Step::texture) != mSteps.end(); }

// ---- Triangles ----

static SDL_Color Multiplied(Color color, float alpha) {
    // Adding 0.5 rounds to the nearest: red of 1 with an alpha of 0.5 gives 128 for both.
    auto part = [](float value) { return static_cast<Uint8>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    return {part(color.r * alpha), part(color.g * alpha), part(color.b * alpha), part(alpha)};
}

SDL_Color Recording::Background() const { return Multiplied(mBackground, 1); }

// The pointer is valid only until the same list grows again.
template <class T> static T* RoomIn(std::vector<T>& list, size_t used, size_t more) {
    if (list.size() < used + more)
        list.resize(used + more);
    return list.data() + used;
}

// Only the last step can be extended, because the steps are drawn in their order. The reference is
// valid until another step is added.
inline Recording::Step& Recording::StepFor(Step::Kind kind, const Texture* texture) {
    if (mSteps.empty() || mSteps.back().kind != kind || mSteps.back().texture != texture)
        mSteps.push_back({.kind = kind, .texture = texture});
    return mSteps.back();
}

void Recording::Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    SDL_Vertex* to = RoomIn(mVertices, mVertexCount, vertices.size());
    const Color* last = nullptr; // neighbours mostly have the same colour
    SDL_Color color{};
    bool isSeen = false;
    for (const Vertex& vertex : vertices) {
        if (!last || vertex.color != *last) {
            last = &vertex.color;
            color = Multiplied(*last * mTint, last->a * mTint.a);
            isSeen |= color.a > 0;
        }
        Vec2 at = mToTarget.Point(vertex.position);
        *to++ = {{at.x, at.y}, color, {vertex.texture.x, vertex.texture.y}};
    }
    // The counts haven't moved yet, so the next call overwrites these vertices, and no empty step
    // is left behind.
    if (!isSeen || indices.empty()) // invisible things can change without a new frame
        return;
    Step& step = StepFor(Step::Triangles, texture);
    // Indices count from the first vertex of the step, not of the frame: if the step already has 4
    // vertices, 0, 1, 2 become 4, 5, 6. So this must happen before vertexCount grows.
    std::ranges::transform(indices, RoomIn(mIndices, mIndexCount, indices.size()),
                           [first = step.vertexCount](int index) { return first + index; });
    step.vertexCount += static_cast<int>(vertices.size());
    step.indexCount += static_cast<int>(indices.size());
    mVertexCount += vertices.size();
    mIndexCount += indices.size();
}

uint32_t Recording::Tint(Color color, float alpha) { return std::bit_cast<uint32_t>(Multiplied(color, color.a * alpha)); }

void Recording::AddQuadIndices() {
    // The second quad gets 4, 5, 6 and 4, 6, 7: two triangles that share a diagonal.
    int first = static_cast<int>(mQuadIndices.size() / 6 * 4);
    mQuadIndices.insert(mQuadIndices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

// Also needs an unclipped target, as ForgetSteps drops the clip steps too.
bool Recording::FillsTarget(const Box& box) const {
    const bool isClipped = Vec2(float(mClip.w), float(mClip.h)) != mSize;
    return !isClipped && box.Contains({}) && box.Contains(mSize);
}

void Recording::DrawPicture(const Matrix& squareToWorld, uint32_t tint, const Texture* texture, Box part) {
    const auto [across, up, a] = mToTarget * squareToWorld;
    const Vec2 b = a + across, c = b + up, d = a + up, apart = a + c - mSize; // twice the distance between the centres
    // Compares doubled distances with the doubled half sizes of target and picture. In a target 8
    // wide, an upright picture 2 wide at x = 8 gives 10 <= 10 and is kept, while x = 9 gives 12
    // and is skipped. Written as a negation, so that NaN is skipped too.
    if (!(std::abs(apart.x) <= mSize.x + std::abs(across.x) + std::abs(up.x) &&
          std::abs(apart.y) <= mSize.y + std::abs(across.y) + std::abs(up.y)))
        return;
    const auto color = std::bit_cast<SDL_Color>(tint);
    if (texture->isOpaque && color.a == 255 && across.y == 0 && up.x == 0 && FillsTarget(Box{a, a}.Around(c)))
        ForgetSteps();
    SDL_Vertex* to = RoomIn(mVertices, mVertexCount, 4);
    to[0] = {{a.x, a.y}, color, {part.min.x, part.max.y}};
    to[1] = {{b.x, b.y}, color, {part.max.x, part.max.y}};
    to[2] = {{c.x, c.y}, color, {part.max.x, part.min.y}};
    to[3] = {{d.x, d.y}, color, {part.min.x, part.min.y}};
    mVertexCount += 4;
    // Every step of quads starts again at index 0, so all share one list, as long as the longest
    // step needs. A step grows by one quad at a time, so adding one is enough.
    if (static_cast<size_t>(StepFor(Step::Quads, texture).vertexCount += 4) / 4 * 6 > mQuadIndices.size())
        AddQuadIndices();
}

// ---- Parts of the target ----

// The pixels whose middles are inside the box, which are also those that a picture of this size fills.
Recording::Area Recording::ToTarget(const Box& world) const {
    const Box box = mToTarget.BoxAround(world);
    // A box from 1.4 to 3.6 gives 1 and 4, thus the pixels 1, 2 and 3. Limiting the value first
    // keeps the result inside the present clip, and a box beside it gets a width of 0, not a
    // negative one.
    auto edge = [](float value, int from, int length) {
        return static_cast<int>(std::ceil(std::fmin(std::fmax(value, float(from)), float(from + length)) - 0.5f));
    };
    int left = edge(box.min.x, mClip.x, mClip.w), top = edge(box.min.y, mClip.y, mClip.h);
    return {{left, top, edge(box.max.x, mClip.x, mClip.w) - left, edge(box.max.y, mClip.y, mClip.h) - top}};
}

// Areas can be nested, since the new one never exceeds the present one. Pass the result to Restore
// afterwards.
Recording::Area Recording::ClipTo(const Box& world) {
    Area before = mClip;
    Restore(ToTarget(world));
    return before;
}

void Recording::Restore(Area clip) {
    mClip = clip;
    mSteps.push_back({Step::Clip, clip});
}

} // namespace Engine
