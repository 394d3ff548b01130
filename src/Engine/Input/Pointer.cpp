#include "Engine/Input/Pointer.h"

#include "Engine/Colliders/Overlaps.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"

#include <algorithm>

namespace Engine {

COMPONENT(LiveInput)

Pointer::Pointer() {
    World::Current().On(Phase::Input, [this] { Update(); });
    World::Current().On(Phase::SceneChange, [this] { SetSceneInput(true); }); // also if the old scene has switched it off
    World::Current().On(Phase::Leaving, [this] {
        mFed.clear();
        LoseFingers();
    });
}

Pointer& Pointer::Current() { return World::Current().Part<Pointer>(); }

// ---- What can be hit ----

const Pointer::Target* Pointer::Pick(Vec2 screen) const {
    Ref<Camera> main = Camera::Main(), ui = Camera::UI();
    Vec2 inMain = main->ScreenToWorld(screen), inUI = ui->ScreenToWorld(screen);
    const Target* front = nullptr;
    DrawOrder order;
    for (const Target& target : Pickables::Current().all) {
        // Finding the camera of an object takes longer than this test, so test with both cameras first.
        if (!target.pickable->IsHit(inMain) && !target.pickable->IsHit(inUI))
            continue;
        const Object* object = target.component->Owner();
        Ref<Camera> camera = Camera::Of(object);
        if (!target.pickable->IsHit(camera == ui ? inUI : inMain) || !camera->Viewport().Contains(screen) ||
            (IsSceneBlocked() && !object->GetAbove<LiveInput>()))
            continue;
        if (DrawOrder place = target.pickable->HitOrder(); !front || place > order) {
            front = &target;
            order = place;
        }
    }
    return front;
}

Ref<Object> Pointer::Under(Vec2 screen) const {
    const Target* target = Pick(screen);
    return target ? target->component->Owner() : nullptr;
}

bool Pointer::IsOverUI(Vec2 screen) const {
    const Target* target = Pick(screen);
    return target && target->pickable->IsUI();
}

// ---- Fingers ----

void Pointer::Feed(TouchPhase phase, Vec2 screen, int finger) { mFed.push_back({finger, phase, screen, 0, false}); }

// Call it if the releases of fingers may have been missed.
void Pointer::LoseFingers() {
    mIsDown = false;
    EndPress();
}

// Either the release was missed, or the first finger does nothing, such as the heel of a hand, and another one takes its place.
bool Pointer::PressesAgain() const {
    return mIsDown && !mFed.empty() && mFed.front().phase == TouchPhase::Began &&
           (mFed.front().finger == mFinger || (IsIdle() && !mMultiTouch));
}

bool Pointer::IsSecondThumb(const Touch& fed) const {
    auto isForTwo = [](const Ref<Object>& hit) { return hit && hit->GetAbove<TwoThumbs>(); };
    return mIsDown && !mMultiTouch && fed.phase == TouchPhase::Began && isForTwo(mPress.hit) && isForTwo(Under(fed.screen));
}

void Pointer::Update() {
    if (IsIdle())
        mLast.age += std::min(World::Current().UnscaledFrameTime(), World::cLongestFrame); // nobody taps during a long frame
    bool isChange = false;
    if (PressesAgain()) {
        LoseFingers();
        isChange = !mCutTouches.empty(); // their release needs a frame of its own, unless it has been seen before
    }
    AfterTelling();
    std::erase_if(mTouches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : mTouches)
        touch.phase = TouchPhase::Still;
    for (Touch& touch : mCutTouches) {
        touch.phase = TouchPhase::Ended;
        if (touch.finger == mFinger)
            touch.screen = mPress.began; // it wasn't released, so it doesn't count as a swipe
        mTouches.push_back(touch);
    }
    mCutTouches.clear();

    // Only one change between up and down in a frame, so that a quick tap isn't missed.
    const bool wasDown = mIsDown;
    while (!isChange && !mFed.empty() && !PressesAgain()) {
        if (IsSecondThumb(mFed.front())) // then the first one counts as lifted
            mFed.push_front({mFinger, TouchPhase::Ended, mScreen, 0, false});
        isChange = TakeIn(mFed.front());
        mFed.pop_front();
        if (mPress.isOn)
            mPress.way.push_back(mScreen);
    }
    mSeries++;
    if (mIsDown && !wasDown)
        Begin();
    else if (mPress.isOn)
        Move();
    if (mPress.isOn && !mIsDown)
        End(false);
    FinishSeries();
}

// Returns whether the pointer was put down or lifted.
bool Pointer::TakeIn(const Touch& fed) {
    bool begins = fed.phase == TouchPhase::Began;
    if (!mMultiTouch && (begins ? mIsDown : fed.finger != mFinger))
        return false;
    if (begins && !mIsDown) {
        mFinger = fed.finger;
        mIsDown = true;
    }
    if (fed.finger == mFinger) {
        const bool isStill = mPress.isOn && !mPress.isDrag && Distance(mPress.began, fed.screen) < mPress.slack;
        mScreen = isStill ? mPress.began : fed.screen;
        mIsDown &= fed.phase != TouchPhase::Ended;
    }
    if (begins) {
        std::erase_if(mTouches, [&](const Touch& touch) { return touch.finger == fed.finger; });
        if (!IsSceneBlocked())
            mTouches.push_back({fed.finger, fed.phase, fed.screen, World::Current().Now(), IsOverUI(fed.screen)});
    } else if (auto touch = std::ranges::find(mTouches, fed.finger, &Touch::finger);
               touch != mTouches.end() && touch->phase != TouchPhase::Ended) {
        touch->phase = fed.phase;
        touch->screen = fed.screen;
    }
    return fed.phase != TouchPhase::Moved;
}

double Touch::Age() const { return World::Current().Now() - began; }

const Touch* Pointer::PointerTouch() const {
    auto touch = std::ranges::find(mTouches, mFinger, &Touch::finger);
    return touch == mTouches.end() ? nullptr : &*touch;
}

bool Pointer::IsPressed() const { return PointerTouch() && PointerTouch()->phase != TouchPhase::Ended; }
bool Pointer::WasPressed() const { return PointerTouch() && PointerTouch()->phase == TouchPhase::Began; }
bool Pointer::WasReleased() const { return PointerTouch() && PointerTouch()->phase == TouchPhase::Ended; }
Vec2 Pointer::World() const { return Camera::Main()->ScreenToWorld(mScreen); }

// ---- Events ----

static Component* ComponentOf(const AnyRef& handler) { return static_cast<Component*>(handler.Life()); }

template <class Handler> static bool Handles(const Object& object) {
    return std::ranges::any_of(object.GetAll<Handler>(), [](const auto& handler) { return ComponentOf(handler)->IsActive(); });
}

// The nearest object that handles one of these kinds of events.
template <class... Handlers> static Ref<Object> Nearest(Ref<Object> object) {
    while (object && !(Handles<Handlers>(*object) || ...))
        object = object->Parent();
    return object;
}

// Handlers can change everything, so the code after this reads mPress again.
template <class Handler>
void Pointer::Tell(const Ref<Object>& target, void (Handler::*handle)(PointerEvent&), const Ref<Object>& hit, bool forced) {
    if (!target)
        return;
    constexpr bool cEndsPress = std::is_same_v<Handler, PointerUpHandler> || std::is_same_v<Handler, EndDragHandler>;
    Ref<Object> seen = hit ? hit : target;
    Vec2 world = Camera::Of(seen)->ScreenToWorld(mScreen);
    PointerEvent event{.screen = mScreen,
                       .world = world,
                       .board = seen->WorldToBoard(world),
                       .pressed = mPress.began,
                       .pressedWorld = mPress.beganWorld,
                       .pressedBoard = mPress.beganBoard,
                       .moved = mScreen - mPress.last,
                       .hit = hit,
                       .under = mOver,
                       .forced = forced || !target->IsActive()};
    if constexpr (std::is_same_v<Handler, DragHandler>)
        for (Vec2 place : std::exchange(mPress.way, {}))
            event.way.push_back(seen->WorldToBoard(Camera::Of(seen)->ScreenToWorld(place)));
    mTelling++;
    for (const Ref<Handler>& handler : target->GetAll<Handler>())
        if (Component* component = ComponentOf(handler);
            component && (cEndsPress ? component->IsEnabled() : component->IsActive()))
            Guard(component, [&] { (handler.Get()->*handle)(event); });
    mTelling--;
    mPress.isDragCancelled |= event.cancelDrag;
    AfterTelling();
}

// Checks overlaps at once, so that a dragged piece doesn't miss what it passes, and a quick drop is judged at the right place.
void Pointer::TellOverlaps() {
    mTelling++;
    World::Current().Part<Overlaps>().Update();
    mTelling--;
    AfterTelling();
}

void Pointer::AfterTelling() {
    bool isSwitchedOff = !IsIdle() && !(mPress.taker && mPress.taker->IsActive());
    if (mTelling == 0 && (std::exchange(mEndAsked, false) || isSwitchedOff))
        EndPress();
}

// Exit and enter go to the nearest object with a handler. So moving between the parts of such an object sends no events.
void Pointer::Hover(const Ref<Object>& object) {
    Ref<Object> was = std::exchange(mOver, object), entered = Nearest<PointerEnterHandler>(object),
                exited = Nearest<PointerExitHandler>(object);
    if (Ref<Object> left = std::exchange(mExited, exited); left != exited)
        Tell(left, &PointerExitHandler::OnPointerExit, was);
    if (std::exchange(mEntered, entered) != entered)
        Tell(entered, &PointerEnterHandler::OnPointerEnter, object);
}

// A distance on a screen that is 1080 pixels high.
static float Pixels(float designPixels) { return designPixels * Screen::Current().Size().y / 1080; }

static bool IsPartOfUI(const Ref<Object>& object) {
    Ref<Pickable> pickable = object ? object->Get<Pickable>() : nullptr;
    return pickable && pickable->IsUI();
}

// If the first tap of a double tap has opened or closed a screen, or closed a panel over the scene, the second one would hit what
// the player hasn't seen yet. In the scene and on boards, quick taps count whatever they hit.
bool Pointer::HitsUnseen(bool isLive) const {
    if (mLast.age > 0.5f || Distance(mScreen, mLast.screen) > Pixels(50))
        return false;
    Ref<Object> now = Nearest<PointerClickHandler>(Under(mLast.screen)), before = mLast.click;
    const bool hasClosedPanel = IsPartOfUI(before) && !IsPartOfUI(now);
    if (!isLive && !mLast.isLive && !hasClosedPanel)
        return false;
    // Parts of the same thing may come and go, such as the mark at the end of a dialogue's line.
    return now && now != before && !(before && (now->IsBelow(before) || before->IsBelow(now)));
}

void Pointer::Begin() {
    Ref<Object> hit = Under(mScreen);
    const bool isLive = hit && hit->GetAbove<LiveInput>();
    if (HitsUnseen(isLive))
        return;
    if (hit)
        mLast = {mScreen, Nearest<PointerClickHandler>(hit), isLive, 0};
    Ref<Object> taker =
        Nearest<PointerDownHandler, PointerUpHandler, PointerClickHandler, BeginDragHandler, DragHandler, EndDragHandler>(hit);
    Vec2 world = Camera::Of(hit)->ScreenToWorld(mScreen);
    mPress = {.began = mScreen,
              .beganWorld = world,
              .beganBoard = hit ? hit->WorldToBoard(world) : world,
              .last = mScreen,
              .hit = hit,
              .taker = taker,
              .isTaken = taker != nullptr,
              .up = Nearest<PointerUpHandler>(hit),
              .click = Nearest<PointerClickHandler>(hit),
              .beginDrag = Nearest<BeginDragHandler>(hit),
              .drag = Nearest<DragHandler>(hit),
              .endDrag = Nearest<EndDragHandler>(hit),
              .dragged = Nearest<BeginDragHandler, DragHandler, EndDragHandler>(hit),
              .isOn = true};
    // A finger that taps slides by up to 1.5 mm on a phone, and that of an old hand by 3.
    const bool canDrag = mPress.dragged && std::ranges::none_of(mPress.dragged->GetAll<BeginDragHandler>(),
                                                                [](const auto& handler) { return handler->NeedsSwipe(); });
    mPress.slack = Pixels(!mPress.click ? 10 : canDrag ? 24 : 50);
    Hover(hit);
    if (mPress.isOn)
        Tell(Nearest<PointerDownHandler>(hit), &PointerDownHandler::OnPointerDown, hit);
}

void Pointer::Move() {
    Hover(Under(mScreen));
    if (!mPress.isOn || mPress.isDragCancelled || mScreen == mPress.last)
        return;
    if (!mPress.isDrag)
        BeginDrag();
    if (!mPress.isOn || !mPress.isDrag || mPress.isDragCancelled)
        return;
    Tell(mPress.drag, &DragHandler::OnDrag, mPress.hit);
    mPress.last = mScreen;
    if (mPress.isOn)
        TellOverlaps();
}

void Pointer::BeginDrag() {
    if (!mPress.dragged)
        return;
    mPress.isDrag = true;
    Tell(mPress.beginDrag, &BeginDragHandler::OnBeginDrag, mPress.hit);
    if (!mPress.isOn || mPress.isDragCancelled)
        return;
    mLast = {}; // what a list has scrolled to is no surprise, so the next swipe counts at once
    // What is dragged may still get a click, but not what lies round it, such as a close-up.
    if (mPress.click != mPress.dragged)
        mPress.click = {};
    // If a list begins to scroll, the button on which the press began loses the press.
    if (mPress.up && mPress.up != mPress.dragged && mPress.up->IsBelow(mPress.dragged))
        TellUp(false);
}

void Pointer::TellUp(bool forced) {
    TellOverlaps();
    Tell(std::exchange(mPress.up, {}), &PointerUpHandler::OnPointerUp, mPress.hit, forced);
}

void Pointer::End(bool forced) {
    mPress.isOn = false;
    bool isClick = !forced && mPress.click && mPress.click == Nearest<PointerClickHandler>(mOver);
    TellUp(forced);
    if (isClick)
        Tell(mPress.click, &PointerClickHandler::OnPointerClick, mPress.hit);
    if (mPress.isDrag && !mPress.isDragCancelled) {
        TellOverlaps();
        Tell(mPress.endDrag, &EndDragHandler::OnEndDrag, mPress.hit, forced);
    }
    Hover({});
}

void Pointer::EndPress() {
    CutTouches();
    if (mTelling > 0) {
        mEndAsked = true;
    } else if (mPress.isOn) {
        mSeries++;
        End(true);
        FinishSeries();
    }
}

void Pointer::FinishSeries() {
    if (--mSeries == 0)
        for (const auto& [owner, call] : std::exchange(mAfterEvents, {}))
            if (owner)
                Guard(owner, call);
}

void Pointer::AfterEvents(Component* owner, std::function<void()> call) {
    if (mSeries > 0)
        mAfterEvents.emplace_back(owner, std::move(call));
    else
        call();
}

// ---- Scene input ----

bool Pointer::IsSceneBlocked() const {
    return !mSceneInput || std::ranges::any_of(mBlocks, [](const Ref<Component>& owner) { return owner != nullptr; });
}

void Pointer::SetSceneInput(bool on) {
    mSceneInput = on;
    if (!on)
        CutScene();
}

void Pointer::Block(Component* owner) {
    mBlocks.emplace_back(owner);
    CutScene();
}

void Pointer::Unblock(const Component* owner) {
    std::erase_if(mBlocks, [&](const Ref<Component>& block) { return !block || block == owner; });
}

void Pointer::CutScene() {
    if (mPress.hit && mPress.hit->GetAbove<LiveInput>())
        CutTouches();
    else
        EndPress();
}

void Pointer::CutTouches() {
    for (const Touch& touch : std::exchange(mTouches, {}))
        (touch.phase == TouchPhase::Ended ? mTouches : mCutTouches).push_back(touch);
}

} // namespace Engine
