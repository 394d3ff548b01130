#pragma once
#include "Games/Base/Prelude.h"

#include <map>
#include <set>

namespace Games {

struct Look {
    Vec2 place, scale;
    float angle = 0;
    bool active = true;
    std::string shows; // the picture or text that it shows
    Color color;

    bool IsLike(const Look& other) const; // whether both are the same, except for rounding
};

// What each object looks like, to find out what changes while a board is open.
using Looks = std::map<Object*, Look>;
Looks LooksBelow(const Object& object);
// The paths of the changed objects that still exist.
std::set<std::string> ChangedSince(const Looks& before, const Object& object);
std::set<Object*> PosedByClips(const Object& board); // the objects that its figures and state machines move or turn

std::vector<std::string> LoopingSounds(); // the addresses of the sounds that loop

// What a board shows, by the paths of its objects, and the sounds that loop. Used to compare one opening with another.
class Impression {
public:
    explicit Impression(const Object& board);
    // The path of an object that differs, or an empty text. Unless names matter, another object may look like it in its place.
    std::string Difference(const Impression& other, const std::set<std::string>& ignored, bool namesMatter = true) const;
    std::set<std::string> Paths() const;

private:
    std::multimap<std::string, Look> mLooks; // several objects can have the same path
};

} // namespace Games
