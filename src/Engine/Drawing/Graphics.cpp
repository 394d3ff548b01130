/*
 * Opens the window and its renderer, keeps a copy of each used texture on the graphics card, and
 * draws recorded frames. A caller records a frame through Show or Picture; Draw then uploads what
 * is lacking and replays the steps in their order. Show compares the new recording with the last
 * one and skips equal frames, so whatever changes a texture or loses the window's picture has to
 * make the shown recording invalid. All of this hangs on one shared object, which Open creates and
 * Close deletes; the static texture functions do nothing harmful while there is none.
 */
#include "Engine/Drawing/Graphics.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Time/Background.h"

#include <SDL_opengles2.h>

#include <algorithm>

namespace Engine {

// ---- Opening ----

// The size, reduced if the display has less room beside its bars and window frames.
static Vec2 FitDisplay(Vec2 size) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0)
        return size;
    // A tenth of the room stays free, and a window that fits isn't enlarged. With a room of 1600 x
    // 900, a size of 1920 x 1080 gives 0.833 * 0.9 = 0.75, so the window gets 1440 x 810.
    Vec2 part = Vec2{static_cast<float>(room.w) / size.x, static_cast<float>(room.h) / size.y} * 0.9f;
    return size * std::min({part.x, part.y, 1.0f});
}

// Without a title, the window is hidden and doesn't wait for the display. The renderer has to be
// null on entry, as it is also the result if no window can be made. Use the window only if the
// result is true.
static bool MakeWindow(const char* title, Vec2 size, int samples, SDL_Window*& window, SDL_Renderer*& renderer) {
    // OpenGL takes these attributes when a window is created, so they have to be set before.
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
    if (title)
        size = FitDisplay(size);
    window =
        SDL_CreateWindow(title ? title : "", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                         static_cast<int>(size.y), title ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN);
    // Without ACCELERATED, SDL would draw by itself if there is no OpenGL, and show black boxes round most pictures.
    if (window)
        renderer = SDL_CreateRenderer(
            window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE | (title ? SDL_RENDERER_PRESENTVSYNC : 0));
    // The caller may try again with fewer samples, so a window without a renderer must not stay.
    if (window && !renderer)
        SDL_DestroyWindow(window);
    return renderer;
}

// Whether the renderer that was created last doesn't use graphics hardware. Only the name of the driver shows this.
static bool DrawsWithProcessor() {
    // Creating a renderer makes its OpenGL context current. If the renderer uses something else,
    // there is no context and no name, and it counts as hardware.
    auto getString =
        reinterpret_cast<PFNGLGETSTRINGPROC>(SDL_GL_GetCurrentContext() ? SDL_GL_GetProcAddress("glGetString") : nullptr);
    const char* name = getString ? reinterpret_cast<const char*>(getString(GL_RENDERER)) : nullptr;
    static constexpr const char* cSoftware[] = {"llvmpipe", "softpipe", "SwiftShader", "Software", "Basic Render", "GDI Generic"};
    return name && std::ranges::any_of(cSoftware, [name](const char* driver) { return SDL_strstr(name, driver) != nullptr; });
}

// Whether edges can be smoothed. Graphics hardware does this quickly, but if the processor draws, a frame takes more than twice
// as long. It has to be known before the window is created, so a hidden window is opened first to find out.
static bool CanAffordSmoothEdges() {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    if (!MakeWindow(nullptr, {8, 8}, 0, window, renderer))
        return false;
    bool hasHardware = !DrawsWithProcessor();
    // The renderer goes first, because it belongs to the window.
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    return hasHardware;
}

