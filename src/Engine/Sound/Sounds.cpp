#include "Engine/Sound/Sounds.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Sound/SoundMixer.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL_events.h>

#include <algorithm>
#include <cmath>

namespace Engine {

static constexpr int cVoices = 32;        // how many sounds can be heard at the same time. The others continue silently
static constexpr double cLongestRest = 3; // seconds. A card that plays nothing for longer stands still

DATA_ASSET(SoundMixer)

// On a phone, no frames run while the app is in the background. But the card would play what it has, and then silence, which
// costs battery. On a computer, these events don't occur.
static int FollowApp(void*, SDL_Event* event) {
    ALCcontext* context = alcGetCurrentContext();
    if (context && event->type == SDL_APP_DIDENTERBACKGROUND)
        alcDevicePauseSOFT(alcGetContextsDevice(context));
    else if (context && event->type == SDL_APP_DIDENTERFOREGROUND)
        alcDeviceResumeSOFT(alcGetContextsDevice(context));
    return 0;
}

Sounds::Sounds() {
    World::Current().On(Phase::Animation, [this] { Update(); });
    SDL_AddEventWatch(FollowApp, nullptr);
}

Sounds::~Sounds() {
    SDL_DelEventWatch(FollowApp, nullptr);
    Close();
}

Sounds& Sounds::Current() { return World::Current().Part<Sounds>(); }

void Sounds::Open(ALCcontext* context) {
    Close();
    mContext = context;
    mLastTick = World::Current().UnscaledNow();
    alcMakeContextCurrent(context);
}

void Sounds::Close() {
    if (!mContext)
        return;
    UpdateSources(0); // frees their voices, which belong to the card
    mFading.clear();
    ALCdevice* device = alcGetContextsDevice(mContext);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(std::exchange(mContext, nullptr));
    alcCloseDevice(device);
}

bool Sounds::OpenCard() {
    // Many loud sounds at once are turned down. Otherwise they would be distorted on some cards. And if headphones are plugged
    // in, OpenAL would imitate a pair of speakers in a room, which takes away the bass.
    static const ALCint cAttributes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, ALC_HRTF_SOFT, ALC_FALSE, 0};
    ALCdevice* card = alcOpenDevice(nullptr);
    if (ALCcontext* context = card ? alcCreateContext(card, cAttributes) : nullptr) {
        Open(context);
        return true;
    }
    alcCloseDevice(card);
    return false;
}

void Sounds::Add(SoundSource* source, const SoundClip* clip) {
    if (mTap && clip)
        mTap(*clip);
    if (!World::Current().IsPlayed() && !std::exchange(mLooked, true) && !OpenCard())
        LogWarning("There is no sound card: all is silent");
    if (std::ranges::find(mPlaying, source, &Ref<SoundSource>::Get) == mPlaying.end())
        mPlaying.push_back(source);
}

bool Sounds::Hear(const SoundClip& clip, int64_t began, const VoiceSettings& settings) {
    std::tuple sound(&clip, began, settings);
    if (std::ranges::count(mHeard, sound) > 0)
        return false;
    mHeard.push_back(sound);
    return true;
}

void Sounds::FadeOut(std::unique_ptr<Voice> voice) {
    // The sound fades, which takes a moment. This is counted in frames: after a slow one, any time could be over at once.
    voice->Silence();
    mFading.emplace_back(std::move(voice), World::Current().FrameCount() + 6);
}

void VoiceFade::operator()(Voice* voice) const { Sounds::Current().FadeOut(std::unique_ptr<Voice>(voice)); }

void Sounds::Update() {
    std::erase_if(mFading, [](const auto& fading) { return fading.second <= World::Current().FrameCount(); });
    double now = World::Current().UnscaledNow();
    ALCint connected = 1;
    if (mContext) {
        ALCdevice* card = alcGetContextsDevice(mContext);
        alcGetIntegerv(card, ALC_CONNECTED, 1, &connected);
        ALCint64SOFT clock = 0;
        alcGetInteger64vSOFT(card, ALC_DEVICE_CLOCK_SOFT, 1, &clock);
        if (std::exchange(mClock, clock) != clock)
            mLastTick = now;
    }
    if (!connected) { // such as when a headset is unplugged
        LogWarning("The sound card is gone: all is silent until there is another");
        Close();
        mNextLook = 0;
    }
    if (now >= mNextLook)
        mNextLook = OpenCard() ? INFINITY : now + 1;
    mHeard.clear();
    // A card stands still while another program has taken it. Nobody should wait for a sound's end until then, nor hear all at
    // once what was missed.
    UpdateSources(mContext && now - mLastTick < cLongestRest ? cVoices : 0);
}

void Sounds::UpdateSources(int voices) {
    std::erase_if(mPlaying, [](const Ref<SoundSource>& source) { return !source || source->mPlaying.empty(); });
    std::ranges::stable_sort(mPlaying, {}, [](const Ref<SoundSource>& source) { return source->_Priority; });
    for (const Ref<SoundSource>& source : std::vector(mPlaying)) // a copy, because the end of one sound may start another
        if (source)
            source->Update(voices);
}

// ---- Groups ----

float Sounds::Fade::Volume() const {
    double passed = World::Current().UnscaledNow() - begin;
    return passed < seconds ? Lerp(from, to, static_cast<float>(passed / seconds)) : to;
}

float Sounds::GroupVolume(const std::string& group) const {
    auto fade = mGroups.find(group);
    return fade == mGroups.end() ? 1 : fade->second.Volume();
}

void Sounds::FadeGroups(const std::map<std::string, float>& volumes, double seconds) {
    for (const auto& [group, volume] : volumes)
        mGroups[group];
    for (auto& [group, fade] : mGroups) {
        auto volume = volumes.find(group);
        fade = {fade.Volume(), volume == volumes.end() ? 1 : volume->second, World::Current().UnscaledNow(), seconds};
    }
}

bool SoundMixer::Apply(const std::string& snapshot, double seconds) const {
    auto volumes = _Snapshots.find(snapshot);
    if (volumes == _Snapshots.end())
        return false;
    Sounds::Current().FadeGroups(volumes->second, seconds);
    return true;
}

} // namespace Engine
