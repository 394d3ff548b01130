#include "Engine/Drawing/Recording.h"

#include <algorithm>
#include <cstring>

namespace Engine {

void Recording::Begin(Vec2 size) {
    mSize = size;
    mClip = {{0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}};
    mSteps.clear();
    mVertexCount = mIndexCount = 0;
}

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
    auto part = [](float value) { return static_cast<Uint8>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    return {part(color.r * alpha), part(color.g * alpha), part(color.b * alpha), part(alpha)};
}

SDL_Color Recording::Background() const { return Multiplied(mBackground, 1); }

template <class T> static T* RoomIn(std::vector<T>& list, size_t used, size_t more) {
    if (list.size() < used + more)
        list.resize(used + more);
    return list.data() + used;
}

void Recording::Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    SDL_Vertex* to = RoomIn(mVertices, mVertexCount, vertices.size());
    const Matrix toTarget = mToTarget;
    const Color* last = nullptr; // neighbours mostly have the same colour
    SDL_Color color{};
    bool isSeen = false;
    for (const Vertex& vertex : vertices) {
        if (!last || std::memcmp(&vertex.color, last, sizeof(Color)) != 0) {
            last = &vertex.color;
            color = Multiplied(*last, last->a * mAlpha);
            isSeen |= color.a > 0;
        }
        Vec2 at = toTarget.Point(vertex.position);
        *to++ = {{at.x, at.y}, color, {vertex.texture.x, vertex.texture.y}};
    }
    if (!isSeen || indices.empty()) // what has faded out may move as it likes
        return;
    if (mSteps.empty() || mSteps.back().kind != Step::Triangles || mSteps.back().texture != texture)
        mSteps.push_back({.kind = Step::Triangles, .texture = texture});
    Step& step = mSteps.back();
    std::ranges::transform(indices, RoomIn(mIndices, mIndexCount, indices.size()),
                           [first = step.vertexCount](int index) { return first + index; });
    step.vertexCount += static_cast<int>(vertices.size());
    step.indexCount += static_cast<int>(indices.size());
    mVertexCount += vertices.size();
    mIndexCount += indices.size();
}

// ---- Parts of the target ----

Recording::Area Recording::ToTarget(const Box& world) const {
    Box box = mToTarget.BoxAround(world);
    auto within = [](float value, int from, int length) {
        return std::fmin(std::fmax(value, float(from)), float(from + length));
    };
    int left = static_cast<int>(std::floor(within(box.min.x, mClip.x, mClip.w)));
    int top = static_cast<int>(std::floor(within(box.min.y, mClip.y, mClip.h)));
    int right = static_cast<int>(std::ceil(within(box.max.x, mClip.x, mClip.w)));
    int bottom = static_cast<int>(std::ceil(within(box.max.y, mClip.y, mClip.h)));
    return {{left, top, right - left, bottom - top}};
}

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
