#pragma once
#include "Chapter/Scene/TransformUtils.h"

namespace Flow {
class Clickable2D;
}

namespace Quarrow::Common {

class ClickableObject2D;

// A close-up: an enlarged detail that grows out of a spot in a view, and shrinks back into it. Its parent has a
// ClickableObject2D and a collider as large as the view, which catches the taps beside it while it is open.
class ScenePopUp : public Component {
public:
    bool FIELD(_UseCloseButton, false); // closed by its closeButton, and not by a tap beside it
    bool FIELD(CanCloseOnDeviceBackButton, true);
    Ref<ClickableObject2D> FIELD(closeButton);
    Ref<Object> FIELD(root);   // what moves and grows: its own object, unless given
    Ref<Object> FIELD(start);  // where it grows from: its parent, unless given
    Ref<Object> FIELD(target); // where it stands while it is open: its parent, unless given
    float FIELD(duration, 1);  // seconds
    Vec2 FIELD(_ReferenceResolution, {1920, 1080});
    bool FIELD(_CenterToCamera, true); // it stands in the middle of the screen instead
    Ref<Camera> FIELD(_MainCamera);
    bool FIELD(_ScaleWithResolution, false);
    Ref<Object> FIELD(blackMinigameOverlay);
    Ref<SoundClip> FIELD(popupOpenSoundClip);

    // The completion comes when it has opened, or at once when the opening is refused.
    void Show(float popupDuration, Ref<Flow::Clickable2D> inTrigger, std::function<void()> onComplete = {});
    // One that is opening closes when it has opened.
    void Hide() { HidePopupWithDelay({}, duration); }
    void HidePopupWithDelay(std::function<void()> onComplete, float delay); // the delay is the time it takes

    bool isPopupOpened() const { return mState == State::Opening || mState == State::Open; }
    bool GetPopupTransitionState() const { return mState == State::Opening || mState == State::Closing; }

    void PlayPopupOpenAudio();
    void PlayPopupCloseButtonAudio();

private:
    enum class State { Closed, Opening, Open, Closing };

    void Created() override;
    void CloseButtonClicked(Vec2 position);
    void ParentClicked(Vec2 position);

    bool MayOpen() const;
    void Opened(float scale);
    void BeginClosing();
    void Closed();
    void Enter(State state);
    void Cover(bool covered);

    Ref<Object> Root() const { return root ? root : Owner(); }
    Ref<Camera> MainCamera() const { return _MainCamera ? _MainCamera : Camera::Main(); }
    Placement StartPlace() const { return start ? start : Owner()->Parent(); }
    Placement OpenPlace() const;
    float OpenScale() const;

    State mState = State::Closed;
    Ref<Flow::Clickable2D> mTrigger;
    bool mIsInSpot = false; // the player taps its parent to open it, so that one has to go on taking taps
    Ref<BoxCollider> mBoxCollider;
    Vec2 mInitColliderSize;
    std::vector<std::function<void()>> mWhenClosed; // an entry for each who has asked it to close
};

} // namespace Quarrow::Common
