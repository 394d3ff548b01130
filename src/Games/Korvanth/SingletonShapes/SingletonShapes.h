#pragma once
// Three tiles, for stars, circles and crosses. Each tap shows the next of a tile's four pictures. Solved when all three show the
// right one.
// "Singleton-Shapematchpuzzle"
#include "Games/Mechanics/Stepping.h"

namespace Quarrow::Puzzles::Singleton_ShapeMatchPuzzle {

class ShapeMatchManager;

class Shape : public Piece<ShapeMatchManager, SteppingPiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(_spR);

    std::vector<Ref<Sprite>> mSpriteList;

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowFace() override { _spR->_Sprite = EntryOf(mSpriteList, Face()); }
};

class ShapeMatchManager : public SteppingPuzzle {
public:
    Ref<Object> FIELD(_ShapesHolderParent);         // the parent of the tiles
    Ref<Object> FIELD(_SkipPuzzleGO);               // the solved picture, which takes its place at a skip
    std::vector<Ref<Shape>> FIELD(_ShapesEntities); // the star tile, the circle tile, then those with crosses
    std::vector<Ref<Sprite>> FIELD(_StarShapesSprites);
    std::vector<Ref<Sprite>> FIELD(_CircleShapesSprites);
    std::vector<Ref<Sprite>> FIELD(_PlusShapesSprites);
    int FIELD(shapeCount, 3);
    Ref<SoundClip> FIELD(_TapSound);

    ShapeMatchManager()
        : SteppingPuzzle({.id = "Singleton-Shapematchpuzzle",
                          .completion = cButtonsBackBetween,
                          .hides = Buttons::Reset,
                          .resets = false,
                          .afreshEachOpening = true}) {}

private:
    bool SetUp() override;
    void ShowSolved() override;
};

} // namespace Quarrow::Puzzles::Singleton_ShapeMatchPuzzle
