#pragma once
// Interlocking orbits of suns, moons and stars. A press turns one by a quarter, with all that is on it. Solved when each orbit
// with a sign holds only its own kind. "Sofia-SymbolRotationPuzzle_NW", and without the ending in the other games
#include "Chapter/Pictures/SpriteList.h"
#include "Games/Ostrevel/SofiaRoses/InterlockingDials.h"

namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle {

using Quarrow::Puzzles::Common::SpriteList;

class SofiaPuzzleManager : public InterlockingDials {
public:
    Ref<SpriteList> FIELD(addressedSpriteList); // the solved dials, by their ids
    Ref<SpriteList> FIELD(_GlowSpriteList);     // the parts, by their glow ids

    SofiaPuzzleManager()
        : InterlockingDials({.id = "Sofia-SymbolRotationPuzzle", .nimbrelId = "Sofia-SymbolRotationPuzzle_NW"}) {}

private:
    static Ref<Sprite> Find(const Ref<SpriteList>& list, int id) { return list ? list->Sprites(std::to_string(id)) : nullptr; }
    Ref<Sprite> IconOf(int dial) const override { return Find(addressedSpriteList, dial); }
    Ref<Sprite> GlowOf(int glow) const override { return Find(_GlowSpriteList, glow); }
};

} // namespace com::quarrow::nimbrel::sofiasymbolrotationpuzzle
