#include "Sculpture.h"

namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle {

COMPONENT(ScuptureTile)
COMPONENT(SculptureManager)
COMPONENT(SculpturePuzzleManager)

void ScuptureTile::OnPointerDown(PointerEvent&) { Game()->Press(*this); }

void SculptureManager::LayOut() {
    mEntry = CodeEntry(correctSequence);
    std::ranges::for_each(tilesTotalList, &ScuptureTile::Reset);
}

void SculptureManager::Press(ScuptureTile& tile) {
    if (!Game()->TakesInput() || tile.IsPressed())
        return;
    Puzzle::PlaySound(m_buttonPressedSound);
    tile.Press();
    CheckCondition(tile);
}

void SculptureManager::CheckCondition(const ScuptureTile& tile) {
    CodeEntry::Verdict verdict = mEntry.Enter(tile.buttonNumber);
    if (verdict == CodeEntry::Verdict::Wrong)
        Schedule(ResetButtons());
    else if (verdict == CodeEntry::Verdict::Complete)
        Game()->Completed();
}

Routine SculptureManager::ResetButtons() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.8);
    Puzzle::PlaySound(m_buttonUnPressedSound);
    std::ranges::for_each(tilesTotalList, &ScuptureTile::Reset);
}

bool SculpturePuzzleManager::SetUp() {
    if (!Board())
        return WrongData("it needs a SculptureManager below it");
    std::set<int> numbers;
    for (const Ref<ScuptureTile>& tile : Board()->tilesTotalList)
        numbers.insert(tile->buttonNumber);
    const std::vector<int>& sequence = Board()->correctSequence;
    bool isPlayable = !sequence.empty() && std::set(sequence.begin(), sequence.end()).size() == sequence.size() &&
                      std::ranges::all_of(sequence, [&](int number) { return numbers.contains(number); });
    return isPlayable || WrongData("correctSequence needs numbers of tiles, each of them once");
}

} // namespace KH2_CH1_SC4_PZ8_Sculpture_Puzzle
