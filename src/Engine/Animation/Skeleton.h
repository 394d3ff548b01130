#pragma once
#include "Engine/Animation/Animated.h"
#include "Engine/Animation/ClipPlayer.h"

#include <deque>

namespace Engine {

class Drawable;

struct SkeletonPlay {
    bool loop = false;
    float from = 0; // seconds into the animation
    float speed = 1;
};

// Animates a figure: the objects below it are its bones, and their pictures its slots. One animation plays at a time; at
// its end it holds its last pose. The figure goes on where it stood after it was inactive. A CanvasGroup beside it gives
// the whole figure an order among the sprites, and an alpha to fade or hide it.
//
// Events carry the animation's name, or that of the event in the clip. What a handler sets is told after it has returned.
class Skeleton : public Animated {
public:
    std::map<std::string, Ref<AnimationClip>> FIELD(_Animations);
    std::string FIELD(_Animation); // that it begins with
    bool FIELD(_Loop, true);       // that one
    float FIELD(_Speed, 1);        // of the whole figure: 0 freezes it
    Event<std::string> FIELD(_Started);
    Event<std::string> FIELD(_Completed); // at the end of each loop
    Event<std::string> FIELD(_Event);

    void Set(const std::string& animation, SkeletonPlay play = {});   // at once: the present one doesn't complete
    void Queue(const std::string& animation, SkeletonPlay play = {}); // after the present one, or its present loop
    void Clear();                                                     // no animation: the pose stays
    void Rest();                                                      // no animation, and the pose without one
    const std::string& Current() const { return mName; }              // empty without one
    bool IsOnItsWay() const override;
    void Stop() override;
    void Rewind() override;

    // A slot by the name of its object: its place is the bone's.
    Ref<Drawable> Slot(const std::string& name) const;
    void ShowSlot(const std::string& name, bool shown);

private:
    struct Queued {
        std::string animation;
        SkeletonPlay play;
    };

    void BaseCreated() override;
    void Animate(double seconds) override;
    ClipPlayer* Player(const std::string& animation);
    void Begin(const Queued& next);
    void Tell(std::function<void()> call);

    std::map<std::string, ClipPlayer> mPlayers;
    std::string mName;
    ClipPlayer* mPlayer = nullptr; // that shows the present pose
    SkeletonPlay mPlay;
    std::deque<Queued> mQueue;
    int mBegun = 0; // tells the present animation from one that a handler has set meanwhile
    bool mCompleted = false;
    std::deque<std::function<void()>> mToTell; // to the handlers, one after another
    bool mTelling = false;
};

} // namespace Engine
