/*
 * Makes the tweens that move, scale, turn and tilt objects, and the runs behind them. A ValueTween
 * works through a pair of functions that get and set a value, while JumpTween and PathTween place
 * an object through a Space. Each of these runs reads its start in Begin, not when it is made, and
 * Show then turns a position into a share of the way with Done and writes the result. Functions
 * that are given no target fall back to a Timer, so the time and the options still count.
 */
#include "Engine/Core/Time/Tween.h"

#include "Engine/Core/Time/Adding.h"
#include "Engine/Core/Time/Path.h"
#include "Engine/Core/Time/Tweens.h"

#include <cmath>
#include <unordered_map>

namespace Engine {

// Equal texts get equal numbers, because try_emplace keeps an entry that is already there. The
// texts "a", "b" and "a" give 0, 1 and 0 if they are the first.
TweenId::TweenId(std::string_view text) : mText(true), mSet(true) {
    static std::unordered_map<std::string, int64_t> numbers;
    mNumber = numbers.try_emplace(std::string(text), static_cast<int64_t>(numbers.size())).first->second;
}

// ---- A value on its way to a goal ----

using Get = std::function<TweenValue()>;
using Set = std::function<void(const TweenValue&)>;
using Convert = std::function<TweenValue(const TweenValue&)>;

// Adds b, multiplied by "times", to a: -1 gives the difference for Aim, and a share of the way
// gives the value between the ends.
static TweenValue Sum(const TweenValue& a, const TweenValue& b, float times) {
    TweenValue sum;
    for (int i = 0; i < 4; i++)
        sum.v[i] = a.v[i] + b.v[i] * times;
    return sum;
}

// Takes a value from where it is at the beginning to mGoal. An absolute goal is converted by mOwn
// in the constructor; a relative one is an offset, which stays as given until Begin adds it to the
// start.
class ValueTween final : public TweenRun {
public:
    // "own" converts the given values to those that get and set use.
    ValueTween(Ref<Referable> target, Get get, Set set, TweenValue goal, float seconds, TweenOptions options, Convert own = {})
        : TweenRun(target, seconds, std::move(options)), mGet(std::move(get)), mSet(std::move(set)), mOwn(std::move(own)),
          mGoal(mOwn && !mOptions->relative ? mOwn(goal) : goal) {}
    std::shared_ptr<TweenRun> Copy() const override { return std::make_shared<ValueTween>(*this); }

private:
    void Begin() override {
        TweenValue from = mGet();
        Aim(from, mOptions->relative ? Sum(from, mGoal, 1) : mGoal);
        // The nested calls give the length of the way over all four numbers: 3, 4, 0 and 0 make 5.
        SetLength(std::hypot(std::hypot(mWay.v[0], mWay.v[1]), std::hypot(mWay.v[2], mWay.v[3])));
    }

    // At the end the goal itself is written, since mFrom + mWay may differ from it by rounding. A
    // share above 1 goes on beyond the goal: from 10 to 20, 1.5 gives 25.
    bool Show(double position, bool) override {
        float done = Done(position);
        return !mTarget || Do([&] { mSet(done == 1 ? mTo : Sum(mFrom, mWay, done)); });
    }

    // Frees what the two functions captured. Begin and Show must not use them afterwards, as
    // calling an empty std::function throws.
    void LetGo() override {
        TweenRun::LetGo();
        mGet = nullptr;
        mSet = nullptr;
    }
    // The ends arrive in the caller's measure, such as world positions for MoveTo, so both need
    // the same conversion as the goal.
    void SetEnds(const TweenValue& from, const TweenValue& to) override {
        if (mOwn)
            Aim(mOwn(from), mOwn(to));
        else
            Aim(from, to);
    }
    // Sets the three values together, because Show relies on mWay being mTo - mFrom.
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

// The functions passed here use the target without a check, so a null one has to be caught before
// they are called.
Tween PropertyTo(Ref<Referable> target, Get get, Set set, TweenValue to, float seconds, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    return Tween(std::make_shared<ValueTween>(target, std::move(get), std::move(set), to, seconds, std::move(options)));
}

Tween NumberTo(float from, float to, float seconds, std::function<void(float)> set, TweenOptions options) {
    return Tween(std::make_shared<ValueTween>(nullptr, [from] { return from; }, std::move(set), to, seconds, std::move(options)));
}

// The way from 0 to 0 has no effect; only the duration and the options matter.
Tween Timer(float seconds, TweenOptions options) {
    return NumberTo(0, 0, seconds, [](float) {}, std::move(options));
}

// ---- Places ----

// Where positions are measured: in the parent, on the board or in the world.
struct Space {
    Ref<Object> target, board;
    bool local = false;

