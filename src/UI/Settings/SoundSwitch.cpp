/*
 * Turns all sound on or off as one: the engine's mute, the separate volumes and, if the player's
 * data exists, the copies in it. The stored preference alone decides what IsSoundOn answers, so a
 * volume changed elsewhere doesn't alter the switch.
 */
#include "UI/Settings/SoundSwitch.h"

#include "App/Analytics/AnalyticsManager.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Sound/Sounds.h"

namespace Quarrow::Common {

static const char* const cVolumePreference = "GlobalVolume";

// The event reports whether the sound is muted, so "On" means silence.
static void LogSoundStateChangeEvent(float volume) {
    AnalyticsManager::LogEvent(EventName::SoundStateChanged, {{"State", volume == 1 ? "Off" : "On"}});
}

// With no stored value the sound counts as on. Any value other than 1 counts as off, so a stored
// 0.5 does too.
bool IsSoundOn() { return Preferences::Current().Float(cVolumePreference, 1) == 1; }

void SwitchSound(bool on) {
    float volume = on ? 1 : 0;
    Sounds::Current().SetMuted(!on);
    VelloSoundManager::GlobalVolume() = VelloSoundManager::GlobalMusicVolume() = volume;
    VelloSoundManager::GlobalSoundsVolume() = VelloSoundManager::GlobalUISoundsVolume() = volume;
    Preferences::Current().Set(cVolumePreference, volume);
    if (Ref<UserGameData> player = UserGameData::Instance())
        player->_MainVolume = player->_SfxVolume = volume;
    LogSoundStateChangeEvent(volume);
}

} // namespace Quarrow::Common
