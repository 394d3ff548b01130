#include "Tutorials/TutorialHand.h"

#include "Chapter/HUD/Hints/HintUI.h"

namespace Tutorials {

static constexpr float cPixelsPerUnit = 100;
static constexpr float cFingerRoom = 0.6f; // units around the tip

// The middle of a button, whose pivot may lie in a corner, and otherwise the object's place.
static Vec2 PointOf(const Object* target) {
    Ref<UIRect> rect = target->Get<Button>() ? target->Get<UIRect>() : nullptr;
    return rect ? rect->WorldBounds().Centre() : target->Position();
}

static bool IsOnScreen(const Object* target) { return Camera::Of(target)->SeenWorld().Contains(PointOf(target)); }

// ---- What it shows ----

void TutorialHand::Created() {
    BringToFront(pointerParent);
    BringToFront(tutorialMessageHandler->Owner());
    LetTapsThrough(tutorialPointerRoot);
    LetTapsThrough(tutorialMessageHandler->rectRef->Owner());
    RemoveHintsTutorialPopup(); // a file may show them
}

void TutorialHand::BringToFront(Ref<Object> part) {
    Ref<Canvas> canvas = part->GetAbove<Canvas>();
    if (!canvas)
        canvas = part->GetBelow<Canvas>(true);
    canvas->_SortingLayer = "uilayer";
    canvas->_Order = 80;
}

void TutorialHand::Show(Ref<Object> target, const TutorialMessage& message, Ref<SpriteRenderer> sheet) {
    mTarget = target;
    mSheet = sheet;
    mIsTurnedOver = false;
    tutorialPointerRoot->SetParent(pointerParent);
    tutorialPointerRoot->SetScale(1);
    tutorialPointerRoot->SetSiblingIndex(pointerParent->ChildCount() - 1);
    UseStoreLook(message.isInStore);
    PlayHandPointerAnim(true);
    tutorialMessageHandler->SetData(message);
}

// It appears at the end of a frame, in its place.
void TutorialHand::PlayHandPointerAnim(bool play) {
    mIsShown = play;
    tutorialPointerRoot->SetActive(false);
}

void TutorialHand::RemoveHintsTutorialPopup() {
    RemoveTutorialMarker();
    RemoveTutorialMessage();
}

void TutorialHand::UseStoreLook(bool inStore) {
    if (!handPointerImage)
        return;
    SetShown(handPointerImage, inStore && handPointerGO);
    bool isPartOfOther =
        handPointerGO && handPointerImage->Owner() != handPointerGO && handPointerImage->Owner()->IsBelow(handPointerGO);
    if (isPartOfOther) // and would be hidden with it
        SetDrawn(handPointerGO->Get<Drawable>(), !inStore);
    else if (handPointerGO)
        handPointerGO->SetActive(!inStore);
    if (inStore && handPointerImage->_Sprite)
        handPointerImage->Get<UIRect>()->SetSize(handPointerImage->_Sprite->Size() * cPixelsPerUnit);
}

// ---- What it points at ----

bool TutorialHand::IsAstray() const { return !mTarget || !IsOnScreen(mTarget); }

bool TutorialHand::IsTargetFree() const {
    if (!mTarget)
        return true;
    Ref<Button> button = mTarget->Get<Button>();
    // A video, a box or a cutscene may cover it.
    Ref<Object> hit = Pointer::Current().Under(Camera::Of(mTarget)->WorldToScreen(PointOf(mTarget)));
    bool isCovered = hit && Camera::Of(hit) == Camera::UI() && !hit->IsBelow(mTarget);
    return !isCovered && (!button || button->IsInteractable()) && IsOnScreen(mTarget);
}

Ref<Object> TutorialHand::Target() const { return tutorialPointerRoot->IsActive() ? mTarget : nullptr; }

// ---- Where it is ----

// The point on the canvases that lies over this one of the object.
static Vec2 OnCanvas(const Object* object, Vec2 world) {
    return Camera::UI()->ScreenToWorld(Camera::Of(object)->WorldToScreen(world));
}

// Without its particles, which may fly far.
static Box BoxOfPictures(const Object& hand) {
    Box box{hand.Position(), hand.Position()};
    for (const Ref<SpriteRenderer>& picture : hand.GetAllBelow<SpriteRenderer>())
        box = box.Around(picture->WorldBounds().min).Around(picture->WorldBounds().max);
    return box;
}

// The hand follows its target instead of being its child, so that it isn't destroyed with a store or a slot.
void TutorialHand::Update(bool isSeen) {
    tutorialPointerRoot->SetActive(isSeen && mTarget);
    tutorialMessageHandler->SetSeen(isSeen);
    if (!tutorialPointerRoot->IsActive())
        return;
    Vec2 place = OnCanvas(mTarget, PointOf(mTarget));
    Box screen = Camera::UI()->SeenWorld(), words{place, place};
    if (mSheet)
        words = {OnCanvas(mSheet->Owner(), mSheet->WorldBounds().min), OnCanvas(mSheet->Owner(), mSheet->WorldBounds().max)};
    // The hand comes from the middle of the screen. Where it would hang over the words, it comes from beside them.
    bool comesFromRight = place.y > words.Centre().y ? place.x > words.Centre().x : place.x < screen.Centre().x;
    Vec2 pulse = tutorialPointerRoot->Scale(); // a clip may let it grow and shrink; the bubble stands still meanwhile
    tutorialPointerRoot->SetPosition(place);
    tutorialPointerRoot->SetScale({comesFromRight ? 1.f : -1.f, 1});
    mIsTurnedOver |= BoxOfPictures(*tutorialPointerRoot).min.y < screen.min.y;
    if (mIsTurnedOver)
        tutorialPointerRoot->SetScale(tutorialPointerRoot->Scale() * Vec2(1, -1));
    const Vec2 room(cFingerRoom, cFingerRoom);
    Ref<UIRect> rect = tutorialPointerRoot->Get<UIRect>();
    Box taken = rect ? rect->WorldBounds() : BoxOfPictures(*tutorialPointerRoot);
    for (Vec2 point : {place - room, place + room, words.min, words.max})
        taken = taken.Around(point);
    tutorialMessageHandler->KeepClearOf(taken);
    tutorialPointerRoot->SetScale(tutorialPointerRoot->Scale() * Vec2(std::abs(pulse.x), std::abs(pulse.y)));
}

} // namespace Tutorials
