/*
 * Moves, turns, shakes and punches objects by adding to a property, so that several tweens can
 * work on the same one at once. The functions at the end make an AddingTween, or a plain timer of
 * the same length if there is no target. While it runs, the tween hands its present amount to a
 * Sum, which it shares with the other adding tweens of that object and property. The Sum sets the
 * property to its own value plus all amounts. When a tween stops, its amount goes over into the
 * own value.
 */
#include "Engine/Core/Time/Adding.h"

#include "Engine/Base/Random.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Tweens.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace Engine {

namespace {

// Angles travel in x with y at 0, so one Sum class serves all properties. The address of a
// Property is part of the key in Sum::Of, so there must be just one constant for each.
struct Property {
    Vec2 (*get)(const Object& object);
    void (*set)(Object& object, Vec2 value);
};
constexpr Property cPosition{[](const Object& object) { return object.LocalPosition(); },
                             [](Object& object, Vec2 place) { object.SetLocalPosition(place); }};
constexpr Property cAngle{[](const Object& object) { return Vec2{object.LocalAngle(), 0}; },
                          [](Object& object, Vec2 angle) { object.SetLocalAngle(angle.x); }};
constexpr Property cScale{[](const Object& object) { return object.Scale(); },
                          [](Object& object, Vec2 scale) { object.SetScale(scale); }};

// The value of a property is its own value plus what the running tweens add. It is calculated anew each time, so rounding errors
// don't add up.
class Sum {
public:
    Sum(Ref<Object> object, const Property& property) : mObject(object), mProperty(property) {}

    // The map holds weak pointers, so a Sum lives as long as a tween holds it. A new entry is
    // empty and counts as expired too, which leads to a new Sum.
    static std::shared_ptr<Sum> Of(Ref<Object> object, const Property& property) {
        auto& known = World::Current().Part<std::map<std::pair<int64_t, const Property*>, std::weak_ptr<Sum>>>();
        std::erase_if(known, [](const auto& entry) { return entry.second.expired(); });
        std::weak_ptr<Sum>& entry = known[{object->Id(), &property}];
        std::shared_ptr<Sum> sum = entry.expired() ? std::make_shared<Sum>(object, property) : entry.lock();
        entry = sum;
        return sum;
    }

    void Put(const TweenRun* tween, Vec2 amount) {
        // If other code has set the property since, that is its own value now.
        Vec2 now = mProperty.get(*mObject);
        // Each axis is compared by itself. With an own x of 10 and an amount of 3, 13 is shown. If
        // x is 20 at the next call, 20 becomes the own value, and if it is still 13, the own value
        // stays 10. At the first call, mOwn and mShown are both 0, so the result is the present
        // value either way.
        mOwn = {now.x != mShown.x ? now.x : mOwn.x, now.y != mShown.y ? now.y : mOwn.y};
        AmountOf(tween) = amount;
        Vec2 value = mOwn;
        for (const auto& [adder, added] : mAmounts)
            value += added;
        mProperty.set(*mObject, value);
        // Read back, because the object may store the value a little differently. Otherwise the
        // next call would take the difference for a change by other code.
        mShown = mProperty.get(*mObject);
    }

    // Makes what the tween adds at present a part of the own value.
    Vec2 Keep(const TweenRun* tween) {
        Vec2 amount = AmountOf(tween);
        // The own value grows by what the list loses, so the total stays the same and the property
        // needn't be set.
        mOwn += amount;
        std::erase_if(mAmounts, [&](const auto& entry) { return entry.first == tween; });
        return amount;
    }

private:
    using Amount = std::pair<const TweenRun*, Vec2>;
    // A tween that isn't in the list yet is added with zero. Use the reference at once: the next
    // call may move the list's entries.
    Vec2& AmountOf(const TweenRun* tween) {
        auto found = std::ranges::find(mAmounts, tween, &Amount::first);
        return found != mAmounts.end() ? found->second : mAmounts.emplace_back(tween, Vec2()).second;
    }

    Ref<Object> mObject;
    const Property& mProperty;
    Vec2 mOwn, mShown;
    std::vector<Amount> mAmounts;
};

class AddingTween final : public TweenRun {
public:
    // It moves by "way", or swings to one peak after another, and back each time.
    AddingTween(Ref<Object> target, const Property& property, Vec2 way, std::vector<Vec2> peaks, float seconds,
                TweenOptions options)
        : TweenRun(&*target, seconds, std::move(options)), mObject(target), mProperty(property), mWay(way),
          mPeaks(std::move(peaks)) {}
    std::shared_ptr<TweenRun> Copy() const override { return std::make_shared<AddingTween>(*this); }

private:
    void Begin() override {
        // What earlier runs have added stays with the object, and is no longer subtracted in Show.
        mKept = {};
        SetLength(mPeaks.empty() ? mWay.Length() : 1);
    }

