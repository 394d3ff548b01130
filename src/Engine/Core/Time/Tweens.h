#pragma once
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// A tween that has been started: a delay, followed by one or more loops. Each derived class shows any moment of a loop.
//
// A callback can end or restart the tween that calls it. So functions that may call one return false if this has happened, and
// then their caller returns too.
class TweenRun {
public:
    // If no target is given, it is the component that plays the tween.
    TweenRun(Ref<Referable> target, float seconds, TweenOptions options);
    virtual ~TweenRun() = default;
    virtual std::shared_ptr<TweenRun> Copy() const = 0;

    void Kill();
    void KillAtTheEnd(double longest);
    void Finish(bool withCallbacks);
    void SetPaused(bool paused);
    void SetTimeScale(float scale);
    void Change(const TweenValue& from, const TweenValue& to, float seconds);

    Ref<Component> Owner() const { return mOwner; }
    double TotalTime() const { return mOptions->delay + mLoops * mLength; }
    int64_t Group() const { return mGroup; }
    bool IsRunning() const { return mRunning && Lives(); }
    bool IsPaused() const { return mPaused || mClock->held; } // by itself or because its group is held
    virtual bool Has(const TweenId& id) const { return id.mSet && mOptions->id == id; }
    virtual bool Has(const Referable* target) const { return mTarget == target; }

protected:
    friend class Tweens;
    friend class SequenceRun;
    static constexpr double cBefore = -1; // stands for the time before its start

    // ---- For the derived classes ----
    virtual void Begin() = 0;                           // reads the value at the start
    virtual bool Show(double position, bool quiet) = 0; // shows the moment this many seconds after the beginning of a loop
    virtual bool BeginLoop() { return true; }           // not called for the first loop
    virtual bool BeginsAtOnce() const { return mLength == 0 && mOptions->delay <= 0 && !mOptions->bySpeed; }
    virtual bool Lives() const { return mTarget; }
    virtual void BelongTo(Component* owner, TweenRun* root);
    virtual void Forget(); // forgets the value at the start
    virtual void SetEnds(const TweenValue& from, const TweenValue& to);
    virtual void Stopped([[maybe_unused]] bool killed) {} // called before the last callback
    virtual void LetGo();                                 // frees its callbacks, and what they keep

    // Shows the moment this long after its start, which may be earlier than the present one. Going back calls no callbacks.
    bool GoTo(double time, bool quiet);
    bool Call(const std::function<void()>& callback, bool quiet);
    template <class F> bool Do(const F& call) {
        int cuts = mRoot->mCuts;
        mRoot->mCalls++;
        Guard(mOwner, call);
        if (--mRoot->mCalls == 0 && mRoot->mKilled)
            mRoot->LetGo();
        return cuts == mRoot->mCuts;
    }
    void SetLength(float distance); // finds the length of a loop if the options give a speed
    bool GoesBack() const { return mOptions->loop == Loop::BackAndForth && mLoop % 2; }
    // Which part of the way is done, with the ease. In later incremental loops it is more than 1.
    float Done(double position) const;

    std::shared_ptr<const TweenOptions> mOptions;
    Ref<Referable> mTarget;
    Ref<Component> mOwner;
    double mLength; // the seconds of a loop; 0 as long as only the speed is known
    int mLoop = 0, mLoops;

private:
    static int LoopsOf(const TweenOptions& options);
    void CountTime();
    bool GoBackBeforeLoops();                // to its delay, or to before its start
    void ReadStart();                        // once, when its delay is over
    bool PlayLoops(double time, bool quiet); // up to this time after the delay
    bool Complete(bool quiet);
    void Discard(); // after that, it can't be restarted

    bool mOwnNumber;        // whether its target is the component that plays it
    float mSpeed;           // if the options give a speed
    TweenRun* mRoot = this; // the outermost sequence that contains it, or itself
    int mCuts = 0;          // how often it was ended, restarted or changed
    int mCalls = 0;         // how many of its callbacks are running
    int64_t mGroup = 0;
    const GroupClock* mClock = nullptr;
    float mTimeScale;
    double mTime = 0, mCounted = 0;   // the time since its start, and the game time when this was updated
    bool mBegun = false, mOn = false; // whether it has read the value at the start; whether its delay is over
    bool mRunning = false, mPaused = false, mCompleting = false, mKilled = false;
};

// Moves all tweens. World::Step calls it.
class Tweens {
public:
    std::shared_ptr<TweenRun> Start(Component* owner, const TweenRun& tween);
    void Restart(const std::shared_ptr<TweenRun>& run);
    void CountTime(int64_t group); // call it before the speed of the group's clock changes
    std::vector<std::shared_ptr<TweenRun>> Find(const std::function<bool(const TweenRun&)>& matches) const;
    void Step();

private:
    std::vector<std::shared_ptr<TweenRun>> mRuns; // the tweens in the order in which they were started
    int mDepth = 0;                               // how many tweens of 0 s are starting each other
};

} // namespace Engine
