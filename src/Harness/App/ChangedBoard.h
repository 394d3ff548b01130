#pragma once
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/Play.h"

namespace Engine {

// A board as it would be with other designer data. The words are pairs of a field and its value as content writes it. A field
// is one of the board's root, "_Code", or of an object below it: "Lock/Dial1._Steps", "Lock/Dial1.Dial._Steps", "Lid.active".
std::shared_ptr<SceneFile> ChangedBoard(const std::string& address, const Play::Words& changes);

} // namespace Engine
