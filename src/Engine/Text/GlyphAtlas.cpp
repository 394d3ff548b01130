#include "Engine/Text/GlyphAtlas.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Texture.h"
#include "Engine/Text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <optional>

namespace Engine {

// A texture that is filled with letters row by row.
class GlyphAtlas::Page {
public:
    explicit Page(int side) : mPixels(std::make_shared<Pixels>(side, side)), mTexture([pixels = mPixels] { return pixels; }) {}

    // Returns the place of the picture, with an empty pixel around it, or nothing if there is no room.
    std::optional<Box> Add(const FT_Bitmap& bitmap) {
        const int width = static_cast<int>(bitmap.width) + 2, height = static_cast<int>(bitmap.rows) + 2, side = mPixels->width;
        auto row = std::ranges::find_if(mRows, [&](const Row& present) {
            return height <= present.height && height > present.height / 2 && present.used + width <= side;
        });
        if (row == mRows.end()) {
            int top = mRows.empty() ? 0 : mRows.back().top + mRows.back().height;
            if (top + height > side || width > side)
                return {};
            row = mRows.insert(row, {top, height, 0});
        }
        for (int y = 0; y < height - 2; y++)
            for (int x = 0; x < width - 2; x++)
                mPixels->At(row->used + 1 + x, row->top + 1 + y) = bitmap.buffer[y * bitmap.pitch + x] * 0x01010101u;
        mTexture.Changed();
        Vec2 corner{static_cast<float>(row->used), static_cast<float>(row->top)};
        row->used += width;
        return Box{corner / side, (corner + Vec2{static_cast<float>(width), static_cast<float>(height)}) / side};
    }
    const Texture* InTexture() const { return &mTexture; }

private:
    struct Row {
        int top, height, used;
    };
    std::vector<Row> mRows;
    std::shared_ptr<Pixels> mPixels;
    Texture mTexture;
};

GlyphAtlas::GlyphAtlas() {
    World::Current().On(Phase::SceneChange, [this] { // or the letters of all scenes would stay in memory
        mPictures.clear();
        mPages.clear();
    });
}
GlyphAtlas::~GlyphAtlas() = default;
GlyphAtlas& GlyphAtlas::Current() { return World::Current().Part<GlyphAtlas>(); }

size_t GlyphAtlas::Hash::operator()(const Key& key) const {
    uint64_t number = key.glyph + (static_cast<uint64_t>(key.size) << 20) + (static_cast<uint64_t>(key.outline) << 32);
    return static_cast<size_t>((number ^ reinterpret_cast<uintptr_t>(key.font)) * 0x9e3779b97f4a7c15 >> 32);
}

const GlyphAtlas::Picture& GlyphAtlas::Find(const Font& font, uint32_t glyph, float size, float outline) {
    static constexpr int cSizes[] = {16, 24, 32, 48, 64, 96, 128, 192, 256, 512};
    // Letters aren't placed on whole pixels, which would blur a picture of exactly their size. So a larger picture is used.
    const int* drawn = std::lower_bound(std::begin(cSizes), std::end(cSizes) - 1, std::round(size) * 1.25f);
    Key key{&font, glyph, *drawn, static_cast<int>(outline * static_cast<float>(*drawn) * 64)};
    auto known = mPictures.find(key);
    return known != mPictures.end() ? known->second : mPictures.emplace(key, Draw(key)).first->second;
}

// The letter in grey pixels. Null if the font is damaged there.
static FT_Glyph Render(FT_Face face, uint32_t id, int size, int outline) {
    FT_Glyph glyph = nullptr;
    FT_Set_Pixel_Sizes(face, 0, size);
    if (FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &glyph))
        return nullptr;
    if (outline > 0) {
        FT_Stroker stroker;
        FT_Stroker_New(face->glyph->library, &stroker);
        FT_Stroker_Set(stroker, outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0)
        return glyph;
    FT_Done_Glyph(glyph);
    return nullptr;
}

// Removes the part of the outline under the letter. It would be visible through a text that is faded.
static void CutOut(FT_BitmapGlyph letter, FT_BitmapGlyph outline) {
    const FT_Bitmap &from = letter->bitmap, &to = outline->bitmap;
    const int left = letter->left - outline->left, top = outline->top - letter->top;
    const int width = static_cast<int>(from.width), height = static_cast<int>(from.rows);
    if (left < 0 || top < 0 || left + width > static_cast<int>(to.width) || top + height > static_cast<int>(to.rows))
        return; // in some fonts the letters have the wrong direction, which makes them smaller instead of larger
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            if (from.buffer[y * from.pitch + x] == 255)
                to.buffer[(top + y) * to.pitch + left + x] = 0;
}

GlyphAtlas::Picture GlyphAtlas::Draw(const Key& key) {
    FT_Glyph glyph = Render(key.font->Pictures(), key.glyph, key.size, key.outline);
    if (!glyph)
        return {};
    auto image = reinterpret_cast<FT_BitmapGlyph>(glyph);
    if (FT_Glyph letter = key.outline > 0 ? Render(key.font->Pictures(), key.glyph, key.size, 0) : nullptr) {
        CutOut(reinterpret_cast<FT_BitmapGlyph>(letter), image);
        FT_Done_Glyph(letter);
    }
    int width = static_cast<int>(image->bitmap.width) + 2, height = static_cast<int>(image->bitmap.rows) + 2;
    std::optional<Box> place = mPages.empty() ? std::nullopt : mPages.back()->Add(image->bitmap);
    if (!place) {
        mPages.push_back(std::make_unique<Page>(std::max({512, width, height})));
        place = mPages.back()->Add(image->bitmap);
    }
    const Box ink = key.font->Ink(key.glyph);
    auto onLetter = [&](int x, int y) {
        Vec2 from = Vec2{static_cast<float>(x), static_cast<float>(y)} / key.size - ink.min;
        return Vec2{from.x / ink.Size().x, from.y / ink.Size().y};
    };
    int left = image->left - 1, top = image->top + 1;
    FT_Done_Glyph(glyph);
    return {mPages.back()->InTexture(), *place, {onLetter(left, top - height), onLetter(left + width, top)}};
}

} // namespace Engine