    // The board is looked up once, when the tween is made, so a later change of parent does not
    // change where its positions are measured. It is null without a target, a parent or a board.
    static Space Of(Ref<Object> target) {
        Ref<Object> parent = target ? target->Parent() : nullptr;
        return {target, parent ? parent->Board() : nullptr};
    }
    // Without a board, world positions stay as they are. "local" is not considered here, so
    // callers must not convert local positions.
    Vec2 Own(Vec2 world) const { return board ? board->ToLocal(world) : world; }
    Vec2 Get() const { return local ? target->LocalPosition() : target->PositionIn(board); }
    void Set(Vec2 place) const {
        if (local)
            target->SetLocalPosition(place);
        else
            target->SetPositionIn(board, place);
    }
    // A way of no length has no direction, so the local angle then stays as it is. Otherwise the
    // way is measured on the board and has to be turned into a world direction first.
    void TurnTowards(Vec2 way) const {
        if (local && way != Vec2())
            target->SetLocalAngle(way.Angle());
        else if (!local)
            target->TurnRightTowards(board ? board->ToWorld().Direction(way) : way);
    }
};

Tween MoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    // The goal is converted to the board at once, so it moves along if the board moves later. A
    // relative goal is not converted and counts along the axes of the board.
    Space space = Space::Of(target);
    return Tween(std::make_shared<ValueTween>(
        target, [space] { return space.Get(); }, [space](Vec2 place) { space.Set(place); }, to, seconds, std::move(options),
        [space](Vec2 world) { return space.Own(world); }));
}

static Tween MoveOnAxis(float Vec2::* axis, Ref<Object> target, float to, float seconds, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    Space space = Space::Of(target);
    // Replaces one coordinate and keeps the other. The setter applies it to the present place, so
    // a second tween can move the other axis at the same time.
    auto with = [axis](Vec2 place, float value) {
        place.*axis = value;
        return place;
    };
    // On a turned board, a world x affects both board coordinates. The goal is therefore completed
    // with the object's present other world coordinate, converted as a whole, and only then
    // reduced to the axis.
    return Tween(std::make_shared<ValueTween>(
        target, [=] { return space.Get().*axis; }, [=](float value) { space.Set(with(space.Get(), value)); }, to, seconds,
        std::move(options), [=](float world) { return space.Own(with(target->Position(), world)).*axis; }));
}

Tween MoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return MoveOnAxis(&Vec2::x, target, to, seconds, std::move(options));
}

Tween MoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return MoveOnAxis(&Vec2::y, target, to, seconds, std::move(options));
}

Tween BoardMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    // The goal is already measured on the board, so no conversion is passed, unlike in MoveTo.
    Space space = Space::Of(target);
    return PropertyTo(
        target, [space] { return space.Get(); }, [space](Vec2 place) { space.Set(place); }, to, seconds, std::move(options));
}

Tween LocalMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition(); }, [target](Vec2 place) { target->SetLocalPosition(place); }, to,
        seconds, std::move(options));
}

Tween LocalMoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition().x; },
        [target](float x) { target->SetLocalPosition({x, target->LocalPosition().y}); }, to, seconds, std::move(options));
}

Tween LocalMoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->LocalPosition().y; },
        [target](float y) { target->SetLocalPosition({target->LocalPosition().x, y}); }, to, seconds, std::move(options));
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

// The setter reads the other scale anew each time, so ScaleXTo and ScaleYTo can run together.
Tween ScaleXTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Scale().x; }, [target](float x) { target->SetScale({x, target->Scale().y}); }, to,
        seconds, std::move(options));
}

Tween ScaleYTo(Ref<Object> target, float to, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->Scale().y; }, [target](float y) { target->SetScale({target->Scale().x, y}); }, to,
        seconds, std::move(options));
}

// ---- Turns ----

template <class Get, class Set>
static Tween Turning(Ref<Object> target, Get get, Set set, float degrees, float seconds, TweenOptions options, Turn turn) {
    // Either way of asking for a relative turn counts, and it takes precedence over ShortestWay,
    // whose goal has to be an absolute angle.
    options.relative = options.relative || turn == Turn::Relative;
    if (turn == Turn::Additive)
        return AddTurn(target, degrees, seconds, std::move(options));
    // From 350 to 10 degrees the shortest turn is 20, so the tween starts at 10 - 20 = -10, the
    // same direction as 350, and ends at exactly 10.
    if (turn == Turn::ShortestWay && !options.relative) // writes the angle at the start so that the way is the shortest
        return PropertyTo(
            target, [get, degrees] { return degrees - ShortestTurn(get(), degrees); }, set, degrees, seconds, std::move(options));
    return PropertyTo(target, get, set, degrees, seconds, std::move(options));
}

Tween TurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options, Turn turn) {
    if (turn == Turn::Additive && target && target->Parent() && target->Parent()->ToWorld().Determinant() < 0)
        degrees = -degrees; // the angle is added in the parent, which is mirrored
    return Turning(
        target, [target] { return target->Angle(); }, [target](float angle) { target->SetAngle(angle); }, degrees, seconds,
        std::move(options), turn);
}

// The angle is already measured in the parent, so a mirrored parent needs no change of sign here.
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

// ---- Jumps ----

