#include "Engine/Core/Time/Tween.h"

#include "Engine/Base/Random.h"
#include "Engine/Core/Objects/Object.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Path.h"
#include "Engine/Core/Time/Tweens.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <unordered_map>

namespace Engine {

TweenId::TweenId(std::string_view text) : mText(true), mSet(true) {
    static std::unordered_map<std::string, int64_t> numbers;
    mNumber = numbers.try_emplace(std::string(text), static_cast<int64_t>(numbers.size())).first->second;
}

// ---- A value on its way to a goal ----

using Get = std::function<TweenValue()>;
using Set = std::function<void(const TweenValue&)>;
using Convert = std::function<TweenValue(const TweenValue&)>;

static TweenValue Sum(const TweenValue& a, const TweenValue& b, float times) {
    TweenValue sum;
    for (int i = 0; i < 4; i++)
        sum.v[i] = a.v[i] + b.v[i] * times;
    return sum;
}

class ValueTween final : public TweenRun {
public:
    // "own" turns values as they are given into those that get and set deal with.
    ValueTween(Ref<Referable> target, Get get, Set set, TweenValue goal, float seconds, TweenOptions options, Convert own = {})
        : TweenRun(target, seconds, std::move(options)), mGet(std::move(get)), mSet(std::move(set)), mOwn(std::move(own)),
          mGoal(mOwn && !mOptions->relative ? mOwn(goal) : goal) {}
    std::shared_ptr<TweenRun> Copy() const override { return std::make_shared<ValueTween>(*this); }

private:
    void Begin() override {
        TweenValue from = mGet();
        Aim(from, mOptions->relative ? Sum(from, mGoal, 1) : mGoal);
        SetLength(std::hypot(std::hypot(mWay.v[0], mWay.v[1]), std::hypot(mWay.v[2], mWay.v[3])));
    }

    bool Show(double position, bool) override {
        float done = Done(position);
        return !mTarget || Do([&] { mSet(done == 1 ? mTo : Sum(mFrom, mWay, done)); });
    }

    void SetEnds(const TweenValue& from, const TweenValue& to) override { mOwn ? Aim(mOwn(from), mOwn(to)) : Aim(from, to); }
    void Aim(const TweenValue& from, const TweenValue& to) {
        mFrom = from;
        mTo = to;
        mWay = Sum(to, from, -1);
    }

    Get mGet;
    Set mSet;
    Convert mOwn;
    TweenValue mGoal, mFrom, mTo, mWay;
};

Tween PropertyTo(Ref<Referable> target, Get get, Set set, TweenValue to, float seconds, TweenOptions options) {
    if (!target)
        throw DestroyedReference();
    return Tween(std::make_shared<ValueTween>(target, std::move(get), std::move(set), to, seconds, std::move(options)));
}

Tween NumberTo(float from, float to, float seconds, std::function<void(float)> set, TweenOptions options) {
    return Tween(std::make_shared<ValueTween>(
        nullptr, [from] { return from; }, std::move(set), to, seconds, std::move(options)));
}

Tween Timer(float seconds, TweenOptions options) {
    return NumberTo(
        0, 0, seconds, [](float) {}, std::move(options));
}

// ---- Places ----

// Where positions are counted: in the parent, in the frame of the board that the target is on, or in the world.
struct Space {
    Ref<Object> target, board;
    bool local = false;

    static Space Of(Ref<Object> target) {
        Ref<Object> parent = target->Parent();
        Ref<Group> root = parent ? parent->GetAbove<Group>() : nullptr;
        return {target, root ? root->Owner() : nullptr};
    }
    Vec2 Own(Vec2 world) const { return board ? board->ToLocal(world) : world; }
    Vec2 Get() const { return local ? target->LocalPosition() : Own(target->Position()); }
    void Set(Vec2 place) const {
        if (local)
            target->SetLocalPosition(place);
        else
            target->SetPosition(board ? board->ToWorld(place) : place);
    }
    void TurnTowards(Vec2 way) const {
        if (local && way != Vec2())
            target->SetLocalAngle(way.Angle());
        else if (!local)
            target->TurnRightTowards(board ? board->ToWorld().Direction(way) : way);
    }
};

Tween MoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    Space space = Space::Of(target);
    return Tween(std::make_shared<ValueTween>(
        target, [space] { return space.Get(); }, [space](Vec2 place) { space.Set(place); }, to, seconds, std::move(options),
        [space](Vec2 world) { return space.Own(world); }));
}

Tween LocalMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition(); }, [target](Vec2 place) { target->SetLocalPosition(place); }, to,
        seconds, std::move(options));
}

