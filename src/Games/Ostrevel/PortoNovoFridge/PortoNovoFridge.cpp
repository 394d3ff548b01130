/*
 * Lets a press step a button through the stepping puzzle, with a pulse when the step is accepted,
 * and registers the buttons with the numbers they have to reach.
 */
#include "PortoNovoFridge.h"

namespace com::quarrow::ozc::fridgepuzzle {

DATA_ASSET(PortoNovoPuzzleDatabase)
COMPONENT(FridgePuzzleCodeButton)
COMPONENT(FridgePuzzleManager)

void FridgePuzzleCodeButton::OnPointerDown(PointerEvent&) {
    if (Game()->StepAndJudge(*this, Game()->_TapAudio))
        Game()->Pulse(Owner(), 0.85f);
}

void FridgePuzzleCodeButton::ShowFace() {
    // While the puzzle opens, the digit stays as the scene shows it.
    if (Game()->IsOpening())
        return;
    numberRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &PortoNovoPuzzleDatabase::_PortoNovoSpriteData, Face());
}

bool FridgePuzzleManager::SetUp() {
    for (const Ref<FridgePuzzleCodeButton>& button : Owner()->GetAllBelow<FridgePuzzleCodeButton>())
        Add(button, {.target = button->finalNumToShow, .collider = button->myCollider});
    return NeedsRight(4);
}

} // namespace com::quarrow::ozc::fridgepuzzle
