#pragma once
// A framed map, cut into squares that lie in the wrong places. The player taps two, and they slide into each other's places.
// Solved as the last two set out. Each opening begins again.
// "Emerald-Framepuzzle"
#include "Games/Mechanics/ApproachPlace.h"
#include "Games/Mechanics/Swaps.h"

namespace Quarrow::Puzzles::EmeraldFramePuzzle {

class EmeraldFramePuzzleManager;

class FramePiece : public Piece<EmeraldFramePuzzleManager, SwapPiece> {
public:
    float FIELD(lerpSpeed, 7.5f);

    void ShowChosen(Choice choice) override;
    Routine GlideTo(Vec2 point, float) override { return ApproachPlace(Owner(), point, lerpSpeed, 0.001f); }
};

class EmeraldFramePuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(puzzleGrid); // the parent of the pieces, whose middle is at its own local position within it
    Ref<FramePiece> REQUIRED(mapPiecePrefab);
    std::vector<Ref<Sprite>> FIELD(mapPieceSprites); // by the place where the piece starts, row by row
    std::vector<int> FIELD(solutionIndexes);         // where the pieces belong, by the place where they start
    Ref<SoundClip> FIELD(pieceSwapSound);
    int FIELD(rowCount, 3);
    int FIELD(columnCount, 5);
    float FIELD(pieceSize, 1.8f);

    EmeraldFramePuzzleManager() : Puzzle({.id = "Emerald-Framepuzzle", .afreshEachOpening = true}) {}

    void ResetPuzzle() { ResetGame(); }

private:
    bool SetUp() override;
    void LayOut() override { mPieces.LayOut(); }
    void ShowSolved() override { mPieces.PutHome(); }

    Swaps mPieces;
};

} // namespace Quarrow::Puzzles::EmeraldFramePuzzle
