#pragma once
#include "Harness/Games/BoardTrial.h"

namespace Games {

// A part of how an object looks that content can give and code can overwrite.
struct LookProperty {
    using Values = std::vector<float>; // empty if an object doesn't have this property
    std::string name;                  // "angle"
    std::function<void(Object&)> change;
    std::function<Values(const Object&)> read;

    static std::vector<LookProperty> All();
};

// Opens the board with this property changed on all its objects, and returns the names of those that don't look any more as
// content says. The board as it is wouldn't show this, because its content often holds just what the code writes.
std::string OverwrittenAtTheOpening(const LookProperty& property, Object& content, BoardTrial& trial);

} // namespace Games
