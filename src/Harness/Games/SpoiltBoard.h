#pragma once
#include "Harness/PlayFile.h"

namespace Games {

// What a board does with other content than its own.
struct SpoiltBoard {
    std::vector<std::string> crashes; // the changes that have crashed the app, each with what was written about the crash
    std::string list;                 // what else the changes show, for a comparison with what the puzzle is meant to do
};

// Plays a board again and again, each time with one change in its content.
SpoiltBoard TryOtherContent(const Engine::PlayFile& file);

} // namespace Games
