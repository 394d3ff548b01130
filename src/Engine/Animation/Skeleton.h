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

// Animates a figure: the objects below it are its bones, and their pictures are its slots. One animation plays at a time. At its
// end, the figure stays in the last pose. After its object was inactive, the animation continues where it was. To sort or fade
// the whole figure as one picture, put a CanvasGroup beside the Skeleton.
//
// Events pass the name of the animation, or of the event in the clip. If a handler starts another animation, the events of that
// one follow after the handler has returned.
class Skeleton : public Animated {
public:
    std::map<std::string, Ref<AnimationClip>> FIELD(_Animations);
    std::string FIELD(_Animation); // the one that plays at the start
    bool FIELD(_Loop, true);       // whether _Animation repeats
    float FIELD(_Speed, 1);        // the speed of the whole figure. 0 freezes it
    Event<std::string> FIELD(_Started);
    Event<std::string> FIELD(_Completed); // raised at the end of each loop
    Event<std::string> FIELD(_Event);

    void Set(const std::string& animation, SkeletonPlay play = {}); // at once. The present animation reports no completion
    // Plays it after the present animation, or after the present round of its loop.
    void Queue(const std::string& animation, SkeletonPlay play = {});
    void Clear();                                        // ends the animation, and keeps the pose
    void Rest();                                         // ends the animation, and returns to the rest pose
    const std::string& Current() const { return mName; } // empty if none plays
    bool IsOnItsWay() const override;
    void Stop() override;
    void Rewind() override;

    // The picture of the bone with this name.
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
    ClipPlayer* mPlayer = nullptr; // the one that shows the present pose
    SkeletonPlay mPlay;
    std::deque<Queued> mQueue;
    int mBegun = 0; // counts the animations, to notice that a handler has started another one
    bool mCompleted = false;
    std::deque<std::function<void()>> mToTell; // events that the handlers haven't heard yet
    bool mTelling = false;
};

} // namespace Engine
