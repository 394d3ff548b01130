#pragma once
#include "Tutorials/TutorialMessageHandler.h"

namespace Tutorials {

// A hand that points at something, and the bubble that explains it. They are hidden while a tap there would have no effect.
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

    static Ref<Component> Place(); // what the player has in front of him: a screen, a puzzle, a close-up or a view
    static bool IsViewLive();      // the view or its close-up takes taps, and nothing lies over it
    bool IsAstray() const;         // it points at nothing, or at something in another view

    void Show(Ref<Object> target, const TutorialMessage& message, Ref<SpriteRenderer> sheet = {});
    void Update(bool isOutdated); // once a frame. A hand is outdated once the next step is planned, and then hidden in a view

    bool mIsShown = false;
    Ref<Component> mPlace; // what the player has in front of him when he sees it

private:
    void UseStoreLook(bool inStore);
    bool IsTargetInReach(bool isOutdated) const;

    Ref<Object> mTarget;        // null if there is only something to say, or nothing
    Ref<SpriteRenderer> mSheet; // what is to be read there: the bubble keeps clear of all of it
    bool mIsInReach = false;    // in this frame. It is seen from the next one on
    bool mIsTurnedOver = false; // since it has reached the screen's lower edge. A moving hand would flicker if it turned back
};

} // namespace Tutorials
