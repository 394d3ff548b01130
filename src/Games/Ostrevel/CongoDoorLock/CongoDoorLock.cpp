/*
 * Hands the lock's buttons to the stepping base, each with four symbols and its answer, and passes
 * taps on to be judged there.
 */
#include "CongoDoorLock.h"

COMPONENT(CongoPuzzleSpriteSource)

namespace com::quarrow::congodoorlockpuzzle {

COMPONENT(CongoButtonController)
COMPONENT(CongoPuzzleManger, SkipPuzzle)

void CongoButtonController::OnPointerDown(PointerEvent&) {
    // The result of the step decides whether the button pulses.
    if (Game()->StepAndJudge(*this, tapSound))
        Game()->Pulse(Owner(), 0.8f);
}

// The face is the index into the list that all buttons share.
void CongoButtonController::ShowFace() { SetPicture(Picture(), EntryOf(Game()->_SpriteSource->_ButtonSpriteList, Face())); }

bool CongoPuzzleManger::SetUp() {
    for (const Ref<CongoButtonController>& button : Owner()->GetAllBelow<CongoButtonController>())
        Add(button, {.count = 4, .target = button->finalAnswer, .collider = button->myCollider});
    return NeedsRight(4);
}

} // namespace com::quarrow::congodoorlockpuzzle
