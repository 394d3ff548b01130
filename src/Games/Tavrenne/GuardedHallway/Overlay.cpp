#include "Overlay.h"

#include "Guards.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

COMPONENT(UIElements, OnFeedbackTriggerCallback)

void UIElements::Created() {
    if (m_BlackOverlay)
        mOverlayScale = m_BlackOverlay->Owner()->Scale();
    if (m_LocationPin)
        mPinScale = m_LocationPin->Scale();
    if (m_KeyInRoom)
        mKeyScale = m_KeyInRoom->Scale();
    Game()->OnMinigameReset.Listen(this, &UIElements::OnMinigameReset);
    Game()->OnDestinationReached.Listen(this, &UIElements::OnDestinationReached);
}

void UIElements::OnMinigameReset() {
    StopFadeSequenceCoroutine();
    SetTutorialPointerState(false);
    HideFeedback();
    ResetAreaLock();
    UpdateKeyInRoom(false);
    UpdateKeyInHand(false);
    Pulse(m_LocationPin, mPinScale, m_PinScaleSize);
    Pulse(m_KeyInRoom, Game()->IsOpening() ? mKeyScale : Vec2(1, 1), m_KeyScaleSize);
}

void UIElements::OnDestinationReached() {
    EndPulse(m_LocationPin);
    EndPulse(m_KeyInRoom);
}

// ---- The key, the final door and the spotlights ----

void UIElements::UpdateKeyInRoom(bool isCollected) {
    if (isCollected)
        EndPulse(m_KeyInRoom);
    mHasKey = isCollected;
    SetShown(m_KeyInRoom, !isCollected);
}

void UIElements::UpdateKeyInHand(bool isCollected) {
    SetShown(m_KeyCollected, isCollected);
    SetShown(m_FinalDoorOpen, isCollected);
    SetShown(m_FinalDoorClose, !isCollected);
}

