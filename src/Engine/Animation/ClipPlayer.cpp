/*
 * Poses an object and the objects below it after a clip, and hands out the clip's events. The
 * constructor looks up what each track changes and notes the present value, which Undo later
 * writes back, so a player must be made while the original pose still stands. Its user sets the
 * time with Start and MoveTo, then takes the due events from NextEvent until that returns null. No
 * time passes here by itself.
 */
#include "Engine/Animation/ClipPlayer.h"

#include "Engine/Core/Assets/Reader.h"

#include <algorithm>
#include <fmt/format.h>

namespace Engine {

ClipPlayer::ClipPlayer(Ref<AnimationClip> clip, const Component& owner) {
    if (!clip)
        return;
    // The places keep bare pointers to the clip's tracks, so the player must hold on to the clip.
    mClip = clip->shared_from_this();
    mLength = clip->Length();
    Reader reader(clip->Address().empty() ? owner.Type().name : clip->Address(), mUses);
    {
        Reader::In in(reader, owner.Owner());
        for (const AnimationTrack& track : clip->tracks.all)
            AddPlace(track, *owner.Owner(), reader);
        for (const AnimationEvent& event : clip->events) {
            if (event.time < 0 || event.time > mLength)
                reader.Wrong(fmt::format("the event \"{}\" lies outside the clip's length", event.text));
            else
                mEvents.push_back({event.time, event.text, {}});
        }
        // Start does a binary search in this list and NextEvent walks along it, so it must be in
        // order of time. Events at the same time keep the clip's order.
        std::ranges::stable_sort(mEvents, {}, &Event::time);
        for (Event& event : mEvents)
            if (std::string text = event.name; text.find("->") != std::string::npos) {
                // "lid->Open" is read as "./lid->Open", while "->Open" stays as it is. The emptied
                // name then marks the event as a call.
                Codec<WiredCall>::Read(event.call, text.starts_with("->") ? text : "./" + text, reader);
                event.name.clear();
            }
    }
    reader.Finish();
}

void ClipPlayer::AddPlace(const AnimationTrack& track, Object& root, const Reader& reader) {
    Place place{&track, track.object == "." ? Ref<Object>(&root) : root.Child(track.object), {}, track.property.type->make()};
    if (!place.object)
        return reader.Wrong("there is no " + track.object + " to animate");
    if (const ComponentType* type = track.property.component) {
        for (Component* component : place.object->Components())
            if (!place.component && &component->Type() == type)
                place.component = component;
        if (!place.component)
            return reader.Wrong(fmt::format("{} has no {} to animate", track.object, type->name));
        if (track.property.field)
            track.property.type->copy(place.before.get(), track.property.field->In(place.component.Get()));
        else
            *static_cast<bool*>(place.before.get()) = place.component->IsEnabled();
    } else {
        track.property.get(*place.object, place.before.get());
    }
    mPlaces.push_back(place);
}

void ClipPlayer::Place::Set(const void* value) const {
    const AnimatedProperty& property = track->property;
    if (property.field && component) {
        property.type->copy(property.field->In(component.Get()), value);
        component->FieldsChanged();
    } else if (component) {
        component->SetEnabled(*static_cast<const bool*>(value));
    } else if (property.set && object) {
        property.set(*object, value);
    }
}

void ClipPlayer::Start(double time) {
    mTime = time;
    // With events at 0.2, 0.5 and 0.8, a start at 0.5 makes mNext 1: the first is left out, the
    // second is due at once.
    mNext = static_cast<size_t>(std::ranges::lower_bound(mEvents, time, {}, &Event::time) - mEvents.begin());
    Show();
}

void ClipPlayer::MoveTo(double time) {
    mTime = time;
    Show();
}

void ClipPlayer::SkipToEnd() {
    mNext = mEvents.size();
    MoveTo(mLength);
}

// A clip can deactivate its own object. That may undo the clip while this function is still setting properties.
void ClipPlayer::Show() {
    mShown = true;
    for (const Place& place : mPlaces)
        if (mShown)
            place.Set(place.track->At(static_cast<float>(mTime)));
}

// This doesn't activate the clip's own object again.
void ClipPlayer::Undo(const ClipPlayer* next) {
    // Clearing the flag before anything is restored also ends a Show that is still under way,
    // which would otherwise set the properties again.
    if (!std::exchange(mShown, false))
        return;
    auto isSetNext = [next](const Place& place) {
        return next && std::ranges::any_of(next->mPlaces, [&](const Place& other) {
                   return other.object == place.object && other.track->property.name == place.track->property.name;
               });
    };
    for (const Place& place : mPlaces)
        if ((place.track->object != "." || place.track->property.name != "active") && !isSetNext(place))
            place.Set(place.before.get());
}

const ClipPlayer::Event* ClipPlayer::NextEvent() {
    constexpr double cRounding = 0.001; // seconds. An Animator may leave a clip a rounding error before its end
    // mNext moves on before the caller runs the event, so a call that starts the clip anew keeps
    // its new position.
    return mNext < mEvents.size() && mEvents[mNext].time <= mTime + cRounding ? &mEvents[mNext++] : nullptr;
}

} // namespace Engine
