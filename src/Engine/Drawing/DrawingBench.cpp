#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Drawing/SpriteRenderer.h"
#include "Harness/Bench.h"

#include <algorithm>
#include <ctime>
#include <fmt/format.h>

using namespace Engine;

// Records what is drawn in the form that SDL needs.
class Recorder : public Painter {
public:
    struct Batch {
        SDL_Texture* texture;
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };

    Recorder(SDL_Renderer* renderer) : mRenderer(renderer) {}

    void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) override {
        if (texture != mLast)
            batches.push_back({Upload(texture), {}, {}});
        mLast = texture;
        Batch& batch = batches.back();
        int first = static_cast<int>(batch.vertices.size());
        for (const Vertex& vertex : vertices) {
            Vec2 at = Camera::Main()->WorldToScreen(vertex.position);
            batch.vertices.push_back(
                {{at.x, Screen::Current().Size().y - at.y}, {255, 255, 255, 255}, {vertex.texture.x, vertex.texture.y}});
        }
        for (int index : indices)
            batch.indices.push_back(first + index);
    }

    float PixelsPerUnit() const override { return Screen::Current().Size().y / (2 * Camera::Main()->_Size); }

    std::vector<Batch> batches;

private:
    SDL_Texture* Upload(const Texture* texture) {
        SDL_Texture*& uploaded = mTextures[texture];
        if (!uploaded) {
            std::shared_ptr<const Pixels> pixels = texture->Load();
            uploaded =
                SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, pixels->width, pixels->height);
            SDL_UpdateTexture(uploaded, nullptr, pixels->colors.data(), pixels->width * 4);
            SDL_SetTextureBlendMode(uploaded, SDL_BLENDMODE_BLEND);
            SDL_SetTextureScaleMode(uploaded, SDL_ScaleModeLinear);
        }
        return uploaded;
    }

    SDL_Renderer* mRenderer;
    const Texture* mLast = nullptr;
    std::map<const Texture*, SDL_Texture*> mTextures;
};

// The shortest processor time of several runs, so that other programs on the machine make no difference.
static double Shortest(double known, const std::function<void()>& work) {
    std::clock_t start = std::clock();
    work();
    return std::min(known, static_cast<double>(std::clock() - start));
}

static Graphics* OpenWindow(Vec2 size) {
    Graphics::Close(); // off screen, a window keeps the pixels that it was made with
    Screen::Current().SetSize(size);
    return Graphics::Open(nullptr, size);
}

static std::vector<Ref<SpriteRenderer>> Scatter(int count, float scale, std::vector<std::shared_ptr<Sprite>>& sprites) {
    Assets::Current().AddFolder("tests/gallery/content");
    for (const char* name : {"bar", "beam", "button", "crown", "lantern", "mask", "pedestal", "vase"})
        sprites.push_back(Assets::Current().Load<Sprite>(fmt::format("gallery/nightwatch/{}.svg", name), "a bench"));
    std::vector<Ref<SpriteRenderer>> renderers;
    for (int i = 0; i < count; i++) {
        Ref<Object> object = Object::Create("Sprite");
        object->SetPosition({Random::Float(-9, 9), Random::Float(-5, 5)});
        object->SetAngle(Random::Float(0, 360));
        object->SetScale(scale);
        renderers.push_back(object->Add<SpriteRenderer>());
        renderers.back()->_Order = Random::Int(0, 8);
        renderers.back()->_Sprite = sprites[static_cast<size_t>(renderers.back()->_Order)].get();
    }
    return renderers;
}

// Finds, sorts and draws 5000 sprites with eight pictures, and compares this with the time that SDL needs for the finished quads
// alone. The sprites are tiny, because filling many pixels would hide the difference.
BENCH("frame_5000_sprites", "x SDL") {
    Graphics* graphics = OpenWindow({192, 108});
    if (!graphics)
        return NAN;
    std::vector<std::shared_ptr<Sprite>> sprites;
    std::vector<Ref<SpriteRenderer>> renderers = Scatter(5000, 0.05f, sprites);

    Recorder recorder(graphics->Renderer());
    std::ranges::stable_sort(renderers, {}, [](const Ref<SpriteRenderer>& renderer) { return renderer->_Order; });
    for (const Ref<SpriteRenderer>& renderer : renderers)
        renderer->Draw(recorder);
    auto plain = [&] {
        SDL_RenderClear(graphics->Renderer());
        for (const Recorder::Batch& batch : recorder.batches)
            SDL_RenderGeometry(graphics->Renderer(), batch.texture, batch.vertices.data(),
                               static_cast<int>(batch.vertices.size()), batch.indices.data(),
                               static_cast<int>(batch.indices.size()));
        SDL_RenderPresent(graphics->Renderer());
    };
    renderers.back()->Owner()->SetPosition({});
    double ours = HUGE_VAL, SDLs = HUGE_VAL;
    for (int i = 0; i < 300; i++) {
        // Only the last sprite changes, so the comparison with the last frame takes as long as possible.
        renderers.back()->Owner()->SetAngle(static_cast<float>(i));
        ours = Shortest(ours, [&] { graphics->Show([&](Recording& frame) { world.Part<DrawList>().Draw(frame); }); });
        SDLs = Shortest(SDLs, plain);
    }
    return ours / SDLs;
}

// Compares a frame in which nothing has changed with one that is drawn. It has 100 sprites on a backdrop that fills the screen.
BENCH("still_frame", "x drawn") {
    Graphics* graphics = OpenWindow({1920, 1080});
    if (!graphics || !Screen::Current().Open("Bench"))
        return NAN;
    SDL_ShowWindow(SDL_RenderGetWindow(graphics->Renderer()));
    std::vector<std::shared_ptr<Sprite>> sprites;
    std::vector<Ref<SpriteRenderer>> renderers = Scatter(100, 0.5f, sprites);
    Ref<SpriteRenderer> backdrop = Object::Create("Backdrop")->Add<SpriteRenderer>();
    backdrop->_Sprite = sprites.front().get();
    backdrop->_Size = Camera::Main()->SeenWorld().Size();
    backdrop->_Order = -1;
    double drawn = HUGE_VAL, still = HUGE_VAL;
    for (int i = 0; i < 20; i++) {
        renderers.back()->Owner()->SetPosition({0.1f * static_cast<float>(i), 0});
        drawn = Shortest(drawn, [&] { world.Step(1 / 60.0); });
        still = Shortest(still, [&] { world.Step(1 / 60.0); });
    }
    return still / drawn;
}
