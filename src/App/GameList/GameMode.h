#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Quarrow::App {

enum class GameMode { OZ, KH, BX, NW, DQ, KH2 };
constexpr GameMode cGameModes[] = {GameMode::OZ, GameMode::KH, GameMode::BX, GameMode::NW, GameMode::DQ, GameMode::KH2};

// A mode's name is the id of its game: in the game list, as a backend key and as the folder of its saves.
std::string GameIdOf(GameMode mode);
std::optional<GameMode> GameModeOf(std::string_view gameId); // none if no game has this id

} // namespace Quarrow::App
