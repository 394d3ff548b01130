/*
 * Opens a close-up by scaling its root up from a starting place, and closes it by scaling it down
 * again. Show leads to Opened when the scaling ends, and BeginClosing leads to Closed in the same
 * way. A request to close by HidePopupWithDelay that comes during the opening waits in mWhenClosed
 * until Opened finds it.
 */
#include "Chapter/Scene/ScenePopUp.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Screens/AspectRatio.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/ClickableObject2D.h"
#include "Chapter/SceneObjects/SceneObject.h"
#include "Flow/SceneObjects.h"

namespace Quarrow::Common {

COMPONENT(ScenePopUp, Hide, PlayPopupOpenAudio, PlayPopupCloseButtonAudio)

static constexpr double cPauseBetweenOpenings = 1.5; // counts for all close-ups together

static double& LastPopupTriggerTime() {
    struct LastOpening {
        // Starts one pause in the past, so that the first close-up may open at time 0: 0 - (-1.5)
        // is 1.5, which is enough.
        double time = -cPauseBetweenOpenings;
    };
    return World::Current().Part<LastOpening>().time;
}

void ScenePopUp::Created() {
    // Opened multiplies this first size and not the present one, or the collider would change
    // further with every opening.
    if ((mBoxCollider = Get<BoxCollider>()))
        mInitColliderSize = mBoxCollider->Size();
    if (_UseCloseButton && closeButton)
        closeButton->OnClicked.Listen(this, &ScenePopUp::CloseButtonClicked);
    Ref<Object> parent = Owner()->Parent();
    if (!parent)
        LogError("Scene pop-ups must have parent ");
    else if (!parent->Get<ClickableObject2D>())
        LogError("Scene pop-ups( {}) parent must have ClickableObject2D", Owner()->Name());
    else if (!BoxColliderOf(*parent))
        LogError("Scene pop-ups( {}) parent must have BoxCollider2D", Owner()->Name());
    else
        parent->Get<ClickableObject2D>()->OnClicked.Listen(this, &ScenePopUp::ParentClicked);
}

// Nothing takes input while it moves.
void ScenePopUp::Enter(State state) {
    mState = state;
    bool moves = GetPopupTransitionState();
    GameScene::Instance()->SetUserInput(!moves);
    Post(key_disable_gui_input, moves);
}

void ScenePopUp::Cover(bool covered) {
    if (mTrigger)
        mTrigger->IsCovered = covered;
    if (mTrigger && covered)
        mTrigger->ClickEnabled = true; // afterwards, unless the story switches it off meanwhile
    Ref<Object> parent = Owner()->Parent();
    Ref<Collider> cover = parent ? BoxColliderOf(*parent) : nullptr;
    // Found out only on opening, because on closing the collider may be on just through the line
    // below. If the parent is a clickable spot whose collider was on already, it is left alone
    // both times. Otherwise it is switched on for the close-up and off afterwards.
    if (covered)
        mIsInSpot = cover && cover->IsEnabled() && parent->Get<Flow::Clickable2D>();
    if (cover && !mIsInSpot)
        cover->SetEnabled(covered);
}

// ---- Opening ----

bool ScenePopUp::MayOpen() const {
    // The pause runs from the start of the last opening, not from its closing: after one at 10.0,
    // the next may open from 11.5 on.
    return mState == State::Closed && World::Current().Now() - LastPopupTriggerTime() >= cPauseBetweenOpenings;
}

void ScenePopUp::Show(float popupDuration, Ref<Flow::Clickable2D> inTrigger, std::function<void()> onComplete) {
    Placement from = StartPlace(); // throws if the close-up has no parent, so it comes before all changes
    if (!MayOpen()) {
        // A refused opening also reports completion, so that a caller that waits for it can go on.
        if (onComplete)
            onComplete();
        return;
    }
    GameScene::Instance()->OpenPopup(this);
    Storyflow::Extension::PopupClosed::MakeDue(this);
    LastPopupTriggerTime() = World::Current().Now();
    // Has to be set before OpenScale(), which reads it and returns 1 for a duration of 0.01 or
    // less.
    duration = popupDuration;
    mTrigger = inTrigger;
    Enter(State::Opening);
    Cover(true);
    SetShown(blackMinigameOverlay, true);
    Owner()->SetActive(true);
    Root()->SetActive(true);
    PlayPopupOpenAudio();
    float scale = OpenScale();
    TransformUtils::ScaleAroundParent(this, OpenPlace(), from, Root(), cTinyScale, scale, duration, 0, [=, this] {
        Opened(scale);
        if (onComplete)
            onComplete();
    });
}

void ScenePopUp::Opened(float scale) {
    if (mBoxCollider && !Owner()->IsBelow(Root())) // below the root, the collider has grown along
        mBoxCollider->SetSize(mInitColliderSize * scale);
    Post(key_Popup_Opened, Owner()->Name());
    Enter(State::Open);
    // Closing was requested during the opening. It begins before the onComplete of Show is called,
    // which then finds the state Closing.
    if (!mWhenClosed.empty())
        BeginClosing();
}

Placement ScenePopUp::OpenPlace() const {
    Vec2 middle = MainCamera()->Owner()->Position();
    if (target && _CenterToCamera)
        target->SetPosition(middle);
    if (target)
        return target;
    Placement place = Owner()->Parent();
    place.depth = Root()->Depth();
    if (_CenterToCamera)
        place.position = middle;
    return place;
}

float ScenePopUp::OpenScale() const {
    if (!_ScaleWithResolution || duration <= 0.01f)
        return 1;
    float aspect = ScreenAspectRatio();
    // On a wide screen, the scale is the reference aspect divided by the present one: with a
    // reference of 1600 x 800, an aspect of 2.5 gives 2 / 2.5 = 0.8. A screen narrower than the
    // reference gets more than 1.
    if (aspect > 1.6f)
        return _ReferenceResolution.x / _ReferenceResolution.y / aspect;
    // An aspect of 1.5 gives 1.4 / 1.5 * 0.9 = 0.84; at 1.4 or less, nothing is scaled.
    return aspect > 1.4f ? 1.4f / aspect * 0.9f : 1;
}

// ---- Closing ----

void ScenePopUp::CloseButtonClicked(Vec2) {
    if (mState != State::Open)
        return;
    PlayPopupCloseButtonAudio();
    Hide();
}

void ScenePopUp::ParentClicked(Vec2 position) {
    // Without a collider, no click counts as inside, so a click on the parent closes the close-up
    // wherever it lands.
    bool isInside = mBoxCollider && mBoxCollider->Contains(MainCamera()->ScreenToWorld(position));
    if (mState == State::Open && !_UseCloseButton && !isInside)
        Hide();
}

// The delay isn't waited for: it becomes the duration of the closing movement.
void ScenePopUp::HidePopupWithDelay(std::function<void()> onComplete, float delay) {
    if (mState == State::Closed) {
        if (onComplete)
            onComplete();
        return;
    }
    duration = delay;
    // An empty function is added too, because Opened takes any entry as the request to close.
    // During the closing, another call only adds its function to those that Closed will call.
    mWhenClosed.push_back(std::move(onComplete));
    if (mState == State::Open)
        BeginClosing();
}

void ScenePopUp::BeginClosing() {
    Enter(State::Closing);
    HintSystem::HideAll();
    SetShown(blackMinigameOverlay, false);
    TransformUtils::ScaleAroundParent(this, StartPlace(), Root(), Root(), Root()->Scale().x, cTinyScale, duration, 0,
                                      [this] { Closed(); });
}

// The story is told last, because it may open the next close-up at once.
void ScenePopUp::Closed() {
    // Taken out before the calls, because one of them may open the close-up again and ask for its
    // next closing, which must not mix with this list.
    auto waiting = std::exchange(mWhenClosed, {});
    Owner()->SetActive(false);
    if (!Owner()->IsBelow(Root()))
        Root()->SetActive(false); // or a speck of it would stay
    Cover(false);
    GameScene::Instance()->OnPopupClosed(this);
    Post(key_Popup_Closed, Owner()->Name());
    // Comes before the message and the callbacks, because MayOpen refuses in any other state.
    Enter(State::Closed);
    Flow::Flowchart::BroadcastStoryMessage("ScenePopUpHidden");
    for (const std::function<void()>& onComplete : waiting)
        if (onComplete)
            onComplete();
    Storyflow::Extension::PopupClosed::NotifyEventHandlers(this);
}

// ---- Sounds ----

void ScenePopUp::PlayPopupOpenAudio() { PlayUISoundIfSet(popupOpenSoundClip); }

void ScenePopUp::PlayPopupCloseButtonAudio() {
    if (Ref<GameHUD> hud = GameHUD::Instance())
        hud->PlayBackbuttonClickAudio();
}

} // namespace Quarrow::Common
