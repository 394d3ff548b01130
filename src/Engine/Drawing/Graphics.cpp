#include "Engine/Drawing/Graphics.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Time/Background.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// ---- Opening ----

// As much of the wanted size as the display has room for, with its bars and frames.
static Vec2 FitDisplay(Vec2 size) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0)
        return size;
    Vec2 part = Vec2{static_cast<float>(room.w) / size.x, static_cast<float>(room.h) / size.y} * 0.9f;
    return size * std::min({part.x, part.y, 1.0f});
}

static bool MakeWindow(const char* title, Vec2 size, int samples, SDL_Window*& window, SDL_Renderer*& renderer) {
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    if (title)
        size = FitDisplay(size);
    window =
        SDL_CreateWindow(title ? title : "", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                         static_cast<int>(size.y), title ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN);
    if (window)
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | (title ? SDL_RENDERER_PRESENTVSYNC : 0));
    if (window && !renderer)
        SDL_DestroyWindow(window);
    return renderer;
}

Graphics* Graphics::Open(const char* title, Vec2 size) {
    if (sCurrent)
        return sCurrent;
    if (!title) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    }
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 ||
        !((title && MakeWindow(title, size, 4, window, renderer)) || MakeWindow(title, size, 0, window, renderer))) {
        LogError("Nothing can be drawn here: {}", SDL_GetError());
        return nullptr;
    }
    sCurrent = new Graphics;
    sCurrent->mWindow = window;
    sCurrent->mRenderer = renderer;
    return sCurrent;
}

