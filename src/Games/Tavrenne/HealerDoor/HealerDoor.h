#pragma once
// A door with pieces that turn, and a lantern whose light shows how they belong. Tapping the lantern flips it: its light and the
// pattern are gone, and only then can the pieces be turned. Solved when all stand at angle 0.
// "KH2_CH8_SC2_PZ6_Healer_Door_Puzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle {

class HealerDoorScript;

class PieceScript : public Piece<HealerDoorScript, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(PieceSound);
    int FIELD(InitialRotateValue, 0); // degrees, a multiple of 60

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
};

class LanternScript : public Piece<HealerDoorScript>, public PointerClickHandler {
public:
    Ref<SoundClip> FIELD(LanternSound);

private:
    void OnPointerClick(PointerEvent&) override;
};

class HealerDoorScript : public SteppingPuzzle {
public:
    std::vector<Ref<PieceScript>> REQUIRED(Pieces);
    Ref<SpriteRenderer> REQUIRED(Lantern1); // the side that shines; its first two children go with its picture
    Ref<Object> REQUIRED(Lantern2);         // the dark side
    Ref<Object> REQUIRED(pattern);

    HealerDoorScript() : SteppingPuzzle({.id = "KH2_CH8_SC2_PZ6_Healer_Door_Puzzle", .completion = cButtonsBackLast}) {}

    Routine Flip(Ref<Object> tapped);
    bool IsLanternTurned() const { return LanternPos == 1; }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void ShowSide(int side);
    void EndFlip(int side);

    int LanternPos = 0; // 1: it shows its dark side
};

} // namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle
