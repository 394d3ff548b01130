#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Drawing/Pickable.h"

#include <deque>
#include <optional>

namespace Engine {

struct PointerEvent {
    Vec2 screen, world, board; // pixels with y up; through the camera that shows the object hit; in its board's frame
    Vec2 pressed, pressedWorld, pressedBoard; // the same of the place where the press began: that is the grip of a drag
    Vec2 moved;                               // pixels since the press or the last drag event
    Ref<Object> hit;                          // the object that was really hit, which may lie below the one that is told
    Ref<Object> under;                        // the object under the pointer now
    bool forced = false;                      // the press was cut short: clear your flags, but don't act as on a release
    bool cancelDrag = false; // set by a handler: no more drag events of this press. At its begin, that refuses the drag
};

// A component derives from the kinds of event it handles. Each kind goes to the nearest object at or above the one hit
// that handles that kind. Up, click and the drag events go to those that the press began on, wherever the pointer is.
//
// When input is cut, the app loses focus or the pressed object is switched off, the up and the end drag still come, marked
// as forced, also to an object that is inactive by then.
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
};
class DragHandler {
public:
    virtual void OnDrag(PointerEvent& event) = 0;
};
class EndDragHandler {
public:
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

// Marks what stays live when scene input is off, with all below it: dialogue, hint panel, video, app screens, message boxes.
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

// The one pointer of the app: the first finger, or the mouse while its button is down.
class Pointer {
public:
    Pointer();
    static Pointer& Current();

    bool IsPressed() const;
    bool WasPressed() const;                      // in this frame
    bool WasReleased() const;                     // in this frame; also when the press was cut
    Vec2 Screen() const { return mScreen; }       // pixels, y up; where it was last when nothing is pressed
    Vec2 Pressed() const { return mPress.began; } // pixels, where the last press began
    Vec2 World() const;                           // through the main camera
    Ref<Object> Under(Vec2 screen) const;         // the front-most thing that can be hit there
    bool IsOverUI(Vec2 screen) const;

    // Every finger, the mouse being one, for those who follow more than events tell.
    std::vector<Touch> Touches() const { return mTouches; }
    void SetMultiTouch(bool on) { mMultiTouch = on; } // off, as at first: only the first finger counts

    // One switch for the scene, its HUD and the board of a mini-game; the last writer wins. A press on any of these is
    // ended with what is still missing, marked as forced.
    void SetSceneInput(bool on);
    bool HasSceneInput() const { return mSceneInput; }
    // A block of the same, whatever the switch says, for as long as its owner exists.
    void Block(Component* owner);
    void Unblock(const Component* owner);
    bool IsSceneBlocked() const; // by the switch or by a block
    void EndPress();             // the same ending for a press on anything
    // Calls at once, or when the pointer events under way have been told. For what must not happen between them: closing.
    void AfterEvents(Component* owner, std::function<void()> call);

    // What the window and plays tell of a finger: that it began, moved or ended. Taken in at the next frame.
    void Feed(TouchPhase phase, Vec2 screen, int finger = 0);

private:
    using Target = Pickables::Target;
    struct Press {
        Vec2 began, beganWorld, beganBoard, last;
        Ref<Object> hit;
        bool hasHit = false;                             // though it may be destroyed by now
        Ref<Object> up, click, beginDrag, drag, endDrag; // who handles these
        bool isOn = false;                               // until its up is told
        bool isDrag = false, isDragCancelled = false;
    };

    const Target* Pick(Vec2 screen) const;

    void Update();
    void LoseFingers();
    bool PressesAgain() const; // without having let go
    bool TakeIn(const Touch& fed);
    const Touch* PointerTouch() const;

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
    std::vector<Touch> mTouches, mCutTouches; // those that were cut read as released in the next frame
    bool mMultiTouch = false;
    int mFinger = 0;      // the one that the pointer follows
    bool mIsDown = false; // that one, even when its press was cut
    Vec2 mScreen;

    Press mPress;
    Ref<Object> mOver, mEntered, mExited; // what the pointer is over, who was told so, and who will be told that it left

    bool mSceneInput = true;
    std::vector<Ref<Component>> mBlocks;

    int mTelling = 0, mSeries = 0; // how deep in handlers, and in events that belong together
    bool mEndAsked = false;
    std::vector<std::pair<Ref<Component>, std::function<void()>>> mAfterEvents;
};

} // namespace Engine
