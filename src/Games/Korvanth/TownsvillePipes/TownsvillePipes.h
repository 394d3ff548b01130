#pragma once
// A grid of pipes. A tap turns one by a quarter. Solved when all those on the one possible way of the water stand right: the
// others fade, and the water runs.
// "Townsville-Pipepuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/SolvedPicture.h"

// Content names these classes with the namespace of the forest door's puzzle, so they have to stay in it.
namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle {

class PipeManager;

struct TileDict {
    int FIELD(type, 0); // its place in both lists of sprites. 0 and 2 look the same after half a turn
    float FIELD(defaultAngle, 0);
    bool FIELD(isReqdForSoln, false); // the water passes it
    float FIELD(solutionAngle, 0);
};

class PipeTile : public Piece<PipeManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(normalSpriteRender); // dry
    Ref<SpriteRenderer> FIELD(activeSpriteRender);    // the pipe with water, drawn over the dry one

    void InitializeTile(const TileDict& info);
    bool IsSolnPosn() const;
    void FadeInSolvedTile();
    void FadeOutTile() { Play(FadeTo(normalSpriteRender, 0, 1)); }

private:
    void OnPointerClick(PointerEvent&) override;

    TileDict mInfo;
};

class PipeManager : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_SkipPuzzle); // the solved picture
    Ref<Object> REQUIRED(_EntitiesParent);
    Ref<PipeTile> REQUIRED(pipeTileTemplate);
    Ref<Object> FIELD(endWaterDuctTop);
    Ref<Object> FIELD(endWaterDuctBottom);
    std::vector<Ref<Sprite>> FIELD(defaultTileSprites);
    std::vector<Ref<Sprite>> FIELD(activeTileSprites);
    std::vector<TileDict> FIELD(tileInfo); // row by row
    int FIELD(gridRows, 5);
    int FIELD(gridColumns, 6);
    float FIELD(gridCellSize, 1.94f);
    Ref<SoundClip> FIELD(_Rotate);

    PipeManager();

    void ShowSkipState(bool state) { ShowSolvedPicture(_PuzzleBase, _SkipPuzzle, state); }
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override { ShowSkipState(false); }
    void ShowSolved() override { ShowSkipState(true); }

    void DisplaySolvedState();

    std::vector<Ref<PipeTile>> mTiles;
};

} // namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle
