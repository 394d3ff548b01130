#pragma once
#include "Engine/Base/Math.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace Engine {

class Font;
class Texture;

// Stores pictures of letters in textures, which all labels share. Each letter is drawn in a few sizes only, and scaled down to
// those between them. So text is always sharp, and a text that changes its size doesn't need new pictures in each frame.
class GlyphAtlas {
public:
    static GlyphAtlas& Current();
    GlyphAtlas();
    ~GlyphAtlas();

    struct Picture {
        const Texture* texture;
        Box inTexture;
        Box onLetter; // the area of the picture, if the letter reaches from 0, 0 to 1, 1
    };
    // The size is in pixels, and the width of the outline a fraction of it. The letter gets larger by the outline.
    const Picture& Find(const Font& font, uint32_t glyph, float size, float outline = 0);

private:
    class Page;
    struct Key {
        const Font* font;
        uint32_t glyph;
        int size, outline; // the size in pixels, and the outline in 64ths of a pixel
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const;
    };
    Picture Draw(const Key& key);

    std::vector<std::unique_ptr<Page>> mPages; // only the last page has room for more
    std::unordered_map<Key, Picture, Hash> mPictures;
};

} // namespace Engine
