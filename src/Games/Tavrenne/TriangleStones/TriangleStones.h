#pragma once
// Triangular stones lie on a wall, and each button has a ring of slots. A tap moves every stone of that ring on by one slot, and
// the last one back to the first, by way of the middle. Solved when each slot has its own stone. The id is the board's.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::KH2_CH8_SC3_PZ9_Triangle_Wall_Puzzle {

class TrianglePuzzleManager;

class PieceData : public DataAsset { // by slot
public:
    std::vector<int> FIELD(PieceId);            // the stone that starts in the slot
    std::vector<int> FIELD(Final_State_PiceId); // the stone that belongs in the slot
};

class Triangle : public Component {
public:
    int FIELD(_PieceId, 0);
};

class Slots : public Component {
public:
    void Put(Ref<Triangle> stone);

    Ref<Triangle> _CurrentTriangle, _InitialTriangle, _FinalTriangle;
};

class SwapTriangle : public Piece<TrianglePuzzleManager>,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public PointerClickHandler {
public:
    std::vector<Ref<Slots>> REQUIRED(_Slots); // its ring
    Ref<Sprite> FIELD(m_InitialSprite);
    Ref<Sprite> FIELD(m_TapSprite); // its picture while it is pressed

    void ShowPressed(bool pressed);
    void SwapTriangles();

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override { ShowPressed(false); }
    void OnPointerClick(PointerEvent&) override;
};

class TrianglePuzzleManager : public Puzzle {
public:
    std::string FIELD(m_PuzzleID);
    Ref<PieceData> REQUIRED(m_PieceData);
    std::vector<Ref<Slots>> REQUIRED(m_Slots); // the slots in the order of the data. Those beyond it stay empty
    std::vector<Ref<Triangle>> REQUIRED(m_Triangles);
    std::vector<Ref<SwapTriangle>> REQUIRED(m_SwapButtons);
    Ref<Object> FIELD(_MidPoint);      // which the last stone of a ring passes
    float FIELD(_TweenDuration, 0.8f); // seconds
    Ref<SoundClip> FIELD(_ButtonPressingAudio);
    Ref<SoundClip> FIELD(_TriangleSettleAudio);

    TrianglePuzzleManager() : Puzzle({.restAfterReset = 1, .barRestsToo = true}) {}
    std::string pId() const override { return m_PuzzleID; }

    Routine Move(Ref<SwapTriangle> button);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Ref<Triangle> StoneWith(int id) const;
    void CheckForComplete();
};

} // namespace com::quarrow::KH2_CH8_SC3_PZ9_Triangle_Wall_Puzzle
