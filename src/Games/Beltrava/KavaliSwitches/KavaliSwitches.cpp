/*
 * Passes swipes on levers to SteppingPuzzle, to which SetUp has given their range, start and
 * target, and draws the resulting face as a height and a picture.
 */
#include "KavaliSwitches.h"

namespace Quarrow::Chapter7::KavaliSwitchesPuzzle {

COMPONENT(Switch)
COMPONENT(KawaliPuzzleManager)

// It also clicks if it is at its end, and can't move.
void Switch::OnSwipe(int steps) {
    if (!Game()->TakesInput())
        return;
    Game()->StepAndJudge(*this, nullptr, steps);
    Puzzle::PlaySound(Game()->levelclip);
}

void Switch::ShowFace() {
    // A collider 4.5 high gives 4.5 / 3 - 0.5 = 1, so the lever stands at -1, 0 or 1.
    Owner()->SetLocalPosition({Owner()->LocalPosition().x, SwitchYPos() * Face()});
    // Face 1 takes picture 0, face 0 picture 1 and face -1 picture 2.
    SetPicture(spriteRenderer ? spriteRenderer : Picture(), EntryOf(Game()->switchsprites, 1 - Face()));
}

bool KawaliPuzzleManager::SetUp() {
    for (const Ref<Switch>& lever : switches) {
        if (std::abs(lever->startstate) > SwitchUp)
            return WrongData("the startstate of {} is none of -1, 0 and 1", lever->Who());
        Add(lever, {.first = SwitchDown, .count = 3, .start = lever->startstate, .target = lever->correctstate, .wraps = false});
    }
    return NeedsAllRight();
}

} // namespace Quarrow::Chapter7::KavaliSwitchesPuzzle
