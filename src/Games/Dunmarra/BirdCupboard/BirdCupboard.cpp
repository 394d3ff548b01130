/*
 * Runs the dial lock: a press turns the dials that are still free, and when the turn is over the
 * lit one is checked. The manager's mLockedDials splits the row: the dials before it are locked,
 * the one at it follows the button, and those after it turn by dialRotDir.
 */
#include "BirdCupboard.h"

namespace com::quarrow::dq::BirdCupboardLockPuzzle {

COMPONENT(BirdCupboardLockDial)
COMPONENT(LockButton)
COMPONENT(BirdCupboardLockPuzzleManager, InitPuzzle, RotateDials)

static constexpr float cPinStart = -4.08f, cPinStep = 0.36f, cPinEnd = -2.28f; // local heights
// The turn, the wait in Press and the delay of the check share this time, so they have to change
// together.
static constexpr float cTurnSeconds = 1;

// ---- A dial ----

void BirdCupboardLockDial::InitDial(float angle) {
    Owner()->SetAngle(angle);
    SetHighlighted(false);
}

void BirdCupboardLockDial::RotateDial(int direction) {
    Puzzle::PlaySound(Game()->CircleRotationSound);
    // The target is reckoned from the present angle, so a turn begun during another would end off
    // the quarter steps.
    Play(TurnTo(Owner(), Owner()->Angle() + 90 * direction, cTurnSeconds));
}

// ---- A button ----

void LockButton::InitButton(int index, Ref<Sprite> pressedState) {
    mDirection = index == 1 ? -1 : 1;
    mDefaultSprite = buttonRender ? buttonRender->_Sprite : nullptr;
    mPressedSprite = pressedState ? pressedState : mDefaultSprite;
}

void LockButton::ShowPressed(bool pressed) { SetPicture(buttonRender, pressed ? mPressedSprite : mDefaultSprite); }

void LockButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Game()->Press(this, mDirection));
}

// ---- The lock ----

bool BirdCupboardLockPuzzleManager::SetUp() {
    // The shorter list decides: with 5 dials, 5 angles and 4 directions the board is refused.
    // Longer lists pass.
    if (std::min(initDialAngles.size(), dialRotDir.size()) < lockDials.size())
        return WrongData("needs initDialAngles and dialRotDir for each dial");
    buttonPressedStates.resize(lockButtons.size());
    for (int i = 0; i < std::ssize(lockButtons); i++)
        lockButtons[i]->InitButton(i, buttonPressedStates[i]);
    return true;
}

void BirdCupboardLockPuzzleManager::LayOut() {
    mLockedDials = 0;
    PutPin(cPinStart);
    for (size_t i = 0; i < lockDials.size(); i++)
        lockDials[i]->InitDial(initDialAngles[i]);
    lockDials.front()->SetHighlighted(true);
}

void BirdCupboardLockPuzzleManager::ShowSolved() {
    mLockedDials = std::ssize(lockDials);
    for (const Ref<BirdCupboardLockDial>& dial : lockDials)
        dial->InitDial(0);
    // This is five steps above the start: -4.08 + 5 * 0.36 = -2.28.
    PutPin(cPinEnd);
    for (const Ref<LockButton>& button : lockButtons)
        button->ShowPressed(false);
}

void BirdCupboardLockPuzzleManager::PutPin(float height) { Play(LocalMoveYTo(lockPin, height, 0)); }

Routine BirdCupboardLockPuzzleManager::Press(Ref<LockButton> button, int direction) {
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(ButtonTapSound);
    button->ShowPressed(true);
    RotateDials(direction);
    co_await Seconds(cTurnSeconds);
    button->ShowPressed(false);
}

void BirdCupboardLockPuzzleManager::RotateDials(int direction) {
    for (int i = mLockedDials; i < std::ssize(lockDials); i++)
        lockDials[i]->RotateDial(i == mLockedDials ? direction : dialRotDir[i]);
    After(cTurnSeconds, [this] { CheckDialAlignment(); });
}

// A dial that locks lights the next, which locks too if it is upright already.
void BirdCupboardLockPuzzleManager::CheckDialAlignment() {
    for (int count = std::ssize(lockDials); mLockedDials < count && lockDials[mLockedDials]->IsUpright();) {
        // Sets the angle to exactly 0, as IsUpright allows a small remainder, and puts the light
        // out.
        lockDials[mLockedDials++]->InitDial(0);
        PlaySound(HairpinMoveingSound);
        // The count already includes this dial: after the second lock the pin goes to -4.08 + 2 *
        // 0.36 = -3.36.
        Play(LocalMoveYTo(lockPin, cPinStart + mLockedDials * cPinStep, 0.5f));
        // Has to come before the next dial is lit, as there is none after the last.
        if (mLockedDials == count)
            return Completed();
        lockDials[mLockedDials]->SetHighlighted(true);
    }
}

} // namespace com::quarrow::dq::BirdCupboardLockPuzzle
