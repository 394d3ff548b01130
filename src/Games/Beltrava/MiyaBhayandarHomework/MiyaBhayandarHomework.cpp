/*
 * Ties the digit buttons to the code 1, 7, 1, 4 and leaves the stepping and judging to
 * SteppingPuzzle.
 */
#include "MiyaBhayandarHomework.h"

namespace Quarrow::Chapter4::MiyaBhayandharPuzzle {

COMPONENT(MiyaBhayandharDigitButtons)
COMPONENT(MiyaBhayandarPuzzleHandler, OnClickReset, OnClickSkip)

static constexpr std::array cCorrectSequence = {1, 7, 1, 4};

// It clicks after the lock has been judged.
void MiyaBhayandharDigitButtons::OnPointerDown(PointerEvent&) {
    if (Game()->StepAndJudge(*this, nullptr))
        Puzzle::PlaySound(clicksound);
}

bool MiyaBhayandarPuzzleHandler::SetUp() {
    // Empty entries go first, so that they neither count towards the four nor take a digit of the
    // code: a button behind a gap moves up to the earlier digit.
    std::erase(miyaBhayandharDigitButtons, nullptr);
    if (miyaBhayandharDigitButtons.size() < cCorrectSequence.size())
        return WrongData("needs four miyaBhayandharDigitButtons");
    for (size_t i = 0; i < miyaBhayandharDigitButtons.size(); i++)
        if (i < cCorrectSequence.size())
            Add(miyaBhayandharDigitButtons[i], {.target = cCorrectSequence[i]});
        else
            miyaBhayandharDigitButtons[i]->Put(0); // a spare one steps too, but isn't judged
    return NeedsAllRight();
}

} // namespace Quarrow::Chapter4::MiyaBhayandharPuzzle
