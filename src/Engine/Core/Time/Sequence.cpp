/*
 * Plays several tweens as one, whose position drives the times of its items. Adding puts a copy of
 * the tween into mItems, and Arrange derives from the places the start of each item and the length
 * of the whole. Show then translates a position into each item's own time and moves the item there
 * with GoTo. Sequence is the builder around a SequenceRun: its methods add items, and the
 * conversion to Tween hands out a copy.
 */
#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Tweens.h"

#include <algorithm>
#include <numeric>

namespace Engine {

class SequenceRun final : public TweenRun {
public:
    enum class Place { AtEnd, WithLast, Fixed };

    explicit SequenceRun(TweenOptions options) : TweenRun(nullptr, 0, std::move(options)) {}
    std::shared_ptr<TweenRun> Copy() const override {
        auto copy = std::make_shared<SequenceRun>(*this);
        // The copied vector still points to the same items, so each is replaced by its own copy;
        // two sequences would otherwise move the same runs.
        for (Item& item : copy->mItems)
            item.run = item.run->Copy();
        return copy;
    }

    void Add(const TweenRun& tween, Place place, double time = 0) {
        std::shared_ptr<TweenRun> run = tween.Copy();
        if (run->mOptions->loops < 0) {
            LogWarning("An endless tween in a sequence runs once, or what follows it would never come");
            run->mLoops = 1;
        }
        // Arrange divides by the time scale, so it has to be above 0.
        if (run->mTimeScale <= 0)
            run->mTimeScale = 1;
        run->Forget();
        mItems.push_back({run, place, std::max(0.0, time)});
        Arrange();
    }

    bool Has(const TweenId& id) const override {
        return TweenRun::Has(id) || AnyItem([&](auto& run) { return run.Has(id); });
    }
    bool Has(const Referable* target) const override {
        return AnyItem([&](auto& run) { return run.Has(target); });
    }

private:
    struct Item {
        std::shared_ptr<TweenRun> run;
        Place place;
        double start;
    };
    template <class F> bool AnyItem(const F& f) const {
        return std::ranges::any_of(mItems, [&](const Item& item) { return f(*item.run); });
    }

    bool BeginsAtOnce() const override { return false; }
    bool Lives() const override {
        return mOwner || AnyItem([](auto& run) { return run.Lives(); });
    }
    void BelongTo(Component* owner, TweenRun* root) override {
        TweenRun::BelongTo(owner, root);
        for (Item& item : mItems)
            item.run->BelongTo(owner, root);
    }
    void Begin() override {}
    void Stopped(bool killed) override {
        for (Item& item : mItems)
            item.run->Stopped(killed);
    }
    void LetGo() override {
        TweenRun::LetGo();
        for (Item& item : mItems)
            item.run->LetGo();
    }

    // Goes through the items in the order of adding, since AtEnd needs the length so far and
    // WithLast the start of the item before. Appending 2 seconds, joining 3 and appending 1 gives
    // the starts 0, 0 and 3 and a length of 4.
    void Arrange() {
        double last = 0;
        mLength = 0;
        for (Item& item : mItems) {
            if (item.place != Place::Fixed)
                item.start = item.place == Place::AtEnd ? mLength : last;
            last = item.start;
            mLength = std::max(mLength, item.start + item.run->TotalTime() / item.run->mTimeScale);
        }
        mOrder.resize(mItems.size());
        std::iota(mOrder.begin(), mOrder.end(), size_t{0});
        std::ranges::stable_sort(mOrder, {}, [&](size_t i) { return mItems[i].start; });
    }

    bool Show(double position, bool quiet) override {
        // Items that are still to come return to their start, beginning with the last.
        for (size_t i = mOrder.size(); i-- > 0;) {
            auto& [run, place, start] = mItems[mOrder[i]];
            if (position + World::cSameTime < start && run->mTime != cBefore)
                run->GoTo(cBefore, true);
        }
        for (size_t i = 0; i < mOrder.size(); i++) {
            auto& [run, place, start] = mItems[mOrder[i]];
            // An item that starts at 3 with a time scale of 2 is at 2 of its own seconds when the
            // sequence is at 4.
            double total = run->TotalTime(), time = std::clamp((position - start) * run->mTimeScale, 0.0, total);
            if (position + World::cSameTime < start || run->mTime == time)
                continue;
            if (!run->GoTo(time, quiet))
                return false;
            // A run can learn its length only when it begins, and the items placed after its end
            // then have to move.
            if (run->TotalTime() != total)
                Arrange();
        }
        return true;
    }

    // A restart takes the items back quietly, the last first, so that of several that change the
    // same property the earliest writes its start value last.
    bool BeginLoop() override {
        if (mOptions->loop == Loop::Restart)
            return Show(cBefore, true);
        if (mOptions->loop == Loop::Incremental)
            for (Item& item : mItems)
                item.run->Forget();
        return true;
    }
    void Forget() override {
        TweenRun::Forget();
        for (Item& item : mItems)
            item.run->Forget();
    }

    std::vector<Item> mItems;   // in the order in which they were added
    std::vector<size_t> mOrder; // in the order in which they start
};

Sequence::Sequence(TweenOptions options) : mRun(std::make_shared<SequenceRun>(std::move(options))) {}

Sequence& Sequence::Append(const Tween& tween) {
    mRun->Add(tween.Get(), SequenceRun::Place::AtEnd);
    return *this;
}
// A call is a timer of no length, so it takes its place in the order like a tween.
Sequence& Sequence::Append(std::function<void()> call) { return Append(Timer(0, {.complete = std::move(call)})); }
Sequence& Sequence::Join(const Tween& tween) {
    mRun->Add(tween.Get(), SequenceRun::Place::WithLast);
    return *this;
}
Sequence& Sequence::Insert(float time, const Tween& tween) {
    mRun->Add(tween.Get(), SequenceRun::Place::Fixed, time);
    return *this;
}
Sequence& Sequence::Insert(float time, std::function<void()> call) {
    return Insert(time, Timer(0, {.complete = std::move(call)}));
}
Sequence& Sequence::Interval(float seconds) { return Append(Timer(seconds)); }
// Copies the run, so that further additions leave tweens handed out earlier as they are.
Sequence::operator Tween() const { return Tween(mRun->Copy()); }

} // namespace Engine
