#pragma once
// A painting cut into 24 tiles. The player taps two, and they change places at once. Solved when the painting is whole. The
// Nimbrel collection has a twin of it.
// "Italy-PaintingJigsawPuzzle"
#include "Games/Mechanics/TileJigsaw.h"

namespace com::quarrow::ozc::paintingJigsawPuzzle {

class PaintingJigsawPuzzlManager : public TileJigsaw {
public:
    std::vector<Ref<JigsawTile>> REQUIRED(jigsawItem);
    Ref<SoundClip> FIELD(tapBlockSound);

    PaintingJigsawPuzzlManager() : TileJigsaw({.id = "Italy-PaintingJigsawPuzzle"}) {}

private:
    bool SetUp() override { return SetUpTiles(jigsawItem, 24, {.tapSound = tapBlockSound}); }
};

} // namespace com::quarrow::ozc::paintingJigsawPuzzle
