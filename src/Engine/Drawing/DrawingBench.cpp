#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Drawing/SpriteRenderer.h"
#include "Harness/Bench.h"

#include <algorithm>
#include <ctime>

// Keeps what is drawn as SDL takes it.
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

// How much longer it takes to find, order, cull and draw 5000 sprites with eight pictures than to hand the same finished
// quads to SDL. On a small screen, where filling pixels takes no time.
// By the time that this program has the processor, at its best, so that others on the machine don't count.
static double Shortest(double known, const std::function<void()>& work) {
    std::clock_t start = std::clock();
    work();
    return std::min(known, static_cast<double>(std::clock() - start));
}

// How much longer it takes to find, cull, order and draw 5000 sprites with eight pictures than to hand the same finished
// quads to SDL. They are tiny, since filling pixels would hide the difference.
BENCH("frame_5000_sprites", "x SDL") {
    Screen::Current().SetSize({192, 108});
    Graphics* graphics = Graphics::Open(nullptr, Screen::Current().Size());
    if (!graphics)
        return NAN;
    Assets::Current().AddFolder("tests/gallery/content");
    std::vector<std::shared_ptr<Sprite>> sprites;
    for (const char* name : {"bar", "beam", "button", "crown", "lantern", "mask", "pedestal", "vase"})
        sprites.push_back(Assets::Current().Load<Sprite>(fmt::format("gallery/nightwatch/{}.svg", name), "a bench"));
    std::vector<Ref<SpriteRenderer>> renderers;
    for (int i = 0; i < 5000; i++) {
        Ref<Object> object = Object::Create("Sprite");
        object->SetPosition({Random::Float(-9, 9), Random::Float(-5, 5)});
        object->SetAngle(Random::Float(0, 360));
        object->SetScale(0.05f);
        renderers.push_back(object->Add<SpriteRenderer>());
        renderers.back()->_Order = Random::Int(0, 8);
        renderers.back()->_Sprite = sprites[static_cast<size_t>(renderers.back()->_Order)].get();
    }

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
    };
    double ours = HUGE_VAL, SDLs = HUGE_VAL;
    for (int i = 0; i < 300; i++) {
        ours = Shortest(ours, [&] { graphics->Show([&] { world.Part<DrawList>().Draw(*graphics); }); });
        SDLs = Shortest(SDLs, [&] { graphics->Show(plain); });
    }
    return ours / SDLs;
}
