#include "GangesDesk.h"

namespace Quarrow::Puzzles::GangesDrawerPuzzle {

COMPONENT(DisplayBox)
COMPONENT(GangesDrawerPuzzleManager)

static constexpr std::array solutionDigits = {1, 1, 0, 0};
static constexpr float displayStartXPos = -6, displaySpacing = 4;
static constexpr int cUnset = -1;

void DisplayBox::OnPointerClick(PointerEvent&) { Game()->StepAndJudge(*this, digitTap); }

void DisplayBox::ShowFace() {
    int digit = Face() == cUnset ? 8 : Face(); // all segments are lit
    digitDisplay->_Sprite = Game()->digitSprites[digit];
}

bool GangesDrawerPuzzleManager::SetUp() {
    if (digitSprites.size() < 10)
        return WrongData("needs ten digitSprites");
    for (size_t i = 0; i < solutionDigits.size(); i++)
        Add(Spawn(displayTemplate, puzzleTransform, {displayStartXPos + displaySpacing * i, 0}),
            {.start = cUnset, .target = solutionDigits[i]});
    return NeedsAllRight();
}

} // namespace Quarrow::Puzzles::GangesDrawerPuzzle
