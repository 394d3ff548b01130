/*
 * Gives the fixed names of each game from a switch over the modes.
 */
#include "App/GameList/GameNames.h"

#include <stdexcept>

namespace Quarrow::App {

GameNames NamesOf(GameMode game) {
    switch (game) { // the compiler tells when a game is missing
    case GameMode::OZ: return {"Ostrevel", "Ostrevel", "OZC"};
    case GameMode::KH: return {"Korvanth", "Korvanth", "KH"};
    case GameMode::BX: return {"Beltrava", "Beltrava", "BX"};
    case GameMode::NW: return {"Nimbrel", "Nimbrel Edition", "NW"};
    case GameMode::DQ: return {"Dunmarra", "Dunmarra", "DQ"};
    case GameMode::KH2: return {"Tavrenne", "Tavrenne", "TQ"};
    }
    // Reached only with a value that is no enumerator, such as a number that was cast to GameMode.
    throw std::invalid_argument("There is no such game");
}

} // namespace Quarrow::App
