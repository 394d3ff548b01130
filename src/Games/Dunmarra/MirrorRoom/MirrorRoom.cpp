#include "MirrorRoom.h"

#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle {

COMPONENT(Spotables)
COMPONENT(SpotDifferencePuzzleManager)

static constexpr int cMissesAllowed = 3;
static constexpr float cFadeSeconds = 0.8f, cTrailSeconds = 0.7f;

void Spotables::SetCollected(bool collected) {
    _IsMismatchedObjectCollected = collected;
    _PicOnCircle->SetActive(collected);
    _MisMatchObjectSprite->_Color.a = collected ? 0 : 1;
}

void Spotables::OnPointerDown(PointerEvent&) { Game()->Tap(this); }

SpotDifferencePuzzleManager::SpotDifferencePuzzleManager()
    : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

bool SpotDifferencePuzzleManager::SetUp() {
    if (mSpotables.empty() || mMismatchedPics.size() != mSpotables.size() || mTicks.size() != mSpotables.size())
        return WrongData("mSpotables needs differences, with a slot in mMismatchedPics and a tick in mTicks for each");
    for (const Ref<Spotables>& spot : mSpotables)
        if (!spot->_IsSpotable || !spot->_PicOnCircle || !spot->_MisMatchObjectSprite)
            return WrongData("{} needs _IsSpotable, _PicOnCircle and _MisMatchObjectSprite", spot->Who());
    mTrailObject = Spawn(mTrailParticle, Owner())->Owner();
    mCorrectFeedbackObject = Spawn(mCorrectFeedback, Owner());
    mWrongFeedbackObject = Spawn(mWrongFeedback, Owner());
    ShowAll({mTrailObject, mCorrectFeedbackObject->Owner(), mWrongFeedbackObject->Owner()}, false);
    return true;
}

void SpotDifferencePuzzleManager::LayOut() {
    mFilledSlot = 0;
    m_TappedOnWrongSymbols = 0;
    for (const Ref<Spotables>& spot : mSpotables) {
        spot->mMismatchedObject->SetActive(true);
        spot->SetCollected(false);
    }
    ShowAll(mTicks, false);
    m_Feedback->SetEnabled(false);
    m_FailFeedback->SetActive(false);
    m_Timer->Owner()->SetActive(false);
    mPuzzleFeedback->SetActive(false);
}

void SpotDifferencePuzzleManager::ShowSolved() {
    for (size_t slot = 0; slot < mSpotables.size(); slot++) {
        FillSlot(slot, mSpotables[slot]);
        mSpotables[slot]->mMismatchedObject->SetActive(false);
    }
}

void SpotDifferencePuzzleManager::Solved() {
    m_Feedback->SetEnabled(true);
    mPuzzleFeedback->SetActive(true);
}

void SpotDifferencePuzzleManager::Tap(Ref<Spotables> spot) {
    if (TakesInput())
        Schedule(ShowResponseOnSlot(spot->_IsSpotable && !spot->_IsMismatchedObjectCollected, spot));
}

Routine SpotDifferencePuzzleManager::ShowResponseOnSlot(bool right, Ref<Spotables> spot) {
    Lock busy = Busy();
    m_TappedOnWrongSymbols = right ? 0 : m_TappedOnWrongSymbols + 1;
    Ref<SpriteRenderer> mark = right ? mCorrectFeedbackObject : mWrongFeedbackObject;
    PutAt(mark->Owner(), spot);
    PlaySound(right ? mCorrectFeedbackSound : mWrongFeedbackSound);
    co_await ShowMark(this, mark, {.stays = 0.5f, .out = 0.5f});
    if (right)
        co_await Collect(spot);
    else if (m_TappedOnWrongSymbols == cMissesAllowed)
        co_await ShowFailFeedBack();
}

Routine SpotDifferencePuzzleManager::Collect(Ref<Spotables> spot) {
    co_await Play(FadeTo(spot->_MisMatchObjectSprite, 0, cFadeSeconds));
    co_await ShowTrail(spot);
    PlaySound(mPlacedOnSlot);
    FillSlot(mFilledSlot++, spot);
    if (IsPuzzleCompleted())
        Completed();
}

Routine SpotDifferencePuzzleManager::ShowTrail(Ref<Spotables> spot) {
    PutAt(mTrailObject, spot);
    co_await FlyTrail(this, mTrailObject,
                      LocalMoveTo(mTrailObject, mMismatchedPics[mFilledSlot]->LocalPosition(), cTrailSeconds));
}

Routine SpotDifferencePuzzleManager::ShowFailFeedBack() {
    m_Feedback->SetEnabled(true);
    co_await ShowCountdown(m_Timer, {.with = {m_FailFeedback, m_Timer->Owner()}, .words = {"00:03", "00:02", "00:01"}});
    m_Feedback->SetEnabled(false);
    m_TappedOnWrongSymbols = 0;
}

void SpotDifferencePuzzleManager::PutAt(Ref<Object> object, Ref<Spotables> spot) {
    object->SetParent(mTrailParent, Keep::LocalPlacement);
    object->SetLocalPosition(spot->mMismatchedObject->LocalPosition());
}

void SpotDifferencePuzzleManager::FillSlot(size_t slot, Ref<Spotables> spot) {
    spot->SetCollected(true);
    spot->_PicOnCircle->SetLocalPosition(mMismatchedPics[slot]->LocalPosition());
    mTicks[slot]->SetActive(true);
}

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle
