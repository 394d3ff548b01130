/*
 * Fills a rack from a data asset and checks its sums after swaps. SetUp gives the bottles their
 * values and hands them to mBottles, which runs the picking and swapping and calls CheckSum to
 * judge. A value moves with its bottle, so the sums look it up by place.
 */
#include "AmberCtBottleRack.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace com::quarrow::ozc::DrinksBottleArrangementPuzzle {

DATA_ASSET(DrinksBottleArrangementPuzzleData)
COMPONENT(DrinksBottleItem)
COMPONENT(DrinksBottleArrangementPuzzleManager)

void DrinksBottleItem::ShowChosen(Choice choice) {
    Play(ScaleTo(m_BottleSprite->Owner(), choice == Choice::None ? defaultScale : scaleDown, 0.1f));
}

bool DrinksBottleArrangementPuzzleManager::SetUp() {
    // The loop below reads one value for each bottle, so the counts have to be equal.
    if (drinksBottleItem.size() != sequenceData->m_CorrectSequence.size())
        return WrongData("m_BlockItem count and Sequence data doesn't match");
    // CheckSum visits Rows * Columns places, and fewer bottles would leave some empty. Bottles
    // beyond that are accepted but not summed.
    if (Rows < 1 || Columns < 1 || std::ssize(drinksBottleItem) < Rows * Columns)
        return WrongData("drinksBottleItem doesn't fill {} rows of {}", Rows, Columns);
    for (int place = 0; const Ref<DrinksBottleItem>& bottle : drinksBottleItem) {
        InitializeBottles(sequenceData->m_CorrectSequence[place], *bottle);
        mBottles.Add(bottle, place++);
    }
    return mBottles.SetUp(this, {.picking = {.again = PairPicker::Again::Unpicks,
                                             .firstSound = _BottleSelection,
                                             .secondSound = _BottleSelection,
                                             .againSound = _BottleSelection},
                                 .glide = 0,
                                 .linger = 0.3f,
                                 .glideSound = _BottleSwapping,
                                 .judge = [this] { CheckSum(); },
                                 .judgesAtOnce = true});
}

void DrinksBottleArrangementPuzzleManager::ShowSolved() {
    // A bottle that is still chosen is let go before the picture appears.
    mBottles.Unchoose();
    ShowSolvedPicture(activeState, solvedState, true);
}

void DrinksBottleArrangementPuzzleManager::InitializeBottles(int value, DrinksBottleItem& bottle) const {
    // A value out of range leaves the bottle's own value and picture.
    if (value < 1 || value > 5)
        return;
    bottle.m_Value = value;
    bottle.m_BottleSprite->_Sprite = GetSpriteFromList(sequenceData->_AmberCtSpriteData, value - 1);
}

void DrinksBottleArrangementPuzzleManager::CheckSum() {
    // The rows come first, then the columns. With five of each, place 13 adds to sums[2] for row 2
    // and to sums[5 + 3] for column 3.
    std::vector<int> sums(Rows + Columns);
    for (int place = 0; place < Rows * Columns; place++)
        for (int line : {place / Columns, Rows + place % Columns})
            sums[line] += mBottles.At<DrinksBottleItem>(place)->m_Value;
    if (std::ranges::count(sums, _TotalSum) == Rows + Columns)
        Completed();
}

} // namespace com::quarrow::ozc::DrinksBottleArrangementPuzzle
