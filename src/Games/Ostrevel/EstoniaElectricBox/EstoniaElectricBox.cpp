/*
 * A grid of number blocks in which some are given and the others are stepped on by taps, until
 * each row and each column adds up to _TotalSum. A tap changes its block first and then calls
 * OnItemSelected, which sums the whole grid afresh, so no running totals need to be kept. The
 * start values come from sequenceData, the numbers shown by a skip from the blocks themselves.
 */
#include "EstoniaElectricBox.h"

namespace com::quarrow::ozc::ElectricBoxPuzzle {

DATA_ASSET(ElectricBoxPuzzleData)
COMPONENT(ElectricBlockItem)
COMPONENT(ElectricBoxPuzzleManager)

void ElectricBlockItem::SetData(int value) {
    mNumber.at = value;
    ShowBackground(nullptr);
    // A start value of 0 is a block for the player, drawn without a number until its first tap.
    // Other values are given and can't be tapped.
    if (value == 0)
        SetDrawn(m_NumberSprite, false);
    else
        IsClickable = false;
}

void ElectricBlockItem::SetFinalState() {
    ShowDeSelectionState();
    // A block with no final number, below 1, keeps the one it shows.
    if (finalNumToShow < 1)
        return;
    ShowNumber(finalNumToShow);
    OnComplete();
}

void ElectricBlockItem::OnPointerClick(PointerEvent&) {
    if (!IsClickable || !Game()->TakesInput())
        return;
    Puzzle::PlaySound(btnTapSound);
    mNumber.Turn(1);
    ShowNumber(Value());
    ShowBackground(feedbackBlueSprite);
    // The tap that wins also starts this delay, which ends after the blocks have got their look of
    // completion; ShowDeSelectionState therefore asks whether the puzzle is solved.
    After(0.2, [this] { ShowDeSelectionState(); });
    Game()->OnItemSelected();
}

void ElectricBlockItem::ShowNumber(int number) {
    SetDrawn(m_NumberSprite, true);
    // The pictures start with that of 1, so number 3 is at entry 2.
    SetPicture(m_NumberSprite, EntryOf(Game()->_NumbersSpriteArray, number - 1));
}

void ElectricBlockItem::ShowBackground(const Ref<Sprite>& background) { SetPicture(m_BGSprite, background); }

void ElectricBlockItem::ShowDeSelectionState() {
    if (!Game()->IsSolved()) // the green of a win stays
        ShowBackground(nullptr);
}

ElectricBoxPuzzleManager::ElectricBoxPuzzleManager()
    : Puzzle({.id = "Estonia-ElectricBoxPuzzle", .completion = {Announce::HudOff, Announce::Completed}}) {}

bool ElectricBoxPuzzleManager::SetUp() {
    // LayOut walks both lists with one index, so they must be equally long.
    if (blockItem.size() != sequenceData->m_StartSequence.size())
        return WrongData("m_BlockItem count and Sequence data doesn't match");
    // Columns is tested before it divides. Blocks beyond Rows * Columns are allowed, but CheckSum
    // doesn't count them.
    if (Rows < 1 || Columns < 1 || std::ssize(blockItem) / Columns < Rows)
        return WrongData("blockItem doesn't fill {} Rows and {} Columns", Rows, Columns);
    return true;
}

void ElectricBoxPuzzleManager::LayOut() {
    for (size_t block = 0; block < blockItem.size(); block++)
        blockItem[block]->SetData(sequenceData->m_StartSequence[block]);
}

void ElectricBoxPuzzleManager::ShowSolved() {
    for (const Ref<ElectricBlockItem>& block : blockItem)
        block->SetFinalState();
}

void ElectricBoxPuzzleManager::OnItemSelected() {
    if (!CheckSum())
        return;
    for (const Ref<ElectricBlockItem>& block : blockItem)
        block->OnComplete();
    Completed();
}

bool ElectricBoxPuzzleManager::CheckSum() const {
    std::vector<int> sums(Rows + Columns); // the sums of the rows, then of the columns
    for (int block = 0; block < Rows * Columns; block++) {
        // With 3 rows and 3 columns, block 5 adds to sums[1], its row, and to sums[3 + 2], its
        // column.
        sums[block / Columns] += blockItem[block]->Value();
        sums[Rows + block % Columns] += blockItem[block]->Value();
    }
    return std::ranges::count(sums, _TotalSum) == Rows + Columns;
}

} // namespace com::quarrow::ozc::ElectricBoxPuzzle
