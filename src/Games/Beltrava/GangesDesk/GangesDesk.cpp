/*
 * Spawns one display for each digit of the solution and registers it with the stepping base, with
 * its start and its target. A tap goes to StepAndJudge, and ShowFace draws the face that a display
 * has.
 */
#include "GangesDesk.h"

namespace Quarrow::Puzzles::GangesDrawerPuzzle {

COMPONENT(DisplayBox)
COMPONENT(GangesDrawerPuzzleManager)

static constexpr std::array cSolutionDigits = {1, 1, 0, 0};
static constexpr float cDisplayStartXPos = -6, cDisplaySpacing = 4;
static constexpr int cUnset = -1;

void DisplayBox::OnPointerClick(PointerEvent&) { Game()->StepAndJudge(*this, digitTap); }

void DisplayBox::ShowFace() {
    // An unset display looks like an 8, but its face is still cUnset.
    int digit = Face() == cUnset ? 8 : Face(); // all segments are lit
    digitDisplay->_Sprite = Game()->digitSprites[digit];
}

bool GangesDrawerPuzzleManager::SetUp() {
    if (digitSprites.size() < 10)
        return WrongData("needs ten digitSprites");
    for (size_t i = 0; i < cSolutionDigits.size(); i++)
        Add(Spawn(displayTemplate, puzzleTransform, {cDisplayStartXPos + cDisplaySpacing * i, 0}),
            {.start = cUnset, .target = cSolutionDigits[i]});
    return NeedsAllRight();
}

} // namespace Quarrow::Puzzles::GangesDrawerPuzzle
