// The story's commands for sounds, music and ambience. Without a clip they do nothing.
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Flow/Command.h"

namespace Storyflow::Extension {

using Flow::Command;
using Flow::Holder;

// The view that the player comes back to has started its own. That one stays, since the block may have entered the view later.
static bool ViewHas(Ref<SoundClip> GameView::* clip) {
    // Without a scene or an open view the answer is false, so the commands below then go by their
    // own settings alone. The view is looked up at each call, so the answer can change as the
    // player moves on.
    Ref<GameView> view = GameScene::Instance() ? GameScene::Instance()->CurrentActiveGameView : nullptr;
    return view && view.Get()->*clip;
}

// The sound gets an id that StopVelloSound and SetPlayingAudioVolume can use later, if the story
// keeps it in a variable.
class PlayVelloSound : public Command {
    Ref<SoundClip> FIELD(soundClip);
    float FIELD(volume, 1);
    bool FIELD(loop, false);
    Holder<int> FIELD(soundId, 0); // receives the sound's id
    Holder<float> FIELD(max3DRange, 25);
    Ref<Object> FIELD(sourceTransform);
    bool FIELD(waitUntilFinished, false);

    Routine Run() override {
        if (!soundClip)
            co_return;
        int sound = VelloSoundManager::PlaySound(soundClip, volume, loop, sourceTransform);
        // Stored before the wait below, so that another block can already use the id while this
        // one waits.
        SetValue(soundId, sound);
        // The sound may have no audio to adjust. The nearer distance is one less than the range:
        // the default of 25 gives 24 and 25.
        if (std::shared_ptr<Audio> audio = VelloSoundManager::GetSoundAudio(sound))
            audio->Set3DDistances(Value(max3DRange) - 1, Value(max3DRange));
        // A looped sound has no end to wait for, so waitUntilFinished is ignored with it. The wait
        // is the clip's length in seconds and doesn't watch the sound, so stopping the sound early
        // doesn't shorten it.
        if (waitUntilFinished && !loop)
            co_await Seconds(soundClip->Length());
    }
};
COMPONENT(PlayVelloSound)

class PlayVelloMusic : public Command {
    Ref<SoundClip> FIELD(musicClip);
    bool FIELD(loop, true);
    float FIELD(fadeDuration, 1); // seconds, in and out, and for the music before
    float FIELD(volume, 1);

    void Act() override {
        if (musicClip)
            VelloSoundManager::PlayMusic(musicClip, volume, loop, false, fadeDuration, fadeDuration, fadeDuration);
    }
    // True only for looped music while the current view has no music clip of its own. Music that
    // plays once answers false in either case.
    bool EndsWithVisit() const override { return loop && !ViewHas(&GameView::_MusicClip); }
};
COMPONENT(PlayVelloMusic)

class PlayVelloUIMusic : public Command {
    Ref<SoundClip> FIELD(musicClip);
    bool FIELD(loop, true);
    float FIELD(volume, 1);

    void Act() override {
        if (musicClip)
            VelloSoundManager::PlayUIMusic(musicClip, volume, loop, false);
    }
    // Views aren't asked here, unlike for the other music: the loop alone decides.
    bool EndsWithVisit() const override { return loop; }
};
COMPONENT(PlayVelloUIMusic)

// One ambience at a time.
class PlayVelloAmbient : public Command {
    Ref<SoundClip> FIELD(ambientClip);
    bool FIELD(loop, true);
    float FIELD(volume, 1);

    void Act() override {
        if (ambientClip) {
            // The stop has to come first. After PlayAmbient it would silence the new ambience too.
            // Without a clip this isn't reached, so the old ambience plays on.
            VelloSoundManager::StopAllAmbientMusic();
            VelloSoundManager::PlayAmbient(ambientClip, volume, loop, false);
        }
    }
    bool EndsWithVisit() const override { return loop && !ViewHas(&GameView::_AmbientClip); }
};
COMPONENT(PlayVelloAmbient)

class PlayVelloUISound : public Command {
    Ref<SoundClip> FIELD(soundClip);
    float FIELD(volume, 1);

    // Hands back no id and doesn't wait, so the block goes on at once.
    void Act() override {
        if (soundClip)
            VelloSoundManager::PlayUISound(soundClip, volume);
    }
};
COMPONENT(PlayVelloUISound)

class StopVelloSound : public Command {
    Holder<int> FIELD(soundId, 0);
    bool FIELD(stopAll, false);

    // With stopAll the id isn't read. Otherwise an id that finds no audio is passed over quietly.
    void Act() override {
        if (stopAll)
            VelloSoundManager::StopAllSounds();
        else if (std::shared_ptr<Audio> audio = VelloSoundManager::GetSoundAudio(Value(soundId)))
            audio->Stop();
    }
};
COMPONENT(StopVelloSound)

class StopVelloAmbient : public Command {
    Holder<int> FIELD(soundId, 0);
    bool FIELD(stopAll, false);

    // The id is looked up among the ambience here, not among the sounds that StopVelloSound
    // searches.
    void Act() override {
        if (stopAll)
            VelloSoundManager::StopAllAmbientMusic();
        else if (std::shared_ptr<Audio> audio = VelloSoundManager::GetAmbienceMusicAudio(Value(soundId)))
            audio->Stop();
    }
    // Silence counts like a looped ambience: it gives way to the view's own ambient clip if there
    // is one.
    bool EndsWithVisit() const override { return !ViewHas(&GameView::_AmbientClip); }
};
COMPONENT(StopVelloAmbient)

class SetPlayingAudioVolume : public Command {
    Ref<SoundClip> FIELD(audioClipPlaying); // needed also when the id finds the audio
    bool FIELD(useClip, false);
    bool FIELD(useID, false);
    Holder<int> FIELD(audioClipPlayingID, 0);
    float FIELD(targetVolume, 1);
    float FIELD(fadeSeconds, 0);

    void Act() override {
        using Key = VelloSoundManager::Key;
        // With both switches on the clip wins and the id isn't read. With both off nothing
        // happens, even if a clip is set.
        if (audioClipPlaying && (useClip || useID))
            if (auto audio = VelloSoundManager::GetAudio(useClip ? Key(audioClipPlaying) : Key(Value(audioClipPlayingID))))
                audio->SetVolume(targetVolume, fadeSeconds);
    }
    bool EndsWithVisit() const override { return useClip; } // an id means another sound by then
};
COMPONENT(SetPlayingAudioVolume)

class SetAudioSnapShot : public Command {
    std::string FIELD(snapshotName);

    void Act() override { VelloSoundManager::ApplySnapShot(snapshotName); }
};
COMPONENT(SetAudioSnapShot)

} // namespace Storyflow::Extension

namespace Storyflow {

// Sets the manager's one global volume, where SetPlayingAudioVolume changes a single audio.
class SetVelloAudioVolume : public Flow::Command {
    float FIELD(volume, 1);

    void Act() override { VelloSoundManager::GlobalVolume() = volume; }
};
COMPONENT(SetVelloAudioVolume)

} // namespace Storyflow
