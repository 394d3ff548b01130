/*
 * Deals the stones of the real board a hundred times, and checks that they fill the slots and that
 * partners seldom lie side by side.
 */
#include "HolyFountain.h"

#include "Harness/EngineTest.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle {

using HolyFountainTest = EngineTest;

TEST_F(HolyFountainTest, ADealFillsEachSlotAndKeepsPairsApart) {
    play.RunText("puzzle DQ_CH6_SC1_PZ2_Holy_Fountain_Puzzle");
    Ref<FountainPuzzleManager> game = world.FindComponent<FountainPuzzleManager>();
    auto slotOf = [&game](const Ref<Symbol>& symbol) {
        // A deal copies the slot's local position to the symbol, so an exact comparison finds the
        // slot.
        return *std::ranges::find(game->m_slots, symbol->Owner()->LocalPosition(),
                                  [](const Ref<Slots>& slot) { return slot->Owner()->LocalPosition(); });
    };
    int neighbours = 0;
    for (int deal = 0; deal < 100; deal++) {
        game->AssignSymbolSlots();
        std::set<int64_t> taken;
        for (const Ref<Symbol>& symbol : game->mSymbols)
            taken.insert(slotOf(symbol)->Owner()->Id());
        // Two symbols on one slot would add a single id to the set and leave it too small.
        EXPECT_EQ(taken.size(), game->m_slots.size());
        // Written as pair + 1, since size() - 1 would wrap round for an empty list.
        for (size_t pair = 0; pair + 1 < game->_OrginalSymbols.size(); pair++) // the last ones may find no other slot
            neighbours += slotOf(game->_OrginalSymbols[pair])->IsNear(slotOf(game->_MatchingSymbols[pair]));
    }
    EXPECT_LT(neighbours, 10);
}

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle
