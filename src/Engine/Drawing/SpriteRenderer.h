#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

// Stretched; with borders that keep their size; repeated; as large as fits without being distorted.
enum class DrawMode { Plain, Sliced, Tiled, Fitted };
enum class FillMethod { Horizontal, Vertical, Radial };

// The whole sprite in a box of its object, whose end may lie before its beginning: then it is mirrored.
void DrawSprite(Painter& painter, const Sprite& sprite, const Matrix& toWorld, const Box& box, Color color);

// Shows a sprite.
class SpriteRenderer : public Drawable {
public:
    Ref<Sprite> FIELD(_Sprite);
    bool FIELD(_FlipX, false);
    bool FIELD(_FlipY, false);
    Vec2 FIELD(_Size); // in units; a negative side mirrors. 0, 0 is the sprite's own size
    DrawMode FIELD(_DrawMode, DrawMode::Plain);
    float FIELD(_FillAmount, 1); // less than 1 shows a part: from the left, from the bottom, or from the top clockwise
    FillMethod FIELD(_FillMethod, FillMethod::Horizontal);
    bool FIELD(_FillBackwards, false);

    Vec2 DrawnSize() const; // as _Size, also when that leaves it to the sprite

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
    virtual Box LocalBox() const;                  // where it is on its object, as DrawSprite takes it
    virtual float SpriteUnit() const { return 1; } // how long a unit of the sprite is there: for borders and tiles

private:
    void DrawPieces(Painter& painter, const Box& box) const;
    void DrawPart(Painter& painter, const Box& box) const;
};

Tween DrawnSizeTo(Ref<SpriteRenderer> target, Vec2 to, float seconds, TweenOptions options = {});
Tween FillTo(Ref<SpriteRenderer> target, float to, float seconds, TweenOptions options = {});

} // namespace Engine
