#include "Dial.h"

namespace com::Quarrow::DQ::Match3Puzzle {

COMPONENT(ConnectingLine)
COMPONENT(Dial)

void ConnectingLine::UpdateSize(Ref<Object> dial, Ref<Object> next) {
    m_Renderer->_Color = m_Colors.at(cColors);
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
    m_LockRenderer->SetEnabled(isVine);
    if (kind.type == DialType::ROCK) {
        m_Renderer->_Sprite = m_RockSprite;
    } else if (kind.color >= cColors) {
        m_Renderer->_Sprite = m_MultiColorSprite;
        m_HighLight->_Sprite = m_Highlights.at(cColors);
    } else {
        const SpriteData& sprites = m_SpriteData.at(kind.color);
        m_Renderer->_Sprite = isVine ? sprites.Lock : sprites.Normal;
        m_HighLight->_Sprite = m_Highlights.at(kind.color);
        m_ParticleEffect->_Color = mCollectionEffectMats.at(kind.color);
    }
}

void Dial::MoveTo(Cell position) {
    GridPosition = position;
    Owner()->SetName(fmt::format("Dial_{}_{}", position.y, position.x));
}

void Dial::Highlight(bool shown) {
    m_HighLight->Owner()->SetActive(shown);
    if (shown)
        return;
    ResetLine();
    if (Kind.type == DialType::MULTI_COLOR)
        Kind.color = cNoColor;
}

bool Dial::IsConnectable(const Dial& next) const {
    return Neighbor(GridPosition, next.GridPosition) && CanFollow(Kind, next.Kind);
}

void Dial::UpdateMultiColor(int color) {
    Kind.color = color;
    if (color != cNoColor)
        m_ParticleEffect->_Color = mCollectionEffectMats.at(color);
}

void Dial::DestroyDial() {
    if (!Kind.CanBeChained())
        return;
    ResetLine();
    m_HighLight->Owner()->SetActive(false);
    m_ParticleEffect->Owner()->SetActive(true);
    Play(FadeTo(m_Renderer, 0, m_FallDuration, {.id = "DQ_CH6_SC2_PZ7_Match_3_Puzzle_Transition", .complete = [this] {
                                                    m_ParticleEffect->Owner()->SetActive(false);
                                                    Owner()->SetActive(false);
                                                }}));
}

void Dial::Fall(int rows) {
    MoveTo(GridPosition + Cell{0, rows});
    Play(LocalMoveTo(Owner(), Owner()->LocalPosition() - Vec2{0, m_TileSize * rows}, m_FallDuration));
}

void Dial::PutBack(Vec2 place) {
    Highlight(false);
    m_ParticleEffect->Owner()->SetActive(false);
    Owner()->SetLocalPosition(place);
    Owner()->SetScale(1);
    Owner()->SetActive(true);
}

} // namespace com::Quarrow::DQ::Match3Puzzle
