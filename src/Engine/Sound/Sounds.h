#pragma once
#include "Engine/Sound/SoundSource.h"
#include "Engine/Sound/Voice.h"

#include <AL/alc.h>

#include <cmath>
#include <map>

namespace Engine {

// All sounds that are playing. In plays, and while no sound card plays them, they are silent and follow the game time.
class Sounds {
public:
    Sounds();
    ~Sounds();
    static Sounds& Current();

    void Open(ALCcontext* context); // in place of the last one. It then belongs to Sounds, with its device

    float GroupVolume(const std::string& group) const;
    void FadeGroups(const std::map<std::string, float>& volumes, double seconds); // groups that aren't listed get the volume 1

    void SetMuted(bool muted) { mIsMuted = muted; } // all sources, whatever their group
    bool IsMuted() const { return mIsMuted; }

    void Add(SoundSource* source, const SoundClip* clip); // call it when a sound begins to play
    // Call it for each sound that is heard in this frame. False if one like it, which began with it, is heard already: both would
    // only be louder.
    bool Hear(const SoundClip& clip, int64_t began, const VoiceSettings& settings);
    void FadeOut(std::unique_ptr<Voice> voice);
    // The function is called for each sound that begins. Plays use it.
    void SetTap(std::function<void(const SoundClip&)> tap) { mTap = std::move(tap); }

private:
    struct Fade {
        float from = 1, to = 1;
        double begin = 0, seconds = 0;
        float Volume() const;
    };

    void Close();
    bool OpenCard();
    void Update();
    void UpdateSources(int voices);

    ALCcontext* mContext = nullptr;
    bool mLooked = false;        // whether it has looked for a sound card
    double mNextLook = INFINITY; // when it looks for another, after the card was lost
    int64_t mClock = 0;          // how long the card has played, in its own units
    double mLastTick = 0;        // when that last changed
    std::vector<Ref<SoundSource>> mPlaying;
    std::vector<std::tuple<const SoundClip*, int64_t, VoiceSettings>> mHeard; // in this frame
    std::vector<std::pair<std::unique_ptr<Voice>, int64_t>> mFading;          // with the frame that frees them
    std::map<std::string, Fade> mGroups;
    bool mIsMuted = false;
    std::function<void(const SoundClip&)> mTap;
};

} // namespace Engine
