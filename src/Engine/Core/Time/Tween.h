#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Core/Objects/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Object;
class Component;
class TweenRun; // a tween with all it knows, as it waits to be started or runs

enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};
float Eased(Ease ease, float t); // 0 gives 0, 1 gives 1

enum class Loop {
    Restart,
    BackAndForth, // each pass, back or forth, is one loop
    Incremental,  // each pass goes on from where the last one ended
};
enum class Turn {
    ShortestWay,
    WholeDifference, // from 0 to 720 is two turns
    Relative,        // by so many degrees
    Additive,        // the same, on top of whatever else turns it meanwhile
};

// Names tweens within their group: a number or a text. Without one a tween has no id.
struct TweenId {
    TweenId() = default;
    TweenId(int64_t number) : mNumber(number), mSet(true) {}
    TweenId(int number) : TweenId(int64_t{number}) {}
    TweenId(std::string_view text);
    TweenId(const char* text) : TweenId(std::string_view(text)) {}
    TweenId(const std::string& text) : TweenId(std::string_view(text)) {}
    bool operator==(const TweenId&) const = default;

    int64_t mNumber = 0; // texts are numbered in the order in which they first come up
    bool mText = false, mSet = false;
};

struct TweenOptions {
    Ease ease = Ease::OutQuad;
    float delay = 0;
    int loops = 1; // -1: endless
    Loop loop = Loop::Restart;
    bool relative = false; // the goal is added to where it starts
    bool bySpeed = false;  // the duration is a speed, in units a second
    TweenId id = {};
    float timeScale = 1;
    // These are called only while the component that started the tween lives.
    std::function<void()> start = {};    // when it really starts, after its delay
    std::function<void()> update = {};   // after each change
    std::function<void()> eachLoop = {}; // at the end of each
    std::function<void()> complete = {};
    std::function<void()> kill = {}; // when it is killed before its end
};

// A tween that isn't running yet. Component::Play starts it, as often as you like; a Sequence takes it in.
//
// Without a length (0 s, no delay) it does its work inside the call to Play. One that starts where it ends lasts its time.
class Tween {
public:
    explicit Tween(std::shared_ptr<const TweenRun> run) : mRun(std::move(run)) {}
    const TweenRun& Get() const { return *mRun; }

private:
    std::shared_ptr<const TweenRun> mRun;
};

// In the world, but counted in the frame of the board that the target is on: it holds while the host scales the board.
Tween MoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween MoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween MoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween BoardMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {}); // to a place on its board
// The same in an arc, which half way is so high above the straight line; below it for a negative height.
Tween BoardJumpTo(Ref<Object> target, Vec2 to, float height, float seconds, TweenOptions options = {});
Tween LocalMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween LocalMoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween LocalMoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween ScaleTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween TurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options = {}, Turn turn = Turn::ShortestWay);
Tween LocalTurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options = {}, Turn turn = Turn::ShortestWay);
Tween TiltTo(Ref<Object> target, Vec2 degrees, float seconds, TweenOptions options = {});
// A number of the component's own, which ends with it.
Tween NumberTo(float from, float to, float seconds, std::function<void(float)> set, TweenOptions options = {});
// Changes nothing: Play(Timer(2, {.id = cRound, .complete = [this] { Lose(); }}))
Tween Timer(float seconds, TweenOptions options = {});

// What a tween changes: up to four numbers.
struct TweenValue {
    TweenValue() = default;
    TweenValue(float number) : v{number} {}
    TweenValue(Vec2 vector) : v{vector.x, vector.y} {}
    TweenValue(Color color) : v{color.r, color.g, color.b, color.a} {}
    operator float() const { return v[0]; }
    operator Vec2() const { return {v[0], v[1]}; }
    operator Color() const { return {v[0], v[1], v[2], v[3]}; }

    float v[4] = {};
};
// Anything else. The parts of the engine build their own ...To functions on it:
//
//     Tween FillTo(Ref<Bar> bar, float to, float seconds, TweenOptions options = {}) {
//         return PropertyTo(bar, [bar] { return bar->Fill(); }, [bar](float fill) { bar->SetFill(fill); }, to, seconds, options);
//     }
Tween PropertyTo(Ref<Referable> target, std::function<TweenValue()> get, std::function<void(const TweenValue&)> set,
                 TweenValue to, float seconds, TweenOptions options = {});

struct PathOptions {
    bool smooth = false;                    // through the points in a curve
    bool closed = false;                    // and back to where it began; a smooth one has no corner there
    bool fromFirstPoint = false;            // else from where the object stands
    bool local = false;                     // the points lie in its parent,
    bool onBoard = false;                   // or on its board; else in the world
    bool faceTheWay = false;                // its x axis points along the path
    std::function<void(int)> waypoint = {}; // when it leaves each point, the start being 0
};
Tween MoveAlong(Ref<Object> target, std::vector<Vec2> points, float seconds, TweenOptions options = {}, PathOptions path = {});

struct Swings {
    int aSecond = 10;
    float back = 1;        // of a punch: how far it swings to the other side, 0 to 1
    float randomness = 90; // of a shake: by how many degrees a swing may leave the line of the one before
};
// They die away until the target is back where it was, and add to what other tweens do with it. A killed one takes back
// what it has added.
Tween ShakePosition(Ref<Object> target, Vec2 strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween ShakeAngle(Ref<Object> target, float strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween ShakeScale(Ref<Object> target, Vec2 strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchPosition(Ref<Object> target, Vec2 punch, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchAngle(Ref<Object> target, float punch, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchScale(Ref<Object> target, Vec2 punch, float seconds, Swings swings = {}, TweenOptions options = {});

// Tweens and calls one after another or together. It begins in the next tween step, never inside the code that builds it.
//
//     Play(Sequence().Append(MoveTo(...)).Join(ScaleTo(...)).Interval(0.2f).Append([this] { Land(); }));
//
// Each item has its own ease, and in each incremental loop its start is read anew. Callbacks and calls are made on passes
// forwards. A sequence also answers to the ids and targets of what is in it.
class Sequence {
public:
    explicit Sequence(TweenOptions options = {});
    Sequence& Append(const Tween& tween);
    Sequence& Append(std::function<void()> call);
    Sequence& Join(const Tween& tween); // together with the item added last
    Sequence& Insert(float time, const Tween& tween);
    Sequence& Insert(float time, std::function<void()> call);
    Sequence& Interval(float seconds);
    operator Tween() const;

private:
    std::shared_ptr<class SequenceRun> mRun;
};

// A set of running tweens. What isn't there is no error.
class TweenSelection {
public:
    void Kill();                            // for good, where they stand; only the kill callback runs
    void Finish(bool withCallbacks = true); // jumps to the end
    void Pause();
    void Resume();
    void Restart();      // from the value with which it began; also from inside its completion
    bool Exists() const; // paused ones count
    bool IsMoving() const;
    // How fast they run. For all tweens of a group: the later ones too.
    void SetTimeScale(float scale);

protected:
    friend class Component;
    std::vector<std::shared_ptr<TweenRun>> Runs() const;

    std::shared_ptr<TweenRun> mOne;
    std::function<bool(const TweenRun&)> mMatches;
    int64_t mWholeGroup = -1;
};

// One tween. It is only a ticket: dropping it stops nothing. A tween that has completed can be restarted with it.
class TweenTicket : public TweenSelection {
public:
    bool IsRunning() const; // so that a routine can wait for it
    // A new start, end and duration for a running tween of a value, which keeps its callbacks.
    void Change(TweenValue from, TweenValue to, float seconds);
};

} // namespace Engine
