#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

// Plain: stretched. Sliced: stretched, but with borders that keep their size. Tiled: repeated. Fitted: as large as possible
// without being distorted.
enum class DrawMode { Plain, Sliced, Tiled, Fitted };
enum class FillMethod { Horizontal, Vertical, Radial };

// Draws a whole sprite into a box, in the units of its object. If the box ends before it begins, the sprite is mirrored.
void DrawSprite(Painter& painter, const Sprite& sprite, const Matrix& toWorld, const Box& box, Color color);

// Shows a sprite.
class SpriteRenderer : public Drawable {
public:
    Ref<Sprite> FIELD(_Sprite);
    bool FIELD(_FlipX, false);
    bool FIELD(_FlipY, false);
    Vec2 FIELD(_Size); // in units. A negative number mirrors the sprite. 0, 0 means the sprite's own size
    DrawMode FIELD(_DrawMode, DrawMode::Plain);
    float FIELD(_FillAmount, 1); // below 1, only a part is shown: from the left, from the bottom, or clockwise from the top
    FillMethod FIELD(_FillMethod, FillMethod::Horizontal);
    bool FIELD(_FillBackwards, false);

    Vec2 DrawnSize() const; // _Size, or the sprite's own size if that is 0, 0

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
    virtual Box LocalBox() const; // its box for DrawSprite
    // The length of one unit of the sprite in the units of the object, for borders and tiles.
    virtual float SpriteUnit() const { return 1; }

private:
    void DrawPieces(Painter& painter, const Box& box) const;
    void DrawPart(Painter& painter, const Box& box) const;
};

void SetPicture(Ref<SpriteRenderer> renderer, Ref<Sprite> picture);

Tween DrawnSizeTo(Ref<SpriteRenderer> target, Vec2 to, float seconds, TweenOptions options = {});
Tween FillTo(Ref<SpriteRenderer> target, float to, float seconds, TweenOptions options = {});

} // namespace Engine
