#include "Engine/Text/Label.h"

#include "Engine/Text/Font.h"
#include "Engine/Text/GlyphAtlas.h"

namespace Engine {

COMPONENT(Label)

TextLayout& Label::Layout() {
    TextStyle style{_Font,          _FontSize,    _SmallestFontSize, _Box,    _Pivot, _Align,
                    _VerticalAlign, _LineSpacing, _ParagraphSpacing, _HasTags};
    if (!mIsLaidOut || mText != _Text || mStyle != style) {
        mLayout = LayOutText(_Text, style);
        mText = _Text;
        mStyle = std::move(style);
        mIsLaidOut = true;
    }
    return mLayout;
}

int Label::LinkAt(Vec2 world) const { return Layout().LinkAt(Owner()->ToLocal(world)); }

Box Label::WorldBounds() const {
    const TextLayout& layout = Layout();
    Box box = layout.bounds;
    for (const Glyph& glyph : layout.glyphs)
        for (Vec2 corner : glyph.corners)
            box = box.Around(corner);
    const Vec2 outline = Vec2{1, 1} * (layout.size * _OutlineWidth / 10);
    return Owner()->ToWorld().BoxAround({box.min - outline, box.max + outline});
}

void Label::Draw(Painter& painter) const {
    if (_OutlineWidth > 0)
        DrawGlyphs(painter, _OutlineWidth / 10);
    DrawGlyphs(painter, 0);
}

void Label::DrawGlyphs(Painter& painter, float outline) const {
    const TextLayout& layout = Layout();
    const Matrix& toWorld = Owner()->ToWorld();
    const float pixels = layout.size * toWorld.y.Length() * painter.PixelsPerUnit();
    for (const Glyph& glyph : layout.glyphs) {
        if (!glyph.isVisible || (_VisibleCharacters >= 0 && glyph.character >= _VisibleCharacters))
            continue;
        Color color = outline > 0 ? _OutlineColor : glyph.color.value_or(_Color.WithAlpha(1));
        color.a *= _Color.a;
        const auto& [texture, from, to] = GlyphAtlas::Current().Find(*glyph.font, glyph.id, pixels, outline);
        const auto& [bottomLeft, topLeft, topRight, bottomRight] = glyph.corners;
        // The picture is a little larger than the letter, whose corners may have been moved anywhere.
        auto corner = [&](float x, float y, float textureX, float textureY) {
            Vec2 place = Lerp(Lerp(bottomLeft, bottomRight, x), Lerp(topLeft, topRight, x), y);
            return Vertex{toWorld.Point(place), {textureX, textureY}, color};
        };
        painter.DrawQuad(
            texture, {corner(to.min.x, to.min.y, from.min.x, from.max.y), corner(to.min.x, to.max.y, from.min.x, from.min.y),
                      corner(to.max.x, to.max.y, from.max.x, from.min.y), corner(to.max.x, to.min.y, from.max.x, from.max.y)});
    }
}

} // namespace Engine
