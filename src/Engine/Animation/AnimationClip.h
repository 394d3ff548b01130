#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Time/Tween.h"

namespace Engine {

struct ComponentType;

// What a track sets: "at", "turn", "scale", "tilt" or "active" of an object, a field of one of its components,
// "SpriteRenderer._Color", or whether the component is on, "SpriteRenderer.enabled". That is no field.
struct AnimatedProperty {
    std::string name;
    const ValueType* type = nullptr;
    void (*get)(const Object& object, void* value) = nullptr;
    void (*set)(Object& object, const void* value) = nullptr;
    const ComponentType* component = nullptr;
    const FieldInfo* field = nullptr;
};

struct AnimationKey {
    float time;
    std::shared_ptr<void> value;
    Ease ease; // the ease on the way to this key
};

struct AnimationTrack {
    std::string object; // its path below the animated object; "." is the animated object itself
    AnimatedProperty property;
    std::vector<AnimationKey> keys;

    const void* At(float time) const; // valid until the next call
};

struct AnimationTracks {
    std::vector<AnimationTrack> all;
};
template <> struct Codec<AnimationTracks> {
    static void Read(AnimationTracks& value, const Json& json, Reader& reader);
    static void Write(const AnimationTracks&, Json&) {} // a clip is only read
};

struct AnimationEvent {
    float time = 0;
    std::string text; // a call, "-> Open" or "Lid -> Turn(90)", or a name that Skeleton::_Event reports
};
template <> struct Codec<AnimationEvent> {
    static void Read(AnimationEvent& value, const Json& json, Reader& reader);
    static void Write(const AnimationEvent&, Json&) {}
};

// Key frames for an object and those below it:
//
//     { "tracks": { "Lid": { "turn": [[0, 0], [0.5, 90, "OutBack"]] },
//                   ".": { "SpriteRenderer._Sprite": [[0, "shut.png"], [0.5, "open.png"]] } },
//       "events": [[0.5, "-> Opened"]] }
//
// A key is its time in seconds, the value, and the ease that leads to it, if it isn't linear.
class AnimationClip : public DataAsset {
public:
    AnimationTracks FIELD(tracks);
    std::vector<AnimationEvent> FIELD(events); // the events in the order of their times
    bool FIELD(loop, false);
    float FIELD(length, 0); // 0: up to the last key or event

    float Length() const;
};

} // namespace Engine
