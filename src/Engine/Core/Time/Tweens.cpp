/*
 * Runs started tweens along the game's time. Tweens::Start copies a tween, binds it to its owner
 * and group and lists it; Tweens::Step then counts the elapsed time of the running ones and hands
 * it to GoTo, which reads the start value after the delay and plays the loops through Show and the
 * callbacks. A callback may end, restart or change its own tween: that raises mCuts, and a false
 * result then stops the callers one after another. Selections look up runs and pass requests on to
 * them.
 */
#include "Engine/Core/Time/Tweens.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace Engine {

static Tweens& Current() { return World::Current().Part<Tweens>(); }

// ---- One tween ----

TweenRun::TweenRun(Ref<Referable> target, float seconds, TweenOptions options)
    : mOptions(std::make_shared<TweenOptions>(std::move(options))), mTarget(target),
      mLength(mOptions->bySpeed ? 0 : std::max(0.0f, seconds)), mLoops(LoopsOf(*mOptions)), mOwnNumber(!target), mSpeed(seconds),
      mTimeScale(mOptions->timeScale) {}

int TweenRun::LoopsOf(const TweenOptions& options) { return options.loops < 0 ? INT_MAX : std::max(1, options.loops); }

// Do counts calls and cuts at the root, so an item's callback that ends the outermost sequence
// also stops the item.
void TweenRun::BelongTo(Component* owner, TweenRun* root) {
    mOwner = owner;
    mRoot = root;
    if (mOwnNumber)
        mTarget = owner;
}

bool TweenRun::GoTo(double time, bool quiet) {
    bool back = time < mTime;
    quiet = quiet || back;
    mTime = time;
    time -= mOptions->delay;
    if (time < -World::cSameTime)
        return GoBackBeforeLoops();
    ReadStart();
    if (!std::exchange(mOn, true) && !Call(mOptions->start, quiet))
        return false;
    // Comes after ReadStart, because a length that depends on a speed is known only then. With
    // loops of 2 s, a time of 5 s is in loop 2; the limit keeps the very end in the last loop.
    if (back)
        mLoop = mLength > World::cSameTime ? std::min(mLoops - 1, static_cast<int>(time / mLength)) : 0;
    return PlayLoops(time, quiet);
}

bool TweenRun::GoBackBeforeLoops() {
    mLoop = 0;
    if (!std::exchange(mOn, false))
        return true;
    bool goesOn = Show(cBefore, true);
    Stopped(false);
    return goesOn;
}

void TweenRun::ReadStart() {
    if (std::exchange(mBegun, true) || !mTarget)
        return;
    bool read = false;
    Do([&] {
        Begin();
        read = true;
    });
    if (!read)
        mTarget = nullptr; // treated like a destroyed target
}

bool TweenRun::PlayLoops(double time, bool quiet) {
    // The most loops in one frame, so that a very short endless tween can't stop the game.
    static constexpr int cMostLoops = 1000;
    for (int first = mLoop; mLoop < mLoops;) {
        if (mLoops == INT_MAX && mLoop - first == cMostLoops) {
            // Drops the rest of the time: with loops of 0.001 s and no delay, a first step of 3 s
            // stops at 1 s.
            mTime = mOptions->delay + mLoop * mLength;
            return true;
        }
        double position = time - mLoop * mLength;
        // A moment within cSameTime of the end counts as the end and becomes exactly mLength, so
        // that rounding can't leave the loop just short of its goal.
        bool ends = position + World::cSameTime >= mLength;
        if (ends)
            position = mLength;
        // Odd loops that go back are mirrored: 0.5 s into a loop of 2 s, the moment at 1.5 s is
        // shown.
        if (!Show(GoesBack() ? mLength - position : position, quiet))
            return false;
        if (position < mLength && ends) // an item of a sequence with a speed got its length only now
            continue;
        if (!Call(mOptions->update, quiet))
            return false;
        if (!ends)
            return true;
        mLoop = mLength > World::cSameTime ? mLoop + 1 : mLoops; // without a length, an endless tween would never return
        if (!Call(mOptions->eachLoop, quiet) || (mLoop < mLoops && !BeginLoop()))
            return false;
    }
    return Complete(quiet);
}

// mRunning is cleared before the callback, so that a Restart in there isn't undone afterwards.
// Meanwhile mCompleting lets Find still return the run.
bool TweenRun::Complete(bool quiet) {
    mRunning = false;
    Stopped(false);
    mCompleting = true;
    bool goesOn = Call(mOptions->complete, quiet);
    mCompleting = false;
    return goesOn;
}

// A callback that is left out counts as success. False means that one ran and the root was cut
// meanwhile.
bool TweenRun::Call(const std::function<void()>& callback, bool quiet) {
    return quiet || !callback || !mTarget || !mOwner || Do(callback);
}

