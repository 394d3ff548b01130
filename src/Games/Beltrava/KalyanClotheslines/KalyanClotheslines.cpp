/*
 * Builds a row of number wheels and leaves stepping and judging to SteppingPuzzle. SetUp spawns
 * each wheel and registers it with its target; a swipe then goes through StepAndJudge, and
 * ShowFace draws the face.
 */
#include "KalyanClotheslines.h"

namespace Quarrow::Puzzles::KalyanDombivliMorseCodePuzzle {

COMPONENT(NumberWheel)
COMPONENT(KalyanDombivliMorseCodePuzzleManager, PlayScrollSound)

bool NumberWheel::Grip() { return Game()->TakesInput(); }

// A swipe to the side makes the sound too, but doesn't turn the wheel.
void NumberWheel::OnSwipe(int steps) {
    Game()->PlayScrollSound(wheelIndex);
    if (steps != 0)
        Game()->StepAndJudge(*this, nullptr, steps);
}

void NumberWheel::SetDisplay(int value) { numDisplay->_Sprite = EntryOf(Game()->numSprites, value); }

bool KalyanDombivliMorseCodePuzzleManager::SetUp() {
    // The loop indexes both lists by wheel, so shorter ones are refused; surplus entries are
    // ignored.
    if (std::ssize(wheelPositions) < wheelCount || std::ssize(solutionValues) < wheelCount)
        return WrongData("needs wheelPositions and solutionValues for {} wheels", wheelCount);
    for (int i = 0; i < wheelCount; i++) {
        Ref<NumberWheel> wheel = Spawn(wheelTemplate, puzzleTransform, wheelPositions[i]);
        wheel->wheelIndex = i;
        // There are as many faces as pictures, since a face picks its picture in numSprites.
        Add(wheel, {.count = static_cast<int>(numSprites.size()), .target = solutionValues[i]});
    }
    return NeedsAllRight();
}

void KalyanDombivliMorseCodePuzzleManager::PlayScrollSound(int wheel) { PlaySound(EntryOf(wheelScrolls, wheel)); }

} // namespace Quarrow::Puzzles::KalyanDombivliMorseCodePuzzle
