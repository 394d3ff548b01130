/*
 * Polls the touches each frame and turns a single finger's press and release into one of four
 * events. The press stores a start point, the release takes it away again, and DirectionOfSwipe
 * judges the way between them. A release without a stored start tells nothing, so whatever clears
 * the start cancels the stroke.
 */
#include "Chapter/Utilities/Swipe.h"

#include <algorithm>

namespace Quarrow::Common {

// Tells of quick strokes of one finger, anywhere or beginning on one object.
class SwipeManager : public Component {
public:
    float FIELD(swipeThreshold, 50); // pixels of the screen
    float FIELD(timeThreshold, 0.3f);
    Event<> FIELD(OnSwipeLeft), FIELD(OnSwipeRight), FIELD(OnSwipeUp), FIELD(OnSwipeDown);
    bool FIELD(isSwipeAnobject);
    Ref<Object> FIELD(targetCol);

private:
    // A stroke begun before the component was disabled must not be completed after it is enabled
    // again.
    void Disabled() override { mStart.reset(); }

    void Frame() override {
        std::vector<Touch> touches = Pointer::Current().Touches();
        // A second finger drops the stroke for good: lifting it brings no new Began for the first.
        if (touches.size() != 1)
            return mStart.reset();
        const Touch& touch = touches.front();
        if (touch.phase == TouchPhase::Began && (!isSwipeAnobject || IsOnTarget(touch.screen)))
            mStart = touch.screen;
        if (touch.phase != TouchPhase::Ended)
            return;
        // The start is taken out even if the stroke was too slow, so it can't serve a later
        // release.
        if (auto start = std::exchange(mStart, std::nullopt); start && touch.Age() <= timeThreshold)
            Tell(touch.screen - *start);
    }

    bool IsOnTarget(Vec2 screen) const {
        return std::ranges::any_of(CollidersAt(Camera::Main()->ScreenToWorld(screen)),
                                   [this](const Ref<Collider>& collider) { return collider->Owner() == targetCol; });
    }

    void Tell(Vec2 way) {
        // At exactly 45 degrees the default applies, so (60, 60) is told as up.
        switch (DirectionOfSwipe(way, swipeThreshold)) {
        case SwipeDirection::Up: return OnSwipeUp.Raise();
        case SwipeDirection::Down: return OnSwipeDown.Raise();
        case SwipeDirection::Left: return OnSwipeLeft.Raise();
        case SwipeDirection::Right: return OnSwipeRight.Raise();
        case SwipeDirection::None: return;
        }
    }

    std::optional<Vec2> mStart; // where a stroke that counts has begun
};

COMPONENT(SwipeManager)

} // namespace Quarrow::Common
