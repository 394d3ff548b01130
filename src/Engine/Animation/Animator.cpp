#include "Engine/Animation/Animator.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Reader.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace Engine {

COMPONENT(Animator, Play, Stop, SetTrigger, SetBool, SetInt)

static constexpr int cMostChanges = 20; // the most changes of the state in one frame
static constexpr double cNow = 1e-6;

// The state that follows without any condition. If there is none, the number of states.
static size_t Follower(const std::vector<AnimatorState>& states, size_t state) {
    const std::vector<AnimatorTransition>& ways = states[state].next;
    auto next = std::ranges::find_if(ways, [](const AnimatorTransition& way) { return way.when.empty(); });
    return next == ways.end() ? states.size()
                              : static_cast<size_t>(std::ranges::find(states, next->to, &AnimatorState::name) - states.begin());
}

// The states through which it goes by itself, from this one on, until one has no follower or comes again.
static std::vector<size_t> WayFrom(const std::vector<AnimatorState>& states, size_t at) {
    std::vector<size_t> passed;
    for (; at < states.size() && !std::ranges::count(passed, at); at = Follower(states, at))
        passed.push_back(at);
    return passed;
}

// Whether the animator reaches this state by itself, and ends up in a loop.
static bool IsScenery(const std::vector<AnimatorState>& states, size_t state) {
    std::vector<size_t> beginning = WayFrom(states, 0);
    return std::ranges::count(beginning, state) &&
           (Follower(states, beginning.back()) < states.size() || // they follow each other in a circle
            (states[beginning.back()].clip && states[beginning.back()].clip->loop));
}

// ---- What code and content set ----

void Animator::Play(const std::string& state) {
    if (Find(state) == _States.size())
        return LogError("{}: there is no state {} to play", Who(), state);
    mStopped = false;
    mState = Find(state);
    if (!mClips.empty()) // if the object was never active, the state begins with its activation
        Enter(mState);
}

void Animator::SetTrigger(const std::string& name) { Set(name, 1, true); }

void Animator::Set(const std::string& name, int value, bool trigger) {
    auto waits = [&](const AnimatorTransition& transition) {
        return std::ranges::find(transition.when, name, &AnimatorCondition::name) != transition.when.end();
    };
    if (std::ranges::none_of(_FromAny, waits) &&
        std::ranges::none_of(_States, [&](const AnimatorState& state) { return std::ranges::any_of(state.next, waits); }))
        LogWarning("{}: no transition waits for {}", Who(), name);
    mValues[name] = {value, trigger};
    if (std::exchange(mStopped, false))
        mClips[mState].SkipToEnd();
}

void Animator::Stop() {
    std::erase_if(mValues, [](const auto& entry) { return entry.second.trigger; });
    mStopped = mEntered && (Ready() || !IsScenery(_States, mState));
    if (!mStopped)
        return;
    // The pieces with which a board begins may still be hidden or on their way.
    std::vector<size_t> beginning = WayFrom(_States, 0);
    for (auto at = std::ranges::find(beginning, mState); mEntered && at != beginning.end(); at++) { // a clip may end it
        mState = *at;
        mClips[mState].SkipToEnd();
    }
}

void Animator::Rewind() {
    mValues.clear();
    mState = 0;
    mEntered = mStopped = false;
    HidePose();
    if (IsActive())
        BaseEnabled();
}

bool Animator::HidePose() {
    bool wasShown = mEntered && mClips[mState].IsShown();
    for (ClipPlayer& clip : mClips)
        clip.Undo();
    return wasShown;
}

void Animator::ShowPose() {
    if (mEntered)
        mClips[mState].MoveTo(mClips[mState].Time());
}

int Animator::GetInt(const std::string& name) const {
    auto value = mValues.find(name);
    return value == mValues.end() ? 0 : value->second.value;
}

size_t Animator::Find(const std::string& state) const {
    return static_cast<size_t>(std::ranges::find(_States, state, &AnimatorState::name) - _States.begin());
}

const std::string& Animator::State() const {
    static const std::string none;
    return mState < _States.size() ? _States[mState].name : none;
}

double Animator::Length(const std::string& state) const {
    size_t index = Find(state);
    return index < _States.size() && _States[index].clip ? _States[index].clip->Length() : 0;
}

// ---- Life ----

void Animator::BaseCreated() {
    auto check = [this](const AnimatorTransition& transition) {
        if (Find(transition.to) == _States.size())
            LogError("{}: there is no state {} to go to", Who(), transition.to);
    };
    std::ranges::for_each(_FromAny, check);
    for (const AnimatorState& state : _States) {
        std::ranges::for_each(state.next, check);
        if (Find(state.name) != mClips.size())
            LogError("{}: two states are called {}", Who(), state.name);
        for (const ClipPlayer::Event& event : mClips.emplace_back(state.clip, *this).Events())
            if (!event.name.empty())
                LogError("{}: the event \"{}\" of {} is no call: an arrow is missing", Who(), event.name, state.name);
    }
}

