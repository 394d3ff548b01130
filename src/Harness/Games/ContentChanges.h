#pragma once
#include "Engine/Core/Objects/Object.h"

#include <functional>
#include <string>
#include <vector>

namespace Games {

// Something that a designer could have set otherwise on a board. It is changed in the loaded file, of which each opening gets a
// copy.
struct ContentChange {
    std::string where; // "LockManager.redmarks"
    std::string what;  // "one less"
    std::function<void()> make, undo;
};

// Whether a class belongs to a puzzle, and not to the engine or the app.
bool IsOfAGame(const std::string& type);

// For each field of the games' classes on this board: a reference is unset, a list gets empty, shorter or longer, and a whole
// number out of range. This includes the pieces that code copies, and data. And of each kind of piece, one is switched off.
std::vector<ContentChange> ChangesOfContent(Engine::Object& board);

} // namespace Games
