#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

class Picture;
class Texture;
struct Pixels;
struct SpriteSettings;

// A picture, "doll.png", a part of a sheet, "toys.png[doll]", a cell of a grid, "map.png[4 of 3x3]", or a recipe,
// "tile:red:A". The same address is always the same sprite, so they can be compared.
class Sprite : public Asset {
public:
    Sprite(std::shared_ptr<const Picture> picture, const std::string& part);

    // In units, the pivot being 0, 0. Known without anything to draw on.
    Box Bounds() const { return mBounds; }
    Vec2 Size() const { return mBounds.Size(); }
    // The closed lines round its visible islands: as its settings have them, else found in the picture.
    const std::vector<std::vector<Vec2>>& Outline() const;

    Task<> Prepare() override;

    const Texture* InTexture() const { return mTexture; }
    Box TextureBox() const { return mTextureBox; } // in the texture, from its top left
    // The edges that keep their size when it is sliced: left and lower, right and upper, in units.
    Vec2 LowBorder() const { return mLowBorder; }
    Vec2 HighBorder() const { return mHighBorder; }

    // For those that are made from it.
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
