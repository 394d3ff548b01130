#pragma once
// Interlocking circles of flowers in a rose garden. A press turns a circle by a quarter, with the flowers on it, so that they
// pass from one to the next. Solved when each circle with a sign holds only its own kind. "Sofia-SymbolRotationPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "InterlockingDials.h"

namespace com::quarrow::ozc::sofiasymbolrotationpuzzle {

using SofiaSpriteData = SpriteRecord;

class SofiaPuzzleDatabase : public DataAsset {
public:
    std::vector<SofiaSpriteData> FIELD(_IconsSpriteData); // the icons of the solved dials, by their ids
    std::vector<SofiaSpriteData> FIELD(_GlowSpriteData);  // the glows of the parts, by their glow ids
};

class SofiaPuzzleManager : public InterlockingDials {
public:
    Ref<SofiaPuzzleDatabase> FIELD(_PuzzleDatabase);

    SofiaPuzzleManager() : InterlockingDials({.id = "Sofia-SymbolRotationPuzzle"}) {}

private:
    Ref<Sprite> IconOf(int dial) const override {
        return GetSpriteFromList(_PuzzleDatabase, &SofiaPuzzleDatabase::_IconsSpriteData, dial);
    }
    Ref<Sprite> GlowOf(int glow) const override {
        return GetSpriteFromList(_PuzzleDatabase, &SofiaPuzzleDatabase::_GlowSpriteData, glow);
    }
};

} // namespace com::quarrow::ozc::sofiasymbolrotationpuzzle
