#pragma once
#include "Harness/Play.h"

namespace Games {

bool IsTalking();                    // whether a line of dialogue or a choice is shown
void TapTheTalk(Engine::Play& play); // taps once, on the line or on the first choice

} // namespace Games
