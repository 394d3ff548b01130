#pragma once
#include "Engine/Animation/Animated.h"
#include "Engine/Animation/ClipPlayer.h"

namespace Engine {

// "open" (a trigger or a value other than 0), "!guarding" or "move=1".
struct AnimatorCondition {
    std::string name;
    std::optional<int> value; // if none is given, every value except 0 fits
};
template <> struct Codec<AnimatorCondition> {
    static void Read(AnimatorCondition& value, const Json& json, Reader& reader);
    static void Write(const AnimatorCondition& value, Json& json);
};

struct AnimatorTransition {
    std::string FIELD(to);
    std::vector<AnimatorCondition> FIELD(when); // all of them must be met
    float FIELD(after, 0);                      // how often the clip must have played: 1 means to its end, in any round of a loop
};

struct AnimatorState {
    std::string FIELD(name);
    Ref<AnimationClip> FIELD(clip);
    float FIELD(speed, 1);
    std::vector<AnimatorTransition> FIELD(next); // the first whose conditions are met is taken
};

// A state machine: each state plays a clip, and transitions lead to other states. Properties that a clip doesn't change stay as
// the last clip left them. When the object is deactivated, the animator returns to its first state and to the original pose.
// When only the component is switched off, it stops, and continues later.
//
//     "Animator": { "_States": [
//         { "name": "Shut", "next": { "to": "Opening", "when": "open" } },
//         { "name": "Opening", "clip": "lid.json", "next": { "to": "Shut", "after": 1 } } ] }
class Animator : public Animated {
public:
    std::vector<AnimatorState> FIELD(_States); // it begins with the first
    // Checked before the state's own. They lead to the present state only by a trigger or with an "after".
    std::vector<AnimatorTransition> FIELD(_FromAny);
    float FIELD(_Speed, 1);
    bool FIELD(_KeepState, false); // continues in the same state after its object was inactive

    void Play(const std::string& state);      // goes there at once, without a transition
    void SetTrigger(const std::string& name); // it stays set until a transition has used it
    void SetBool(const std::string& name, bool value) { Set(name, value, false); }
    void SetInt(const std::string& name, int value) { Set(name, value, false); }
    bool GetBool(const std::string& name) const { return GetInt(name) != 0; }
    int GetInt(const std::string& name) const;

    const std::string& State() const;
    double Length(const std::string& state) const; // the length of the state's clip, in seconds at speed 1
    bool IsOnItsWay() const override;
    void Stop() override; // drops its triggers. When a value is set afterwards, the stopped clip counts as played to its end
    void Rewind() override;
    // Undoes what its clips have changed, until ShowPose is called. The state stays. False if there was nothing to undo.
    bool HidePose();
    void ShowPose();

private:
    struct Value {
        int value = 0;
        bool trigger = false;
    };

    void BaseCreated() override;
    void BaseEnabled() override;
    void OwnerDeactivated() override;
    void Animate(double seconds) override;
    void Set(const std::string& name, int value, bool trigger);
    void Enter(size_t state);
    double Due(const AnimatorTransition& transition) const;
    double Passes() const;
    double NextStop() const;
    const AnimatorTransition* Ready() const;
    bool Holds(const AnimatorTransition& transition) const;
    size_t Find(const std::string& state) const;

    std::vector<ClipPlayer> mClips; // the clips of the states
    std::map<std::string, Value> mValues;
    size_t mState = 0;
    double mPasses = 0; // how often the clip has played to its end
    bool mEntered = false, mStopped = false;
};

} // namespace Engine
