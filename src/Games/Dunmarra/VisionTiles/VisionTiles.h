#pragma once
// A picture cut into hexagons, each turned by chance. A tap turns one clockwise by 60 degrees. When all stand right, the tiles
// vanish, and it is solved.
// "DQ_CH1_SC2_PZ5_Vision_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ5_Vision_puzzle {

class PuzzleManager;

class VisionPuzzleAsset : public DataAsset {
public:
    std::vector<Vec2> FIELD(_ImageLocalPosition); // by tile
    std::vector<Ref<Sprite>> FIELD(_ImageNormal);
    std::array<float, 3> FIELD(_ImageFinalRotation); // degrees; the third is their turn, a multiple of 60
    Vec2 FIELD(_ImageNormalScale, {1, 1});
    Vec2 FIELD(_ImageZoomedInScale, {1, 1}); // its scale while it turns
    float FIELD(_ScaleTime);                 // seconds
    float FIELD(_RotationTime);

    int FinalStep() const { return RoundToInt(_ImageFinalRotation[2] / 60); }
};

class Block : public Piece<PuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> REQUIRED(mNormalImage);
    Ref<Object> REQUIRED(M_SelectedObject); // shown while it turns

    int Step() const { return mTurn.at; }
    void ForceSet(int step);

    int RandomAngle = 0; // its step at the start, drawn once

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    Routine ChangeRotation();

    Notches mTurn{6};
};

class PuzzleManager : public Puzzle {
public:
    Ref<VisionPuzzleAsset> REQUIRED(mPuzzleData);
    Ref<Block> REQUIRED(mTemplateScript);
    Ref<Object> REQUIRED(mTemplateParent);
    Ref<SoundClip> FIELD(mTapSound);
    Ref<SoundClip> FIELD(mRotateSound);

    PuzzleManager() : Puzzle({.id = "DQ_CH1_SC2_PZ5_Vision_Puzzle", .pausesUnder = cAnyCover}) {}

    void CheckforCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override { mTemplateParent->SetActive(false); }

    std::vector<Ref<Block>> mBlocks;
};

} // namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ5_Vision_puzzle
