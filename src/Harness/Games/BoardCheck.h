#pragma once
#include "Harness/PlayFile.h"

namespace Games {

// The check for every board: it takes a puzzle's play, and does to it what players do. It ends at the first thing that doesn't
// hold, and tells of it. Empty: all holds.
std::string CheckBoard(const Engine::PlayFile& file);

} // namespace Games
