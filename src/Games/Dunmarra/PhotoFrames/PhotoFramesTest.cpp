/*
 * Runs a photo board that has no MiniGameView through a tap, a sound, a reset and a skip, with the
 * calls made by name as buttons in the content would make them.
 */
#include "PhotoFrames.h"

#include "App/Base/GameMessageKeys.h"
#include "Harness/EngineTest.h"

using PhotoFramesTest = EngineTest;

TEST_F(PhotoFramesTest, ABoardWithoutAViewIsResetAndSkippedThroughItsSecondManager) {
    Scene(R"({ "template": "puzzles/Dunmarra/PhotoFrames/board.json", "namespace": "com.quarrow.dq.PhototFramePuzzle",
        "active": true, "PortraitSwapManager": { "_MiniGameView": null }, "SoundSource": {},
        "PhotoFramePuzzleManager": { "m_SwapManager": ".", "m_AudioSource": ".", "m_Clip_SwapSound": "kit/sounds/hit.ogg" } })");
    Ref<Puzzle> puzzle = world.FindComponent<Puzzle>();
    puzzle->Show();
    Post(key_MiniGame_Started, puzzle->pId());
    // The tap lights a glow first, so that the reset has something to undo.
    play.RunText(R"(tap Portrait0
                    expect Portrait0/Glow active
                    call Board PlayKeySelectAudio
                    expect sound hit
                    call Board ResetGame
                    expect Portrait0/Glow inactive
                    call Board Skip
                    expect message 15012)");
}
