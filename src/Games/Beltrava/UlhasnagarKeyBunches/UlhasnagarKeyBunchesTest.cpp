/*
 * Checks that inserting a matching pair silences the global volume only for a moment and then
 * restores the earlier value.
 */
#include "UlhasnagarKeyBunches.h"

#include "App/Sound/VelloSoundManager.h"
#include "Harness/EngineTest.h"

namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle {

using UlhasnagarKeyBunchesTest = EngineTest;

TEST_F(UlhasnagarKeyBunchesTest, TheVolumeComesBackAsThePlayerHadIt) {
    play.RunText("puzzle Ulhasnagar-KeyBunchesPuzzle");
    // Set after the opening and before the taps, so it is the value that the mute must remember.
    VelloSoundManager::GlobalVolume() = 0.5f;
    play.RunText("tap ProperKey1 ProperKey2\n"
                 "until solved");
    EXPECT_EQ(VelloSoundManager::GlobalVolume(), 0); // it is silent while the keys go in
    // Longer than the mute, which lasts 0.25 s.
    play.RunText("wait 0.5");
    EXPECT_EQ(VelloSoundManager::GlobalVolume(), 0.5f);
}

} // namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle
