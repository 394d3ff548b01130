#include "ItalyPainting.h"

namespace com::quarrow::ozc::paintingJigsawPuzzle {

COMPONENT(PaintingJigsawItem)
COMPONENT(PaintingJigsawPuzzlManager, OnResetPuzzle, OnSkipPuzzle)

} // namespace com::quarrow::ozc::paintingJigsawPuzzle
