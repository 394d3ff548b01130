/*
 * Plays a source's own clip and any number of single sounds over it, as a list of playings.
 * Starting one only adds it to the list and tells Sounds; Update then moves each one forward and
 * removes those that have ended. A playing has a voice only while it may be heard, and otherwise
 * its time is counted from the world's clock, so that a new voice can go on at the right place.
 */
#include "Engine/Sound/SoundSource.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Sound/SoundClip.h"
#include "Engine/Sound/Sounds.h"
#include "Engine/Sound/Voice.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(SoundSource, Play, Pause, Unpause, Stop)

struct SoundSource::Playing {
    std::shared_ptr<SoundClip> clip; // keeps the clip loaded, because music may continue after the end of its scene
    bool own;                        // whether it is the source's own clip, and not one of PlayOnce
    bool paused = false;
    int64_t began = World::Current().FrameCount();
    double time = 0, updated = World::Current().Now();
    std::unique_ptr<Voice, VoiceFade> voice = nullptr; // only while it can be heard
};

SoundSource::SoundSource() = default;
SoundSource::~SoundSource() = default;

// ---- What others call ----

void SoundSource::Play() {
    // Starts the own clip afresh, but leaves the sounds of PlayOnce running.
    std::erase_if(mPlaying, [](const Playing& playing) { return playing.own; });
    Begin(_Clip, true);
}

void SoundSource::PlayOnce(Ref<SoundClip> clip) { Begin(clip, false); }

void SoundSource::Begin(Ref<SoundClip> clip, bool own) {
    auto kept = clip ? std::static_pointer_cast<SoundClip>(clip->shared_from_this()) : nullptr;
    // The own clip stays at the front, where Time looks for it and where it is the first to get a
    // voice.
    mPlaying.insert(own ? mPlaying.begin() : mPlaying.end(), Playing{kept, own});
    Sounds::Current().Add(this, clip);
}

void SoundSource::Pause() {
    for (Playing& playing : mPlaying) {
        playing.paused = true;
        if (playing.voice) // since the last update, a slow frame may have passed
            playing.time = playing.voice->Time();
        playing.voice.reset();
    }
}

void SoundSource::Unpause() {
    for (Playing& playing : mPlaying)
        playing.paused = false;
}

void SoundSource::Stop() { mPlaying.clear(); }

bool SoundSource::IsPlaying() const {
    return std::ranges::any_of(mPlaying, [](const Playing& playing) { return !playing.paused; });
}

double SoundSource::Time() const { return !mPlaying.empty() && mPlaying.front().own ? mPlaying.front().time : 0; }

void SoundSource::BaseEnabled() {
    if (_PlayOnStart)
        Play();
}

void SoundSource::BaseDisabled() { Stop(); }

// ---- Each frame ----

void SoundSource::Update(int& voices) {
    bool ended = false;
    std::erase_if(mPlaying, [&](Playing& playing) {
        // The caller's count is used up across the list. With 1 left and two playings, the first
        // is heard and the second isn't.
        if (Advance(playing, voices-- > 0))
            return false;
        ended |= playing.own;
        return true;
    });
    // Raised after the list is complete again, because a listener may call Play, which changes it.
    // Stop doesn't raise it.
    if (ended)
        _Ended.Raise();
}

// Returns false when the clip has ended.
bool SoundSource::Advance(Playing& playing, bool heard) {
    // The clock is also noted while paused, so the pause isn't added to the time later.
    double now = World::Current().Now(), passed = now - std::exchange(playing.updated, now);
    double length = playing.clip ? playing.clip->Length() : 0;
    bool loop = _Loop && playing.own;
    // A voice is made either looping or not, so a change needs a new one, which goes on from the
    // stored time.
    if (!heard || (playing.voice && playing.voice->Loops() != loop))
        playing.voice.reset();
    if (playing.paused)
        return true;
    if (length == 0)
        return false;
    if (heard) {
        VoiceSettings settings = HeardAs();
        // Silenced, but the voice runs on, so the sound keeps its time.
        if (!Sounds::Current().Hear(*playing.clip, playing.began, settings))
            settings.volume = 0;
        if (!playing.voice)
            playing.voice.reset(new Voice(*playing.clip, playing.time, loop));
        playing.voice->Play(settings);
        playing.time = playing.voice->Time();
        return !playing.voice->HasEnded();
    }
    // At pitch 2, half a second adds one. In a loop of 3 seconds, 3.2 becomes 0.2.
    playing.time += passed * std::max(_Pitch, 0.0f);
    if (loop)
        playing.time = std::fmod(playing.time, length);
    // The small margin keeps rounding errors from adding a frame at the end.
    return loop || playing.time + 1e-6 < length;
}

VoiceSettings SoundSource::HeardAs() const {
    const Sounds& sounds = Sounds::Current();
    float volume = _Mute || sounds.IsMuted() ? 0 : std::clamp(_Volume, 0.0f, 1.0f) * sounds.GroupVolume(_Group);
    std::optional<float> pan;
    if (_Pan != 0)
        pan = std::clamp(_Pan, -1.0f, 1.0f);
    if (_SpatialBlend > 0) {
        // The listener is in front of the picture, at a distance of half its width.
        Ref<Camera> camera = Camera::Main();
        Vec2 way = Owner()->Position() - camera->Owner()->Position();
        // With distances from 2 to 10, a sound at 4 has 6 / 8 = 0.75 of its volume if linear, and
        // otherwise 2 / 4 = 0.5. Beyond 10 it gets no quieter.
        float distance = std::min(way.Length(), _MaxDistance), near = 1;
        if (distance > _MinDistance)
            near =
                _Rolloff == Rolloff::Linear ? (_MaxDistance - distance) / (_MaxDistance - _MinDistance) : _MinDistance / distance;
        // At the picture's edge, both parts are equal, which gives about 0.71 before the spread
        // narrows it.
        float side = Vec2{way.x, camera->SeenWorld().Size().x / 2}.Normalized().x * Direction(_Spread / 2).x;
        volume *= Lerp(1, near, _SpatialBlend);
        pan = Lerp(pan.value_or(0), side, _SpatialBlend); // also in the middle, or it would get louder there
    }
    return {volume, std::max(_Pitch, 0.0f), pan};
}

} // namespace Engine