// Without a length, a position of 0 or more is already the goal. Incremental loops add mLoop: an
// eased 0.5 in loop 2 gives 2.5.
float TweenRun::Done(double position) const {
    float done = mLength > 0 ? static_cast<float>(position / mLength) : position < 0 ? 0 : 1;
    return Eased(mOptions->ease, done) + (mOptions->loop == Loop::Incremental ? static_cast<float>(mLoop) : 0);
}

void TweenRun::SetLength(float distance) {
    if (!mOptions->bySpeed)
        return;
    double seconds = distance / static_cast<double>(mSpeed);
    mLength = std::isfinite(seconds) ? std::max(0.0, seconds) : 0; // with a speed of 0 it is at its goal at once
}

void TweenRun::Forget() {
    mBegun = mOn = false;
    mLoop = 0;
    mTime = cBefore;
}

// Counts the time up to now. Call it before a pause or a change of speed, so that they take effect exactly now.
void TweenRun::CountTime() {
    double now = World::Current().Now();
    if (!IsPaused())
        mTime += (now - mCounted) * mTimeScale * mClock->tweenScale;
    // Moves on during a pause too, so that the paused time isn't added after resuming.
    mCounted = now;
}

void TweenRun::SetPaused(bool paused) {
    CountTime();
    mPaused = paused;
}

void TweenRun::SetTimeScale(float scale) {
    CountTime();
    mTimeScale = scale;
}

// Doesn't show another moment, so the target keeps its present value. Raising mCuts tells a
// callback's callers to return.
void TweenRun::Kill() {
    if (!std::exchange(mRunning, false))
        return;
    mCuts++;
    Stopped(true);
    Discard();
}

void TweenRun::KillAtTheEnd(double longest) {
    if (!mRunning)
        return;
    // Compares in the tween's own time: if longest is 1 s and the time scale 2, a tween of up to 2
    // s is put at its end, and a longer one stops where it is.
    if (TotalTime() > longest * mTimeScale)
        return Kill();
    Finish(false);
    Discard();
}

void TweenRun::Discard() {
    mKilled = true;
    Call(mOptions->kill, false);
    if (mCalls == 0) // if it isn't 0, the callback that has killed it is still running
        LetGo();
}

// Empty options replace the old ones instead of a null pointer, because functions such as
// TotalTime still read mOptions.
void TweenRun::LetGo() {
    static const auto none = std::make_shared<const TweenOptions>();
    mOptions = none;
}

void TweenRun::Finish(bool withCallbacks) {
    if (!mRunning)
        return;
    mCuts++;
    // The present loop of an endless tween becomes its last, so that its end can be reached.
    // Restart makes it endless again.
    if (mOptions->loops < 0 && mLoop < mLoops)
        mLoops = mLoop + 1;
    // Items with a speed get their length only when they begin, which makes the sequence longer.
    do {
        // Goes to the end known so far. If a total of 1 s grows to 3 s on the way, the next pass
        // goes on to 3 s.
        if (!GoTo(TotalTime(), !withCallbacks))
            return;
    } while (mRunning && mTime < TotalTime());
}

void TweenRun::Change(const TweenValue& from, const TweenValue& to, float seconds) {
    if (!mRunning)
        return;
    mCuts++;
    SetEnds(from, to);
    // Keeps ReadStart from replacing the new start value. The time is set to the end of the delay,
    // so the tween doesn't wait again.
    mBegun = true;
    mLength = std::max(0.0f, seconds);
    mLoop = 0;
    mTime = mOptions->delay;
    mCounted = World::Current().Now();
}

void TweenRun::SetEnds(const TweenValue&, const TweenValue&) {
    throw std::logic_error("only a tween of a value can be given a new start and end");
}

// ---- All of them ----

std::shared_ptr<TweenRun> Tweens::Start(Component* owner, const TweenRun& tween) {
    if (!Ref<Component>(owner))
        return nullptr; // its code may still be running after its destruction
    // A copy, so that one tween can be played several times. BelongTo must come before Lives is
    // asked, because a tween without its own target gets the owner as its target there.
    std::shared_ptr<TweenRun> run = tween.Copy();
    run->BelongTo(owner, run.get());
    run->mGroup = GroupOf(owner);
    run->mClock = &GroupClock::Of(run->mGroup);
    if (!run->Lives())
        return run;
    run->mRunning = true;
    run->mCounted = World::Current().Now();
    // Tweens of 0 s can start each other without an end, for example if content sets a duration to 0. The rest waits for the next
    // frame.
    static constexpr int cDeepest = 50;
    // An index stays valid when callbacks inside GoTo start more tweens and mRuns reallocates.
    size_t place = mRuns.size();
    mRuns.push_back(run);
    if (run->BeginsAtOnce() && mDepth < cDeepest) {
        mDepth++;
        run->GoTo(0, false);
        mDepth--;
        if (!run->mRunning)
            mRuns[place] = nullptr;
    }
    return run;
}

