#pragma once
#include "Engine/Animation/Animated.h"
#include "Engine/Animation/ClipPlayer.h"

namespace Engine {

// "open" (a trigger or a value other than 0), "!guarding" or "move=1".
struct AnimatorCondition {
    std::string name;
    std::optional<int> value; // none: any but 0
};
template <> struct Codec<AnimatorCondition> {
    static void Read(AnimatorCondition& value, const Json& json, Reader& reader);
    static void Write(const AnimatorCondition& value, Json& json);
};

struct AnimatorTransition {
    std::string FIELD(to);
    std::vector<AnimatorCondition> FIELD(when); // all of them
    float FIELD(after, 0);                      // not before the clip has played so often: 1 is its end
};

struct AnimatorState {
    std::string FIELD(name);
    Ref<AnimationClip> FIELD(clip);
    float FIELD(speed, 1);
    std::vector<AnimatorTransition> FIELD(next); // the first that can go goes
};

// Plays one clip after another, as its states say. What a clip doesn't set stays as the last one left it. Its object's
// deactivation makes it start afresh, pose included; while only the component is switched off it stands still, and triggers wait.
//
//     "Animator": { "_States": [
//         { "name": "Shut", "next": { "to": "Opening", "when": "open" } },
//         { "name": "Opening", "clip": "lid.json", "next": { "to": "Shut", "after": 1 } } ] }
class Animator : public Animated {
public:
    std::vector<AnimatorState> FIELD(_States);       // it begins with the first
    std::vector<AnimatorTransition> FIELD(_FromAny); // before those of the state; to the same one only by a trigger
    float FIELD(_Speed, 1);
    bool FIELD(_KeepState, false); // goes on where it stood after its object was inactive

    void SetTrigger(const std::string& name); // until a transition uses it
    void SetBool(const std::string& name, bool value) { Set(name, value, false); }
    void SetInt(const std::string& name, int value) { Set(name, value, false); }
    bool GetBool(const std::string& name) const { return GetInt(name) != 0; }
    int GetInt(const std::string& name) const;

    const std::string& State() const;
    double Length(const std::string& state) const; // of its clip, in seconds at speed 1
    bool IsOnItsWay() const override;
    void Stop() override; // drops its triggers. When a value is set afterwards, the stopped clip counts as played to its end
    void Rewind() override;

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
    double Passes() const;
    double NextStop() const;
    const AnimatorTransition* Ready() const;
    bool Holds(const AnimatorTransition& transition) const;
    size_t Find(const std::string& state) const;

    std::vector<ClipPlayer> mClips; // of the states
    std::map<std::string, Value> mValues;
    size_t mState = 0;
    double mPasses = 0; // that have ended
    bool mEntered = false, mStopped = false;
};

} // namespace Engine
