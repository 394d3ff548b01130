#pragma once
#include "App/GameList/GameMode.h"

#include <string>

namespace Quarrow::App {

// What the code has to know of each game, apart from its id. docs/home.md tells what else a new game needs.
struct GameNames {
    std::string name;      // one word, for analytics
    std::string title;     // for the player who unlocks it. Analytics get this one too, without its spaces
    std::string countCode; // of a preference, "OZCCompletedChapterCount"
};
GameNames NamesOf(GameMode game);

} // namespace Quarrow::App
