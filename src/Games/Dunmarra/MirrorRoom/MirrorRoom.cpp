/*
 * Answers taps on the spots of a picture. A spot hands its tap to the manager, which runs one
 * routine for it: first a mark, right or wrong. A difference not yet collected then fades, and a
 * trail flies to the next free slot, where its picture and tick appear; the third miss in a row
 * brings a countdown instead. mFilledSlot carries the next slot from one find to the next, and
 * LayOut starts it again at 0.
 */
#include "MirrorRoom.h"

#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle {

COMPONENT(Spotables)
COMPONENT(SpotDifferencePuzzleManager)

static constexpr int cMissesAllowed = 3;
static constexpr float cFadeSeconds = 0.8f, cTrailSeconds = 0.7f;

void Spotables::OnPointerDown(PointerEvent&) { Game()->Tap(this); }

SpotDifferencePuzzleManager::SpotDifferencePuzzleManager()
    : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

// A copy of a template, hidden until it is needed.
template <class T> static Ref<T> SpawnHidden(Ref<T> original, Ref<Object> parent) {
    Ref<T> copy = Spawn(original, parent);
    SetShown(copy, false);
    return copy;
}

bool SpotDifferencePuzzleManager::SetUp() {
    size_t differences = std::ranges::count_if(Owner()->GetAllBelow<Spotables>(), &Spotables::_IsSpotable);
    // Each tick takes one difference and one slot, so the smaller number decides: 7 differences
    // and 4 slots are too few for 5 ticks. More than the ticks need is accepted.
    if (std::min(differences, mMismatchedPics.size()) < mTicks.size())
        return WrongData("mTicks needs a difference, and a slot in mMismatchedPics, for each");
    // Made once here; PutAt moves the same copies to the spot of each tap.
    mTrailObject = SpawnHidden(mTrailParticle, Owner());
    mCorrectFeedbackObject = SpawnHidden(mCorrectFeedback, Owner());
    mWrongFeedbackObject = SpawnHidden(mWrongFeedback, Owner());
    return true;
}

void SpotDifferencePuzzleManager::LayOut() {
    mFilledSlot = 0;
    mMissesInARow = 0;
    for (const Ref<Spotables>& spot : Owner()->GetAllBelow<Spotables>(true))
        spot->_IsMismatchedObjectCollected = false;
}

void SpotDifferencePuzzleManager::ShowSolved() {
    // FillSlot also reads mMismatchedPics at this index. SetUp made sure that it is at least as
    // long as mTicks, so it needs no bound here.
    for (size_t slot = 0; slot < std::min(mTicks.size(), mSpotables.size()); slot++) {
        FillSlot(slot, mSpotables[slot]);
        SetShown(mSpotables[slot]->mMismatchedObject, false);
    }
}

void SpotDifferencePuzzleManager::Solved() {
    SetDrawn(m_Feedback, true);
    SetShown(mPuzzleFeedback, true);
}

void SpotDifferencePuzzleManager::Tap(Ref<Spotables> spot) {
    // A difference that was collected before counts as a miss when it is tapped again.
    if (TakesInput())
        Schedule(ShowResponseOnSlot(spot->_IsSpotable && !spot->_IsMismatchedObjectCollected, spot));
}

Routine SpotDifferencePuzzleManager::ShowResponseOnSlot(bool right, Ref<Spotables> spot) {
    // Held until the whole answer has played. The spot is marked as collected only in FillSlot,
    // near the end, so a second tap in between could otherwise collect it twice.
    Lock busy = Busy();
    // A right tap clears the count: after two misses and a find, the next miss is the first again.
    mMissesInARow = right ? 0 : mMissesInARow + 1;
    Ref<SpriteRenderer> mark = right ? mCorrectFeedbackObject : mWrongFeedbackObject;
    PutAt(mark, spot);
    PlaySound(right ? mCorrectFeedbackSound : mWrongFeedbackSound);
    co_await ShowMark(this, mark, {.stays = 0.5f, .out = 0.5f});
    if (right)
        co_await Collect(spot);
    else if (mMissesInARow == cMissesAllowed)
        co_await ShowFailFeedBack();
}

Routine SpotDifferencePuzzleManager::Collect(Ref<Spotables> spot) {
    co_await Play(FadeTo(spot->_MisMatchObjectSprite, 0, cFadeSeconds));
    co_await ShowTrail(spot);
    PlaySound(mPlacedOnSlot);
    // The slot number goes up only now, because ShowTrail has just used it as the target. Trail
    // and picture thus end at the same slot.
    FillSlot(mFilledSlot++, spot);
    if (IsPuzzleCompleted())
        Completed();
}

Routine SpotDifferencePuzzleManager::ShowTrail(Ref<Spotables> spot) {
    PutAt(mTrailObject, spot);
    Ref<Object> trail = mTrailObject ? mTrailObject->Owner() : nullptr;
    co_await FlyTrail(this, trail, LocalMoveTo(trail, mMismatchedPics[mFilledSlot]->LocalPosition(), cTrailSeconds));
}

Routine SpotDifferencePuzzleManager::ShowFailFeedBack() {
    SetDrawn(m_Feedback, true);
    Ref<Object> timer = m_Timer ? m_Timer->Owner() : nullptr;
    co_await ShowCountdown(m_Timer, {.with = {m_FailFeedback, timer}, .words = {"00:03", "00:02", "00:01"}});
    SetDrawn(m_Feedback, false);
    // Without this the next miss would be the fourth, which no longer equals cMissesAllowed, and
    // the countdown wouldn't come back until a right tap had cleared the count.
    mMissesInARow = 0;
}

void SpotDifferencePuzzleManager::PutAt(Ref<Component> sign, Ref<Spotables> spot) {
    if (!sign || !mTrailParent || !spot->mMismatchedObject)
        return;
    sign->Owner()->SetParent(mTrailParent, Keep::LocalPlacement);
    // The local position is copied as it stands, so the sign lands on the object when mTrailParent
    // and the object's own parent have the same place, turn and scale.
    sign->Owner()->SetLocalPosition(spot->mMismatchedObject->LocalPosition());
}

void SpotDifferencePuzzleManager::FillSlot(size_t slot, Ref<Spotables> spot) {
    spot->_IsMismatchedObjectCollected = true;
    if (spot->_PicOnCircle)
        spot->_PicOnCircle->SetLocalPosition(mMismatchedPics[slot]->LocalPosition());
    SetShown(spot->_PicOnCircle, true);
    mTicks[slot]->SetActive(true);
}

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle
