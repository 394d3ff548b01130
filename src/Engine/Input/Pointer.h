#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Drawing/Pickable.h"

#include <cmath>
#include <deque>
#include <optional>

namespace Engine {

struct PointerEvent {
    Vec2 screen, world, board; // pixels with y up; the place in the world; the place on the board
    // The same for the point where the press began, which is where a dragged piece was gripped.
    Vec2 pressed, pressedWorld, pressedBoard;
    Vec2 moved;              // the way in pixels since the press or the last drag event
    Ref<Object> hit;         // the object that was hit. The one that handles the event may be above it in the tree
    Ref<Object> under;       // the object under the pointer now
    bool forced = false;     // the press was interrupted. End it, but don't act as if the player had let go
    bool cancelDrag = false; // a handler can set it to end the drag, or in OnBeginDrag to refuse it
    // Only in OnDrag: all places on the board since the press or the last drag event. On a slow phone, they go round corners.
    std::vector<Vec2> way = {};
};

// Derive a component from the handlers of the events that it needs. Each kind of event goes to the nearest object, at or above
// the one that was hit, that has a handler for this kind. Up and drag events go to the objects on which the press began,
// wherever the pointer is now. A click is sent only if the pointer is still over the object that handles it.
//
// A press is interrupted when input is blocked, the app loses focus or the object that handles it is deactivated. Then up and end
// drag are still sent, with "forced" set, also if the object is inactive by then.
class PointerDownHandler {
public:
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
class PointerUpHandler {
public:
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
class PointerClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
class PointerEnterHandler {
public:
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
class PointerExitHandler {
public:
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
class BeginDragHandler {
public:
    virtual void OnBeginDrag(PointerEvent& event) = 0;
    // Whether there is nothing to drag at present, so that a finger that slides a little farther still taps.
    virtual bool NeedsSwipe() const { return false; }
};
class DragHandler {
public:
    virtual void OnDrag(PointerEvent& event) = 0;
};
class EndDragHandler {
public:
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

// For what is tapped fast, such as the keys of a piano: derive its component from this too. Whoever taps with two thumbs puts one
// down before the other has left. On such things the second press counts, and the first one ends as if its thumb had been lifted.
// Elsewhere the second finger does nothing, because it may be the heel of a hand.
class TwoThumbs {};

// Its object, and everything below it, takes input also while scene input is off. Used for dialogue, the hint panel, videos, the
// app's screens and message boxes.
class LiveInput : public Component {};

enum class TouchPhase { Began, Moved, Still, Ended };
struct Touch {
    int finger;
    TouchPhase phase;
    Vec2 screen;
    double began; // game time
    bool beganOverUI;
    double Age() const;
};

// The app's only pointer: the first finger, or the mouse.
class Pointer {
public:
    Pointer();
    static Pointer& Current();

    bool IsPressed() const;
    bool WasPressed() const;  // whether the press began in this frame
    bool WasReleased() const; // whether it ended in this frame. Also true if it was interrupted
    // In pixels with y up: its last place if nothing is pressed, and the place of the press while the finger has hardly moved.
    Vec2 Screen() const { return mScreen; }
    Vec2 Pressed() const { return mPress.began; } // in pixels, where the last press began
    Vec2 World() const;                           // its place in the world, seen through the main camera
    float Slack() const { return mPress.slack; }  // in pixels, how far the finger has to go before a drag begins
    Ref<Object> Under(Vec2 screen) const;         // the front-most object that can be hit there
    bool IsOverUI(Vec2 screen) const;

    // All fingers on the screen, for code that needs more than the events. The mouse counts as a finger.
    std::vector<Touch> Touches() const { return mTouches; }
    void SetMultiTouch(bool on) { mMultiTouch = on; } // by default it is off, and only the first finger counts

    // Switches input to the scene, its HUD and the board on or off. There is only one such switch, so the last call decides.
    // Switching it off interrupts a press on any of these.
    void SetSceneInput(bool on);
    bool HasSceneInput() const { return mSceneInput; } // only the switch, without the blocks below
    // Blocks the same input as long as the owner exists, also if the switch is on.
    void Block(Component* owner);
    void Unblock(const Component* owner);
    bool IsSceneBlocked() const; // by the switch or by a block
    void EndPress();             // interrupts a press on anything
    // Calls the function at once or, if the pointer's events of a frame are being handled, after the last of them. Use it for
    // what must not happen between these events, such as closing.
    void AfterEvents(Component* owner, std::function<void()> call);

    // Called by the window and by plays when a finger is put down, moves or is lifted. It takes effect in the next frame.
    void Feed(TouchPhase phase, Vec2 screen, int finger = 0);

private:
    using Target = Pickables::Target;
    struct Press {
        Vec2 began, beganWorld, beganBoard, last;
        std::vector<Vec2> way = {}; // in pixels, since the last drag event
        Ref<Object> hit;
        Ref<Object> taker;    // the nearest object, from the hit one up, that reacts to presses. If it goes, the press ends
        bool isTaken = false; // also true if the taker has been destroyed since
        Ref<Object> up, click, beginDrag, drag, endDrag; // the objects that handle these events
        Ref<Object> dragged;                             // the nearest that handles one of the last three
        float slack = 0;   // in pixels, how far the finger has to go until it no longer counts as still
        bool isOn = false; // until the up event has been sent
        bool isDrag = false, isDragCancelled = false;
    };

    struct LastPress { // the last one that has hit something
        Vec2 screen;
        Ref<Object> click;    // the object that handles its click
        bool isLive = false;  // whether it belongs to a screen, or other LiveInput
        float age = INFINITY; // seconds since it ended
    };

    const Target* Pick(Vec2 screen) const;

    void Update();
    void LoseFingers();
    bool IsIdle() const { return !mPress.isOn || !mPress.isTaken; } // whether nothing is pressed that reacts
    bool PressesAgain() const;                                      // whether a new press comes without a release of the last one
    bool IsSecondThumb(const Touch& fed) const;                     // see TwoThumbs
    bool TakeIn(const Touch& fed);
    const Touch* PointerTouch() const;

    bool HitsUnseen(bool isLive) const;
    void Begin();
    void Move();
    void BeginDrag();
    void TellUp(bool forced);
    void End(bool forced);
    void Hover(const Ref<Object>& object);
    template <class Handler>
    void Tell(const Ref<Object>& target, void (Handler::*handle)(PointerEvent&), const Ref<Object>& hit, bool forced = false);
    void TellOverlaps();
    void AfterTelling();
    void FinishSeries();
    void CutScene();
    void CutTouches();

    std::deque<Touch> mFed;
    std::vector<Touch> mTouches, mCutTouches; // the interrupted ones count as released in the next frame
    bool mMultiTouch = false;
    int mFinger = 0;      // the finger that the pointer follows
    bool mIsDown = false; // whether that finger is down, also if its press was interrupted
    Vec2 mScreen;

    Press mPress;
    LastPress mLast;
    // The object under the pointer, the one that was told of the enter, and the one that will be told of the exit.
    Ref<Object> mOver, mEntered, mExited;

    bool mSceneInput = true;
    std::vector<Ref<Component>> mBlocks;

    int mTelling = 0, mSeries = 0; // how many handlers, and how many series of events that belong together, are running
    bool mEndAsked = false;
    std::vector<std::pair<Ref<Component>, std::function<void()>>> mAfterEvents;
};

} // namespace Engine
