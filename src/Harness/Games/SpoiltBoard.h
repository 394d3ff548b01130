#pragma once
#include "Harness/PlayFile.h"

namespace Games {

// Plays a board again and again, each time with one value in its content spoilt: a list that is empty or too short, or a number
// out of range. The puzzle may refuse such content, or can't be won with it. Returns the changes that have crashed the app, each
// with what was written about the crash.
std::vector<std::string> CrashesWithSpoiltContent(const Engine::PlayFile& file);

} // namespace Games
