/*
 * Shows the messages, the key, the final door and the lock notice, and keeps mHasKey and mMessage
 * as their state. ShowStart and ShowSolved first stop the running sequences and then set the parts
 * afresh, so they can be called from any state. The first message runs as a coroutine that starts
 * when the board opens. If the board closes before it has ended, mMessage stays at First and the
 * next opening plays it again.
 */
#include "Overlay.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

COMPONENT(UIElements, OnFeedbackTriggerCallback)

void UIElements::Created() {
    // The scales set in the scene are kept because pulses and BoardCloses overwrite them.
    if (m_BlackOverlay)
        mOverlayScale = m_BlackOverlay->Owner()->Scale();
    if (m_LocationPin)
        mPinScale = m_LocationPin->Scale();
    if (m_KeyInRoom)
        mKeyScale = m_KeyInRoom->Scale();
}

void UIElements::ShowStart() {
    StopFadeSequenceCoroutine();
    ShowMessage(Message::None);
    ResetAreaLock();
    ShowSpotlights(true);
    UpdateKey(false);
    Pulse(m_LocationPin, mPinScale, m_PinScaleSize);
    // The key swells from its own scale while the game opens, but from 1 on later tries. The pin
    // starts from its own scale each time.
    Pulse(m_KeyInRoom, Game()->IsOpening() ? mKeyScale : Vec2(1, 1), m_KeyScaleSize);
}

void UIElements::ShowSolved() {
    StopFadeSequenceCoroutine();
    ShowMessage(Message::None);
    ResetAreaLock();
    ShowSpotlights(false);
    UpdateKey(true);
}

// ---- The key, the final door and the spotlights ----

void UIElements::UpdateKey(bool isCollected) {
    // Only a collected key ends its pulse here. For a key back in its room, ShowStart begins a new
    // one.
    if (isCollected)
        EndPulse(m_KeyInRoom);
    mHasKey = isCollected;
    SetShown(m_KeyInRoom, !isCollected);
    SetShown(m_KeyCollected, isCollected);
    SetShown(m_FinalDoorOpen, isCollected);
    SetShown(m_FinalDoorClose, !isCollected);
}

// Ends an earlier pulse first, or two endless loops would pull at the same scale.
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
    // Leaves the sign at scale 1, which need not be the scale it had in the scene.
    TweensOf(sign).Kill();
    sign->SetScale(1);
}

void UIElements::EndPulses() {
    EndPulse(m_LocationPin);
    EndPulse(m_KeyInRoom);
}

void UIElements::ShowSpotlights(bool shown) {
    SetShown(m_Spotlight0, shown);
    SetShown(m_Spotlight1, shown);
}

// ---- The lock notice ----

static constexpr Vec2 cFoldedNotice = {0, 2.2f};

// An enabled m_LockOnArea means that the notice is up, and further calls then neither restart nor
// prolong it. The coroutine relies on the null checks made here.
void UIElements::AreaLockState(float delay) {
    if (m_LockOnArea && m_RoomLockedRenderer && m_RoomLockedTMP && !m_LockOnArea->IsEnabled())
        mAreaLockUpdate = Schedule(UpdateAreaLockWithDelay(delay));
}

Routine UIElements::UpdateAreaLockWithDelay(float delay) {
    ResetAreaLock();
    m_LockOnArea->SetEnabled(true);
    SetShown(m_RoomLockedRenderer, true);
    // Not awaited, so the delay includes the growth. With m_Duration 1 and a delay of 2, the box
    // grows for 0.5 seconds and the text stays for the other 1.5.
    Play(DrawnSizeTo(m_RoomLockedRenderer, m_FinalSizeForRoomLockSpr, m_Duration * 0.5f,
                     {.ease = Ease::Linear, .complete = [this] { SetShown(m_RoomLockedTMP, true); }}));
    co_await Seconds(delay);
    // Off before the box folds, so a new call is accepted while it still shrinks.
    m_LockOnArea->SetEnabled(false);
    SetShown(m_RoomLockedTMP, false);
    co_await Play(DrawnSizeTo(m_RoomLockedRenderer, cFoldedNotice, m_Duration * 0.25f, {.ease = Ease::Linear}));
    SetShown(m_RoomLockedRenderer, false);
}

