/*
 * Spawns a plug for each entry of cSolutionPosnIndex and hands it to Swaps with its start and its
 * home, along with the sounds and times of a swap. The plugs themselves only show that they are
 * chosen.
 */
#include "SanAntonioElectricBox.h"

namespace com::quarrow::kh::SanAntonioElectricBoxPuzzle {

COMPONENT(WirePlug)
COMPONENT(ElectricBoxManager)

static constexpr std::array cSolutionPosnIndex = {1, 2, 3, 0}; // by wire: its own socket

void WirePlug::ShowChosen(Choice choice) {
    Owner()->SetScale(choice == Choice::None ? 1 : 1.25f);
    // Tied to the second plug of a pair, so that the sound plays once and not for both.
    if (choice == Choice::Second)
        Puzzle::PlaySound(wireSwapSound);
}

bool ElectricBoxManager::SetUp() {
    if (std::min(wirePlugColors.size(), wirePositions.size()) < cSolutionPosnIndex.size())
        return WrongData("wirePlugColors and wirePositions need {} entries", cSolutionPosnIndex.size());
    for (size_t wire = 0; wire < cSolutionPosnIndex.size(); wire++) {
        Ref<WirePlug> plug = Spawn(wirePlugPrefab, wireParent, wirePositions[wire]);
        plug->Owner()->SetScale(1);
        plug->Owner()->SetName(fmt::format("WirePlug{}", wire));
        plug->Picture()->_Sprite = wirePlugColors[wire];
        // Wire 0 starts in socket 0 and belongs in socket 1, while wire 3 belongs in socket 0.
        mPlugs.Add(plug, wire, cSolutionPosnIndex[wire]);
    }
    Ref<SoundClip> tap = wirePlugPrefab->wireTapSound;
    return mPlugs.SetUp(
        this,
        {.picking = {.firstSound = tap, .secondSound = tap, .againSound = tap}, .waitBefore = 0.5f, .glide = 0, .linger = 0.5f});
}

} // namespace com::quarrow::kh::SanAntonioElectricBoxPuzzle
