/*
 * Turns a mode into its enumerator's name and back, where the way back finds only modes that are
 * listed in cGameModes.
 */
#include "App/GameList/GameMode.h"

#include "Engine/Core/Objects/Field.h"

#include <algorithm>

namespace Quarrow::App {

std::string GameIdOf(GameMode mode) { return Engine::EnumName(mode); }

std::optional<GameMode> GameModeOf(std::string_view gameId) {
    auto found = std::ranges::find(cGameModes, gameId, GameIdOf);
    return found == std::end(cGameModes) ? std::nullopt : std::optional(*found);
}

} // namespace Quarrow::App