void UIElements::ResetAreaLock() {
    if (!m_LockOnArea || !m_RoomLockedRenderer || !m_RoomLockedTMP)
        return;
    mAreaLockUpdate.Stop();
    // Killed before the text is hidden, since the end of the growth would show the text again.
    TweensOf(m_RoomLockedRenderer).Kill();
    m_RoomLockedRenderer->_Size = cFoldedNotice;
    m_LockOnArea->SetEnabled(false);
    SetShown(m_RoomLockedRenderer, false);
    SetShown(m_RoomLockedTMP, false);
}

// ---- Messages ----

void UIElements::ShowMessage(Message message) {
    bool isShown = message != Message::None, isCaught = message == Message::Caught;
    // Set before UpdateLocalization, which picks the text by it.
    mMessage = message;
    UpdateLocalization();
    if (m_FeedbackTMP) {
        m_FeedbackTMP->_Color = _FeedbackTextColor;
        m_FeedbackTMP->_OutlineColor = isCaught ? _CaughtFeedbackOutlineColor : _FeedbackOutlineColor;
        m_FeedbackTMP->_OutlineWidth = 0.308f;
    }
    if (isCaught)
        SetColor(m_BlackOverlay, _BlackOverlayColor);
    // Comes after the colours, which bring their own alpha and would show the message before its
    // fade.
    if (message == Message::First)
        SetAlphas(0, 0);
    SetShown(m_BlackOverlay, isShown);
    SetShown(m_FeedbackTMP, isShown);
    SetTouchable(m_FeedbackTrigger, isCaught);
}

// Depends on mMessage alone, so it can be repeated while a message is up without disturbing
// colours or fades.
void UIElements::UpdateLocalization() {
    SetText(m_FeedbackTMP, mMessage == Message::First    ? _TutorialText.GetLocalized()
                           : mMessage == Message::Caught ? _CaughtText.GetLocalized()
                                                         : "");
}

void UIElements::BoardOpened() {
    if (m_BlackOverlay)
        m_BlackOverlay->Owner()->SetScale(mOverlayScale);
    if (mMessage != Message::First)
        return;
    SetShown(m_BlackOverlay, true);
    SetShown(m_FeedbackTMP, true);
    mFade = Schedule(StartingFadeSequence());
}

// The darkness covers the whole screen while the board shrinks and grows.
void UIElements::BoardCloses() {
    static constexpr float cMinimumScale = 0.01f;
    // Dividing by 0.01 makes the overlay 100 times as large, so on a board shrunk to 0.01 it still
    // has its full size.
    if (m_BlackOverlay)
        m_BlackOverlay->Owner()->SetScale(mOverlayScale / cMinimumScale);
    ResetAreaLock();
    if (mMessage != Message::First)
        return;
    mFade.Stop();
    // Stopping the coroutine doesn't end fades it has started, but this does. The overlay is left
    // at 0.5, the value it fades to, so at the next opening only the text fades in.
    SetAlphas(0.5f, 0);
    SetShown(m_BlackOverlay, false);
    SetShown(m_FeedbackTMP, false);
    LogInfo("Coroutine paused");
}

// The first message, and a hand that points to a room if the player taps none.
Routine UIElements::StartingFadeSequence() {
    {
        // The lock ends with this block, so the player can already tap during the wait for the
        // hand. With m_Duration 1 the message takes 1 + 4 + 1 = 6 seconds, and the hand comes 9
        // seconds later.
        Puzzle::Lock showing = Game()->Showing();
        co_await FadeInOutUI(0.5f, 1);
        co_await Seconds(4);
        co_await FadeInOutUI(0, 0);
        ShowMessage(Message::None);
    }
    co_await Seconds(9);
    if (!Game()->_WasClicked)
        SetShown(m_HandPointer, true);
}

void UIElements::StopFadeSequenceCoroutine() {
    mFade.Stop();
    SetShown(m_HandPointer, false);
}

Routine UIElements::FadeInOutUI(float overlayAlpha, float textAlpha) {
    if (!m_BlackOverlay || !m_FeedbackTMP)
        co_return;
    Play(FadeTo(m_BlackOverlay, overlayAlpha, m_Duration, {.ease = Ease::Linear}));
    // Both fades last equally long, so waiting for the second covers the first.
    co_await Play(FadeTo(m_FeedbackTMP, textAlpha, m_Duration, {.ease = Ease::Linear}));
}

void UIElements::SetAlphas(float overlayAlpha, float textAlpha) {
    // A fade still running would overwrite the alphas set below.
    TweensOf(m_BlackOverlay).Kill();
    TweensOf(m_FeedbackTMP).Kill();
    SetAlpha(m_BlackOverlay, overlayAlpha);
    SetAlpha(m_FeedbackTMP, textAlpha);
}

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
