/*
 * Takes presses on numbered tiles and compares them, one by one, with correctSequence. The manager
 * checks the data in SetUp, a tile passes its tap to the board, and the board keeps the pressed
 * tiles in mSelectedTiles, whose length tells which number is due.
 */
#include "Sculpture.h"

namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle {

COMPONENT(ScuptureTile)
COMPONENT(SculptureManager)
COMPONENT(SculpturePuzzleManager)

void ScuptureTile::OnPointerDown(PointerEvent&) { Game()->Press(this); }

void SculptureManager::Press(Ref<ScuptureTile> tile) {
    if (!Game()->TakesInput() || std::ranges::count(mSelectedTiles, tile))
        return;
    Puzzle::PlaySound(m_buttonPressedSound);
    tile->Press();
    CheckCondition(tile);
}

void SculptureManager::CheckCondition(Ref<ScuptureTile> tile) {
    mSelectedTiles.push_back(tile);
    size_t count = mSelectedTiles.size();
    // With the sequence 1, 6, 3, a second press on tile 3 is compared with the 6 and starts the
    // reset. The wrong tile is already in the list, so it springs back with the others.
    if (tile->buttonNumber != correctSequence[count - 1])
        Schedule(ResetButtons());
    else if (count == correctSequence.size())
        Game()->Completed();
}

Routine SculptureManager::ResetButtons() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.8);
    Puzzle::PlaySound(m_buttonUnPressedSound);
    std::ranges::for_each(mSelectedTiles, &ScuptureTile::Reset);
    mSelectedTiles.clear();
}

bool SculpturePuzzleManager::SetUp() {
    if (!Board())
        return WrongData("it needs a SculptureManager below it");
    // Multisets count duplicates: a sequence with two 1s needs two tiles numbered 1. They are also
    // sorted, as includes demands.
    std::multiset<int> numbers, sequence(Board()->correctSequence.begin(), Board()->correctSequence.end());
    for (const Ref<ScuptureTile>& tile : Owner()->GetAllBelow<ScuptureTile>())
        numbers.insert(tile->buttonNumber);
    return (!sequence.empty() && std::ranges::includes(numbers, sequence)) ||
           WrongData("correctSequence needs a tile for each of its numbers");
}

} // namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle
