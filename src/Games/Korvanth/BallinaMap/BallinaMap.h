#pragma once
// A map in twelve pieces, of which the first and the last are fixed. The player taps two, and they glide into each other's
// places. Solved as the last two set out. A close puts all back to the start. While two are on their way, it doesn't, but the
// next opening does. "Ballina-Mappuzzle"
#include "Games/Mechanics/ApproachPlace.h"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/Swaps.h"

namespace quarrow::puzzles::BalinaMapPuzzles {

class Maphandler;

class MapPiece : public Piece<Maphandler, SwapPiece> {
public:
    Ref<SpriteRenderer> FIELD(spriteRender); // if none is set, its own
    float FIELD(lerpSpeed, 7.5f);

    void InitializePiece(Ref<Sprite> sprite);
    void ShowChosen(Choice choice) override;
    // The first and the last are fixed. On a larger grid, number 11 may have to be moved.
    bool CanBePicked() const override { return start != home || (home != 0 && home != 11); }
    Routine GlideTo(Vec2 point, float) override { return ApproachPlace(Owner(), point, lerpSpeed, 0.01f); }

private:
    Ref<SpriteRenderer> Picture() const override { return spriteRender ? spriteRender : Piece::Picture(); }
};

class MapManager;

class Maphandler : public Puzzle {
public:
    Ref<Object> FIELD(_ScalableParent); // made smaller on a screen of 4:3
    Ref<MapManager> REQUIRED(mapManager);

    Maphandler() : Puzzle({.id = "Ballina-Mappuzzle", .resetsWhileBusy = false, .afreshEachOpening = true}) {}

    void Oncompletepuzzle() { Completed(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { CheckIfNeedToScale(); }
    void ShowSolved() override;
    void Closed() override;

    void CheckIfNeedToScale();
};

// The parent of the pieces. Their top left corner is at its own local position within it, so this position counts twice.
class MapManager : public Piece<Maphandler> {
public:
    Ref<MapPiece> REQUIRED(mapPiecePrefab);
    std::vector<Ref<Sprite>> FIELD(mapPieceSprites); // by the place where the piece starts, row by row
    std::vector<int> FIELD(solutionIndexes);         // where the pieces belong, by the place where they start
    Ref<SoundClip> FIELD(swapsound);
    int FIELD(rowCount, 3);
    int FIELD(columnCount, 4);
    float FIELD(pieceWidth, 2.93f);
    float FIELD(pieceHeight, 2.6f);
    Ref<Object> FIELD(playingbg);
    Ref<Object> FIELD(correctbg); // the whole map, for the skip

    bool SetUp();
    void InitializePuzzle() { mPieces.LayOut(); }
    void SkipPuzzleAnswer() { ShowSolvedPicture(playingbg, correctbg, true); }
    void ResetPuzzle() { Game()->ResetGame(); }

private:
    Swaps mPieces;
};

} // namespace quarrow::puzzles::BalinaMapPuzzles
