/*
 * Turns a dial and swaps the colour of the piece that arrives, until both switches have been lit.
 * A click on a RotateButton schedules RotateDial, which advances mCurrentPiece, turns the dial,
 * swaps the colour and then calls ValidateSolution. A piece's colour is held only by its sprite,
 * while the switches have flags of their own, which outlast the colours that lit them.
 */
#include "RaleighBagLock.h"

namespace Quarrow::OZC::RaleighBagLockPuzzle {

COMPONENT(DialPiece)
COMPONENT(RotateButton)
COMPONENT(BagLockManager, ResetPuzzle, PlayButtonTapSound, PlayClipPressedSound)

static constexpr int cHalfTurn = 3; // the counter of the button that turns the dial by half; the others turn it by a third

void DialPiece::InitDialPiece() {
    Owner()->SetAngle(initialRotationAngle);
    // Any sprite other than blueSprite counts as red.
    dialPieceRender->_Sprite = initialSprite;
}

void RotateButton::SetButtonSprite(bool state) { SetPicture(spriteRender, state ? pressedSprite : defaultSprite); }

void RotateButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->RotateDial(this));
}

// ---- The lock ----

bool BagLockManager::SetUp() {
    // In C++ a remainder keeps the sign, so -1 from piece 0 would give the index -1 in RotateDial.
    for (const Ref<RotateButton>& button : Owner()->GetAllBelow<RotateButton>())
        if (button->buttonRotateCounter < 0)
            return WrongData("buttonRotateCounter of {} is below 0", button->Who());
    return true;
}

void BagLockManager::LayOut() {
    mCurrentPiece = 0;
    dialCircle->SetAngle(0);
    SetSwitches(false, false);
    for (const Ref<DialPiece>& piece : dialPiecesList)
        piece->InitDialPiece();
}

void BagLockManager::ShowSolved() {
    for (const Ref<RotateButton>& button : Owner()->GetAllBelow<RotateButton>())
        button->SetButtonSprite(false); // the skip may have come during a turn
    for (const Ref<DialPiece>& piece : dialPiecesList)
        piece->dialPieceRender->_Sprite = piece->blueSprite;
    SetSwitches(true, true);
}

Routine BagLockManager::RotateDial(Ref<RotateButton> button) {
    // Held through the whole turn, so that the colour is swapped and checked before it is
    // released.
    Lock busy = Busy();
    PlayButtonTapSound();
    // Wraps round the list: with six pieces, 3 places on from piece 4 is 7 % 6, piece 1.
    mCurrentPiece = (mCurrentPiece + button->buttonRotateCounter) % std::ssize(dialPiecesList);
    button->SetButtonSprite(true);
    // The angle depends only on whether the counter is 3. It agrees with mCurrentPiece for six
    // pieces of 60 degrees each, where 3 places make 180 and 2 make 120; another list length or
    // counter needs other angles here.
    float angle = button->buttonRotateCounter == cHalfTurn ? -180 : -120;
    co_await Play(LocalTurnTo(dialCircle, angle, 1, {}, Turn::Relative));
    button->SetButtonSprite(false);
    dialPiecesList[mCurrentPiece]->SwapColor();
    ValidateSolution();
}

void BagLockManager::SetSwitches(bool blue, bool red) {
    mIsBlueSwitchOn = blue;
    mIsRedSwitchOn = red;
    SetPicture(blueSwitch, EntryOf(switchSprites, blue ? 1 : 0));
    SetPicture(redSwitch, EntryOf(switchSprites, red ? 3 : 2));
}

// The switches stay lit until a reset.
void BagLockManager::ValidateSolution() {
    int blue = std::ranges::count_if(dialPiecesList, &DialPiece::IsBlue);
    // With six pieces, a count of 6 lights blue, 0 lights red, and 1 to 5 light nothing. A switch
    // that is already on is left out, so its sound isn't repeated.
    bool lightsBlue = !mIsBlueSwitchOn && blue == std::ssize(dialPiecesList), lightsRed = !mIsRedSwitchOn && blue == 0;
    if (!lightsBlue && !lightsRed)
        return;
    PlayClipPressedSound();
    SetSwitches(mIsBlueSwitchOn || lightsBlue, mIsRedSwitchOn || lightsRed);
    if (mIsBlueSwitchOn && mIsRedSwitchOn)
        Completed();
}

} // namespace Quarrow::OZC::RaleighBagLockPuzzle
