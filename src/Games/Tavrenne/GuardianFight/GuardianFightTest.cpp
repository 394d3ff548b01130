/*
 * Plays the fight by tapping its board as a player would. The guardian-tap step looks for symbols
 * that the amulet needs, or doesn't need, and taps them. With it the tests check how the field is
 * refilled, which data the puzzle refuses and how a fight goes on after a reset. The last test
 * checks the particle limit on a device with a made-up memory size.
 */
#include "Amulet.h"
#include "Engine/Device/Device.h"
#include "Harness/EngineTest.h"
#include "Symbols.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

// Taps so many symbols that the amulet still needs, or that it doesn't. Like a person, it looks for a moment before each.
PLAY_STEP("guardian-tap", "right COUNT | wrong COUNT") {
    Ref<GuardianMinigameManager> fight = Play::Find("Board")->Get<GuardianMinigameManager>();
    Ref<SymbolsTapManager> chosen;
    // Ends up with the last fitting symbol on the field, and reports failure while the fight takes
    // no taps.
    auto choose = [&] {
        chosen = {};
        for (const Ref<SymbolsTapManager>& symbol : fight->m_SymbolsLevelManagerScript->_ScatteredSymbolsList)
            if (symbol->m_Collider->IsEnabled() &&
                fight->m_AmuletSymbolsManagerScript->Needs(symbol->_ID) == (words.at(0) == "right"))
                chosen = symbol;
        return chosen && fight->TakesTaps();
    };
    for (int left = words.Number(1); left > 0;) {
        play.Until(choose, "such a symbol");
        play.Wait(0.4);
        // The field may have changed during the wait, so the choice is made again right before the
        // tap.
        if (!choose())
            continue;
        play.Tap(chosen->Owner());
        // A right tap has worked if the symbol is gone, as after a replacement, or if its
        // component is no longer missing.
        if (words.at(0) == "wrong" || !chosen || !fight->m_AmuletSymbolsManagerScript->Needs(chosen->_ID))
            left--; // otherwise, a ray came first, and the tap doesn't count
    }
}

using GuardianFightTest = EngineTest;

TEST_F(GuardianFightTest, FromTheThirdLevelOnEachFoundSymbolBringsTwoAndOneIsAlwaysNeeded) {
    play.RunText("puzzle KH2_CH8_SC2_PZ8_Guardian_MiniGame");
    Ref<GuardianMinigameManager> fight = world.FindComponent<GuardianMinigameManager>();
    const std::vector<Ref<SymbolsTapManager>>& field = fight->m_SymbolsLevelManagerScript->_ScatteredSymbolsList;
    for (int spell = 0; spell < std::ssize(fight->_PuzzleData->_SpellsSymbolsData); spell++) {
        fight->InitLevel(2, spell);
        // Each right tap removes one symbol and brings two, so the field grows by one. Counting
        // different paths also proves that no two symbols share one.
        for (size_t count : {6, 7, 8, 9}) {
            std::set<int> paths;
            for (const Ref<SymbolsTapManager>& symbol : field)
                paths.insert(symbol->motion._SymbolPathID);
            EXPECT_EQ(paths.size(), count);
            play.RunText("guardian-tap right 1");
        }
        EXPECT_TRUE(fight->m_AmuletSymbolsManagerScript->IsLevelSolved());
        play.RunText("until Board m_Level 3");
    }
}

TEST_F(GuardianFightTest, ASpellNeedsASymbolForEachComponentAndOnlyTheFirstHasToFitTheFirstLevel) {
    const std::string puzzle =
        R"(puzzle KH2_CH8_SC2_PZ8_Guardian_MiniGame with _PuzzleData { "_TimerMaxForLevels": [9, 9, 9, 9, 9],)"
        R"( "_ScatteredSymbolsPaths": [{}, {}], "_ScatteredSymbolsPositionForFirstLevel": [[-3.3, 0]],)"
        R"( "_SpellsSymbolsData": { "repeat": [1, 2], "_AmuletData": { "_Components": [{ "_ID": 1 }] },)"
        R"( "_ScatteredSymbolsData": { "repeat": "{value}", "_Normal": "disc", "_ID": )";
    // The component has id 1 and the symbols have id 2, so the spell can't be completed.
    play.RunText(puzzle + "2 } } } refuses \"a symbol for each\"");
    // The first spell has one symbol and the second has two, but there is one still position. The
    // reset moves on to the second, which doesn't fit, so the first comes again. After that, one
    // right tap wins each of the five levels.
    play.RunText(puzzle + "1 } } }\nuntil Board TakesTaps true\ntap Reset\nguardian-tap right 5\nuntil solved");
}

TEST_F(GuardianFightTest, OnlyADeviceWithLittleMemoryLimitsTheParticles) {
    struct : Device {
        int memory = 4097;
        int Memory() const override { return memory; }
    } phone;
    play.RunText("puzzle KH2_CH8_SC2_PZ8_Guardian_MiniGame");
    // The first pass runs with 4097 and the second with 4096, which pins down where the limit sets
    // in.
    for (int most : {1000, 80}) {
        Ref<Object> rays = Play::Find("Rays");
        rays->SetActive(true);
        EXPECT_EQ(rays->Get<Particles>()->_MaxCount, most) << phone.memory;
        rays->SetActive(false);
        phone.memory--;
    }
}

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
