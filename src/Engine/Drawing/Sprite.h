#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

class Picture;
class Texture;
struct Pixels;
struct SpriteSettings;

// A picture ("doll.png"), a named part of a picture ("toys.png[doll]"), a cell of a grid ("map.png[4 of 3x3]"), or a recipe
// ("tile:red:A"). The same address always gives the same sprite, so sprites can be compared.
class Sprite : public Asset {
public:
    Sprite(std::shared_ptr<const Picture> picture, const std::string& part);

    // In units, measured from the pivot. Also known if nothing on this machine can draw.
    Box Bounds() const { return mBounds; }
    Vec2 Size() const { return mBounds.Size(); }
    // Closed lines round its visible parts. They come from its settings, or else are found in the picture.
    const std::vector<std::vector<Vec2>>& Outline() const;

    Task<> Prepare() override;

    const Texture* InTexture() const { return mTexture; }
    Box TextureBox() const { return mTextureBox; } // in fractions of the texture, from its upper left corner
    // The edges that keep their size when it is stretched, in units. LowBorder is left and lower, HighBorder right and upper.
    Vec2 LowBorder() const { return mLowBorder; }
    Vec2 HighBorder() const { return mHighBorder; }

    // For sprites that are made from this one.
    const SpriteSettings& Settings() const;
    Pixels Decode() const;

private:
    std::shared_ptr<const Picture> mPicture;
    std::string mPart;
    const Texture* mTexture;
    Box mTextureBox, mBounds;
    Vec2 mLowBorder, mHighBorder;
    mutable std::optional<std::vector<std::vector<Vec2>>> mOutline;
};

} // namespace Engine