void Animator::BaseEnabled() {
    Animated::BaseEnabled();
    if (!mEntered && !mClips.empty())
        Enter(mState);
}

// On a board that closes in the middle of a game, it goes on at the next opening, as everything else there does.
void Animator::OwnerDeactivated() {
    Ref<Object> board = Owner()->Board();
    bool isBoardClosed = IsGroupHeld() && board && !board->IsActive();
    if (!_KeepState && !isBoardClosed)
        Rewind();
}

bool Animator::IsOnItsWay() const {
    if (!mEntered || mStopped)
        return false;
    if (Ready())
        return true;
    // Several states that lead to each other in a circle without any condition are a loop too.
    if (Follower(_States, WayFrom(_States, mState).back()) == mState)
        return false;
    const AnimatorState& state = _States[mState];
    return state.clip && !state.clip->loop && Passes() < 1 && _Speed * state.speed > 0;
}

// ---- Each frame ----

void Animator::Animate(double seconds) {
    if (mClips.empty())
        return;
    for (int steps = 0, changes = 0; steps < cMostSteps && IsActive() && !mStopped; steps++) {
        ClipPlayer& clip = mClips[mState];
        if (const ClipPlayer::Event* event = clip.NextEvent()) {
            event->call.Run(*PayloadOf<>(), nullptr);
        } else if (const AnimatorTransition* next = Ready()) {
            if (++changes > cMostChanges)
                return LogError("{}: its states go round in a circle from {}", Who(), State());
            for (const AnimatorCondition& condition : next->when)
                if (Value& value = mValues[condition.name]; value.trigger)
                    value = {};
            Enter(Find(next->to));
        } else if (clip.Time() >= clip.Length() && clip.Length() > 0 && _States[mState].clip->loop) {
            mPasses++;
            clip.Start();
        } else {
            double speed = _Speed * _States[mState].speed, rest = NextStop() - clip.Time();
            if (!(seconds * speed > 0) || rest <= 0)
                return;
            double step = std::min(seconds * speed, rest);
            clip.MoveTo(clip.Time() + step);
            seconds -= step / speed;
        }
    }
}

void Animator::Enter(size_t state) {
    mState = state;
    mPasses = 0;
    mEntered = true;
    mClips[state].Start();
}

// A loop isn't left in the middle of a round.
double Animator::Due(const AnimatorTransition& transition) const {
    return transition.after > 0 && transition.after <= 1 ? mPasses + transition.after : transition.after;
}

double Animator::Passes() const {
    const ClipPlayer& clip = mClips[mState];
    return clip.Length() > 0 ? mPasses + clip.Time() / clip.Length() : 1;
}

// The time in the clip of the next event to look at: its end, or the moment for which a transition waits.
double Animator::NextStop() const {
    double length = mClips[mState].Length(), stop = length;
    for (const auto* transitions : {&_FromAny, &_States[mState].next})
        for (const AnimatorTransition& transition : *transitions)
            if (Due(transition) > Passes() + cNow)
                stop = std::min(stop, (Due(transition) - mPasses) * length);
    return stop;
}

const AnimatorTransition* Animator::Ready() const {
    for (const auto* transitions : {&_FromAny, &_States[mState].next})
        for (const AnimatorTransition& transition : *transitions)
            if (Due(transition) <= Passes() + cNow && Holds(transition))
                return &transition;
    return nullptr;
}

bool Animator::Holds(const AnimatorTransition& transition) const {
    size_t to = Find(transition.to);
    bool triggered = false;
    for (const AnimatorCondition& condition : transition.when) {
        auto found = mValues.find(condition.name);
        Value value = found == mValues.end() ? Value() : found->second;
        triggered |= value.trigger;
        if (condition.value ? value.value != *condition.value : value.value == 0)
            return false;
    }
    return to < _States.size() && (to != mState || triggered || transition.after > 0);
}

// ---- Conditions ----

void Codec<AnimatorCondition>::Read(AnimatorCondition& value, const Json& json, Reader& reader) {
    std::string text;
    Codec<std::string>::Read(text, json, reader);
    size_t equals = text.find('=');
    if (equals == std::string::npos) {
        value = text.starts_with('!') ? AnimatorCondition{text.substr(1), 0} : AnimatorCondition{text, {}};
        return;
    }
    value = {text.substr(0, equals), 0};
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + equals + 1, end, *value.value).ptr != end)
        reader.Wrong("expected \"name\", \"!name\" or \"name=number\"");
}

void Codec<AnimatorCondition>::Write(const AnimatorCondition& value, Json& json) {
    json = value.value ? fmt::format("{}={}", value.name, *value.value) : value.name;
}

} // namespace Engine
