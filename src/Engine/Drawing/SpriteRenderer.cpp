/*
 * Works out how large a sprite is on its object, and hands it to the painter as a box, as quads or
 * as triangles. DrawnSize chooses the size, LocalBox adds the flips, and Draw then picks the way
 * of drawing. A fill amount below 1 goes before the draw mode, so a sliced or tiled sprite is
 * stretched as a whole while it is partly filled. Places on the box and on the sprite are
 * fractions from the lower left corner, until InTexture turns them into places in the texture.
 */
#include "Engine/Drawing/SpriteRenderer.h"

#include "Engine/Drawing/SpriteMask.h"
#include "Engine/Drawing/Texture.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(SpriteRenderer)
COMPONENT(SpriteMask)

// A point of a box. 0, 0 is the lower left corner of the box, but the upper left corner of a texture.
static Vec2 In(const Box& box, Vec2 part) { return box.min + box.Size() * part; }
// Turns y round, because textures count from the top: the lower left corner 0, 0 is looked up at
// 0, 1 of the sprite's texture box.
static Vec2 InTexture(const Sprite& sprite, Vec2 part) { return In(sprite.TextureBox(), {part.x, 1 - part.y}); }

void DrawSprite(Painter& painter, const Sprite& sprite, const Matrix& toWorld, const Box& box, Color color) {
    painter.DrawBox(toWorld, box, color, sprite.InTexture(), sprite.TextureBox());
}

void SetPicture(Ref<SpriteRenderer> renderer, Ref<Sprite> picture) {
    if (renderer)
        renderer->_Sprite = picture;
}

// Starts from the drawn size, because a _Size of zero stands for the sprite's own size, and the
// tween would otherwise begin at nothing.
Tween DrawnSizeTo(Ref<SpriteRenderer> target, Vec2 to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->DrawnSize(); }, [target](Vec2 size) { target->_Size = size; }, to, seconds, options);
}

Tween FillTo(Ref<SpriteRenderer> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->_FillAmount; }, [target](float amount) { target->_FillAmount = amount; }, to, seconds,
        options);
}

// A _Size of zero means the sprite's own size. A fitted sprite keeps its proportions: one of 4 by
// 2 in a _Size of 6 by 6 grows by the smaller factor, 1.5, to 6 by 3.
Vec2 SpriteRenderer::DrawnSize() const {
    if (!_Sprite || (_Size != Vec2{} && _DrawMode != DrawMode::Fitted))
        return _Size;
    Vec2 own = _Sprite->Size();
    return _Size == Vec2{} ? own : own * std::min(std::abs(_Size.x / own.x), std::abs(_Size.y / own.y));
}

Box SpriteRenderer::LocalBox() const {
    const Sprite* sprite = _Sprite;
    Box box = sprite ? sprite->Bounds() : Box();
    if (!sprite || (_Size == Vec2{} && !_FlipX && !_FlipY))
        return box;
    // A flip makes the size negative, which mirrors the box at the pivot. A side from -1 to 3 then
    // goes from 1 to -3, and the drawing code must cope with sides that run backwards.
    Vec2 own = box.Size(), size = DrawnSize() * Vec2{_FlipX ? -1.0f : 1.0f, _FlipY ? -1.0f : 1.0f};
    Vec2 times{size.x / own.x, size.y / own.y};
    return {box.min * times, box.max * times};
}

Box SpriteRenderer::WorldBounds() const { return Owner()->ToWorld().BoxAround(LocalBox()); }

void SpriteRenderer::Draw(Painter& painter) const {
    const Box box = LocalBox();
    if (box == Box())
        return;
    if (_FillAmount < 1)
        DrawPart(painter, box);
    else if (!_Sprite) // an Image has a plain colour then
        painter.DrawBox(Owner()->ToWorld(), box, _Color);
    else if (_DrawMode == DrawMode::Sliced || _DrawMode == DrawMode::Tiled)
        DrawPieces(painter, box);
    else
        DrawSprite(painter, *_Sprite, Owner()->ToWorld(), box, _Color);
}

// ---- Sliced and tiled ----

// A part of one side, measured on the object and on the sprite. On the sprite, the side goes from 0 to 1.
struct Stretch {
    float from, to, spriteFrom, spriteTo;
};

// Cuts one side into low border, middle and high border. A sprite side of 10 with borders of 2,
// drawn from 0 to 20, gives 0 to 2, 2 to 18 and 18 to 20. If tiled, the middle of 6 is repeated as
// 2 to 8, 8 to 14 and 14 to 18, where the last tile shows only 4 of its 6. From 1000 tiles on, the
// middle is stretched instead.
static void Divide(std::vector<Stretch>& parts, float from, float to, float own, float low, float high, bool tiled) {
    // Everything below is measured from 0 to the length, and "unit" brings back the direction of a
    // flipped side.
    float length = std::abs(to - from), unit = to < from ? -1 : 1;
    // Borders that don't fit shrink together: two borders of 2 on a length of 2 become 1 each, and
    // no middle is left.
    float squeeze = low + high > length ? length / (low + high) : 1;
    float begin = low * squeeze, end = length - high * squeeze, middle = own - low - high;
    parts.clear();
    auto add = [&](float a, float b, float spriteA, float spriteB) {
        // Leaves out parts without length, such as borders of 0.
        if (b > a)
            parts.push_back({from + a * unit, from + b * unit, spriteA / own, spriteB / own});
    };
    add(0, begin, 0, low);
    // Limits the number of tiles. If they are too small to be seen separately, fewer are drawn.
    if (int tiles = tiled && middle > 0 ? static_cast<int>(std::min(std::ceil((end - begin) / middle), 1000.0f)) : 0;
        tiles > 0 && tiles < 1000)
        for (int i = 0; i < tiles; i++) {
            float a = begin + middle * float(i), b = std::min(begin + middle * float(i + 1), end);
            add(a, b, low, std::min(low + b - a, own - high)); // so that rounding errors don't lead out of the picture
        }
    else
        add(begin, end, low, own - high);
    add(end, length, own - high, own);
}

