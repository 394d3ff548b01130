#include "SecurityFight.h"
#include "Engine/UI/UIRect.h"
#include "Harness/EngineTest.h"
#include "Harness/PlaySteps.h"

namespace com::quarrow::bx::SecurityFightingMiniGame {

// Fights until the lesson is over, the guard has no health left, or the player has none, as a person would: after a look before
// each tap, by the prompts of the lesson, and with a block as soon as the guard's bar is full.
PLAY_STEP("fight", "lesson | win | lose") {
    Ref<SecurityFightingMiniGameManager> fight = Play::Find("Board")->Get<SecurityFightingMiniGameManager>();
    bool learns = words.at(0) == "lesson", wins = words.at(0) == "win";
    auto chosen = [&]() -> Ref<Button> {
        if (fight->mTryAgainElements->IsActive())
            return fight->mTryAgainElements->Get<Button>();
        for (const Ref<Button>& button :
             {fight->_LeftButtonObject, fight->_RightButtonObject, fight->mBlockButton, fight->mUpperCutButtonObject})
            if (button->Owner()->Child("Prompt")->IsActive())
                return button;
        if (!wins || fight->IsTutorialGoingOn() || !fight->_LeftButtonObject->IsInteractable())
            return {};
        if (fight->_GuardPowerUpBarFullParticleEffect->IsActive() && fight->mBlockButton->IsInteractable())
            return fight->mBlockButton;
        return fight->mUpperCutButtonObject->IsInteractable() ? fight->mUpperCutButtonObject : fight->_LeftButtonObject;
    };
    auto isOver = [&] {
        if (learns)
            return !fight->IsTutorialGoingOn();
        return wins ? fight->IsSolved() : fight->mTryAgainElements->IsActive();
    };
    while (!isOver()) {
        if (Ref<Button> button = chosen())
            play.Tap(button->Owner());
        play.Wait(0.2);
    }
}

using SecurityFightTest = EngineTest;

TEST_F(SecurityFightTest, ThePanelCanLieOnACanvas) {
    play.RunText("puzzle Bareilly-SecurityFightingMiniGame with _Level 1");
    Ref<UIRect> panel = play.Find("TryAgain")->Add<UIRect>();
    play.RunText("fight lose");
    EXPECT_EQ(panel->Size(), Vec2(500, 60));
}

TEST_F(SecurityFightTest, OneThumbBlocksWhileTheOtherStillLiesOnAFist) {
    play.RunText("puzzle Bareilly-SecurityFightingMiniGame with _Level 1\npress LeftFist");
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        Pointer::Current().Feed(phase, Play::Place("Block").OnScreen(true), 1);
        play.Wait(0.1);
    }
    play.RunText("release\nuntil Block/Fill _FillAmount < 0.5 within 2");
}

} // namespace com::quarrow::bx::SecurityFightingMiniGame