Vec2 Graphics::WindowSize() const {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(mRenderer, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// ---- Textures ----

Texture::~Texture() { Graphics::Forget(this); }
void Texture::Changed() { Graphics::Outdate(this); }

void Graphics::Forget(const Texture* texture) {
    auto known = sCurrent ? sCurrent->mTextures.find(texture) : decltype(mTextures)::iterator();
    if (!sCurrent || known == sCurrent->mTextures.end())
        return;
    SDL_DestroyTexture(known->second.texture);
    sCurrent->mTextures.erase(known);
}

void Graphics::Outdate(const Texture* texture) {
    if (!sCurrent)
        return;
    if (auto known = sCurrent->mTextures.find(texture); known != sCurrent->mTextures.end())
        known->second.outdated = true;
}

void Graphics::ForgetTextures() {
    for (auto& [texture, uploaded] : mTextures)
        SDL_DestroyTexture(uploaded.texture);
    mTextures.clear();
    for (SDL_Texture** layer : {&mPictures, &mShapes})
        SDL_DestroyTexture(std::exchange(*layer, nullptr));
}

// The colours of pictures are multiplied by their alpha, so that edges stay clean when they are scaled.
static SDL_BlendMode Blend(SDL_BlendFactor source, SDL_BlendFactor target) {
    return SDL_ComposeCustomBlendMode(source, target, SDL_BLENDOPERATION_ADD, source, target, SDL_BLENDOPERATION_ADD);
}
static const SDL_BlendMode cOver = Blend(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
static const SDL_BlendMode cKeepInside = Blend(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA);
static const SDL_BlendMode cKeepOutside = Blend(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);

bool Graphics::Lacks(const Texture* texture) {
    auto known = sCurrent ? sCurrent->mTextures.find(texture) : decltype(mTextures)::iterator();
    return sCurrent && (known == sCurrent->mTextures.end() || known->second.outdated);
}

bool Graphics::Send(const Texture* texture, const std::shared_ptr<const Pixels>& pixels) {
    static constexpr size_t cPixelsPerFrame = 2'000'000; // one picture as large as the screen
    if (!sCurrent)
        return true;
    if (int64_t frame = World::Current().FrameCount(); std::exchange(sCurrent->mSendFrame, frame) != frame)
        sCurrent->mSentPixels = 0;
    if (sCurrent->mSentPixels >= cPixelsPerFrame)
        return false;
    sCurrent->mSentPixels += pixels->colors.size();
    sCurrent->Upload(texture, pixels);
    return true;
}

static Task<> SendAhead(const Texture* texture, std::shared_ptr<const void> owner) {
    if (!Graphics::Lacks(texture))
        co_return;
    auto pixels = co_await InBackground([texture, owner] { return texture->Load(); });
    co_await Until([&] { return Graphics::Send(texture, pixels); });
}

Task<> Texture::Prepare(std::shared_ptr<const void> owner) const {
    if (!mPreparing || !mPreparing->IsRunning())
        mPreparing = SendAhead(this, std::move(owner));
    return *mPreparing;
}

SDL_Texture* Graphics::Upload(const Texture* texture, std::shared_ptr<const Pixels> pixels) {
    Uploaded& uploaded = mTextures[texture];
    if (!std::exchange(uploaded.outdated, false))
        return uploaded.texture;
    if (!pixels)
        pixels = texture->Load();
    if (!uploaded.texture || pixels->width != uploaded.width || pixels->height != uploaded.height) {
        SDL_DestroyTexture(uploaded.texture);
        uploaded = {
            SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, pixels->width, pixels->height),
            pixels->width, pixels->height, false};
        if (!uploaded.texture) {
            LogError("A picture of {} x {} pixels can't be drawn: {}", pixels->width, pixels->height, SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureBlendMode(uploaded.texture, cOver);
        SDL_SetTextureScaleMode(uploaded.texture, SDL_ScaleModeLinear);
    }
    SDL_UpdateTexture(uploaded.texture, nullptr, pixels->colors.data(), pixels->width * 4);
    return uploaded.texture;
}

// ---- Frames ----

void Graphics::Show(const std::function<void()>& draw) {
    mSize = WindowSize();
    Aim(nullptr);
    draw();
    Flush();
    SDL_RenderPresent(mRenderer);
}

// Drawn at twice the size and averaged, which smooths all edges.
Pixels Graphics::Picture(Vec2 size, const std::function<void()>& draw) {
    Pixels pixels(static_cast<int>(size.x), static_cast<int>(size.y));
    SDL_Texture *large = MakeTarget(pixels.width * 2, pixels.height * 2), *small = MakeTarget(pixels.width, pixels.height);
    if (large && small) {
        mSize = size * 2;
        Aim(large);
        draw();
        Aim(small);
        Copy(large, SDL_BLENDMODE_NONE, nullptr);
        SDL_RenderReadPixels(mRenderer, nullptr, SDL_PIXELFORMAT_ABGR8888, pixels.colors.data(), pixels.width * 4);
        Aim(nullptr);
    }
    SDL_DestroyTexture(large);
    SDL_DestroyTexture(small);
    return pixels;
}

SDL_Texture* Graphics::MakeTarget(int width, int height) const {
    SDL_Texture* target = SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (target)
        SDL_SetTextureScaleMode(target, SDL_ScaleModeLinear);
    else
        LogError("A picture of {} x {} pixels can't be drawn: {}", width, height, SDL_GetError());
    return target;
}

void Graphics::Aim(SDL_Texture* target) {
    Flush();
    mTarget = target;
    mClip.reset();
    SDL_SetRenderTarget(mRenderer, target);
    SDL_RenderSetClipRect(mRenderer, nullptr);
}

void Graphics::Copy(SDL_Texture* from, SDL_BlendMode mode, const SDL_Rect* part) {
    SDL_SetTextureBlendMode(from, mode);
    SDL_RenderCopy(mRenderer, from, part, part);
}

static Uint8 Part(float value) { return static_cast<Uint8>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); }

void Graphics::Clear(Color background) {
    SDL_SetRenderDrawColor(mRenderer, Part(background.r), Part(background.g), Part(background.b), 255);
    SDL_RenderClear(mRenderer);
}

void Graphics::Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    if (texture != mTexture)
        Flush();
    mTexture = texture;
    size_t firstVertex = mVertices.size(), firstIndex = mIndices.size();
    mVertices.resize(firstVertex + vertices.size());
    mIndices.resize(firstIndex + indices.size());
    SDL_Vertex* to = mVertices.data() + firstVertex;
    const Color* last = nullptr; // neighbours mostly have the same colour
    for (const Vertex& vertex : vertices) {
        Vec2 p = mToTarget.Point(vertex.position);
        const Color& c = vertex.color;
        if (last && c == *last) {
            to->color = to[-1].color;
        } else {
            float alpha = std::clamp(c.a * mAlpha, 0.0f, 1.0f);
            to->color = {Part(c.r * alpha), Part(c.g * alpha), Part(c.b * alpha), Part(alpha)};
        }
        last = &c;
        to->position = {p.x, p.y};
        to++->tex_coord = {vertex.texture.x, vertex.texture.y};
    }
    for (int index : indices)
        mIndices[firstIndex++] = static_cast<int>(firstVertex) + index;
}

void Graphics::Flush() {
    SDL_Texture* texture = mTexture && !mIndices.empty() ? Upload(mTexture) : nullptr;
    if (!mIndices.empty() && (texture || !mTexture)) {
        SDL_SetRenderDrawBlendMode(mRenderer, cOver);
        SDL_RenderGeometry(mRenderer, texture, mVertices.data(), static_cast<int>(mVertices.size()), mIndices.data(),
                           static_cast<int>(mIndices.size()));
    }
    mVertices.clear();
    mIndices.clear();
}

// ---- Parts of the target ----

SDL_Rect Graphics::ToTarget(const Box& world) const {
    Box box = mToTarget.BoxAround(world);
    SDL_Rect clip = mClip.value_or(SDL_Rect{0, 0, static_cast<int>(mSize.x), static_cast<int>(mSize.y)});
    auto within = [](float value, int from, int length) { return std::clamp(value, float(from), float(from + length)); };
    int left = static_cast<int>(std::floor(within(box.min.x, clip.x, clip.w)));
    int top = static_cast<int>(std::floor(within(box.min.y, clip.y, clip.h)));
    int right = static_cast<int>(std::ceil(within(box.max.x, clip.x, clip.w)));
    int bottom = static_cast<int>(std::ceil(within(box.max.y, clip.y, clip.h)));
    return {left, top, right - left, bottom - top};
}

Graphics::Clip Graphics::ClipTo(const Box& world) {
    Clip before = mClip;
    Restore(ToTarget(world));
    return before;
}

void Graphics::Restore(Clip clip) {
    Flush();
    mClip = clip;
    SDL_RenderSetClipRect(mRenderer, clip ? &*clip : nullptr);
}

// ---- Masks ----

void Graphics::BeginMasked(const Box& world) {
    mAside = ToTarget(world);
    mOuterTarget = mTarget;
    mOuterClip = mClip;
    AimAside(mPictures);
}

void Graphics::BeginShapes() { AimAside(mShapes); }

void Graphics::AimAside(SDL_Texture*& layer) {
    int width = 0, height = 0;
    if (layer)
        SDL_QueryTexture(layer, nullptr, nullptr, &width, &height);
    if (width != static_cast<int>(mSize.x) || height != static_cast<int>(mSize.y)) {
        SDL_DestroyTexture(layer);
        layer = MakeTarget(static_cast<int>(mSize.x), static_cast<int>(mSize.y));
    }
    Aim(layer);
    Restore(mAside);
    SDL_SetRenderDrawBlendMode(mRenderer, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(mRenderer, 0, 0, 0, 0);
    SDL_RenderFillRect(mRenderer, &mAside);
}

void Graphics::EndMasked(bool inside) {
    Aim(mPictures);
    Copy(mShapes, inside ? cKeepInside : cKeepOutside, &mAside);
    Aim(mOuterTarget);
    Restore(mOuterClip);
    Copy(mPictures, cOver, &mAside);
}

} // namespace Engine
