/*
 * Registers the jigsaw's pieces and its manager as components.
 */
#include "ChinaGiftBox.h"

namespace quarrow::OZC::GiftBoxJigsawPuzzle {

COMPONENT(BlockItem)
COMPONENT(GiftBoxJigsawPuzzleManager, OnResetPuzzle, OnSkipPuzzle)

} // namespace quarrow::OZC::GiftBoxJigsawPuzzle
