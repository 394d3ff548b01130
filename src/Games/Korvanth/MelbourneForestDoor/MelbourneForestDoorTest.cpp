/*
 * Scripted play and posted messages drive the door, and the outcome is read from a ring's angle or
 * the solved state. One test gives it no rings to check, the other follows when a tutorial lets a
 * turn through.
 */
#include "MelbourneForestDoor.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/Scene/GameScene.h"
#include "Harness/EngineTest.h"

using namespace Quarrow;

using Quarrow::Puzzles::Melbourne_ForestDoorPuzzle::RotateWheel;
using ForestDoorTest = EngineTest;

TEST_F(ForestDoorTest, WithoutRingsToCheckNothingIsSolved) {
    Scene(R"({ "template": "puzzles/Korvanth/MelbourneForestDoor/board.json", "active": true,
               "Quarrow.Puzzles.Melbourne_ForestDoorPuzzle.RotateWheel": { "entitiesToCheck": [] } })");
    Ref<RotateWheel> door = world.FindComponent<RotateWheel>();
    door->Show();
    Post(key_MiniGame_Started, door->pId());
    play.RunText("expect error \"entitiesToCheck needs a ring\" \n tap Ring4");
    EXPECT_FALSE(door->IsSolved());
}

TEST_F(ForestDoorTest, InATutorialTheRingsWaitUntilThePlayerHasBeenWhereTheHandPoints) {
    play.RunText("puzzle Melbourne-ForestDoorPuzzle \n tap Close \n until minigame closed");
    GameScene::Instance()->_TutorialMode = true;
    play.RunText("tap Table \n until minigame open \n expect PuzzleBar/Close inactive \n press Ring4@0,0.7 \n move by 0.6,-0.3");
    Post(key_IsTutorialTimerRunning, false);
    // The ring still stands at 150: neither the press begun earlier nor this new turn has moved
    // it.
    play.RunText("release \n turn Ring4@0,0.7 by 40 \n expect Ring4 angle 150");

    Post(key_ShowHideUIScreen, true, 1);
    Post(key_ShowHideUIScreen, true, 2);
    // Two screens were shown and one is hidden again, so the rings still wait for the other.
    Post(key_ShowHideUIScreen, false, 2);
    play.RunText("turn Ring4@0,0.7 by 40 \n expect Ring4 angle 150");
    Post(key_ShowHideUIScreen, false, 1);
    // With both screens hidden the turn counts: 150 + 40 = 190.
    play.RunText("turn Ring4@0,0.7 by 40 \n expect Ring4 angle 190");
}
