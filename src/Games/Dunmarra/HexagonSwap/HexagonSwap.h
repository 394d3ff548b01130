#pragma once
// A picture cut into hexagons that lie in the wrong places. The player taps two, and they change places. When each is home, they
// fade and the whole picture shows.
// "DQ_CH2_SC3_PZ5_Vision_Puzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::dq::VisionPuzzleSwap {

class VisionPieceData : public DataAsset {
public:
    struct PieceInfo {
        Vec2 FIELD(initPosn); // its slot at the start
        int FIELD(solnIndex); // the slot where it belongs
        Ref<Sprite> FIELD(pieceSprite);
    };
    std::vector<PieceInfo> FIELD(pieceData);
};

class HexPiece : public SwapPiece {
public:
    Ref<Object> REQUIRED(pieceSelect);
    Ref<SpriteRenderer> REQUIRED(hexPieceRender);

    void ShowChosen(Choice choice) override;
};

class VisionPuzzleSwapManager : public Puzzle {
public:
    Ref<HexPiece> REQUIRED(hexPieceTemplate);
    Ref<VisionPieceData> REQUIRED(pieceDict);
    Ref<Object> FIELD(picOverlay); // the whole picture
    Ref<SoundClip> FIELD(pickSound);
    Ref<SoundClip> FIELD(swapSound);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the pieces

    VisionPuzzleSwapManager();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { mPieces.PutHome(); }
    void Solved() override;

    Swaps mPieces;
};

} // namespace com::quarrow::dq::VisionPuzzleSwap
