/*
 * Gives each tile its six faces, its first face and its target, and leaves the stepping and
 * judging to SteppingPuzzle.
 */
#include "WichitaCavernDoor.h"

namespace com::quarrow::ozc::WichitaCaverndoorPuzzle {

COMPONENT(Symbol)
COMPONENT(CavernDoorManager, ResetPuzzle, PlayTapSound)

static constexpr int cAnimals = 6;

void Symbol::OnPointerClick(PointerEvent&) { Game()->StepAndJudge(*this, Game()->tapSound); }

void Symbol::ShowFace() { symbolRender->_Sprite = EntryOf(Game()->animalSymbols, Face()); }

void Symbol::ShowLocked() {
    // Without a shining sprite for this face, the plain one stays.
    if (Ref<Sprite> shining = EntryOf(Game()->solvedAnimalSymbols, Face()))
        symbolRender->_Sprite = shining;
}

bool CavernDoorManager::SetUp() {
    // Tile i starts at face i, so a seventh would start beyond the last face, 5. Surplus entries
    // of solutionSymbolOrder do no harm, as the loop ends with symbolsList.
    if (symbolsList.size() > cAnimals || solutionSymbolOrder.size() < symbolsList.size())
        return WrongData("has room for six in symbolsList, and needs an entry of solutionSymbolOrder for each");
    for (int i = 0; i < std::ssize(symbolsList); i++)
        Add(symbolsList[i], {.count = cAnimals, .start = i, .target = solutionSymbolOrder[i]});
    return NeedsAllRight();
}

} // namespace com::quarrow::ozc::WichitaCaverndoorPuzzle
