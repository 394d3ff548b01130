#include "App/GameList/GameMode.h"

#include <algorithm>
#include <array>

namespace Quarrow::App {

static constexpr std::array<std::string_view, 6> cGameIds{"OZ", "KH", "BX", "NW", "DQ", "KH2"};

std::string GameIdOf(GameMode mode) { return std::string(cGameIds.at(static_cast<size_t>(mode))); }

std::optional<GameMode> GameModeOf(std::string_view gameId) {
    auto found = std::ranges::find(cGameIds, gameId);
    return found == cGameIds.end() ? std::nullopt : std::optional(static_cast<GameMode>(found - cGameIds.begin()));
}

} // namespace Quarrow::App