void Tweens::Restart(const std::shared_ptr<TweenRun>& run) {
    if (!run->Lives() || run->mKilled)
        return;
    run->mCuts++;
    // Quietly returns to the state before the start and clears mOn, so that the delay and the
    // start callback come again. The start value isn't read anew.
    run->GoTo(TweenRun::cBefore, true);
    run->mLoops = TweenRun::LoopsOf(*run->mOptions);
    run->mTime = 0;
    run->mCounted = World::Current().Now();
    run->mRunning = true;
    run->mPaused = false;
    // The old place is emptied and not erased, because Step may be going through the list by
    // index. The new place lies beyond Step's count, so the tween goes on in the next step.
    std::ranges::replace(mRuns, run, nullptr);
    mRuns.push_back(run);
}

void Tweens::Step() {
    // Tweens that are started meanwhile begin in the next step. Nothing is removed from the list before the end.
    for (size_t i = 0, count = mRuns.size(); i < count; i++) {
        TweenRun* run = mRuns[i].get();
        if (!run || !run->mRunning)
            continue;
        run->CountTime();
        if (!run->Lives())
            run->mRunning = false;
        else if (!run->IsPaused())
            run->GoTo(run->mTime, false);
    }
    // Freeing their callbacks may start other tweens. So they are freed after the list has been cleaned up.
    std::vector<std::shared_ptr<TweenRun>> ended;
    for (auto& run : mRuns)
        if (run && !run->mRunning)
            ended.push_back(std::move(run));
    std::erase(mRuns, nullptr);
}

std::vector<std::shared_ptr<TweenRun>> Tweens::Find(const std::function<bool(const TweenRun&)>& matches) const {
    std::vector<std::shared_ptr<TweenRun>> found;
    for (const auto& run : mRuns)
        if (run && (run->IsRunning() || run->mCompleting) && matches(*run))
            found.push_back(run);
    return found;
}

void Tweens::CountTime(int64_t group) {
    for (const auto& run : mRuns)
        if (run && run->mGroup == group)
            run->CountTime();
}

// ---- Selections ----

std::vector<std::shared_ptr<TweenRun>> TweenSelection::Runs() const {
    // A single run is returned even after its end, so it can still be restarted. A search finds
    // only tweens that are running or in their complete callback.
    if (mOne)
        return {mOne};
    return mMatches ? Current().Find(mMatches) : std::vector<std::shared_ptr<TweenRun>>();
}

void TweenSelection::Kill() {
    for (const auto& run : Runs())
        run->Kill();
}
void TweenSelection::KillAtTheEnd(double longest) {
    for (const auto& run : Runs())
        run->KillAtTheEnd(longest);
}
void TweenSelection::Finish(bool withCallbacks) {
    for (const auto& run : Runs())
        run->Finish(withCallbacks);
}
void TweenSelection::Pause() {
    for (const auto& run : Runs())
        run->SetPaused(true);
}
void TweenSelection::Resume() {
    for (const auto& run : Runs())
        run->SetPaused(false);
}
void TweenSelection::Restart() {
    for (const auto& run : Runs())
        Current().Restart(run);
}
bool TweenSelection::Exists() const {
    return std::ranges::any_of(Runs(), [](const auto& run) { return run->IsRunning(); });
}
bool TweenSelection::IsMoving() const {
    return std::ranges::any_of(Runs(), [](const auto& run) { return run->IsRunning() && !run->IsPaused(); });
}
void TweenSelection::SetTimeScale(float scale) {
    // The scale is kept in the group's clock, so it also applies to tweens started later. The time
    // up to now is counted first, with the old scale.
    if (mWholeGroup >= 0) {
        Current().CountTime(mWholeGroup);
        GroupClock::Of(mWholeGroup).tweenScale = scale;
        return;
    }
    for (const auto& run : Runs())
        run->SetTimeScale(scale);
}

bool TweenTicket::IsRunning() const { return mOne && mOne->IsRunning(); }
void TweenTicket::Change(TweenValue from, TweenValue to, float seconds) {
    if (mOne)
        mOne->Change(from, to, seconds);
}

// ---- What components start and reach ----

TweenTicket Component::Play(const Tween& tween) {
    TweenTicket ticket;
    ticket.mOne = Current().Start(this, tween.Get());
    return ticket;
}

TweenSelection Component::Tweens() const {
    TweenSelection all;
    all.mWholeGroup = GroupOf(this);
    all.mMatches = [group = all.mWholeGroup](const TweenRun& run) { return run.Group() == group; };
    return all;
}

TweenSelection Component::Tweens(const TweenId& id) const {
    TweenSelection some;
    some.mMatches = [group = GroupOf(this), id](const TweenRun& run) { return run.Group() == group && run.Has(id); };
    return some;
}

TweenSelection Component::TweensOf(const Referable* target) const {
    TweenSelection some;
    // Unlike the searches above, this one isn't limited to the component's group. After the
    // target's destruction it matches nothing.
    some.mMatches = [target = Ref<const Referable>(target)](const TweenRun& run) { return target && run.Has(target); };
    return some;
}

} // namespace Engine