Tween LocalMoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition().x; },
        [target](float x) {
            target->SetLocalPosition({x, target->LocalPosition().y});
        },
        to, seconds, std::move(options));
}

Tween LocalMoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition().y; },
        [target](float y) {
            target->SetLocalPosition({target->LocalPosition().x, y});
        },
        to, seconds, std::move(options));
}

// ---- Sizes ----

Tween ScaleTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Scale(); }, [target](Vec2 scale) { target->SetScale(scale); }, to, seconds,
        std::move(options));
}

Tween ScaleTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return ScaleTo(target, Vec2{to, to}, seconds, std::move(options));
}

Tween ScaleXTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Scale().x; },
        [target](float x) {
            target->SetScale({x, target->Scale().y});
        },
        to, seconds, std::move(options));
}

Tween ScaleYTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Scale().y; },
        [target](float y) {
            target->SetScale({target->Scale().x, y});
        },
        to, seconds, std::move(options));
}

// ---- What adds to a property, whatever else changes it meanwhile ----

// A property is what it is by itself plus what all these tweens add.
template <class T> struct Additions { T self{}, sum{}, shown{}; };

template <class T, class Get, class Set> static auto Adding(Ref<Object> target, Get get, Set set) {
    static std::map<int64_t, std::weak_ptr<Additions<T>>> known; // of this property, by object
    std::erase_if(known, [](const auto& entry) { return entry.second.expired(); });
    std::shared_ptr<Additions<T>> all = known[target->Id()].lock();
    if (!all)
        known[target->Id()] = all = std::make_shared<Additions<T>>();
    return [get, set, all, mine = T()](T added) mutable {
        if (T now = get(); now != all->shown)
            all->self = now;
        all->sum = all->sum - mine + added;
        mine = added;
        set(all->self + all->sum);
        all->shown = get();
    };
}

static Set AddToPosition(Ref<Object> target) {
    return Adding<Vec2>(
        target, [target] { return target->LocalPosition(); }, [target](Vec2 place) { target->SetLocalPosition(place); });
}
static Set AddToAngle(Ref<Object> target) {
    return Adding<float>(
        target, [target] { return target->LocalAngle(); }, [target](float angle) { target->SetLocalAngle(angle); });
}
static Set AddToScale(Ref<Object> target) {
    return Adding<Vec2>(
        target, [target] { return target->Scale(); }, [target](Vec2 scale) { target->SetScale(scale); });
}

// ---- Turns ----

template <class Get, class Set>
static Tween Turning(Ref<Object> target, Get get, Set set, float degrees, float seconds, TweenOptions options, Turn turn) {
    options.relative = options.relative || turn == Turn::Relative;
    if (turn == Turn::Additive)
        return PropertyTo(
            target, [] { return 0.0f; }, AddToAngle(target), degrees, seconds, std::move(options));
    if (turn == Turn::ShortestWay && !options.relative) // from the same angle, written so that the way is the shortest
        return PropertyTo(
            target, [get, degrees] { return degrees - ShortestTurn(get(), degrees); }, set, degrees, seconds, std::move(options));
    return PropertyTo(target, get, set, degrees, seconds, std::move(options));
}

Tween TurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options, Turn turn) {
    return Turning(
        target, [target] { return target->Angle(); }, [target](float angle) { target->SetAngle(angle); }, degrees, seconds,
        std::move(options), turn);
}

Tween LocalTurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options, Turn turn) {
    return Turning(
        target, [target] { return target->LocalAngle(); }, [target](float angle) { target->SetLocalAngle(angle); }, degrees,
        seconds, std::move(options), turn);
}

Tween TiltTo(Ref<Object> target, Vec2 degrees, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Tilt(); }, [target](Vec2 tilt) { target->SetTilt(tilt); }, degrees, seconds,
        std::move(options));
}

// ---- Shakes and punches ----

static size_t CountOf(Swings swings, float seconds) {
    return static_cast<size_t>(std::max(1, RoundToInt(static_cast<float>(swings.aSecond) * seconds)));
}

static std::vector<Vec2> Punches(Vec2 punch, float seconds, Swings swings) {
    std::vector<Vec2> peaks(CountOf(swings, seconds), punch);
    for (size_t i = 1; i < peaks.size(); i += 2)
        peaks[i] = -punch * swings.back;
    return peaks;
}

static std::vector<Vec2> Shakes(Vec2 strength, float seconds, Swings swings) {
    std::vector<Vec2> peaks(CountOf(swings, seconds));
    float angle = strength.y != 0 ? Random::Float(0, 360) : 180 * static_cast<float>(Random::Int(0, 2));
    for (Vec2& peak : peaks) {
        peak = strength * Direction(angle);
        angle += 180 + Random::Float(-swings.randomness, swings.randomness);
    }
    return peaks;
}

