/*
 * Builds the lock from content and turns swipes into steps. SetUp spawns a wheel into each of the
 * first four holders, with its digit of the combination as the target. A swipe goes to
 * StepAndJudge of the manager, and ShowFace picks the sprite for the wheel's digit.
 */
#include "SanDiegoMap.h"

namespace com::quarrow::kh::SanDiegoMapLockPuzzle {

DATA_ASSET(SymbolSequence)
COMPONENT(NumberWheel, SetWheelNum, InitializeNumWheel)
COMPONENT(MapLockManager, PlayPuzzleSound)

static constexpr std::array cSolutionCombo = {7, 3, 8, 1};
// Counted from 0, symbol 2 of a row stands at 0.03 + 2 * 2.11 = 4.25.
static constexpr float cFirstSymbol = 0.03f, cSymbolSpacing = 2.11f;

bool NumberWheel::Grip() { return Game()->TakesInput(); }

void NumberWheel::OnSwipe(int steps) {
    if (steps != 0)
        Game()->StepAndJudge(*this, Game()->numberRotateClip, steps);
}

void NumberWheel::ShowFace() { numDisplay->_Sprite = EntryOf(Game()->numSprites, Face()); }

bool MapLockManager::SetUp() {
    if (numberScrollHolders.size() < cSolutionCombo.size())
        return WrongData("needs {} numberScrollHolders", cSolutionCombo.size());
    // The symbols are no part of the check, so the lock works without them.
    if (symbolPrefab && symbolDict)
        SpawnSymbols();
    for (size_t i = 0; i < cSolutionCombo.size(); i++)
        Add(Spawn(numberScrollPrefab, numberScrollHolders[i]), {.target = cSolutionCombo[i]});
    return NeedsAllRight();
}

void MapLockManager::SpawnSymbols() {
    for (size_t row = 0; row < std::min(symbolHolders.size(), symbolDict->symbolStrips.size()); row++)
        for (int i = 0; const Ref<Sprite>& symbol : symbolDict->symbolStrips[row].symbols)
            Spawn(symbolPrefab, symbolHolders[row], {cFirstSymbol + cSymbolSpacing * i++, 0})->_Sprite = symbol;
}

} // namespace com::quarrow::kh::SanDiegoMapLockPuzzle
