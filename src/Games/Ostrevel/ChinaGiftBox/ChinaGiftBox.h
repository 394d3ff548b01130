#pragma once
// The lid of a gift box, cut into eighteen pieces. The player taps two, and they change places at once. Solved when the picture
// is whole. "China-GiftBoxpuzzle"
#include "Games/Mechanics/TileJigsaw.h"

namespace quarrow::OZC::GiftBoxJigsawPuzzle {

class BlockItem : public JigsawTile {
public:
    BlockItem() {
        mChosenScale = 0.9f;
        mScaleSeconds = 0.05f;
    }
};

class GiftBoxJigsawPuzzleManager : public TileJigsaw {
public:
    std::vector<Ref<JigsawTile>> REQUIRED(blockItem);

    GiftBoxJigsawPuzzleManager() : TileJigsaw({.id = "China-GiftBoxpuzzle"}) {}

private:
    bool SetUp() override { return SetUpTiles(blockItem, 18, {.on = PairPicker::On::Click, .linger = 0.3f}); }
};

} // namespace quarrow::OZC::GiftBoxJigsawPuzzle
