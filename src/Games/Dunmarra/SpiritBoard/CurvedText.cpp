/*
 * Letters of a laid out text are lifted onto a curve and turned to follow it. WarpText keeps the
 * bent text itself, while SpriteText only uses the resulting places to arrange its pictures.
 * Bending changes the layout in place, so it has to start from a straight one.
 */
#include "CurvedText.h"

namespace com::Quarrow::DQ::OuijaBoardPuzzle {

using enum PuzzleState;

COMPONENT(SpriteText)
COMPONENT(WarpText)

namespace {

struct Place {
    Vec2 middle, tangent; // the middle of a letter, and the direction of the line there
};

// Bends a text that is laid out in one line, and tells where each letter stands now.
std::vector<Place> Bend(TextLayout& text, const Curve<float>& curve, float scale) {
    std::vector<Place> places;
    float left = text.bounds.min.x, width = text.bounds.max.x - left;
    for (Glyph& glyph : text.glyphs) {
        if (!glyph.isVisible)
            continue;
        // The letter turns about the middle of its baseline, so that this point stays on the
        // curve.
        Vec2 foot = {(glyph.corners[0].x + glyph.corners[2].x) / 2, text.lines[glyph.line].baseline};
        Vec2 middle = (glyph.corners[0] + glyph.corners[2]) / 2;
        float at = (foot.x - left) / width, step = 0.0001f;
        float height = ValueAt(curve, at) * scale;
        // The slope is measured over a tiny step of the width. Where the scaled curve climbs 4
        // over a text 2 wide, the tangent's slope is 2.
        Vec2 tangent = {step * width, ValueAt(curve, at + step) * scale - height};
        for (Vec2& corner : glyph.corners)
            corner = foot + Vec2(0, height) + (corner - foot).Turned(tangent.Angle());
        places.push_back({middle + Vec2(0, height), tangent});
    }
    return places;
}

} // namespace

void SpriteText::OnPuzzleStateChanged(PuzzleState state) {
    // At INIT the pictures are placed at once and silently; the other two states let them glide.
    if (state == INIT || state == RESET || state == LEVEL_RESET)
        ShuffleText(state != INIT);
}

void SpriteText::ShuffleText(bool animate) {
    const std::vector<int> order = ShuffledNumbers(m_RandomLetters.size());
    m_TextComponent->_Text.clear();
    // An order of 2, 0, 1 writes "cab", so the third picture goes to the first place.
    for (int letter : order)
        m_TextComponent->_Text += static_cast<char>('a' + letter);
    // Without a new layout, the places would still be those of the previous text, already bent.
    m_TextComponent->LayOutAgain();
    std::vector<Place> places = Bend(m_TextComponent->Layout(), VertexCurve, CurveScale);
    for (size_t i = 0; i < places.size(); i++) {
        Ref<Object> letter = m_RandomLetters[order[i]]->Owner();
        letter->TurnRightTowards(places[i].tangent);
        Play(LocalMoveTo(letter, places[i].middle, animate ? m_MoveDuration : 0));
    }
    if (animate)
        Puzzle::PlaySound(m_ShuffleSound);
}

void WarpText::Created() { Bend(Get<Label>()->Layout(), VertexCurve, CurveScale); }

} // namespace com::Quarrow::DQ::OuijaBoardPuzzle
