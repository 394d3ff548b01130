#pragma once
// The door of a cavern, with a row of animals. Each tap on one shows the next of six. Solved when they stand in the right order;
// then they shine.
// "Wichita-CaverndoorPuzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::WichitaCaverndoorPuzzle {

class CavernDoorManager;

class Symbol : public Piece<CavernDoorManager, SteppingPiece>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(symbolRender);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowFace() override;
    void ShowLocked() override;
};

class CavernDoorManager : public SteppingPuzzle {
public:
    std::vector<Ref<Sprite>> FIELD(animalSymbols);
    std::vector<Ref<Sprite>> FIELD(solvedAnimalSymbols); // the same symbols, shining
    std::vector<int> FIELD(solutionSymbolOrder);         // the symbol that each tile has to show
    std::vector<Ref<Symbol>> REQUIRED(symbolsList);      // tiles that begin with the first, second, third... animal
    Ref<SoundClip> FIELD(tapSound);

    CavernDoorManager() : SteppingPuzzle({.id = "Wichita-CaverndoorPuzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void PlayTapSound() { PlaySound(tapSound); }

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::WichitaCaverndoorPuzzle
