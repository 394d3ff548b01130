#pragma once
#include "Harness/PlayFile.h"

namespace Games {

// The check for every board. It repeats the first round of a puzzle's play, and interrupts it as players do. It ends at the first
// fault, and returns its description, or an empty text if there is no fault.
std::string CheckBoard(const Engine::PlayFile& file);

} // namespace Games
