#pragma once
#include "Games/Base/Prelude.h"

#include <map>
#include <set>

namespace Games {

struct Look {
    Vec2 place, scale;
    float angle = 0;
    bool active = true;
    std::string shows; // its picture or text
    Color color;

    bool IsLike(const Look& other) const; // but for rounding
};

// All below an object, to tell what changes within one opening.
using Looks = std::map<Object*, Look>;
Looks LooksBelow(const Object& object);
std::set<std::string> ChangedSince(const Looks& before, const Object& object); // the paths of those that are there now
std::set<Object*> PosedByClips(const Object& board); // what the clips of its figures and state machines move or turn

std::vector<std::string> LoopingSounds(); // their addresses

// What is seen of a board, and the sounds that loop: by path, to compare one opening with another.
class Impression {
public:
    explicit Impression(const Object& board);
    std::string Difference(const Impression& other, const std::set<std::string>& ignored) const; // a path; empty without one

private:
    std::multimap<std::string, Look> mLooks; // copies of a template share their path
};

} // namespace Games
