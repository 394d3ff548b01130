/*
 * Both detectors poll the touches each frame and compare them with the frame before, raising
 * events for the differences.
 */
#include "Gestures.h"

namespace Games {

COMPONENT(GestureMultiTouch)
COMPONENT(GestureFingerHeld)

static bool IsPaused(const Component& detector) {
    Ref<Puzzle> puzzle = detector.Owner()->GetAbove<Puzzle>();
    return puzzle && !puzzle->IsRunning();
}

int GestureMultiTouch::FingersDown() const {
    const Pointer& pointer = Pointer::Current();
    return static_cast<int>(std::ranges::count_if(pointer.Touches(), [&](const Touch& touch) {
        bool isOverUI = IgnoreGuiFingers && (touch.beganOverUI || pointer.IsOverUI(touch.screen));
        return touch.phase != TouchPhase::Ended && !isOverUI;
    }));
}

void GestureMultiTouch::Frame() {
    if (IsPaused(*this)) {
        // A finger still down after the pause therefore counts as a new press.
        mMultiTapCount = mLastFingerCount = 0;
        return;
    }
    int fingers = FingersDown(), before = std::exchange(mLastFingerCount, fingers);
    if (fingers > 0 && before == 0)
        mAge = mHighestFingerCount = 0;
    // Two fingers lifted one after the other still report 2.
    mHighestFingerCount = std::max(mHighestFingerCount, fingers);
    mAge += std::min(World::Current().UnscaledFrameTime(), World::cLongestFrame); // a tap in a long frame was short too
    // The age runs on after release. At a threshold of 0.2, a tap begun 0.15 seconds after the
    // last one began counts 2, one begun after 0.3 counts 1.
    if (mAge > TapThreshold)
        mMultiTapCount = 0;
    else if (fingers == 0 && before > 0)
        OnMultiTap.Raise(++mMultiTapCount, mHighestFingerCount);
}

void GestureFingerHeld::Frame() {
    // mHeld is kept, so a finger lifted during the pause is reported up afterwards.
    if (IsPaused(*this))
        return;
    std::map<int, double> held;
    for (const Touch& touch : Pointer::Current().Touches())
        if (touch.phase != TouchPhase::Ended && touch.Age() >= MinimumAge && !(IgnoreIfStartedOverGui && touch.beganOverUI))
            held[touch.finger] = touch.began;
    std::map<int, double> before = std::exchange(mHeld, held);
    for (const auto& press : before)
        if (!std::ranges::count(held, press))
            onFingerHeldUp.Raise(press.first);
    for (const auto& press : held) {
        if (!std::ranges::count(before, press))
            onFingerHeldDown.Raise(press.first);
        onFingerHeldSet.Raise(press.first);
    }
}

} // namespace Games