// Out to one peak after another and back, each time less far.
static Tween Swing(Ref<Object> target, Set add, std::vector<Vec2> peaks, float seconds, TweenOptions options) {
    for (size_t i = 0; i < peaks.size(); i++)
        peaks[i] *= 1 - static_cast<float>(i) / static_cast<float>(peaks.size());
    return PropertyTo(
        target, [] { return 0.0f; },
        [add, peaks](float done) {
            float at = (done - std::floor(done)) * static_cast<float>(peaks.size());
            size_t swing = std::min(static_cast<size_t>(at), peaks.size() - 1);
            float part = at - static_cast<float>(swing);
            add(peaks[swing] * (4 * part * (1 - part)));
        },
        1, seconds, std::move(options));
}

Tween ShakePosition(Ref<Object> target, Vec2 strength, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToPosition(target), Shakes(strength, seconds, swings), seconds, std::move(options));
}
Tween ShakeAngle(Ref<Object> target, float strength, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToAngle(target), Shakes({strength, 0}, seconds, swings), seconds, std::move(options));
}
Tween ShakeScale(Ref<Object> target, Vec2 strength, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToScale(target), Shakes(strength, seconds, swings), seconds, std::move(options));
}
Tween PunchPosition(Ref<Object> target, Vec2 punch, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToPosition(target), Punches(punch, seconds, swings), seconds, std::move(options));
}
Tween PunchAngle(Ref<Object> target, float punch, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToAngle(target), Punches({punch, 0}, seconds, swings), seconds, std::move(options));
}
Tween PunchScale(Ref<Object> target, Vec2 punch, float seconds, Swings swings, TweenOptions options) {
    return Swing(target, AddToScale(target), Punches(punch, seconds, swings), seconds, std::move(options));
}

// ---- Paths ----

class PathTween final : public TweenRun {
public:
    PathTween(Space space, std::vector<Vec2> points, float seconds, TweenOptions options, PathOptions path)
        : TweenRun(space.target, seconds, std::move(options)), mSpace(space), mPoints(std::move(points)), mLook(std::move(path)) {
    }
    std::shared_ptr<TweenRun> Copy() const override { return std::make_shared<PathTween>(*this); }

private:
    void Begin() override {
        std::vector<Vec2> points = mPoints;
        Vec2 start = mSpace.Get();
        if (mOptions->relative)
            for (Vec2& point : points)
                point += start;
        if (!mLook.fromFirstPoint || points.empty())
            points.insert(points.begin(), start);
        mPath = Path(points, mLook.smooth);
        SetLength(mPath.Length());
    }

    bool Show(double position, bool quiet) override {
        if (!mTarget)
            return true;
        float done = Done(position), loops = mOptions->loop == Loop::Incremental ? static_cast<float>(mLoop) : 0;
        Path::Place place = mPath.At((done - loops) * mPath.Length());
        Vec2 travelled = mPath.At(mPath.Length()).point - mPath.At(0).point;
        mSpace.Set(place.point + travelled * loops);
        if (mLook.faceTheWay)
            mSpace.TurnTowards(GoesBack() ? -place.direction : place.direction);
        return Pass(done - loops <= 0 ? -1 : done - loops >= 1 ? mPath.PointCount() - 1 : place.segment, quiet);
    }

    bool BeginLoop() override {
        if (mOptions->loop != Loop::BackAndForth)
            mSegment = -1;
        return true;
    }

    // Leaves the points on the way to another segment. Before the first segment is -1, after the last one its number + 1.
    bool Pass(int segment, bool quiet) {
        while (!quiet && mSegment != segment) {
            bool forward = mSegment < segment;
            mSegment += forward ? 1 : -1;
            int point = forward ? mSegment : mSegment + 1;
            if (mSegment >= 0 && mSegment < mPath.PointCount() - 1 && mLook.waypoint && mOwner &&
                !Do([&] { mLook.waypoint(point); }))
                return false;
        }
        mSegment = segment;
        return true;
    }

    Space mSpace;
    std::vector<Vec2> mPoints;
    PathOptions mLook;
    Path mPath;
    int mSegment = -1;
};

Tween MoveAlong(Ref<Object> target, std::vector<Vec2> points, float seconds, TweenOptions options, PathOptions path) {
    Space space = Space::Of(target);
    space.local = path.local;
    if (!path.local && !options.relative)
        for (Vec2& point : points)
            point = space.Own(point);
    return Tween(std::make_shared<PathTween>(space, std::move(points), seconds, std::move(options), std::move(path)));
}

} // namespace Engine
