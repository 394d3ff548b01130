#pragma once
// A door with pieces that turn, and a lantern whose light shows how they belong. Tapping the lantern flips it: its light and the
// pattern are gone, and only then can the pieces be turned. Solved when all stand at angle 0.
// "KH2_CH8_SC2_PZ6_Healer_Door_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle {

class HealerDoorScript;

class PieceScript : public Piece<HealerDoorScript>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(PieceSound);
    int FIELD(InitialRotateValue, 0); // degrees, after a reset: a multiple of 60

    bool IsRight() const;

private:
    void OnPointerDown(PointerEvent&) override;
};

class LanternScript : public Piece<HealerDoorScript>, public PointerClickHandler {
public:
    Ref<SoundClip> FIELD(LanternSound);

private:
    void OnPointerClick(PointerEvent&) override;
};

class HealerDoorScript : public Puzzle {
public:
    std::string FIELD(PuzzleID, "KH2_CH8_SC2_PZ6_Healer_Door_Puzzle");
    std::vector<Ref<PieceScript>> REQUIRED(Pieces);
    Ref<SpriteRenderer> REQUIRED(Lantern1); // the side that shines; its first two children go with its picture
    Ref<Object> REQUIRED(Lantern2);         // the dark side
    Ref<Object> FIELD(pattern);

    HealerDoorScript() : Puzzle({.completion = cButtonsBackLast}) {}
    std::string pId() const override { return PuzzleID; }

    void CheckSolution();
    Routine Flip(Ref<Object> tapped);
    bool IsLanternTurned() const { return mLanternSide == 1; }

private:
    void LayOut() override { mLanternSide = 0; }
    void ShowReset() override;
    void ShowSolved() override;

    void ShowSide(int side);

    int mLanternSide = 0; // 1: it shows its dark side
};

} // namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle
