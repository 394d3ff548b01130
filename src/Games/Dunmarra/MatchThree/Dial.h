#pragma once
#include "DialRules.h"

namespace com::Quarrow::DQ::Match3Puzzle {

inline constexpr const char* cTransition = "DQ_CH6_SC2_PZ7_Match_3_Puzzle_Transition"; // the id of all fades of dials

// Leads from a dial of the chain to the next one.
class ConnectingLine : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(m_Renderer); // drawn as a bar along its y axis
    float FIELD(m_Width, 0.22f);
    std::vector<Color> FIELD(m_Colors); // the seventh is that of all lines

    void UpdateSize(Ref<Object> dial, Ref<Object> next);
    void ResetLine() { m_Renderer->SetEnabled(false); }
};

struct SpriteData {
    Ref<Sprite> FIELD(Normal);
    Ref<Sprite> FIELD(Lock); // a dial under a vine
};

class Dial : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(m_Renderer);
    std::vector<SpriteData> FIELD(m_SpriteData);     // by colour
    std::vector<Ref<Sprite>> FIELD(m_Highlights);    // by colour, and that of the wildcards
    std::vector<Color> FIELD(mCollectionEffectMats); // by colour: of its sparks
    Ref<SpriteRenderer> FIELD(m_LockRenderer);       // the vine
    Ref<Sprite> FIELD(m_RockSprite);
    Ref<Sprite> FIELD(m_MultiColorSprite);
    Ref<ConnectingLine> FIELD(m_Line);
    Ref<SpriteRenderer> FIELD(m_HighLight);
    Ref<Particles> FIELD(m_ParticleEffect);
    float FIELD(m_TileSize, 1);         // the distance from one row to the next
    float FIELD(m_FallDuration, 0.15f); // seconds of a fall, and of its vanishing

    void Init(int code, Cell position);
    void Highlight(bool shown);
    bool IsConnectable(const Dial& next) const;
    void UpdateMultiColor(int color);
    void UpdateLine(Ref<Dial> next);
    void ResetLine();
    void Break() { Become(Kind.Broken()); }
    void DestroyDial();
    void Fall(int rows);
    void PutBack(Vec2 place); // shows it as it is when nothing happens

    bool _IsSwipable = true;
    Cell GridPosition;
    DialKind Kind;
    int ColorId() const { return Kind.color; }
    SHOWN(ColorId);

private:
    void Become(const DialKind& kind);
    void ColorSparks(int color);
    void MoveTo(Cell position);
};

} // namespace com::Quarrow::DQ::Match3Puzzle
