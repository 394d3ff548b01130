/*
 * Registers the collection's cupboard types, names the door's ids and announcements, and finds the
 * picture for a tile.
 */
#include "ComorosCupboard.h"

namespace com::quarrow::nimbrel::comoroscupboardpuzzle {

DATA_ASSET(ComorosPuzzleDatabase)
COMPONENT_AS(ComorosTileItem, ozc::comoroscupboardpuzzle::ComorosTileItem)
COMPONENT_AS(ComorosPlayerManager, ozc::comoroscupboardpuzzle::ComorosPlayerManager)
COMPONENT(ComorosPuzzleManager, PuzzleReset)

ComorosPuzzleManager::ComorosPuzzleManager()
    : CupboardDoor({.id = "Comoros-CupboardPuzzle",
                    .nimbrelId = "Comoros-CupboardPuzzle_NW",
                    .completion = {Announce::HudOff, Announce::Completed}}) {}

// The number of the type is the index in the list, so the order of the sprites must match
// TileType. Without a SpriteList on the board there is no picture.
Ref<Sprite> ComorosPuzzleManager::PictureOf(ozc::comoroscupboardpuzzle::TileType type) const {
    Ref<Puzzles::Common::SpriteList> pictures = FindOnBoard<Puzzles::Common::SpriteList>(*Owner());
    return pictures ? EntryOf(pictures->sprites(), static_cast<int>(type)) : nullptr;
}

} // namespace com::quarrow::nimbrel::comoroscupboardpuzzle
