/*
 * Plays one named clip at a time on a figure, with a queue of those to follow, and reports starts,
 * completions and clip events. Set and Queue lead to Begin, which swaps the players, and Animate
 * then spends each frame's time on the present one. Handlers are called through Tell alone, and
 * since they may call back into this class, mBegun shows Animate whether its animation was
 * replaced or cleared meanwhile.
 */
#include "Engine/Animation/Skeleton.h"

#include "Engine/Base/Log.h"
#include "Engine/Drawing/Drawable.h"

#include <algorithm>

namespace Engine {

COMPONENT(Skeleton, Clear, Rest)

// Creates the players of all animations at the first call, because they remember the rest pose, which the figure still has then.
ClipPlayer* Skeleton::Player(const std::string& animation) {
    if (mPlayers.empty())
        for (const auto& [name, clip] : _Animations)
            mPlayers.emplace(name, ClipPlayer(clip, *this));
    auto player = mPlayers.find(animation);
    if (player != mPlayers.end())
        return &player->second;
    LogError("{} has no animation {}", Who(), animation);
    // Inserting into a map leaves pointers to its other entries valid, so mPlayer survives this.
    // The new entry also means that a missing name is reported once.
    return &mPlayers.emplace(animation, ClipPlayer({}, *this)).first->second; // ends at once, so nobody waits for ever
}

void Skeleton::BaseCreated() {
    for (const auto& [name, clip] : _Animations)
        if (clip && clip->loop)
            LogError("{}: \"loop\" in the clip {} has no effect: who sets an animation says whether it loops", Who(), name);
    // If something was set or cleared before the creation, that takes precedence over the starting
    // animation.
    if (!_Animation.empty() && mBegun == 0)
        Set(_Animation, {.loop = _Loop});
}

// ---- What others call ----

void Skeleton::Set(const std::string& animation, SkeletonPlay play) {
    mQueue.clear();
    StartClock();
    Begin({animation, play});
}

void Skeleton::Queue(const std::string& animation, SkeletonPlay play) {
    // A loop between two rounds is completed too, but still has to queue: Animate looks at the
    // queue before it starts the next round.
    if (mName.empty() || (mCompleted && !mPlay.loop && mQueue.empty()))
        Set(animation, play);
    else
        mQueue.push_back({animation, play});
}

void Skeleton::Clear() {
    mQueue.clear();
    mName.clear();
    // This makes a running Animate leave its loop. mPlayer stays, so that Rest or the next Begin
    // can still undo the pose.
    mBegun++;
}

void Skeleton::Rest() {
    Clear();
    if (mPlayer)
        mPlayer->Undo();
}

void Skeleton::Stop() {
    mToTell.clear();
    mQueue.clear();
    bool isScenery = mName == _Animation && _Loop && mPlay.loop;
    if (!mName.empty() && !isScenery)
        Clear();
}

void Skeleton::Rewind() {
    if (mBegun == 0)
        return; // it begins when the object is activated for the first time
    mToTell.clear();
    Rest();
    if (!_Animation.empty())
        Set(_Animation, {.loop = _Loop});
}

bool Skeleton::IsOnItsWay() const {
    // A loop counts only while something is queued, because only then does it come to an end.
    return !mName.empty() && _Speed * mPlay.speed > 0 && (!mQueue.empty() || (!mPlay.loop && !mCompleted));
}

Ref<Drawable> Skeleton::Slot(const std::string& name) const {
    for (const Ref<Drawable>& slot : Owner()->GetAllBelow<Drawable>(true))
        if (slot->Owner()->Name() == name)
            return slot;
    LogError("{} has no slot {}", Who(), name);
    return {};
}

void Skeleton::ShowSlot(const std::string& name, bool shown) {
    if (Ref<Drawable> slot = Slot(name))
        slot->SetEnabled(shown);
}

// ---- Playing ----

void Skeleton::Begin(const Queued& next) {
    // If the same animation begins again, both players are one, so Undo restores nothing and Start
    // sets all its properties anew.
    ClipPlayer* player = Player(next.animation);
    if (mPlayer)
        mPlayer->Undo(player); // what both animations show doesn't go off and on again
    mName = next.animation;
    mPlay = next.play;
    mPlayer = player;
    mCompleted = false;
    mBegun++;
    mPlayer->Start(mPlay.from);
    Tell([this, name = mName] { _Started.Raise(name); });
}

void Skeleton::Animate(double seconds) {
    for (int steps = 0, begun = mBegun; steps < cMostSteps && !mName.empty() && begun == mBegun && IsActive(); steps++) {
        double speed = _Speed * mPlay.speed, rest = mPlayer->Length() - mPlayer->Time();
        if (const ClipPlayer::Event* event = mPlayer->NextEvent()) {
            Tell([this, event] {
                event->call.Run(*PayloadOf<>(), nullptr);
                if (!event->name.empty())
                    _Event.Raise(event->name);
            });
        } else if (rest > 0) {
            if (!(seconds * speed > 0))
                return;
            // With 0.1 seconds left, speed 2 and a rest of 0.04, the step is 0.04 and takes 0.02
            // seconds. The other 0.08 go to the next round or the queued animation.
            double step = std::min(seconds * speed, rest);
            mPlayer->MoveTo(mPlayer->Time() + step);
            seconds -= step / speed;
        } else if (!mCompleted) {
            mCompleted = true;
            Tell([this, name = mName] { _Completed.Raise(name); });
        } else if (!mQueue.empty()) {
            Queued next = mQueue.front();
            mQueue.pop_front();
            // Begin raises mBegun as well. Counting along keeps the loop going, so that only a
            // change made by others ends it.
            begun++;
            Begin(next);
        } else if (mPlay.loop && mPlayer->Length() > 0) {
            // The next round reports its completion again. It starts at 0, not at mPlay.from.
            mCompleted = false;
            mPlayer->Start();
        } else {
            return;
        }
    }
}

void Skeleton::Tell(std::function<void()> call) {
    mToTell.push_back(std::move(call));
    if (std::exchange(mTelling, true))
        return;
    while (!mToTell.empty()) {
        // The call is taken out before it runs, because a handler may add to mToTell or, through
        // Stop or Rewind, empty it.
        std::function<void()> next = std::move(mToTell.front());
        mToTell.pop_front();
        next();
    }
    mTelling = false;
}

} // namespace Engine
