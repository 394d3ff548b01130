#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Objects/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Object;
class Component;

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

enum class Loop { Restart, BackAndForth, Incremental }; // each pass back or forth is one loop
enum class Turn { ShortestWay, WholeDifference, Relative, Additive };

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
    std::function<void()> start = {}, update = {}, eachLoop = {}, complete = {}, kill = {};
};

// A tween that isn't running yet. Component::Play starts it; a Sequence takes it in.
class Tween {
public:
    struct Data;
    explicit Tween(std::shared_ptr<const Data> data) : mData(std::move(data)) {}
    const Data& Get() const { return *mData; }

private:
    std::shared_ptr<const Data> mData;
};

Tween MoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {}); // in the world; holds on scaled boards
Tween LocalMoveTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween LocalMoveXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween LocalMoveYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleTo(Ref<Object> target, Vec2 to, float seconds, TweenOptions options = {});
Tween ScaleTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleXTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween ScaleYTo(Ref<Object> target, float to, float seconds, TweenOptions options = {});
Tween TurnTo(Ref<Object> target, float degrees, float seconds, TweenOptions options = {}, Turn turn = Turn::ShortestWay);
Tween TiltTo(Ref<Object> target, Vec2 degrees, float seconds, TweenOptions options = {});
Tween NumberTo(float from, float to, float seconds, std::function<void(float)> set, TweenOptions options = {});
Tween Pause(float seconds, TweenOptions options = {}); // the house's timer

// Anything else that is made of up to four numbers: colours, drawn sizes, fill amounts. The parts of the engine that own
// these build their own ...To functions on it.
struct TweenValue {
    float v[4] = {};
};
Tween PropertyTo(Ref<Referable> target, std::function<TweenValue()> get, std::function<void(const TweenValue&)> set,
                 TweenValue to, float seconds, TweenOptions options = {});

struct PathOptions {
    bool smooth = false;         // through the points in a curve
    bool fromFirstPoint = false; // else from where the object stands
    bool local = false;
    bool faceTheWay = false;                // its x axis points along the path
    std::function<void(int)> waypoint = {}; // when it leaves each point, the start being 0
};
Tween MoveAlong(Ref<Object> target, std::vector<Vec2> points, float seconds, TweenOptions options = {}, PathOptions path = {});

Tween ShakePosition(Ref<Object> target, float seconds, Vec2 strength, int swings = 10, TweenOptions options = {});
Tween ShakeAngle(Ref<Object> target, float seconds, float strength, int swings = 10, TweenOptions options = {});
Tween ShakeScale(Ref<Object> target, float seconds, Vec2 strength, int swings = 10, TweenOptions options = {});
Tween PunchPosition(Ref<Object> target, Vec2 punch, float seconds, int swings = 10, TweenOptions options = {});
Tween PunchAngle(Ref<Object> target, float punch, float seconds, int swings = 10, TweenOptions options = {});
Tween PunchScale(Ref<Object> target, Vec2 punch, float seconds, int swings = 10, TweenOptions options = {});

// Tweens and calls one after another or together. It begins in the next tween step, never inside the code that builds it.
//
//     Play(Sequence().Append(MoveTo(...)).Join(ScaleTo(...)).Interval(0.2f).Append([this] { Land(); }));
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
    std::shared_ptr<Tween::Data> mData;
};

// A set of running tweens, or one of them. Names of what isn't there are no error.
class TweenSelection {
public:
    void Kill();                            // leaves the values where they are; only the kill callback runs
    void Finish(bool withCallbacks = true); // jumps to the end
    void Pause();
    void Resume();
    void Restart();
    bool Exists() const; // paused ones count
    bool IsMoving() const;
    // The speed of all tweens of the group, later ones too. Only for a selection of a whole group.
    void SetTimeScale(float scale);

protected:
    friend class Tweens;
    friend class Component;
    std::function<bool(const struct TweenRun&)> mMatches; // of the group's
    int64_t mGroup = 0;
    std::shared_ptr<struct TweenRun> mOne;
};

class TweenTicket : public TweenSelection {
public:
    bool IsRunning() const { return Exists(); } // so that a routine can wait for it
    // A new start, end and duration for a running tween, which keeps its callbacks.
    void Change(TweenValue from, TweenValue to, float seconds);
};

} // namespace Engine