void UIElements::Pulse(Ref<Object> sign, Vec2 from, Vec2 to) {
    EndPulse(sign);
    if (!sign)
        return;
    sign->SetScale(from);
    Play(ScaleTo(sign, to, m_Duration, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void UIElements::EndPulse(Ref<Object> sign) {
    if (!sign)
        return;
    TweensOf(sign).Kill();
    sign->SetScale(1);
}

void UIElements::OnSelectionClicked(bool state) {
    SetShown(m_Spotlight0, state);
    SetShown(m_Spotlight1, state);
}

// ---- The lock notice ----

static constexpr Vec2 cFoldedNotice = {0, 2.2f};

void UIElements::AreaLockState(float delay) {
    if (m_LockOnArea && m_RoomLockedRenderer && m_RoomLockedTMP && !m_LockOnArea->IsEnabled())
        mAreaLockUpdate = Schedule(UpdateAreaLockWithDelay(delay));
}

Routine UIElements::UpdateAreaLockWithDelay(float delay) {
    ResetAreaLock();
    m_LockOnArea->SetEnabled(true);
    SetShown(m_RoomLockedRenderer, true);
    Play(DrawnSizeTo(m_RoomLockedRenderer, m_FinalSizeForRoomLockSpr, m_Duration * 0.5f,
                     {.ease = Ease::Linear, .complete = [this] { SetShown(m_RoomLockedTMP, true); }}));
    co_await Seconds(delay);
    m_LockOnArea->SetEnabled(false);
    SetShown(m_RoomLockedTMP, false);
    co_await Play(DrawnSizeTo(m_RoomLockedRenderer, cFoldedNotice, m_Duration * 0.25f, {.ease = Ease::Linear}));
    SetShown(m_RoomLockedRenderer, false);
}

void UIElements::ResetAreaLock() {
    if (!m_LockOnArea || !m_RoomLockedRenderer || !m_RoomLockedTMP)
        return;
    mAreaLockUpdate.Stop();
    TweensOf(m_RoomLockedRenderer).Kill();
    m_RoomLockedRenderer->_Size = cFoldedNotice;
    m_LockOnArea->SetEnabled(false);
    SetShown(m_RoomLockedRenderer, false);
    SetShown(m_RoomLockedTMP, false);
}

// ---- The first message ----

void UIElements::StartFadeSequence() {
    mIsPaused = false;
    SetFeedbackTMPOutilneColor(_FeedbackOutlineColor, cOutlineWidth);
    SetFeedbackText(true, _TutorialText.GetLocalized());
    SetShown(m_BlackOverlay, true);
    SetAlphas(0, 0);
    mFade = Schedule(StartingFadeSequence());
}

Routine UIElements::StartingFadeSequence() {
    {
        Puzzle::Lock busy = Game()->Busy();
        co_await Until([this] { return Game()->IsRunning(); });
        co_await FadeInOutUI(0.5f, 1);
        co_await Seconds(4);
        co_await FadeInOutUI(0, 0);
        HideFeedback();
    }
    co_await Seconds(9);
    if (!Game()->_WasClicked)
        SetTutorialPointerState(true);
}

Routine UIElements::FadeInOutUI(float overlayAlpha, float textAlpha) {
    if (!m_BlackOverlay || !m_FeedbackTMP)
        co_return;
    Play(FadeTo(m_BlackOverlay, overlayAlpha, m_Duration, {.ease = Ease::Linear}));
    co_await Play(FadeTo(m_FeedbackTMP, textAlpha, m_Duration, {.ease = Ease::Linear}));
}

void UIElements::SetAlphas(float overlayAlpha, float textAlpha) {
    for (auto [drawable, alpha] : {std::pair<Ref<Drawable>, float>(m_BlackOverlay, overlayAlpha), {m_FeedbackTMP, textAlpha}})
        if (drawable) {
            TweensOf(drawable).Kill();
            drawable->_Color.a = alpha;
        }
}

// The sequence keeps the board busy while the message is seen, but not while it waits to show the hand. Only a walk could keep
// the board busy then, and the tap that begins one ends the sequence.
bool UIElements::IsFading() const { return mFade.IsRunning() && Game()->IsBusy(); }

void UIElements::PauseCoroutine() {
    if (!IsFading())
        return;
    StopFadeSequenceCoroutine();
    mIsPaused = true;
    SetAlphas(0.5f, 0);
    HideFeedback();
    LogInfo("Coroutine paused");
}

void UIElements::UnPauseCoroutine() {
    if (!std::exchange(mIsPaused, false))
        return;
    SetShown(m_BlackOverlay, true);
    SetShown(m_FeedbackTMP, true);
    mFade = Schedule(StartingFadeSequence());
}

// ---- Any message ----

void UIElements::SetFeedbackTMPOutilneColor(Color color, float width) {
    if (!m_FeedbackTMP)
        return;
    m_FeedbackTMP->_OutlineColor = color;
    m_FeedbackTMP->_OutlineWidth = width;
}

void UIElements::SetBlackOverlayState(bool state) {
    if (m_BlackOverlay && state)
        m_BlackOverlay->_Color = _BlackOverlayColor;
    SetShown(m_BlackOverlay, state);
}

void UIElements::SetFeedbackText(bool state, const std::string& text) {
    if (!m_FeedbackTMP)
        return;
    if (state)
        m_FeedbackTMP->_Color = _FeedbackTextColor;
    m_FeedbackTMP->_Text = text;
    SetShown(m_FeedbackTMP, state);
}

void UIElements::SetFeedbackColliderState(bool state) { SetTouchable(m_FeedbackTrigger, state); }

void UIElements::HideFeedback() {
    SetBlackOverlayState(false);
    SetFeedbackText(false, "");
    SetFeedbackColliderState(false);
}

void UIElements::OnFeedbackTriggerCallback() {
    if (Game()->IsRunning())
        Game()->_GuardManager->ResetOnTriggerClick();
}

void UIElements::UpdateLocalization() {
    if (m_FeedbackTMP && m_FeedbackTMP->Owner()->IsActiveSelf())
        m_FeedbackTMP->_Text = (IsFading() ? _TutorialText : _CaughtText).GetLocalized();
}

// The darkness covers the whole screen while the board shrinks and grows.
void UIElements::UpdateBlackOverlayScale(bool reset) {
    static constexpr float cMinimumScale = 0.01f;
    if (m_BlackOverlay)
        m_BlackOverlay->Owner()->SetScale(reset ? mOverlayScale : mOverlayScale / cMinimumScale);
}

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
