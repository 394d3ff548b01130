#pragma once
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Tween.h"

namespace Engine {

// A tween on its way through time: a delay, then one or more loops. Each kind knows how to show a moment of a loop.
//
// A callback may end or restart the very tween that is calling. So whatever may lead to one returns false when that has
// happened, and its caller returns as well.
class TweenRun {
public:
    TweenRun(Ref<Referable> target, float seconds, TweenOptions options); // no target: the component that starts it
    virtual ~TweenRun() = default;
    virtual std::shared_ptr<TweenRun> Copy() const = 0;

    void Kill();
    void Finish(bool withCallbacks);
    void SetPaused(bool paused);
    void SetTimeScale(float scale);
    void Change(const TweenValue& from, const TweenValue& to, float seconds);

    Ref<Component> Owner() const { return mOwner; }
    double TotalTime() const { return mOptions->delay + mLoops * mLength; }
    int64_t Group() const { return mGroup; }
    bool IsRunning() const { return mRunning && Lives(); }
    bool IsPaused() const { return mPaused || mClock->held; } // by itself or with its group
    virtual bool Has(const TweenId& id) const { return id.mSet && mOptions->id == id; }
    virtual bool Has(const Referable* target) const { return mTarget == target; }

protected:
    friend class Tweens;
    friend class SequenceRun;
    static constexpr double cBefore = -1; // a time before its start

    // ---- What the kinds differ in ----
    virtual void Begin() = 0;                           // reads where it starts
    virtual bool Show(double position, bool quiet) = 0; // so many seconds into a loop
    virtual bool BeginLoop() { return true; }           // after the first
    virtual bool BeginsAtOnce() const { return mLength == 0 && mOptions->delay <= 0 && !mOptions->bySpeed; }
    virtual bool Lives() const { return mTarget; }
    virtual void BelongTo(Component* owner, TweenRun* root);
    virtual void Forget(); // where it started
    virtual void SetEnds(const TweenValue& from, const TweenValue& to);
    virtual void Stopped([[maybe_unused]] bool killed) {} // before the last callback
    virtual void LetGo();                                 // of all that its callbacks hold

    // Moves it to a time since its start, forwards or back. Callbacks are made on the way forwards only.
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
    void SetLength(float distance); // of a loop, where the speed is given
    bool GoesBack() const { return mOptions->loop == Loop::BackAndForth && mLoop % 2; }
    float Done(double position) const; // the eased part of a loop's way; an incremental one goes on beyond 1

    std::shared_ptr<const TweenOptions> mOptions;
    Ref<Referable> mTarget;
    Ref<Component> mOwner;
    double mLength; // of a loop; 0 as long as only the speed is known
    int mLoop = 0, mLoops;

private:
    static int LoopsOf(const TweenOptions& options);
    void CountTime();
    bool Complete(bool quiet);

    bool mOwnNumber;        // its target is the component that starts it
    float mSpeed;           // where the options say so
    TweenRun* mRoot = this; // the outermost sequence that it is in
    int mCuts = 0;          // how often it was ended, restarted or changed
    int mCalls = 0;         // of its callbacks that haven't returned yet
    int64_t mGroup = 0;
    const GroupClock* mClock = nullptr;
    float mTimeScale;
    double mTime = 0, mCounted = 0;   // since its start; the game time up to which that is counted
    bool mBegun = false, mOn = false; // it knows where it starts; its delay is over
    bool mRunning = false, mPaused = false, mCompleting = false, mKilled = false;
};

// Moves every tween that has been started. World::Step drives it.
class Tweens {
public:
    std::shared_ptr<TweenRun> Start(Component* owner, const TweenRun& tween);
    void Restart(const std::shared_ptr<TweenRun>& run);
    void CountTime(int64_t group); // before its clock changes
    std::vector<std::shared_ptr<TweenRun>> Find(const std::function<bool(const TweenRun&)>& matches) const;
    void Step();

private:
    std::vector<std::shared_ptr<TweenRun>> mRuns; // in the order in which they were started
    int mDepth = 0;                               // of tweens that do their work inside the call, started by one another
};

} // namespace Engine
