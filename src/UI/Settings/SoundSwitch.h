#pragma once

namespace Quarrow::Common {

// The player's one switch for all sound, kept in the preference "GlobalVolume".
bool IsSoundOn();
void SwitchSound(bool on);

} // namespace Quarrow::Common
