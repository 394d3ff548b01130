/*
 * Moves stones between a ring of slots and the centre until each lies on a slot with its own
 * symbol. SetUp finds the slot on which each stone starts, and LayOut enters these in mStones, the
 * record of who lies where. A tap goes to Tap, which picks the target by what the centre holds;
 * Move then updates the record, slides the stone and asks AllInPlace whether that was the last
 * one.
 */
#include "RiversideStones.h"

namespace com::quarrow::ozc::riversideMantrasArrangementPuzzle {

COMPONENT(MantraSlot)
COMPONENT(MantraStone)
COMPONENT(MantrasArragementManager, PlayStoneMovementSound)

void MantraSlot::Show(Ref<Sprite> symbol, bool hasBackground) {
    SetPicture(symbolRender, symbol);
    SetDrawn(slotBG, hasBackground);
}

void MantraStone::Show(Ref<Sprite> symbol) { SetPicture(stoneSymbolRender, symbol); }

void MantraStone::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Tap(this);
}

bool MantrasArragementManager::SetUp() {
    // Two slots need no symbol, the empty one and the centre: 10 slots need at least 8
    // slotSymbols. The std::max keeps the unsigned subtraction from wrapping round when there are
    // fewer than 2 slots.
    if (stoneSymbolIndexes.size() < mantraStoneList.size() || slotSymbols.size() + 2 < mantraSlotList.size() ||
        !AreIndexes(stoneSymbolIndexes, std::max<size_t>(mantraSlotList.size(), 2) - 2))
        return WrongData("mantraSlotList needs a slot without a symbol, one for each of slotSymbols, and the centre");
    // The start is read from where the stones lie on the board, so this must run before one is
    // moved.
    for (const Ref<MantraStone>& stone : mantraStoneList)
        mStartSlots.push_back(NearestSlot(stone));
    // The set drops duplicates: starts of 0, 3, 3 leave 2 out of 3 and are refused. The centre is
    // refused too, since the first move needs it free.
    if (std::set(mStartSlots.begin(), mStartSlots.end()).size() != mStartSlots.size() ||
        std::ranges::count(mStartSlots, Centre()))
        return WrongData("each stone needs a slot of the ring to start on");
    return true;
}

int MantrasArragementManager::NearestSlot(const Ref<MantraStone>& stone) const {
    auto distance = [&](const Ref<MantraSlot>& slot) {
        return Distance(slot->slotRect->BoardPosition(), stone->stoneRect->BoardPosition());
    };
    // Of two equally near slots, the one earlier in the list wins.
    return static_cast<int>(std::ranges::min_element(mantraSlotList, {}, distance) - mantraSlotList.begin());
}

void MantrasArragementManager::LayOut() {
    for (int i = 0; i < std::ssize(mantraSlotList); i++)
        mantraSlotList[i]->Show(SymbolOf(i), i < Centre());
    // A new record, so that no place from an earlier round is still taken when the stones are
    // entered.
    mStones = TokenPlaces(static_cast<int>(mantraSlotList.size()));
    for (int i = 0; i < std::ssize(mantraStoneList); i++) {
        mStones.Put(i, mStartSlots[i]);
        mantraStoneList[i]->Show(slotSymbols[stoneSymbolIndexes[i]]);
    }
}

void MantrasArragementManager::ShowSolved() {
    for (const Ref<MantraStone>& stone : mantraStoneList)
        if (stone->finalPos)
            stone->stoneRect->SetBoardPosition(stone->finalPos->BoardPosition());
}

void MantrasArragementManager::Tap(const MantraStone* tapped) {
    const int stone = static_cast<int>(std::ranges::find(mantraStoneList, tapped) - mantraStoneList.begin());
    if (stone == std::ssize(mantraStoneList))
        return; // it doesn't belong to the puzzle
    if (mStones.IsFree(Centre())) {
        // Remembered so that the stone can't simply go back from the centre.
        mCameFrom = mStones.PlaceOf(stone);
        Schedule(Move(stone, Centre()));
    } else if (mStones.TokenOn(Centre()) == stone) {
        // If slot 5 was free and the stone came from 2, both are free now; 2 is skipped and it
        // goes to 5. With more free slots, the lowest index wins. While the centre is taken, taps
        // on other stones do nothing.
        for (int slot = 0; slot < Centre(); slot++)
            if (mStones.IsFree(slot) && slot != mCameFrom) {
                Schedule(Move(stone, slot));
                return;
            }
    }
}

Routine MantrasArragementManager::Move(int stone, int slot) {
    Lock busy = Busy();
    // The record changes before the slide, but the check waits until the stone has arrived.
    mStones.Put(stone, slot);
    PlayStoneMovementSound();
    co_await Play(BoardMoveTo(mantraStoneList[stone]->stoneRect, mantraSlotList[slot]->slotRect->BoardPosition(), 1.5f));
    if (AllInPlace())
        Completed();
}

bool MantrasArragementManager::AllInPlace() const {
    // Symbols are compared, not slot numbers, so stones with the same symbol can stand in for each
    // other.
    for (int i = 0; i < std::ssize(mantraStoneList); i++)
        if (SymbolOf(mStones.PlaceOf(i)) != slotSymbols[stoneSymbolIndexes[i]])
            return false;
    return true;
}

} // namespace com::quarrow::ozc::riversideMantrasArrangementPuzzle