class JumpTween final : public TweenRun {
public:
    JumpTween(Space space, Vec2 goal, float height, float seconds, TweenOptions options)
        : TweenRun(space.target, seconds, std::move(options)), mSpace(space), mGoal(goal), mHeight(height) {}
    std::shared_ptr<TweenRun> Copy() const override { return std::make_shared<JumpTween>(*this); }

private:
    void Begin() override {
        mFrom = mSpace.Get();
        mTo = mOptions->relative ? mFrom + mGoal : mGoal;
        // Only the straight distance counts as the length; the height is left out.
        SetLength(Distance(mFrom, mTo));
    }

    bool Show(double position, bool) override {
        float done = Done(position), part = done - std::floor(done); // each incremental loop is a separate jump
        // The term added to y is a parabola that is 0 at both ends and mHeight in the middle. With
        // a height of 2, a quarter of the way gives 4 * 2 * 0.25 * 0.75 = 1.5.
        if (mTarget)
            mSpace.Set(done == 1 ? mTo : Lerp(mFrom, mTo, done) + Vec2{0, 4 * mHeight * part * (1 - part)});
        return true;
    }

    Space mSpace;
    Vec2 mGoal, mFrom, mTo;
    float mHeight;
};

Tween BoardJumpTo(Ref<Object> target, Vec2 to, float height, float seconds, TweenOptions options) {
    if (!target)
        return Timer(seconds, std::move(options));
    return Tween(std::make_shared<JumpTween>(Space::Of(target), to, height, seconds, std::move(options)));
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
        // Works on a copy, so that mPoints keeps the points as given and another beginning can
        // build the path from a new start.
        std::vector<Vec2> points = mPoints;
        Vec2 start = mSpace.Get();
        if (mOptions->relative)
            for (Vec2& point : points)
                point += start;
        // The object's place also goes in if no points were given, so front() and back() below
        // have a point to return.
        if (!mLook.fromFirstPoint || points.empty())
            points.insert(points.begin(), start);
        // Starting at (0, 0) with the points (1, 0) and (1, 1), a closed path gets (0, 0) again as
        // its fourth point. A path that already ends where it starts gets no second one.
        if (mLook.closed && points.back() != points.front())
            points.push_back(points.front());
        mPath = Path(points, mLook.smooth);
        SetLength(mPath.Length());
    }

    bool Show(double position, bool quiet) override {
        if (!mTarget)
            return true;
        // The path is followed anew in each incremental loop, moved by the way from its first to
        // its last point for each loop before. With mLoop at 2 and done at 2.25, the object is at
        // a quarter of the path, moved twice.
        float done = Done(position), loops = mOptions->loop == Loop::Incremental ? static_cast<float>(mLoop) : 0;
        Path::Place place = mPath.At((done - loops) * mPath.Length());
        Vec2 travelled = mPath.At(mPath.Length()).point - mPath.At(0).point;
        mSpace.Set(place.point + travelled * loops);
        if (mLook.faceTheWay)
            mSpace.TurnTowards(GoesBack() ? -place.direction : place.direction);
        return Pass(done - loops <= 0 ? -1 : done - loops >= 1 ? mPath.PointCount() - 1 : place.segment, quiet);
    }

    void LetGo() override {
        TweenRun::LetGo();
        mLook.waypoint = nullptr;
    }

    // Going back and forth continues from the segment reached, so the points are passed in
    // reverse. Other loops begin at the start of the path again and have to count from before the
    // first segment.
    bool BeginLoop() override {
        if (mOptions->loop != Loop::BackAndForth)
            mSegment = -1;
        return true;
    }

    // Calls "waypoint" for each point on the way to another segment. -1 stands for the place before the first segment, and the
    // number of segments for the place after the last.
    bool Pass(int segment, bool quiet) {
        // Goes one segment at a time, so that a long frame leaves out no point between. From
        // segment 0 to 2 it passes the points 1 and 2, and on the way back 2 and 1.
        while (!quiet && mSegment != segment) {
            bool forward = mSegment < segment;
            mSegment += forward ? 1 : -1;
            int point = forward ? mSegment : mSegment + 1;
            // Stepping past either end makes no call. With three points, the way forward calls 0
            // and 1 and the way back 2 and 1, so a point where the path turns is called once.
            if (mSegment >= 0 && mSegment < mPath.PointCount() - 1 && mLook.waypoint && mOwner &&
                !Do([&] { mLook.waypoint(point); }))
                return false;
        }
        // A quiet move skips the loop and only notes the segment, so the points it passed are not
        // called later.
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
    if (!target)
        return Timer(seconds, std::move(options));
    Space space = Space::Of(target);
    space.local = path.local;
    // Only absolute world points are converted. Local points and those on the board are already in
    // the measure that Space uses, and relative ones are offsets that Begin adds to the start.
    if (!path.local && !path.onBoard && !options.relative)
        for (Vec2& point : points)
            point = space.Own(point);
    return Tween(std::make_shared<PathTween>(space, std::move(points), seconds, std::move(options), std::move(path)));
}

} // namespace Engine