Graphics* Graphics::Open(const char* title, Vec2 size) {
    // The first call decides: later ones get the same window, whatever title and size they pass.
    if (sCurrent)
        return sCurrent;
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight"); // or a phone would also show the game upright
    if (!title) {
        // SDL reads these hints when it starts and creates the renderer, so they come before
        // SDL_InitSubSystem. The driver hint also keeps the check for a display below from
        // refusing to draw off screen.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // without a window, Ctrl-C ends the program
    }
    bool started = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    // Without a display, SDL 3 doesn't start, and SDL 2 draws off screen. That is an error, unless somebody has asked for it.
    if ((!started || IsOffScreen()) && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        LogError("There is no display to show the game on");
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    bool smooth = started && title && CanAffordSmoothEdges();
    // Smooth edges with 4 samples are tried first. If that isn't affordable or fails, the same
    // window is tried without them, and only if this fails too is there an error.
    if (!started || !((smooth && MakeWindow(title, size, 4, window, renderer)) || MakeWindow(title, size, 0, window, renderer))) {
        LogError("Nothing can be drawn here: {}", SDL_GetError());
        return nullptr;
    }
    sCurrent = new Graphics;
    sCurrent->mWindow = window;
    sCurrent->mRenderer = renderer;
    return sCurrent;
}

void Graphics::Close() {
    // sCurrent is null before anything is destroyed. Textures that are deleted later find no
    // graphics in Forget and leave the destroyed renderer alone.
    if (std::unique_ptr<Graphics> graphics{std::exchange(sCurrent, nullptr)}) {
        SDL_DestroyRenderer(graphics->mRenderer); // also destroys its textures
        SDL_DestroyWindow(graphics->mWindow);
    }
}

bool Graphics::IsOffScreen() {
    // SDL's video has to be running, because before that the name is null, which a string_view
    // can't be made from. Open therefore checks started first.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver == "offscreen" || driver == "dummy" || driver == "evdev";
}

bool Graphics::IsHidden() const { return SDL_GetWindowFlags(mWindow) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED); }