    bool Show(double position, bool) override {
        if (!mObject)
            return true;
        if (!mSum)
            mSum = Sum::Of(mObject, mProperty);
        // What was kept is already in the own value, so only the rest is added. If a turn of 90
        // has ended and is played back to its middle, it adds 45 - 90 = -45.
        mSum->Put(this, Amount(Done(position)) - mKept);
        return true;
    }

    void Stopped(bool killed) override {
        if (!mSum || !mObject)
            return;
        // A swing that is cut off goes back to the own value. A movement that is cut off stays as
        // far as it has come.
        if (killed && !mPeaks.empty())
            mSum->Put(this, {});
        // The exchanged pointer lives until the end of the statement, so Keep can still use the
        // Sum if this was its last tween.
        mKept += std::exchange(mSum, nullptr)->Keep(this);
    }

    Vec2 Amount(float done) const {
        if (mPeaks.empty())
            return mWay * done;
        // With 4 peaks, 0.375 gives at = 1.5: the middle of swing 1, which shows its peak times
        // 0.75. A whole number gives 0, so a finished swing adds nothing. The min is needed when
        // rounding lifts "at" to count, which would be past the last peak.
        float count = static_cast<float>(mPeaks.size()), at = (done - std::floor(done)) * count;
        float swing = std::min(std::floor(at), count - 1), part = at - swing;
        // Each swing is smaller than the last.
        return mPeaks[static_cast<size_t>(swing)] * (1 - swing / count) * (4 * part * (1 - part));
    }

    Ref<Object> mObject;
    const Property& mProperty;
    Vec2 mWay;
    std::vector<Vec2> mPeaks;
    std::shared_ptr<Sum> mSum; // only while it runs
    Vec2 mKept;                // what it has added for good. It is taken back if the tween is played backwards
};

// 10 swings a second make 5 in 0.5 s. There is at least one, because an AddingTween without peaks
// would move by its way instead.
size_t CountOf(Swings swings, float seconds) {
    return static_cast<size_t>(RoundToInt(std::clamp(static_cast<float>(swings.aSecond) * seconds, 1.0f, 10000.0f)));
}

Tween Punch(Ref<Object> target, const Property& property, Vec2 punch, float seconds, Swings swings, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    std::vector<Vec2> peaks(CountOf(swings, seconds), punch);
    // Every second peak points the other way. A punch of 10 with a "back" of 0.5 and 4 swings has
    // the peaks 10, -5, 10, -5, which Amount lessens to 10, -3.75, 5, -1.25.
    for (size_t i = 1; i < peaks.size(); i += 2)
        peaks[i] = -punch * swings.back;
    return Tween(std::make_shared<AddingTween>(target, property, Vec2(), std::move(peaks), seconds, std::move(options)));
}

Tween Shake(Ref<Object> target, const Property& property, Vec2 strength, float seconds, Swings swings, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    std::vector<Vec2> peaks(CountOf(swings, seconds));
    // Without a y part, as for angles, the shake starts along the x axis, to a random side.
    float angle = strength.y != 0 ? Random::ForLooks(0, 360) : Random::ForLooks() < 0.5f ? 0 : 180;
    for (Vec2& peak : peaks) {
        peak = strength * Direction(angle);
        // The next peak lies roughly opposite: after 30, with a randomness of 20, it is between
        // 190 and 230.
        angle += 180 + Random::ForLooks(-swings.randomness, swings.randomness);
    }
    return Tween(std::make_shared<AddingTween>(target, property, Vec2(), std::move(peaks), seconds, std::move(options)));
}

} // namespace

Tween AddTurn(Ref<Object> target, float degrees, float seconds, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    // Without peaks, the tween moves by its way. The degrees aren't wrapped, so 720 makes two full
    // turns.
    return Tween(
        std::make_shared<AddingTween>(target, cAngle, Vec2{degrees, 0}, std::vector<Vec2>(), seconds, std::move(options)));
}

Tween ShakePosition(Ref<Object> target, Vec2 strength, float seconds, Swings swings, TweenOptions options) {
    return Shake(target, cPosition, strength, seconds, swings, std::move(options));
}
Tween ShakeAngle(Ref<Object> target, float strength, float seconds, Swings swings, TweenOptions options) {
    return Shake(target, cAngle, {strength, 0}, seconds, swings, std::move(options));
}
Tween ShakeScale(Ref<Object> target, Vec2 strength, float seconds, Swings swings, TweenOptions options) {
    return Shake(target, cScale, strength, seconds, swings, std::move(options));
}
Tween PunchPosition(Ref<Object> target, Vec2 punch, float seconds, Swings swings, TweenOptions options) {
    return Punch(target, cPosition, punch, seconds, swings, std::move(options));
}
Tween PunchAngle(Ref<Object> target, float punch, float seconds, Swings swings, TweenOptions options) {
    return Punch(target, cAngle, {punch, 0}, seconds, swings, std::move(options));
}
Tween PunchScale(Ref<Object> target, Vec2 punch, float seconds, Swings swings, TweenOptions options) {
    return Punch(target, cScale, punch, seconds, swings, std::move(options));
}

} // namespace Engine
