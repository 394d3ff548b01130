/*
 * Runs five buttons that carry both a digit and a colour. An arrow steps the digit through the
 * manager's StepAndJudge, while a tap on the button turns the colour, redraws the face and asks
 * for the check itself. The face is a sprite found by colour and digit together.
 */
#include "ManamaWireBox.h"

namespace com::quarrow::ozc::manamawireboxpuzzle {

DATA_ASSET(ManamaPuzzleDatabase)
COMPONENT(ManamaWireBoxCentralButtonController)
COMPONENT(ManamaWireBoxArrowController)
COMPONENT(ManamaWireBoxPuzzleManager, Reset, Manama_SkipPuzzle)

using enum ManamaSpriteType;
// The index is the number of taps, as in finalColor, and not the value of the enum: 0 is Green,
// whose enum value is 2.
constexpr std::array cColorsByTap = {Green, Blue, Red, Purple, Yellow};
constexpr float cPressedScale = 0.8f;

void ManamaWireBoxCentralButtonController::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_ButtonSound);
    mCurrentColor.Turn(1);
    Game()->Pulse(Owner(), cPressedScale);
    ShowFace();
    Game()->CheckForWinningCondition();
}

void ManamaWireBoxCentralButtonController::SetInitState() {
    mCurrentColor.at = 0;
    // The exchange hands out the content's digit once and leaves 1 behind: a 4 is put at the first
    // layout, a 1 at the next.
    Put(std::exchange(_CurrentNumberShown, 1));
}

void ManamaWireBoxCentralButtonController::SetFinalState() {
    mCurrentColor.at = finalColor;
    Put(finalNumber);
}

void ManamaWireBoxCentralButtonController::ShowFace() {
    numberSpriteRenderer->_Sprite = Game()->SpriteOf(cColorsByTap[mCurrentColor.at], Face());
}

void ManamaWireBoxCentralButtonController::ShowLocked() {
    for (const Ref<Collider>& collider : myColliders)
        collider->SetEnabled(false);
}

void ManamaWireBoxArrowController::UpdateNumber() {
    if (Game()->StepAndJudge(*buttonController, Game()->_ArrowSound, isUp ? 1 : -1))
        Game()->Pulse(Owner(), cPressedScale);
}

bool ManamaWireBoxPuzzleManager::SetUp() {
    for (const Ref<ManamaWireBoxCentralButtonController>& button : {button1, button2, button3, button4, button5}) {
        // SetFinalState copies finalColor into the index that ShowFace uses on cColorsByTap, so it
        // has to be in range.
        if (!AreIndexes({button->finalColor}, cColorsByTap.size()))
            return WrongData("finalColor of {} is none of the five", button->Who());
        Add(button, {.first = 1, .count = 9, .target = button->finalNumber});
    }
    return NeedsAllRight();
}

// After a reset all digits are 1, even if content has started with others. This may already be the code.
void ManamaWireBoxPuzzleManager::ResetGame() {
    Puzzle::ResetGame();
    if (IsRunning())
        CheckForWinningCondition();
}

Ref<Sprite> ManamaWireBoxPuzzleManager::SpriteOf(ManamaSpriteType color, int digit) const {
    using Data = ManamaPuzzleDatabase;
    // The order must be that of ManamaSpriteType, since the colour is the index: Yellow is 3 and
    // takes _YellowSpriteData.
    constexpr std::array cTables = {&Data::_RedSpriteData, &Data::_BlueSpriteData, &Data::_GreenSpriteData,
                                    &Data::_YellowSpriteData, &Data::_PurpleSpriteData};
    return GetSpriteFromList(_PuzzleDatabase, cTables[static_cast<size_t>(color)], digit);
}

} // namespace com::quarrow::ozc::manamawireboxpuzzle
