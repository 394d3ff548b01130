#include "TownsvillePipes.h"

namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle {

COMPONENT(PipeTile, FadeInSolvedTile, FadeOutTile)
COMPONENT(PipeManager, ShowSkipState)

void PipeTile::InitializeTile(const TileDict& info) {
    mInfo = info;
    normalSpriteRender->_Sprite = Game()->defaultTileSprites[info.type];
    activeSpriteRender->_Sprite = Game()->activeTileSprites[info.type];
    normalSpriteRender->_Color.a = 1;
    activeSpriteRender->_Color.a = 0;
    Owner()->SetLocalAngle(info.defaultAngle);
}

void PipeTile::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_Rotate);
    Owner()->SetLocalAngle(Owner()->LocalAngle() + 90);
    Game()->ValidateSolution();
}

bool PipeTile::IsSolnPosn() const {
    const bool looksTheSameHalfRound = mInfo.type == 0 || mInfo.type == 2;
    return RoundToInt(Owner()->LocalAngle() - mInfo.solutionAngle) % (looksTheSameHalfRound ? 180 : 360) == 0;
}

void PipeTile::FadeInSolvedTile() {
    FadeOutTile();
    activeSpriteRender->_Color.a = 1;
}

PipeManager::PipeManager()
    : Puzzle({.id = "Townsville-Pipepuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

bool PipeManager::SetUp() {
    const Grid grid = Grid::FromCorner(gridColumns, gridRows, {gridCellSize, -gridCellSize}, _EntitiesParent->LocalPosition());
    const size_t types = std::min(defaultTileSprites.size(), activeTileSprites.size());
    if (std::ssize(tileInfo) < grid.Count() ||
        std::ranges::any_of(tileInfo, [types](const TileDict& info) { return !AreIndexes({info.type}, types); }))
        return WrongData("tileInfo needs an entry for each cell, of a type that has both sprites");
    for (Cell cell : grid.Cells())
        spawnedTiles.push_back(Spawn(pipeTileTemplate, _EntitiesParent, grid.PlaceOf(cell)));
    return true;
}

void PipeManager::LayOut() {
    ShowSkipState(false);
    ShowDucts(false);
    for (size_t index = 0; index < spawnedTiles.size(); index++)
        spawnedTiles[index]->InitializeTile(tileInfo[index]);
}

void PipeManager::ShowSkipState(bool state) {
    SetShown(_PuzzleBase, !state);
    SetShown(_SkipPuzzle, state);
}

void PipeManager::ShowDucts(bool shown) const {
    endWaterDuctTop->SetActive(shown);
    endWaterDuctBottom->SetActive(shown);
}

void PipeManager::ValidateSolution() {
    for (size_t index = 0; index < spawnedTiles.size(); index++)
        if (tileInfo[index].isReqdForSoln && !spawnedTiles[index]->IsSolnPosn())
            return;
    Completed();
    DisplaySolvedState();
}

void PipeManager::DisplaySolvedState() {
    ShowDucts(true);
    for (size_t index = 0; index < spawnedTiles.size(); index++)
        if (tileInfo[index].isReqdForSoln)
            spawnedTiles[index]->FadeInSolvedTile();
        else
            spawnedTiles[index]->FadeOutTile();
}

} // namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle
