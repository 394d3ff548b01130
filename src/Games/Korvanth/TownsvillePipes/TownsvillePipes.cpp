/*
 * Builds a grid of pipe tiles from tileInfo and checks the angles after each tap. SetUp spawns the
 * tiles, a tap turns one and calls ValidateSolution, and once the required tiles stand right the
 * solved look is shown. Tiles and their data are matched by index throughout.
 */
#include "TownsvillePipes.h"

namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle {

COMPONENT(PipeTile, FadeInSolvedTile, FadeOutTile)
COMPONENT(PipeManager, ShowSkipState)

void PipeTile::InitializeTile(const TileDict& info) {
    mInfo = info;
    normalSpriteRender->_Sprite = EntryOf(Game()->defaultTileSprites, info.type);
    SetPicture(activeSpriteRender, EntryOf(Game()->activeTileSprites, info.type));
    Owner()->SetLocalAngle(info.defaultAngle);
}

void PipeTile::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_Rotate);
    // The angle is set at once and not played as a motion, so the check below already sees the new
    // one.
    Owner()->SetLocalAngle(Owner()->LocalAngle() + 90);
    Game()->ValidateSolution();
}

// Works on the difference of the angles, so full extra turns don't matter. With a solution of 90
// and a tile at 270 the difference is 180: right for types 0 and 2, wrong for the others.
bool PipeTile::IsSolnPosn() const {
    const bool looksTheSameHalfRound = mInfo.type == 0 || mInfo.type == 2;
    return RoundToInt(Owner()->LocalAngle() - mInfo.solutionAngle) % (looksTheSameHalfRound ? 180 : 360) == 0;
}

void PipeTile::FadeInSolvedTile() {
    FadeOutTile();
    SetAlpha(activeSpriteRender, 1);
}

PipeManager::PipeManager()
    : Puzzle({.id = "Townsville-Pipepuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

bool PipeManager::SetUp() {
    // The negative height makes the rows run downwards from the parent's position.
    const Grid grid = Grid::FromCorner(gridColumns, gridRows, {gridCellSize, -gridCellSize}, _EntitiesParent->LocalPosition());
    if (std::ssize(tileInfo) < grid.Count())
        return WrongData("tileInfo needs an entry for each cell");
    // ValidateSolution reads mTiles and tileInfo with one index, so the tiles have to be added in
    // the order of IndexOf.
    for (Cell cell : grid.Cells())
        mTiles.emplace_back(Spawn(pipeTileTemplate, _EntitiesParent, grid.PlaceOf(cell)))
            ->InitializeTile(tileInfo[grid.IndexOf(cell)]);
    return true;
}

void PipeManager::ValidateSolution() {
    for (size_t index = 0; index < mTiles.size(); index++)
        if (tileInfo[index].isReqdForSoln && !mTiles[index]->IsSolnPosn())
            return;
    Completed();
    DisplaySolvedState();
}

void PipeManager::DisplaySolvedState() {
    ShowAll({endWaterDuctTop, endWaterDuctBottom}, true);
    for (size_t index = 0; index < mTiles.size(); index++)
        if (tileInfo[index].isReqdForSoln)
            mTiles[index]->FadeInSolvedTile();
        else
            mTiles[index]->FadeOutTile();
}

} // namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle
