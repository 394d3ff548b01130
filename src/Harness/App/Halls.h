#pragma once
#include "Harness/Play.h"

// What the checks of the halls share. What doesn't hold throws.
namespace Quarrow::Common::Halls {

void Enter(Engine::Play& play, const std::string& scene);    // in the chapter that is being played, past its first room
void SolveByCard(Engine::Play& play, const std::string& id); // the card has to open its board, and be ticked afterwards

} // namespace Quarrow::Common::Halls
