#pragma once
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/Play.h"

namespace Engine {

// Returns a board with other values in its fields. The words are pairs of a field and a value, written as in content files. A
// field belongs to the board's root ("_Code") or to an object below it ("Lock/Dial1._Steps", "Lock/Dial1.Dial._Steps",
// "Lid.active").
std::shared_ptr<SceneFile> ChangedBoard(const std::string& address, const Play::Words& changes);

} // namespace Engine
