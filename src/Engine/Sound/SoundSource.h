#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

class SoundClip;
struct VoiceSettings;

enum class Rolloff { Logarithmic, Linear };

// Plays a clip from its object. What is set here is heard from the next frame on, also while it plays. Deactivating the
// object stops it.
class SoundSource : public Component {
public:
    SoundSource();
    ~SoundSource() override;

    Ref<SoundClip> FIELD(_Clip);
    bool FIELD(_PlayOnStart, false); // each time it becomes active
    bool FIELD(_Loop, false);
    bool FIELD(_Mute, false);
    float FIELD(_Volume, 1.0f);
    float FIELD(_Pitch, 1.0f);        // its speed too
    float FIELD(_Pan, 0.0f);          // -1 left, 1 right
    std::string FIELD(_Group);        // of the mixer
    int FIELD(_Priority, 128);        // 0 is heard first when too many play
    float FIELD(_SpatialBlend, 0.0f); // 1: its place before the camera tells how loud it is and from which side
    Rolloff FIELD(_Rolloff, Rolloff::Logarithmic);
    float FIELD(_MinDistance, 1.0f);   // fully loud up to here, in units
    float FIELD(_MaxDistance, 500.0f); // no quieter from here on
    float FIELD(_Spread, 0.0f);        // degrees: at 180 its side isn't heard
    Event<> FIELD(_Ended);             // the clip came to its end; not when it is stopped, or loops

    void Play(); // from the beginning
    void Pause();
    void Unpause();
    void Stop();
    void PlayOnce(Ref<SoundClip> clip, float volume = 1); // over what plays already; each call is heard to its end
    bool IsPlaying() const;                               // not while it is paused
    double Time() const;                                  // in its clip, in seconds
    void SetTime(double seconds);

private:
    friend class Sounds;
    struct Playing;

    void BaseEnabled() override;
    void BaseDisabled() override;
    void BaseAppFocus(bool focused) override;
    void Begin(Ref<SoundClip> clip, float volume, bool own);
    void Hush();
    void Update(int& voices);
    bool Advance(Playing& playing, bool heard);
    VoiceSettings HeardAs(float volume) const;

    std::vector<Playing> mPlaying; // its own clip before those that are played once
};

} // namespace Engine
