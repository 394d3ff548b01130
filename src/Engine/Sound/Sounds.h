#pragma once
#include "Engine/Sound/SoundSource.h"

#include <map>

struct ALCcontext_struct;

namespace Engine {

// All that plays in a world. Without a sound card, and while a play drives the clock, sounds run silently in game time.
class Sounds {
public:
    Sounds();
    ~Sounds();
    static Sounds& Current();

    void Open(ALCcontext_struct* context); // takes it over, and its device

    float GroupVolume(const std::string& group) const;
    void FadeGroups(const std::map<std::string, float>& volumes, double seconds); // those that aren't named go to 1

    void Add(SoundSource* source, const SoundClip* clip);                             // one that begins to play
    void SetTap(std::function<void(const SoundClip&)> tap) { mTap = std::move(tap); } // hears of each, as plays do

private:
    struct Fade {
        float from = 1, to = 1;
        double begin = 0, seconds = 0;
        float Volume() const;
    };

    void OpenCard();
    void Update();

    ALCcontext_struct* mContext = nullptr;
    bool mLooked = false; // for a sound card
    std::vector<Ref<SoundSource>> mPlaying;
    std::map<std::string, Fade> mGroups;
    std::function<void(const SoundClip&)> mTap;
};

} // namespace Engine
