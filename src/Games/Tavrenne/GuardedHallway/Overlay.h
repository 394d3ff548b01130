#pragma once
#include "App/Localization/LocaleString.h"
#include "GuardedHallway.h"

namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle {

enum class Message {
    None,
    First, // until it has faded out. The board ignores input
    Caught // takes the tap for another try
};

// All that the board shows besides figures and nodes: its messages, the key and the final door. It also knows who has the key.
class UIElements : public Piece<HallwayPuzzleManager> {
public:
    Ref<SpriteRenderer> FIELD(m_BlackOverlay);
    Ref<Label> FIELD(m_FeedbackTMP);
    Ref<Collider> FIELD(m_FeedbackTrigger); // takes the tap for another try
    Ref<Object> FIELD(m_LocationPin);
    float FIELD(m_Duration, 1); // seconds of a fade and of half a pulse
    Vec2 FIELD(m_PinScaleSize), FIELD(m_KeyScaleSize);
    Ref<Object> FIELD(m_Spotlight0), FIELD(m_Spotlight1); // shown while the pair is at its start
    Ref<SpriteRenderer> FIELD(m_LockOnArea);              // shown while the lock notice is up
    Ref<Object> FIELD(m_KeyInRoom), FIELD(m_KeyCollected);
    Ref<Object> FIELD(m_FinalDoorOpen), FIELD(m_FinalDoorClose);
    Ref<SpriteRenderer> FIELD(m_RoomLockedRenderer); // the box of the lock notice
    Ref<Label> FIELD(m_RoomLockedTMP);               // the text of the lock notice
    Vec2 FIELD(m_FinalSizeForRoomLockSpr);           // how large the box of the lock notice grows
    Ref<Object> FIELD(m_HandPointer);
    LocaleString FIELD(_TutorialText), FIELD(_CaughtText);
    Color FIELD(_BlackOverlayColor), FIELD(_FeedbackTextColor);
    Color FIELD(_FeedbackOutlineColor), FIELD(_CaughtFeedbackOutlineColor);

    void ShowStart();  // of a try
    void ShowSolved(); // at a skip

    // ---- The key, the final door and the spotlights ----
    bool HasKeyCollected() const { return mHasKey; }
    void UpdateKey(bool isCollected);
    void EndPulses();
    void ShowSpotlights(bool shown);
    void AreaLockState(float delay); // the lock notice, for so many seconds

    // ---- Messages ----
    void ShowMessage(Message message);
    void OnFeedbackTriggerCallback() { Game()->BeginNextTry(); }
    void UpdateLocalization();
    void BoardOpened(); // the first message begins, unless it has been seen to its end
    void BoardCloses();
    void StopFadeSequenceCoroutine(); // also hides the hand that comes after the first message

private:
    void Created() override;
    void Pulse(Ref<Object> sign, Vec2 from, Vec2 to);
    void EndPulse(Ref<Object> sign);
    Routine UpdateAreaLockWithDelay(float delay);
    void ResetAreaLock();
    Routine StartingFadeSequence();
    Routine FadeInOutUI(float overlayAlpha, float textAlpha);
    void SetAlphas(float overlayAlpha, float textAlpha);

    Vec2 mOverlayScale, mPinScale, mKeyScale;
    bool mHasKey = false;
    Message mMessage = Message::None;
    RoutineTicket mFade, mAreaLockUpdate;
};

} // namespace Quarrow::KH02::KH2_CH2_SC1_PZ3_Hallway_Puzzle
