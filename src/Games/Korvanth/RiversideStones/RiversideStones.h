#pragma once
// Five stones with symbols in a ring of six slots round a free centre. A tap sends a stone into the centre, and another tap sends
// it from there to the free slot that it doesn't come from. Solved when each lies in the slot with its symbol.
// "Riverside-MantrasArrangementPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace com::quarrow::ozc::riversideMantrasArrangementPuzzle {

class MantrasArragementManager;

class MantraSlot : public Component {
public:
    Ref<Object> REQUIRED(slotRect);          // where a stone lies
    Ref<SpriteRenderer> FIELD(symbolRender); // the centre needs neither
    Ref<SpriteRenderer> FIELD(slotBG);

    void Show(Ref<Sprite> symbol, bool hasBackground);
};

class MantraStone : public Piece<MantrasArragementManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(stoneRect); // what moves
    Ref<SpriteRenderer> FIELD(stoneSymbolRender);
    Ref<Object> FIELD(finalPos); // after a skip

    void Show(Ref<Sprite> symbol);

private:
    void OnPointerClick(PointerEvent&) override;
};

class MantrasArragementManager : public Puzzle {
public:
    std::vector<Ref<Sprite>> REQUIRED(slotSymbols);        // the symbols of the slots, from the second one on
    std::vector<int> FIELD(stoneSymbolIndexes);            // the symbol of each stone, by its place in slotSymbols
    std::vector<Ref<MantraSlot>> REQUIRED(mantraSlotList); // the ring, and last the centre
    std::vector<Ref<MantraStone>> REQUIRED(mantraStoneList);
    Ref<SoundClip> FIELD(stoneMovementSound);

    MantrasArragementManager() : Puzzle({.id = "Riverside-MantrasArrangementPuzzle"}) {}

    void PlayStoneMovementSound() { sounds.Play(stoneMovementSound); }
    void Tap(const MantraStone* tapped);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    int Centre() const { return static_cast<int>(mantraSlotList.size()) - 1; }
    Ref<Sprite> SymbolOf(int slot) const { return slot > 0 && slot < Centre() ? slotSymbols[slot - 1] : nullptr; }
    int NearestSlot(const Ref<MantraStone>& stone) const;
    Routine Move(int stone, int slot);
    bool AllInPlace() const;

    std::vector<int> mStartSlots; // by stone, as content has laid them
    TokenPlaces mStones;
    int mCameFrom = TokenPlaces::cNone; // the slot that the stone in the centre has left
};

} // namespace com::quarrow::ozc::riversideMantrasArrangementPuzzle
