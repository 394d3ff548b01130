/*
 * Registers the shared JigsawTile as this puzzle's PaintingJigsawItem, and the manager.
 */
#include "ItalyPainting.h"

namespace com::quarrow::ozc::paintingJigsawPuzzle {

COMPONENT_AS(PaintingJigsawItem, JigsawTile)
COMPONENT(PaintingJigsawPuzzlManager, OnResetPuzzle, OnSkipPuzzle)

} // namespace com::quarrow::ozc::paintingJigsawPuzzle
