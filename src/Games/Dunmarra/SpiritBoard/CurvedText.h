#pragma once
#include "SpiritBoard.h"

namespace com::Quarrow::DQ::OuijaBoardPuzzle {

inline const Curve<float> cTwoHumps = {{0, 0}, {0.25f, 2}, {0.5f, 0}, {0.75f, 2}, {1, 0}};

// A row of pictures along a wavy line. Each symbol begins with them in another order, and they glide there. A hidden text has a
// letter for each of them, an a for the first and a z for the twenty-sixth; where its letters stand, the pictures do.
class SpriteText : public StateListener<PuzzleState> {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(m_RandomLetters); // their parent is the text, or lies in the same place
    Ref<Label> REQUIRED(m_TextComponent);
    float FIELD(CurveScale, 2);
    Curve<float> FIELD(VertexCurve, cTwoHumps); // the curve over the width of the text
    float FIELD(m_MoveDuration, 0.6f);          // seconds
    Ref<SoundClip> FIELD(m_ShuffleSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShuffleText(bool animate);
};

// A text that is bent once, as it is created.
class WarpText : public Component {
public:
    float FIELD(CurveScale, 2);
    Curve<float> FIELD(VertexCurve, cTwoHumps);

private:
    void Created() override;
};

} // namespace com::Quarrow::DQ::OuijaBoardPuzzle
