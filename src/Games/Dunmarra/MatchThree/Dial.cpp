/*
 * Shows one dial and the line to its successor, and keeps the dial's kind and cell in step with
 * the picture. Become picks the sprites whenever the kind changes, at Init or when a vine breaks.
 * In a chain, UpdateMultiColor lends a wildcard the chain's colour, and Highlight(false) takes it
 * back. DestroyDial ends by making the object inactive, which is how the board knows that the cell
 * is empty.
 */
#include "Dial.h"

#include <fmt/format.h>

namespace com::Quarrow::DQ::Match3Puzzle {

COMPONENT(ConnectingLine)
COMPONENT(Dial)

void ConnectingLine::UpdateSize(Ref<Object> dial, Ref<Object> next) {
    m_Renderer->_Color = m_Colors.at(cColors);
    // For neighbours one unit apart the bar is 1 long and its centre lies at 0.5; for diagonal
    // ones it is about 1.41 long.
    m_Renderer->_Size = {m_Width, Distance(dial->LocalPosition(), next->LocalPosition())};
    m_Renderer->SetEnabled(true);
    Owner()->SetPosition(Lerp(dial->Position(), next->Position(), 0.5f));
    Owner()->TurnUpTowards(next->Position() - dial->Position());
}

void Dial::Init(int code, Cell position) {
    Become(DialKind::FromCode(code));
    MoveTo(position);
    ResetLine();
}

void Dial::Become(const DialKind& kind) {
    Kind = kind;
    const bool isVine = kind.type == DialType::VINE || kind.type == DialType::MULTI_COLOR_VINE;
    SetDrawn(m_LockRenderer, isVine);
    // A rock has its code, 50, as its colour. Further down, that would give it the look of a
    // wildcard.
    if (kind.type == DialType::ROCK) {
        m_Renderer->_Sprite = m_RockSprite;
        return;
    }
    const int look = std::min(kind.color, cColors); // all wildcards have the last one
    if (m_HighLight)
        m_HighLight->_Sprite = m_Highlights.at(look);
    if (look == cColors) {
        m_Renderer->_Sprite = m_MultiColorSprite;
    } else {
        m_Renderer->_Sprite = isVine ? m_SpriteData.at(look).Lock : m_SpriteData.at(look).Normal;
        ColorSparks(look);
    }
}

void Dial::ColorSparks(int color) {
    if (m_ParticleEffect)
        m_ParticleEffect->_Color = mCollectionEffectMats.at(color);
}

void Dial::UpdateLine(Ref<Dial> next) {
    if (m_Line)
        m_Line->UpdateSize(Owner(), next->Owner());
}

void Dial::ResetLine() {
    if (m_Line)
        m_Line->ResetLine();
}

void Dial::MoveTo(Cell position) {
    GridPosition = position;
    Owner()->SetName(fmt::format("Dial_{}_{}", position.y, position.x));
}

void Dial::Highlight(bool shown) {
    SetShown(m_HighLight, shown);
    if (shown)
        return;
    // Hiding the highlight also takes the dial out of the chain's colouring: a wildcard that had
    // colour 2 goes back to 40 and can join any colour. Whoever calls this for a dial that stays
    // in the chain must colour it again.
    ResetLine();
    if (Kind.type == DialType::MULTI_COLOR)
        Kind.color = cNoColor;
}

bool Dial::IsConnectable(const Dial& next) const {
    return Neighbor(GridPosition, next.GridPosition) && CanFollow(Kind, next.Kind);
}

void Dial::UpdateMultiColor(int color) {
    Kind.color = color;
    // An open wildcard has no sparks of its own, and at(40) would throw.
    if (color != cNoColor)
        ColorSparks(color);
}

void Dial::DestroyDial() {
    if (!Kind.CanBeChained())
        return;
    ResetLine();
    SetShown(m_HighLight, false);
    SetShown(m_ParticleEffect, true);
    auto vanish = [this] {
        SetShown(m_ParticleEffect, false);
        Owner()->SetActive(false);
    };
    Play(FadeTo(m_Renderer, 0, m_FallDuration, {.id = cTransition, .complete = vanish}));
}

void Dial::Fall(int rows) {
    // The cell changes at once and the picture follows. Rows count downwards while y grows
    // upwards: a new dial that falls from row -1 to row 1 moves down by two tiles.
    MoveTo(GridPosition + Cell{0, rows});
    Play(LocalMoveTo(Owner(), Owner()->LocalPosition() - Vec2{0, m_TileSize * rows}, m_FallDuration));
}

void Dial::PutBack(Vec2 place) {
    Highlight(false);
    SetShown(m_ParticleEffect, false);
    Owner()->SetLocalPosition(place);
    Owner()->SetScale(1);
    Owner()->SetActive(true);
}

} // namespace com::Quarrow::DQ::Match3Puzzle
