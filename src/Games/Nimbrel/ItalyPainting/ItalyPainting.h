#pragma once
// A painting cut into tiles. The player taps two, and they change places at once. Solved when the painting is whole. It has 24
// tiles, and 40 in Beltrava, where a tile that a swap brings home is ticked and locked.
// "Italy-PaintingJigsawPuzzle_NW"; in Ostrevel "Italy-PaintingJigsawPuzzle", in Beltrava "Italy-PaintingPuzzle"
#include "Games/Mechanics/TileJigsaw.h"

namespace com::quarrow::nimbrel::paintingJigsawPuzzle {

class PaintingJigsawPuzzlManager;

class PaintingJigsawItem : public Piece<PaintingJigsawPuzzlManager, JigsawTile> {
public:
    Ref<Object> FIELD(tickMarkGO); // unless given, its first child

    void SetTickMarkState(bool on);
    bool CanBePicked() const override { return !tickMarkGO || !tickMarkGO->IsActiveSelf(); }
    void Put(Vec2 point) override;

private:
    void Created() override;
};

class PaintingJigsawPuzzlManager : public TileJigsaw {
public:
    std::vector<Ref<JigsawTile>> REQUIRED(jigsawItem);
    Ref<SoundClip> FIELD(tapBlockSound);

    std::string pId() const override;
    bool TicksTiles() const;

private:
    bool SetUp() override;
};

} // namespace com::quarrow::nimbrel::paintingJigsawPuzzle
