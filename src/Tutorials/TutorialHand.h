#pragma once
#include "Tutorials/TutorialMessageHandler.h"

namespace Tutorials {

// A hand that points at something, and the bubble that explains it. When they are seen is up to the tutorial.
class TutorialHand : public Component {
public:
    Ref<Object> REQUIRED(pointerParent);       // the hand is put there whenever it is shown
    Ref<Object> REQUIRED(tutorialPointerRoot); // the hand. Its place is the tip, and the bubble keeps clear of it
    Ref<Object> FIELD(handPointerGO);          // the hand in the scene. Without a handPointerImage, also the hand in the store
    Ref<Image> FIELD(handPointerImage);        // the hand in the store, at its picture's own size. Needs a handPointerGO
    Ref<TutorialMessageHandler> REQUIRED(tutorialMessageHandler);

    void PlayHandPointerAnim(bool play);
    void RemoveTutorialMessage() { tutorialMessageHandler->DisableMessage(true); }
    void RemoveTutorialMarker() { PlayHandPointerAnim(false); }
    void HideTutorialMarker() { RemoveTutorialMarker(); }
    void RemoveHintsTutorialPopup(); // hand and bubble

    Ref<Object> Target() const; // what the hand points at; null while the hand is hidden

protected:
    void Created() override;
    static void BringToFront(Ref<Object> part); // in front of the inventory and the store

    void Show(Ref<Object> target, const TutorialMessage& message, Ref<SpriteRenderer> sheet = {});
    void Update(bool isSeen);  // once a frame
    bool IsAstray() const;     // it points at nothing, or at something in another view
    bool IsTargetFree() const; // a tap would reach it, or there is none

    bool mIsShown = false; // until it is removed, also while it isn't seen

private:
    void UseStoreLook(bool inStore);

    Ref<Object> mTarget;        // null if there is only something to say, or nothing
    Ref<SpriteRenderer> mSheet; // what is to be read there: the bubble keeps clear of all of it
    bool mIsTurnedOver = false; // since it has reached the screen's lower edge. A moving hand would flicker if it turned back
};

} // namespace Tutorials
