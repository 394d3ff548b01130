#pragma once
#include "Harness/Play.h"

namespace Games {

bool IsTalking();                    // a line or a choice lies over the scene
void TapTheTalk(Engine::Play& play); // once: on the line, or on the first choice

} // namespace Games