Vec2 Graphics::WindowSize() const {
    int width = 0, height = 0;
    // On displays with high density the window size is in larger units, so the renderer is asked
    // for its pixels.
    SDL_GetRendererOutputSize(mRenderer, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// ---- Textures ----

Texture::~Texture() { Graphics::Forget(this); }
void Texture::Changed() {
    isOpaque = false;
    Graphics::Outdate(this);
}

void Graphics::Forget(const Texture* texture) {
    if (!sCurrent)
        return;
    // The entry is taken out of the map, so Outdate only has to deal with the shown frame.
    // Otherwise a recording with a new texture at the old address could look equal to it and not
    // be drawn.
    if (auto known = sCurrent->mTextures.extract(texture)) {
        SDL_DestroyTexture(known.mapped().texture);
        Outdate(texture); // a new texture may get the same address
    }
}

void Graphics::Outdate(const Texture* texture) {
    if (!sCurrent)
        return;
    // The texture on the card is kept, so that Upload can refill it if the size is still the same.
    if (auto known = sCurrent->mTextures.find(texture); known != sCurrent->mTextures.end())
        known->second.outdated = true;
    if (sCurrent->mShown.Uses(texture))
        sCurrent->ForgetShown();
}

// On a phone, what the renderer has drawn with may be gone too. So there has to be a new one.
void Graphics::Restart() {
    SDL_RendererInfo info{};
    // The flags have to be read before the renderer is destroyed, so that the new one works in the
    // same way.
    SDL_GetRendererInfo(mRenderer, &info);
    SDL_DestroyRenderer(mRenderer); // also destroys its textures
    mRenderer = SDL_CreateRenderer(mWindow, -1, info.flags);
    // The handles are invalid now and are only dropped. Upload loads the pixels again when a
    // texture is next drawn, and AimAside makes new layers.
    mTextures.clear();
    mPictures = mShapes = nullptr;
    ForgetShown();
}

// The colours of pictures are already multiplied with their alpha, so that edges have no fringes when they are scaled.
static SDL_BlendMode Blend(SDL_BlendFactor source, SDL_BlendFactor target) {
    // The same factors serve for colour and alpha, as both are multiplied already.
    return SDL_ComposeCustomBlendMode(source, target, SDL_BLENDOPERATION_ADD, source, target, SDL_BLENDOPERATION_ADD);
}
// The result is source + target * (1 - source alpha). Half transparent white is stored as 0.5 in
// all channels, and over black it gives 0.5 + 0 * 0.5 = 0.5.
static const SDL_BlendMode cOver = Blend(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
// The source adds no colour of its own, but scales what is there by its alpha. Where a shape has
// an alpha of 0.25, a quarter of the picture stays, and with cKeepOutside three quarters.
static const SDL_BlendMode cKeepInside = Blend(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA);
static const SDL_BlendMode cKeepOutside = Blend(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);

// Without graphics nothing is lacking, so nobody loads pixels in vain.
bool Graphics::Lacks(const Texture* texture) {
    if (!sCurrent)
        return false;
    auto known = sCurrent->mTextures.find(texture);
    return known == sCurrent->mTextures.end() || known->second.outdated;
}

bool Graphics::Send(const Texture* texture, const std::shared_ptr<const Pixels>& pixels) {
    static constexpr size_t cPixelsPerFrame = 2'000'000; // as many as the whole screen has
    // True lets a task that waits for the sending come to its end.
    if (!sCurrent)
        return true;
    // The first call in a frame stores its number and starts counting from 0.
    if (int64_t frame = World::Current().FrameCount(); std::exchange(sCurrent->mSendFrame, frame) != frame)
        sCurrent->mSentPixels = 0;
    // The limit is checked before the picture is added, so even one larger than the limit gets
    // through. After 1.5 million pixels, another 3 million are still sent, but the next picture
    // waits for a new frame.
    if (sCurrent->mSentPixels >= cPixelsPerFrame)
        return false;
    sCurrent->mSentPixels += pixels->colors.size();
    sCurrent->Upload(texture, pixels);
    return true;
}

// The owner has to keep the texture alive. The task and the background work each hold it, so the
// plain pointer stays valid until the pixels are sent.
static Task<> SendAhead(const Texture* texture, std::shared_ptr<const void> owner) {
    if (!Graphics::Lacks(texture))
        co_return;
    auto pixels = co_await InBackground([texture, owner] { return texture->Load(); });
    co_await Until([&] { return Graphics::Send(texture, pixels); });
}

Task<> Texture::Prepare(std::shared_ptr<const void> owner) const {
    // Callers share a task that is still running, so the same picture isn't loaded twice at once.
    // After it has ended, a new one returns at once if the card lacks nothing.
    if (!mPreparing || !mPreparing->IsRunning())
        mPreparing = SendAhead(this, std::move(owner));
    return *mPreparing;
}

static std::shared_ptr<const Pixels> Reduced(const Pixels& pixels, int side) {
    // Each side is limited by itself: with a limit of 4096, 6000 x 3000 becomes 4096 x 3000.
    // Texture coordinates are fractions in SDL, so the picture still fills the same area when
    // drawn.
    auto reduced = std::make_shared<Pixels>(std::min(pixels.width, side), std::min(pixels.height, side));
    auto surface = [](const Pixels& of) {
        // The surfaces only borrow the pixels, and freeing them leaves the colours alone. The cast
        // is needed because SDL wants a pointer it could write to, but the source is only read.
        return SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(of.colors.data()), of.width, of.height, 32, of.width * 4,
                                                  SDL_PIXELFORMAT_ABGR8888);
    };
    SDL_Surface *from = surface(pixels), *to = surface(*reduced);
    SDL_SoftStretchLinear(from, nullptr, to, nullptr);
    SDL_FreeSurface(from);
    SDL_FreeSurface(to);
    return reduced;
}

SDL_Texture* Graphics::Upload(const Texture* texture, std::shared_ptr<const Pixels> pixels) {
    // A texture seen for the first time gets a new entry here, which begins as outdated.
    Uploaded& uploaded = mTextures[texture];
    // The mark is removed before the work is done. If no texture can be created, the error is
    // logged once, and later calls return null without trying again until the texture is outdated.
    if (!std::exchange(uploaded.outdated, false))
        return uploaded.texture;
    if (!pixels)
        pixels = texture->Load();
    SDL_RendererInfo card{};
    SDL_GetRendererInfo(mRenderer, &card);
    if (const int side = card.max_texture_width; side > 0 && std::max(pixels->width, pixels->height) > side)
        pixels = Reduced(*pixels, side); // some phones take no more than 4096 pixels
    if (!uploaded.texture || pixels->width != uploaded.width || pixels->height != uploaded.height) {
        SDL_DestroyTexture(uploaded.texture);
        uploaded = {
            SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, pixels->width, pixels->height),
            pixels->width, pixels->height, false};
        if (!uploaded.texture) {
            LogError("A picture of {} x {} pixels can't be drawn: {}", pixels->width, pixels->height, SDL_GetError());
            return nullptr;
        }
        // The alpha is in the highest byte: 0x80FFFFFF >> 24 is 128, so one such pixel makes the
        // picture not opaque. The pixels are only searched when a texture is created, not when one
        // of the same size is refilled.
        texture->isOpaque = std::ranges::all_of(pixels->colors, [](uint32_t color) { return color >> 24 == 255; });
        SDL_SetTextureBlendMode(uploaded.texture, cOver);
        SDL_SetTextureScaleMode(uploaded.texture, SDL_ScaleModeLinear);
    }
    SDL_UpdateTexture(uploaded.texture, nullptr, pixels->colors.data(), pixels->width * 4);
    return uploaded.texture;
}

// Decoding takes most of the time of a frame with new pictures, so it is done on several threads.
void Graphics::UploadNew(const Recording& frame) {
    // Each texture is collected once, even if many steps use it, or it would be decoded several
    // times.
    std::vector<const Texture*> lacking;
    for (const Recording::Step& step : frame.Steps())
        if (step.texture && Lacks(step.texture) && !std::ranges::count(lacking, step.texture))
            lacking.push_back(step.texture);
    // A single picture gains nothing from threads. Draw uploads it when its step comes.
    if (lacking.size() < 2)
        return;
    std::vector<std::packaged_task<std::shared_ptr<const Pixels>()>> loads;
    for (const Texture* texture : lacking)
        loads.emplace_back([texture] { return texture->Load(); });
    // The threads take the next index from this counter, so each picture is loaded by just one of
    // them, and a thread that is done early takes more.
    std::atomic<size_t> next = 0;
    // Futures from std::async wait for their threads when they are destroyed. They are declared
    // after loads and next, so they go first, and no thread outlives what it uses by reference.
    std::future<void> threads[4];
    for (std::future<void>& thread : threads)
        thread = std::async(std::launch::async, [&] {
            for (size_t i = next++; i < loads.size(); i = next++)
                loads[i]();
        });
    // Only the loading is spread. The renderer is used by the calling thread alone, which waits
    // for the pictures in their order.
    for (size_t i = 0; i < loads.size(); i++)
        Upload(lacking[i], loads[i].get_future().get());
}

// ---- Frames ----

bool Graphics::Show(const Record& record) {
    mNext.Begin(WindowSize());
    record(mNext);
    // An equal recording is left in mNext, and the next Begin starts it afresh.
    if (mShownIsValid && mNext == mShown)
        return false;
    // Swapping keeps the memory of both recordings in use and makes the new one the measure for
    // the next call.
    std::swap(mNext, mShown);
    mShownIsValid = true;
    Draw(mShown, nullptr);
    SDL_RenderPresent(mRenderer);
    return true;
}

void Graphics::Finish() {
    SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    // The pixel itself doesn't matter. Reading it back forces SDL to send all waiting commands and
    // the card to complete them.
    SDL_RenderReadPixels(mRenderer, &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, sizeof pixel);
}

// Draws the picture at twice its size and averages the pixels, which smooths all edges.
Pixels Graphics::Picture(Vec2 size, const Record& record) {
    Pixels pixels(static_cast<int>(size.x), static_cast<int>(size.y));
    SDL_Texture *large = MakeTarget(pixels.width * 2, pixels.height * 2), *small = MakeTarget(pixels.width, pixels.height);
    if (large && small) {
        // The recording goes into mNext and mShown stays as it is, so a picture taken in between
        // doesn't make the window draw again.
        mNext.Begin(size * 2);
        record(mNext);
        Draw(mNext, large);
        Aim(small);
        // Linear scaling to half the size averages 2 x 2 pixels: if an edge covers two of the
        // four, the result is half covered. Without blending, the small target needs no clearing
        // first.
        Copy(large, SDL_BLENDMODE_NONE, nullptr);
        SDL_RenderReadPixels(mRenderer, nullptr, SDL_PIXELFORMAT_ABGR8888, pixels.colors.data(), pixels.width * 4);
        // The pixels are read from the current target, so the window becomes the target again only
        // afterwards, but before the small one is destroyed.
        Aim(nullptr);
    }
    SDL_DestroyTexture(large);
    SDL_DestroyTexture(small);
    return pixels;
}

// The caller owns the result, which is null after a logged failure. Its content is undefined until
// something is drawn.
SDL_Texture* Graphics::MakeTarget(int width, int height) const {
    SDL_Texture* target = SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (target)
        SDL_SetTextureScaleMode(target, SDL_ScaleModeLinear);
    else
        LogError("A picture of {} x {} pixels can't be drawn: {}", width, height, SDL_GetError());
    return target;
}

void Graphics::Draw(const Recording& frame, SDL_Texture* target) {
    using Step = Recording::Step;
    UploadNew(frame);
    Aim(target);
    SDL_Color background = frame.Background();
    SDL_SetRenderDrawColor(mRenderer, background.r, background.g, background.b, background.a);
    SDL_RenderClear(mRenderer);
    // The steps have their vertices and indices one after the other in these arrays. Both pointers
    // move along with the steps, so the indices of a step count from its own first vertex.
    const SDL_Vertex* vertices = frame.Vertices();
    const int* indices = frame.Indices();
    SDL_Rect aside{};
    // Clipping takes time for each triangle, so it is switched on only if it cuts something off.
    auto clipOf = [&](const Step& step) {
        return Vec2(float(step.area.w), float(step.area.h)) == frame.TargetSize() ? nullptr : &step.area;
    };
    for (const Step& step : frame.Steps()) {
        const bool isQuads = step.kind == Step::Quads;
        switch (step.kind) {
        case Step::Triangles:
        case Step::Quads:
            // This counts for triangles without a texture. It is set for each step, because
            // AimAside switches blending off.
            SDL_SetRenderDrawBlendMode(mRenderer, cOver);
            // A step without a texture is drawn in plain colours. If it has one that can't be
            // uploaded, it is left out, but the pointers below still move on, or all later steps
            // would get wrong vertices. Quads share one list of indices, 6 for 4 vertices: 12
            // vertices are 3 quads with 18 indices.
            if (SDL_Texture* texture = step.texture ? Upload(step.texture) : nullptr; texture || !step.texture)
                SDL_RenderGeometry(mRenderer, texture, vertices, step.vertexCount, isQuads ? frame.QuadIndices() : indices,
                                   isQuads ? step.vertexCount / 4 * 6 : step.indexCount);
            vertices += step.vertexCount;
            indices += step.indexCount;
            break;
        case Step::Clip: SDL_RenderSetClipRect(mRenderer, clipOf(step)); break;
        // Masking takes three steps: pictures go to one layer, shapes to another, and KeepInside
        // or KeepOutside joins them on the target. The area is remembered for the later steps.
        // There is only one pair of layers, so a mask has to be finished before another begins.
        case Step::BeginMasked: AimAside(mPictures, frame.TargetSize(), aside = step.area); break;
        case Step::BeginShapes: AimAside(mShapes, frame.TargetSize(), aside); break;
        case Step::KeepInside:
        case Step::KeepOutside:
            Aim(mPictures);
            // The alpha of the shapes cuts the pictures while they are still aside, so what the
            // target already shows isn't cut with them.
            Copy(mShapes, step.kind == Step::KeepInside ? cKeepInside : cKeepOutside, &aside);
            Aim(target, clipOf(step));
            Copy(mPictures, cOver, &aside);
        }
    }
}

void Graphics::Aim(SDL_Texture* target, const SDL_Rect* clip) {
    SDL_SetRenderTarget(mRenderer, target);
    // SDL changes the clip together with the target, so it has to be set afterwards. Null removes
    // it.
    SDL_RenderSetClipRect(mRenderer, clip);
}

void Graphics::AimAside(SDL_Texture*& layer, Vec2 size, const SDL_Rect& part) {
    int width = 0, height = 0;
    if (layer)
        SDL_QueryTexture(layer, nullptr, nullptr, &width, &height);
    // The layer is kept between frames and only made anew if the target has another size. Without
    // a layer, width and height are still 0, which leads here too.
    if (width != static_cast<int>(size.x) || height != static_cast<int>(size.y)) {
        SDL_DestroyTexture(layer);
        layer = MakeTarget(static_cast<int>(size.x), static_cast<int>(size.y));
    }
    Aim(layer, &part);
    // With blending, transparent black would change nothing, and the last masked picture would
    // show through. Only the part in use is cleared, which saves time on large targets.
    SDL_SetRenderDrawBlendMode(mRenderer, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(mRenderer, 0, 0, 0, 0);
    SDL_RenderFillRect(mRenderer, &part);
}

void Graphics::Copy(SDL_Texture* from, SDL_BlendMode mode, const SDL_Rect* part) {
    SDL_SetTextureBlendMode(from, mode);
    // Source and target use the same rectangle, so a part stays in its place. Null means the whole
    // of both, which scales if their sizes differ, as Picture needs it.
    SDL_RenderCopy(mRenderer, from, part, part);
}

} // namespace Engine
