#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Engine {

class SoundClip;
struct VoiceSettings;

enum class Rolloff { Logarithmic, Linear };

// Plays a clip. All fields but the clip can be changed while it plays, with effect from the next frame on. When the object is
// deactivated, the sound stops.
class SoundSource : public Component {
public:
    SoundSource();
    ~SoundSource() override;

    Ref<SoundClip> FIELD(_Clip);
    bool FIELD(_PlayOnStart, false); // each time it becomes active
    bool FIELD(_Loop, false);
    bool FIELD(_Mute, false);
    float FIELD(_Volume, 1.0f);
    float FIELD(_Pitch, 1.0f);        // also changes the speed
    float FIELD(_Pan, 0.0f);          // -1 left, 1 right
    std::string FIELD(_Group);        // the group of the SoundMixer
    int FIELD(_Priority, 128);        // if too many sounds play, those with the lowest number are heard
    float FIELD(_SpatialBlend, 0.0f); // at 1, the volume and the side depend on its place as seen by the camera
    Rolloff FIELD(_Rolloff, Rolloff::Logarithmic);
    float FIELD(_MinDistance, 1.0f);   // in units. Up to this distance it has its full volume
    float FIELD(_MaxDistance, 500.0f); // from this distance on it gets no quieter
    float FIELD(_Spread, 0.0f);        // in degrees. At 180 it comes from all sides
    Event<> FIELD(_Ended);             // when the clip has ended. Not if it loops or is stopped

    void Play(); // plays it from the beginning
    void Pause();
    void Unpause();
    void Stop();
    void PlayOnce(Ref<SoundClip> clip); // plays the clip in addition to what plays already, to its end
    bool IsPlaying() const;             // false while it is paused
    double Time() const;                // how many seconds of the clip have been played

private:
    friend class Sounds;
    struct Playing;

    void BaseEnabled() override;
    void BaseDisabled() override;
    void Begin(Ref<SoundClip> clip, bool own);
    void Update(int& voices);
    bool Advance(Playing& playing, bool heard);
    VoiceSettings HeardAs() const;

    std::vector<Playing> mPlaying; // its own clip comes first, then those of PlayOnce
};

} // namespace Engine
