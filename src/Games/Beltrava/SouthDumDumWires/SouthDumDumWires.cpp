/*
 * A lock of four digit buttons and an On button that checks them. A tap steps the button's face
 * and then plays a short fade, after which the new face is shown. The On button asks the handler
 * for a check when its own fade is over. A wrong code makes the handler's lamp bounce, and the
 * right one locks the buttons and turns the lamp green.
 */
#include "SouthDumDumWires.h"

namespace Quarrow::Chapter7::SouthDumDumWiredPuzzle {

COMPONENT(SouthDumdumButton)
COMPONENT(SouthDumdumPuzzleHandler, OnClickReset, OnClickSkip)

static constexpr std::array cCorrectSequence = {3, 2, 4, 1};
static constexpr int cOnFace = 5; // the only one of the On button, and so always right

void SouthDumdumButton::Created() {
    if (!lightsprite && buttonType == ButtonType::Digit)
        lightsprite = Owner()->Child(0)->Get<SpriteRenderer>();
}

void SouthDumdumButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->buttontapclip);
    // The face changes before Press starts, so the pressed picture already shows the new digit.
    Step();
    Schedule(Press());
}

Routine SouthDumdumButton::Press() {
    // Faces count from 1 and pictures from 0. The On button's face 5 takes entry 4, so both
    // picture lists need five entries.
    digitSprite->_Sprite = EntryOf(Game()->pressedBtn, Face() - 1);
    co_await Play(FadeTo(digitSprite, 0.5f, 0.1f));
    ShowFace();
    if (buttonType == ButtonType::On)
        Game()->CheckIfPuzzlesolved();
}

void SouthDumdumButton::ShowFace() {
    // While the puzzle opens, the On button keeps the look it has in the scene.
    if (buttonType == ButtonType::On && Game()->IsOpening())
        return;
    digitSprite->_Sprite = EntryOf(Game()->defaultBtn, Face() - 1);
    // Undoes the fade from Press.
    digitSprite->_Color = {1, 1, 1};
    ShowLamp(nullptr);
}

void SouthDumdumButton::ShowLocked() { ShowLamp(Game()->yellow); }

void SouthDumdumButton::ShowLamp(Ref<Sprite> look) {
    if (lightsprite && buttonType == ButtonType::Digit)
        lightsprite->_Sprite = look;
}

bool SouthDumdumPuzzleHandler::SetUp() {
    if (southDumdumButtons.size() < cCorrectSequence.size())
        return WrongData("needs four southDumdumButtons");
    // The order of southDumdumButtons is the order of the code. All start at 1, so the fourth is
    // right from the beginning and the other three have to be changed.
    for (size_t i = 0; i < cCorrectSequence.size(); i++)
        Add(southDumdumButtons[i], {.first = 1, .count = 4, .start = 1, .target = cCorrectSequence[i]});
    // With a single face as both start and target, the On button can be pressed like a digit
    // without affecting the result.
    for (const Ref<SouthDumdumButton>& button : Owner()->GetAllBelow<SouthDumdumButton>(true))
        if (button->buttonType == ButtonType::On)
            Add(button, {.first = cOnFace, .count = 1, .start = cOnFace, .target = cOnFace});
    return NeedsAllRight();
}

void SouthDumdumPuzzleHandler::LayOut() {
    PutAtStart();
    lightsprite->_Sprite = red;
}

void SouthDumdumPuzzleHandler::CheckIfPuzzlesolved() {
    // The check has to come first, as IsSolved tells its outcome.
    CheckForWinningCondition();
    if (!IsSolved())
        Play(PunchScale(lightsprite->Owner(), {0.6f, 0.6f}, 1, {.aSecond = 4, .back = 0.3f})); // the lamp was red before
}

void SouthDumdumPuzzleHandler::Solved() {
    LockAll();
    lightsprite->_Sprite = green;
}

} // namespace Quarrow::Chapter7::SouthDumDumWiredPuzzle
