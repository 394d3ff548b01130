/*
 * Reads animation clips from JSON and works out the value of a track at a given time. While
 * reading, each property name is resolved to a get and set pair for an object's placement, or to a
 * component with its field, so a misspelt name is reported at loading. A key with a wrong shape or
 * a falling time is reported and left out, and the rest of the clip stays usable. At and Length
 * rely on what reading ensures: a track has at least one key, and its keys are in the order of
 * time.
 */
#include "Engine/Animation/AnimationClip.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/UI/UIRect.h"

#include <algorithm>
#include <fmt/format.h>

namespace Engine {

DATA_ASSET(AnimationClip)

// ---- What can be animated ----

template <class T, T (Object::*Get)() const, void (Object::*Set)(T)> static AnimatedProperty Placement(const char* name) {
    return {name, &TypeOf<T>(), [](const Object& object, void* value) { *static_cast<T*>(value) = (object.*Get)(); },
            [](Object& object, const void* value) { (object.*Set)(*static_cast<const T*>(value)); }};
}

static AnimatedProperty FindProperty(const std::string& name, const Reader& reader) {
    static const AnimatedProperty placements[] = {
        {"at", &TypeOf<Vec2>(), [](const Object& object, void* value) { *static_cast<Vec2*>(value) = AnchoredPosition(object); },
         [](Object& object, const void* value) { SetAnchoredPosition(object, *static_cast<const Vec2*>(value)); }},
        Placement<float, &Object::LocalAngle, &Object::SetLocalAngle>("turn"),
        Placement<Vec2, &Object::Scale, &Object::SetScale>("scale"),
        Placement<Vec2, &Object::Tilt, &Object::SetTilt>("tilt"),
        Placement<bool, &Object::IsActiveSelf, &Object::SetActive>("active"),
    };
    for (const AnimatedProperty& placement : placements)
        if (placement.name == name)
            return placement;
    AnimatedProperty property{name};
    // The last dot splits the name: "SpriteRenderer._Color" gives the type SpriteRenderer and the
    // field _Color. If either is unknown, type stays null, which the caller takes as the error.
    // "enabled" is tried only after the fields.
    if (size_t dot = name.rfind('.'); dot != std::string::npos) {
        std::string_view field = std::string_view(name).substr(dot + 1);
        property.component = reader.FindComponentType(std::string_view(name).substr(0, dot));
        if (property.component)
            property.field = FindField(property.component->fields(), field);
        if (property.field)
            property.type = property.field->type;
        else if (property.component && field == "enabled")
            property.type = &TypeOf<bool>();
    }
    return property;
}

// ---- Between two keys ----

template <class T> static const void* Between(const void* from, const void* to, float way) {
    // One static per type holds the result, so another blend of the same type overwrites it.
    static T value;
    value = Lerp(*static_cast<const T*>(from), *static_cast<const T*>(to), way);
    return &value;
}

// Finds the first key later than the time and blends towards it. With turn keys [0.5, 10] and [1,
// 370], time 0.75 is halfway, so a linear ease gives 190. Before the first key its value holds,
// after the last key the last value. Types without a blend, such as bool, keep the value of the
// key last passed.
const void* AnimationTrack::At(float time) const {
    auto next = std::ranges::upper_bound(keys, time, {}, &AnimationKey::time);
    if (next == keys.begin())
        return next->value.get();
    const AnimationKey& last = next[-1];
    using Blend = const void* (*)(const void*, const void*, float);
    Blend blend = property.type == &TypeOf<float>()   ? &Between<float>
                  : property.type == &TypeOf<Vec2>()  ? &Between<Vec2>
                  : property.type == &TypeOf<Color>() ? &Between<Color>
                                                      : nullptr;
    if (!blend || next == keys.end())
        return last.value.get();
    // The next key is later than the time and the last one isn't, so the divisor can't be zero,
    // even where two keys share a time.
    return blend(last.value.get(), next->value.get(), Eased(next->ease, (time - last.time) / (next->time - last.time)));
}

// ---- Files ----

static void ReadKey(AnimationTrack& track, const Json& json, Reader& reader) {
    if (!json.is_array() || json.size() < 2 || json.size() > 3)
        return reader.Wrong("a key is [time, value] or [time, value, ease]");
    const AnimatedProperty& property = track.property;
    AnimationKey key{0, property.type->make(), Ease::Linear};
    Codec<float>::Read(key.time, json[0], reader);
    // Equal times pass, which allows a sudden jump. The first key is compared with 0, so no time
    // can be negative.
    if (key.time < (track.keys.empty() ? 0 : track.keys.back().time))
        return reader.Wrong("the times have to rise");
    // A single number scales both axes: 2 is read as [2, 2].
    bool even = property.name == "scale" && json[1].is_number();
    property.type->read(key.value.get(), even ? Json{json[1], json[1]} : json[1], reader);
    if (json.size() == 3)
        Codec<Ease>::Read(key.ease, json[2], reader);
    track.keys.push_back(key);
}

// Calls the function for each entry of a JSON object. Mistakes are logged with the name of the entry.
template <class Read> static void ForEach(const Json& json, Reader& reader, const Read& read) {
    if (!json.is_object())
        return reader.Wrong("expected { \"object\": { \"property\": [[time, value], ...] } }");
    for (const auto& [key, value] : json.items()) {
        Reader::In in(reader, fmt::format("[\"{}\"]", key));
        read(key, value);
    }
}

void Codec<AnimationTracks>::Read(AnimationTracks& value, const Json& json, Reader& reader) {
    ForEach(json, reader, [&](const std::string& object, const Json& properties) {
        ForEach(properties, reader, [&](const std::string& name, const Json& keys) {
            AnimationTrack track{object, FindProperty(name, reader), {}};
            // ReadKey makes its value through the type, so a track without one mustn't get that
            // far.
            if (!track.property.type)
                return reader.Wrong("there is no such property or component field");
            for (size_t i = 0, count = ListSize(keys, reader); i < count; i++) {
                Reader::In in(reader, fmt::format("[{}]", i));
                ReadKey(track, keys.is_array() ? keys[i] : keys, reader);
            }
            // A track whose keys were all refused is dropped, because At and Length read a key
            // without asking.
            if (!track.keys.empty())
                value.all.push_back(std::move(track));
        });
    });
}

void Codec<AnimationEvent>::Read(AnimationEvent& value, const Json& json, Reader& reader) {
    if (!json.is_array() || json.size() != 2)
        return reader.Wrong("an event is [time, \"-> Call\"] or [time, \"name\"]");
    Codec<float>::Read(value.time, json[0], reader);
    Codec<std::string>::Read(value.text, json[1], reader);
}

float AnimationClip::Length() const {
    float end = length;
    // A given length wins even if keys lie beyond it. Otherwise the latest key or event counts:
    // keys up to 1 and an event at 2 give 2.
    if (end > 0)
        return end;
    for (const AnimationTrack& track : tracks.all)
        end = std::max(end, track.keys.back().time);
    for (const AnimationEvent& event : events)
        end = std::max(end, event.time);
    return end;
}

} // namespace Engine
