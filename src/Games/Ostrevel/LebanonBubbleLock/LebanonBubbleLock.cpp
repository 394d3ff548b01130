/*
 * Passes the presses to a TypedCode, which calls ShowEntry to draw what has been entered. A press
 * goes from OnPointerDown to CheckForWinningCondition, which adds the button's id and has a full
 * entry judged. ShowEntry also raises OnDisbleCollider, so that the buttons can't be touched while
 * a lamp is lit.
 */
#include "LebanonBubbleLock.h"

namespace com::quarrow::ozc::lebanondoorlockpuzzle {

COMPONENT(LebanonButton)
COMPONENT(LebanonManager)

static constexpr int cBig = 1, cSmall = 2;

void LebanonButton::Created() {
    mDefaultSprite = mySpriteRenderer->_Sprite;
    Game()->OnDisbleCollider.Listen(this, [this](bool off) { SetTouchable(myCollider, !off); });
}

void LebanonButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(btnTapSound);
    Schedule(Pulse());
    Game()->CheckForWinningCondition(_MyID);
}

Routine LebanonButton::Pulse() {
    Puzzle::Lock busy = Game()->Busy();
    mySpriteRenderer->_Sprite = buttonPressedState;
    // Shrinks at once and grows back from second 1 on. Release also runs if the tween is killed,
    // or the button would stay small and pressed.
    co_await Play(Sequence({.complete = [this] { Release(); }, .kill = [this] { Release(); }})
                      .Insert(0, ScaleTo(Owner(), 0.3f, 0.2f))
                      .Insert(1, ScaleTo(Owner(), 1, 0.2f)));
}

void LebanonButton::Release() {
    Owner()->SetScale(1);
    mySpriteRenderer->_Sprite = mDefaultSprite;
}

bool LebanonManager::SetUp() {
    return mEntry.SetUp(this, winningCode, winningCode.size(),
                        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = wrongFeedbackSound});
}

void LebanonManager::Solved() {
    PlaySound(correctFeedbackSound);
    Play(PunchAngle(handle, -60, 1, {.aSecond = 1}));
}

void LebanonManager::CheckForWinningCondition(int id) {
    if (mEntry.Add(id) && mEntry.IsFull())
        mEntry.Judge();
}

void LebanonManager::ShowEntry(TypedCode::Look look) {
    using enum TypedCode::Look;
    if (IsOpening())
        return;
    std::vector<Ref<Sprite>> bubbles;
    // Other ids leave no gap: 1, 3, 2 fills two boxes, big and small.
    for (int id : mEntry.Typed())
        if (id == cBig || id == cSmall)
            bubbles.push_back(id == cBig ? bigBubble : smallBubble);
    for (int place = 0; const Ref<SpriteRenderer>& box : passwordBox)
        if (Ref<Sprite> bubble = EntryOf(bubbles, place++); bubble || mEntry.IsEmpty())
            SetPicture(box, bubble);
    SetShown(redLight, look == Wrong);
    SetShown(greenLight, look == Right);
    OnDisbleCollider.Raise(look == Wrong || look == Right);
}

} // namespace com::quarrow::ozc::lebanondoorlockpuzzle
