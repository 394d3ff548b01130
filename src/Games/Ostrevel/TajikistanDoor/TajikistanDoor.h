#pragma once
// A door with five buttons. Each tap shows a button's next symbol. Solved when all five show their own symbols.
// "Tajikistan-DoorPuzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::ch_06_doorpuzzle {

class DoorPuzzleManager;

class DoorPuzzleDatabase : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(symbolSprites); // the symbols in the order in which taps show them
};

class DoorPuzzleBtn : public Piece<DoorPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    Ref<DoorPuzzleDatabase> REQUIRED(database);
    Ref<SpriteRenderer> REQUIRED(symbolSpriteRenderer);
    int FIELD(initCount);  // the symbol at the start
    int FIELD(finalCount); // the right one
    Ref<SoundClip> FIELD(numberChangingSound);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override { symbolSpriteRenderer->_Sprite = EntryOf(database->symbolSprites, Face()); }
};

class DoorPuzzleManager : public SteppingPuzzle {
public:
    std::vector<Ref<DoorPuzzleBtn>> REQUIRED(doorPuzzleBtns);

    DoorPuzzleManager() : SteppingPuzzle({.id = "Tajikistan-DoorPuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::ch_06_doorpuzzle
