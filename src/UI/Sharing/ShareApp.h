#pragma once
#include <string>

namespace Quarrow::Common {

std::string GetURLAccordingToGame(); // the app's page in the store, which all games share
void ShareApp();                     // opens the device's share sheet with it, and reports the tap

} // namespace Quarrow::Common
