#pragma once
#include "Engine/Base/Math.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace Engine {

class Font;
class Texture;

// Letters as pictures on textures, for all labels. A letter is drawn once for each of a few sizes, and shown at all that
// lie below: text stays sharp, and one that pulses doesn't need new letters in each frame.
class GlyphAtlas {
public:
    static GlyphAtlas& Current();
    GlyphAtlas();
    ~GlyphAtlas();

    struct Picture {
        const Texture* texture;
        Box inTexture;
        Box onLetter; // what it covers, the letter reaching from 0, 0 to 1, 1
    };
    // The size is in pixels. With an outline, whose width is in ems, the letter comes grown by it.
    const Picture& Find(const Font& font, uint32_t glyph, float size, float outline = 0);
    void Clear();

private:
    class Page;
    struct Key {
        const Font* font;
        uint32_t glyph;
        int size, outline; // in pixels, in 64ths of a pixel
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const;
    };
    Picture Draw(const Key& key);

    std::vector<std::unique_ptr<Page>> mPages; // only the last has room
    std::unordered_map<Key, Picture, Hash> mPictures;
};

} // namespace Engine
