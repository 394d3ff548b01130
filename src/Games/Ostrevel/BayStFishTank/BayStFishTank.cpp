/*
 * Steps a button's number on each press and judges the result when the button comes up. A press
 * takes the button's next value, shows it, holds the pressed picture for 0.2 seconds and then asks
 * the manager for a win check.
 */
#include "BayStFishTank.h"

namespace com::quarrow::ozc::fishtankcupboardlockpuzzle {

DATA_ASSET(FishTankPuzzleDatabase)
COMPONENT(FishTankButton)
COMPONENT(FishTankManager)

void FishTankButton::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Press());
}

Routine FishTankButton::Press() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(tapSound);
    Step();
    // ShowFace also puts back the unpressed picture, so the pressed one has to be set after it.
    ShowFace();
    mySpriteRenderer->_Sprite = buttonPressedState;
    co_await Seconds(0.2);
    mySpriteRenderer->_Sprite = mUnpressedSprite;
    Game()->CheckForWinningCondition();
}

void FishTankButton::ShowFace() {
    mySpriteRenderer->_Sprite = mUnpressedSprite; // a reset or a skip may have cut a press short
    numSpriteRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &FishTankPuzzleDatabase::_FishTankSpriteData, Face());
}

bool FishTankManager::SetUp() {
    for (const Ref<FishTankButton>& button : {tankButton1, tankButton2, tankButton3, tankButton4})
        Add(button, {.count = static_cast<int>(button->possibleNumberSprites.size()),
                     .target = button->finalNumToShow,
                     .collider = button->myCollider});
    return NeedsAllRight();
}

} // namespace com::quarrow::ozc::fishtankcupboardlockpuzzle