void SpriteRenderer::DrawPieces(Painter& painter, const Box& box) const {
    const Matrix& toWorld = Owner()->ToWorld();
    // Changes how large borders and tiles are on the object. The fractions on the sprite stay the
    // same, because its own size is multiplied too.
    float unit = SpriteUnit();
    Vec2 own = _Sprite->Size() * unit, low = _Sprite->LowBorder() * unit, high = _Sprite->HighBorder() * unit;
    bool tiled = _DrawMode == DrawMode::Tiled;
    static std::vector<Stretch> columns, rows; // static, so that drawing needs no new memory
    // Divide empties the lists first, since they still hold the parts of the sprite drawn before.
    Divide(columns, box.min.x, box.max.x, own.x, low.x, high.x, tiled);
    Divide(rows, box.min.y, box.max.y, own.y, low.y, high.y, tiled);
    for (const Stretch& y : rows)
        for (const Stretch& x : columns) {
            auto corner = [&](float atX, float atY, float spriteX, float spriteY) {
                return Vertex{toWorld.Point({atX, atY}), InTexture(*_Sprite, {spriteX, spriteY}), _Color};
            };
            painter.DrawQuad(_Sprite->InTexture(),
                             {corner(x.from, y.from, x.spriteFrom, y.spriteFrom), corner(x.to, y.from, x.spriteTo, y.spriteFrom),
                              corner(x.to, y.to, x.spriteTo, y.spriteTo), corner(x.from, y.to, x.spriteFrom, y.spriteTo)});
        }
}

// ---- Filled ----

void SpriteRenderer::DrawPart(Painter& painter, const Box& box) const {
    float amount = std::max(_FillAmount, 0.0f);
    std::vector<Vec2> shape; // in fractions of the box
    if (_FillMethod == FillMethod::Radial) {
        // The shape goes from the centre to the top, and then from corner to corner.
        shape = {{0.5f, 0.5f}, {0.5f, 1}};
        // Adds the point on the edge of the box at this part of a full turn, clockwise from the
        // top. The longer side of the direction is stretched to 0.5, so 0.125 leads to the corner
        // 1, 1 and 0.25 to 1, 0.5.
        auto add = [&](float turn) {
            Vec2 way = Direction(90 - turn * 360);
            shape.push_back(Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y))));
        };
        // Passes the corners before the end: an amount of 0.5 adds those at 0.125 and 0.375, and
        // then ends at 0.5, 0.
        for (float corner = 0.125f; corner < amount; corner += 0.25f)
            add(corner);
        add(amount);
    } else {
        shape = {{0, 0}, {amount, 0}, {amount, 1}, {0, 1}};
    }
    const Matrix& toWorld = Owner()->ToWorld();
    std::vector<Vertex> vertices;
    std::vector<int> triangles;
    for (Vec2 point : shape) {
        // Mirrored before x and y are swapped, so that a vertical fill starts from the top when it
        // goes backwards. A radial one then turns the other way.
        if (_FillBackwards)
            point.x = 1 - point.x;
        if (_FillMethod == FillMethod::Vertical)
            std::swap(point.x, point.y);
        vertices.push_back({toWorld.Point(In(box, point)), _Sprite ? InTexture(*_Sprite, point) : Vec2{}, _Color});
    }
    // All triangles start from the first point. In a radial shape this is the centre, so the fan
    // also fits if more than half is filled.
    for (int i = 2; i < static_cast<int>(shape.size()); i++)
        triangles.insert(triangles.end(), {0, i - 1, i});
    painter.Draw(_Sprite ? _Sprite->InTexture() : nullptr, vertices, triangles);
}

// ---- Masks ----

Box SpriteMask::WorldBounds() const { return _Sprite ? Owner()->ToWorld().BoxAround(_Sprite->Bounds()) : cNowhere; }

// Transparent pixels or a tilt would leave gaps in the bounds. A quarter turn also gives false,
// though the shape would still fill them.
bool SpriteMask::IsUprightBox() const {
    const Matrix& toWorld = Owner()->ToWorld();
    return _Sprite && _Sprite->InTexture()->isOpaque && toWorld.x.y == 0 && toWorld.y.x == 0;
}

void SpriteMask::Draw(Painter& painter) const {
    if (_Sprite)
        DrawSprite(painter, *_Sprite, Owner()->ToWorld(), _Sprite->Bounds(), {});
}

} // namespace Engine
