#pragma once
// The collection's twin of Ostrevel's cupboard door. Its pictures come from the SpriteList on the board, by the number of the
// type, and a skip leaves the tiles where they are. "Comoros-CupboardPuzzle_NW", and "Comoros-CupboardPuzzle" in any other game
#include "Chapter/Pictures/SpriteList.h"
#include "Games/Ostrevel/ComorosCupboard/ComorosCupboard.h"

namespace com::quarrow::nimbrel::comoroscupboardpuzzle {

class ComorosPuzzleDatabase : public ozc::comoroscupboardpuzzle::CupboardData {};

class ComorosPuzzleManager : public ozc::comoroscupboardpuzzle::CupboardDoor {
public:
    Ref<ComorosPuzzleDatabase> REQUIRED(_PuzzleDatabase);

    ComorosPuzzleManager();

private:
    Ref<ozc::comoroscupboardpuzzle::CupboardData> Data() const override { return _PuzzleDatabase; }
    Ref<Sprite> PictureOf(ozc::comoroscupboardpuzzle::TileType type) const override;
};

} // namespace com::quarrow::nimbrel::comoroscupboardpuzzle
