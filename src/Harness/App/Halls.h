#pragma once
#include "Harness/Play.h"

// Functions for tests of the halls. If something is wrong, they throw an exception.
namespace Quarrow::Common::Halls {

// Goes to the hall of the present chapter, also if a room lies before it.
void Enter(Engine::Play& play, const std::string& scene);
// Solves a puzzle. Its card has to open the board, and to have a tick afterwards.
void SolveByCard(Engine::Play& play, const std::string& id);

} // namespace Quarrow::Common::Halls
