#include "Engine/Text/Label.h"

#include "Engine/Text/Font.h"
#include "Engine/Text/GlyphAtlas.h"

#include <algorithm>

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
    const Vec2 outline = Vec2{1, 1} * (layout.size * OutlineInEms());
    return Owner()->ToWorld().BoxAround({box.min - outline, box.max + outline});
}

// The width is limited, because the time and the memory for a letter grow with its square.
float Label::OutlineInEms() const { return _OutlineWidth > 0 ? std::min(_OutlineWidth / 10, 0.5f) : 0; }

// While its board grows or shrinks, this is the size on the open board, so that the same pictures of letters can be used.
float Label::LetterPixels(const Painter& painter) const {
    static constexpr float cClosed = 0.1f, cOvershoot = 1.25f; // scales of a board
    static constexpr float cLargest = 400; // a larger text isn't meant to be seen at scale 1, for example on a canvas
    const float pixels = Layout().size * Owner()->ToWorld().y.Length() * painter.PixelsPerUnit();
    Ref<Object> board = Owner()->Board();
    const float scale = board ? std::abs(board->Scale().y) : 1, whole = Ratio(pixels, scale);
    const bool isOnItsWay = std::exchange(mBoardScale, scale) != scale || scale < cClosed;
    return isOnItsWay && scale < cOvershoot && whole < cLargest ? whole : pixels;
}

void Label::Draw(Painter& painter) const {
    const float pixels = LetterPixels(painter);
    if (pixels == 0)
        return;
    if (OutlineInEms() > 0)
        DrawGlyphs(painter, pixels, OutlineInEms());
    DrawGlyphs(painter, pixels, 0);
}

void Label::DrawGlyphs(Painter& painter, float pixels, float outline) const {
    const TextLayout& layout = Layout();
    const Matrix& toWorld = Owner()->ToWorld();
    GlyphAtlas& atlas = GlyphAtlas::Current();
    for (const Glyph& glyph : layout.glyphs) {
        if (!glyph.isVisible || (_VisibleCharacters >= 0 && glyph.character >= _VisibleCharacters))
            continue;
        Color color = outline > 0 ? _OutlineColor : glyph.color.value_or(_Color.WithAlpha(1));
        color.a *= _Color.a;
        const auto& [texture, from, to] = atlas.Find(*glyph.font, glyph.id, pixels, outline);
        const auto& [bottomLeft, topLeft, topRight, bottomRight] = glyph.corners;
        // The picture is a little larger than the letter. Code may have moved the letter's corners.
        auto corner = [&](float x, float y, float textureX, float textureY) {
            Vec2 place = Lerp(Lerp(bottomLeft, bottomRight, x), Lerp(topLeft, topRight, x), y);
            return Vertex{toWorld.Point(place), {textureX, textureY}, color};
        };
        painter.DrawQuad(
            texture, {corner(to.min.x, to.min.y, from.min.x, from.max.y), corner(to.min.x, to.max.y, from.min.x, from.min.y),
                      corner(to.max.x, to.max.y, from.max.x, from.min.y), corner(to.max.x, to.min.y, from.max.x, from.max.y)});
    }
}

void SetText(Ref<Label> label, std::string text) {
    if (label)
        label->_Text = std::move(text);
}

void SetText(Ref<Label> label, int number) { SetText(label, std::to_string(number)); }

} // namespace Engine
