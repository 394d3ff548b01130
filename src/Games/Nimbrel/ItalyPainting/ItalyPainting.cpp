/*
 * Chooses the puzzle's id, tile count and tick rule by the selected game, and leaves the swapping
 * to the shared jigsaw. A visible tick is also the lock, since CanBePicked reads it.
 */
#include "ItalyPainting.h"

#include "App/MainApp/MainApp.h"

namespace com::quarrow::nimbrel::paintingJigsawPuzzle {

COMPONENT(PaintingJigsawItem, SetTickMarkState)
COMPONENT(PaintingJigsawPuzzlManager, OnResetPuzzle, OnSkipPuzzle)

static bool IsIn(GameMode game) { return MainApp::Instance() && MainApp::Instance()->SelectedGameMode == game; }

void PaintingJigsawItem::Created() {
    if (!tickMarkGO)
        tickMarkGO = Owner()->Child(0);
    // A tick left on in the scene would lock the tile from the start.
    SetTickMarkState(false);
}

void PaintingJigsawItem::SetTickMarkState(bool on) { SetShown(tickMarkGO, on); }

// This is called after a swap. A tile that starts on its own place stays free.
void PaintingJigsawItem::Put(Vec2 point) {
    // The base has to run first, so that IsRight judges the new place.
    JigsawTile::Put(point);
    SetTickMarkState(Game()->TicksTiles() && IsRight());
}

std::string PaintingJigsawPuzzlManager::pId() const {
    if (IsIn(GameMode::NW))
        return "Italy-PaintingJigsawPuzzle_NW";
    if (IsIn(GameMode::OZ))
        return "Italy-PaintingJigsawPuzzle";
    if (IsIn(GameMode::BX))
        return "Italy-PaintingPuzzle";
    // Without a MainApp no game matches, so the id is empty then too.
    LogWarning("PaintingJigsawPuzzlManager pId not fouund");
    return "";
}

bool PaintingJigsawPuzzlManager::TicksTiles() const { return IsIn(GameMode::BX); }

bool PaintingJigsawPuzzlManager::SetUp() { return SetUpTiles(jigsawItem, TicksTiles() ? 40 : 24, {.tapSound = tapBlockSound}); }

} // namespace com::quarrow::nimbrel::paintingJigsawPuzzle
