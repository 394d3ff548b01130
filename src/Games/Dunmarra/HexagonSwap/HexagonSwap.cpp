/*
 * Builds the hexagons from a data asset and leaves picking and swapping to mPieces. SetUp spawns
 * the pieces once; LayOut hides the whole picture and lays the same pieces out again.
 */
#include "HexagonSwap.h"

namespace com::quarrow::dq::VisionPuzzleSwap {

DATA_ASSET(VisionPieceData)
COMPONENT(HexPiece)
COMPONENT(VisionPuzzleSwapManager)

void HexPiece::ShowChosen(Choice choice) {
    pieceSelect->SetActive(choice != Choice::None);
    // A chosen piece is drawn one step higher, so that its unchosen neighbours don't cover it.
    hexPieceRender->_Order = choice == Choice::None ? 3 : 4;
}

VisionPuzzleSwapManager::VisionPuzzleSwapManager()
    : Puzzle({.id = "DQ_CH2_SC3_PZ5_Vision_Puzzle", .completion = cButtonsBackLast}) {}

bool VisionPuzzleSwapManager::SetUp() {
    // An entry's index is its first slot: the third entry starts in slot 2, and solnIndex counts
    // the same way.
    for (int slot = 0; const VisionPieceData::PieceInfo& info : pieceDict->pieceData) {
        Ref<HexPiece> piece = Spawn(hexPieceTemplate, puzzleTransform, info.initPosn);
        piece->hexPieceRender->_Sprite = info.pieceSprite;
        piece->ShowChosen(HexPiece::Choice::None);
        mPieces.Add(piece, slot++, info.solnIndex);
    }
    return mPieces.SetUp(this, {.picking = {.firstSound = pickSound, .secondSound = pickSound},
                                .waitBefore = 0.5f,
                                .waitAfter = 0.2f,
                                .hides = Buttons::Close,
                                .glideSound = swapSound});
}

void VisionPuzzleSwapManager::LayOut() {
    SetShown(picOverlay, false);
    mPieces.LayOut();
}

void VisionPuzzleSwapManager::Solved() {
    SetShown(picOverlay, true);
    for (const Ref<SwapPiece>& piece : mPieces.Pieces())
        Play(FadeTo(piece.As<HexPiece>()->hexPieceRender, 0, 0.5f));
}

} // namespace com::quarrow::dq::VisionPuzzleSwap
