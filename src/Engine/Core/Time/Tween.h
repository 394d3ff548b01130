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
class TweenRun; // the data of a tween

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
float Eased(Ease ease, float t); // the part of the way that is done at the time t. 0 gives 0, and 1 gives 1

enum class Loop {
    Restart,
    BackAndForth, // the way back counts as a loop of its own
    Incremental,  // each loop begins where the last one ended
};
enum class Turn {
    ShortestWay,
    WholeDifference, // from 0 to 720 it turns twice
    Relative,        // the goal is added to the angle at the start
    Additive,        // like Relative, but in addition to what other tweens do to the angle
};

// The id of a tween, a number or a text, by which Tweens(id) finds it in its group.
struct TweenId {
    TweenId() = default;
    TweenId(int64_t number) : mNumber(number), mSet(true) {}
    TweenId(int number) : TweenId(int64_t{number}) {}
    TweenId(std::string_view text);
    TweenId(const char* text) : TweenId(std::string_view(text)) {}
    TweenId(const std::string& text) : TweenId(std::string_view(text)) {}
    bool operator==(const TweenId&) const = default;

    int64_t mNumber = 0; // a text gets a number when it is used for the first time
    bool mText = false, mSet = false;
};

struct TweenOptions {
    Ease ease = Ease::OutQuad;
    float delay = 0;
    int loops = 1; // -1: endless
    Loop loop = Loop::Restart;
    bool relative = false; // the goal is added to the value at the start
    bool bySpeed = false;  // the duration is a speed instead, in units per second
    TweenId id = {};
    float timeScale = 1;
    // These functions are called only as long as the component that started the tween exists.
    std::function<void()> start = {};    // called when it really starts, after its delay
    std::function<void()> update = {};   // called after each change
    std::function<void()> eachLoop = {}; // called at the end of each loop
    std::function<void()> complete = {};
    std::function<void()> kill = {}; // called when it is killed before its end
};

// A tween that hasn't been started. Pass it to Component::Play, which can start the same tween several times, or to a Sequence.
//
// A tween of 0 s without a delay is finished when Play returns. A tween whose value is already at its goal still takes its time,
// and so does one whose target is null: the show lacks something, but goes on.
class Tween {
public:
    explicit Tween(std::shared_ptr<const TweenRun> run) : mRun(std::move(run)) {}
    const TweenRun& Get() const { return *mRun; }

private:
    std::shared_ptr<const TweenRun> mRun;
};

// "to" is a point in the world. It is converted to a place on the target's board, so it stays right while the board grows.
Tween MoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween MoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween MoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween BoardMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {}); // "to" is a place on its board
// The same in an arc. In its middle it is this much higher than the straight line, or lower if the height is negative.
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
// Changes a number of the component that plays the tween. The tween ends if the component is destroyed.
Tween NumberTo(float from, float to, float seconds, std::function<void(float)> set, TweenOptions options = {});
// Only takes time: Play(Timer(2, {.id = cRound, .complete = [this] { Lose(); }}))
Tween Timer(float seconds, TweenOptions options = {});

// The value that a tween changes. It consists of up to four numbers.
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
// Changes any other property. Use it to write further functions like those above:
//
//     Tween FillTo(Ref<Bar> bar, float to, float seconds, TweenOptions options = {}) {
//         return PropertyTo(bar, [bar] { return bar->Fill(); }, [bar](float fill) { bar->SetFill(fill); }, to, seconds, options);
//     }
Tween PropertyTo(Ref<Referable> target, std::function<TweenValue()> get, std::function<void(const TweenValue&)> set,
                 TweenValue to, float seconds, TweenOptions options = {});

struct PathOptions {
    bool smooth = false;                    // whether it goes through the points in a curve
    bool closed = false;                    // whether it returns to where it began. If it is smooth, it has no corner there
    bool fromFirstPoint = false;            // whether it begins at the first point. By default it begins where the object is
    bool local = false;                     // the points are places in the parent
    bool onBoard = false;                   // the points are places on the board. By default they are in the world
    bool faceTheWay = false;                // its x axis points along the path
    std::function<void(int)> waypoint = {}; // called when it leaves a point. The start has the number 0
};
Tween MoveAlong(Ref<Object> target, std::vector<Vec2> points, float seconds, TweenOptions options = {}, PathOptions path = {});

struct Swings {
    int aSecond = 10;
    float back = 1;        // how far a punch swings back to the other side, from 0 to 1
    float randomness = 90; // by how many degrees the direction of a shake's swing can differ from the last one
};
// Shakes and punches get weaker until the target is back where it was. They work in addition to other tweens of the same target.
// If one is killed, the target moves back.
Tween ShakePosition(Ref<Object> target, Vec2 strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween ShakeAngle(Ref<Object> target, float strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween ShakeScale(Ref<Object> target, Vec2 strength, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchPosition(Ref<Object> target, Vec2 punch, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchAngle(Ref<Object> target, float punch, float seconds, Swings swings = {}, TweenOptions options = {});
Tween PunchScale(Ref<Object> target, Vec2 punch, float seconds, Swings swings = {}, TweenOptions options = {});

// Plays tweens and calls functions, one after another or together. It begins when the tweens move next, never inside Play:
//
//     Play(Sequence().Append(MoveTo(...)).Join(ScaleTo(...)).Interval(0.2f).Append([this] { Land(); }));
//
// Each tween keeps its own ease. In an incremental loop, each begins at the present value. In a loop that goes backwards, no
// functions are called. Tweens(id) and TweensOf(target) also find a sequence by the ids and targets of the tweens in it.
class Sequence {
public:
    explicit Sequence(TweenOptions options = {});
    Sequence& Append(const Tween& tween);
    Sequence& Append(std::function<void()> call);
    Sequence& Join(const Tween& tween); // begins together with the item that was added last
    Sequence& Insert(float time, const Tween& tween);
    Sequence& Insert(float time, std::function<void()> call);
    Sequence& Interval(float seconds);
    operator Tween() const;

private:
    std::shared_ptr<class SequenceRun> mRun;
};

// A set of running tweens. It may be empty; then these functions do nothing.
class TweenSelection {
public:
    void Kill();                            // stops them where they are, for good. Of their callbacks, only "kill" is called
    void KillAtTheEnd(double longest);      // the same, but those that take no more than these seconds get to their goals
    void Finish(bool withCallbacks = true); // jumps to the end
    void Pause();
    void Resume();
    void Restart();      // starts again from the original value. Can be called in the "complete" callback too
    bool Exists() const; // whether there is one, running or paused
    bool IsMoving() const;
    // Sets their speed. For Tweens() without an id, this also applies to tweens that are started later.
    void SetTimeScale(float scale);

protected:
    friend class Component;
    std::vector<std::shared_ptr<TweenRun>> Runs() const;

    std::shared_ptr<TweenRun> mOne;
    std::function<bool(const TweenRun&)> mMatches;
    int64_t mWholeGroup = -1;
};

// Controls one tween. If you drop the ticket, the tween runs on. With the ticket, a completed tween can be restarted.
class TweenTicket : public TweenSelection {
public:
    bool IsRunning() const; // also makes co_await possible
    // Gives a running tween a new start, goal and duration. It keeps its callbacks.
    void Change(TweenValue from, TweenValue to, float seconds);
};

} // namespace Engine
