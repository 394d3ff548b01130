#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// The game's own sounds are silent for as long as anything covers it: a store may open over the settings, and a cutscene
// begin behind them.
void SilenceGame(const Component* cover);
void EndSilence(const Component* cover);

} // namespace Quarrow::App
