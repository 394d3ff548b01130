#pragma once
// Ostrevel's colour locker, whose lamps take their pictures from a table. ColourLocker.h tells the game.
// "Bujumbura-LockerPuzzle"
#include "ColourLocker.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::bujumburalockerpuzzle {

using BujumburaSpriteData = SpriteRecord;

class BujumburaPuzzleDatabase : public DataAsset {
public:
    std::vector<BujumburaSpriteData> FIELD(_BujumburaSpriteData); // a lit lamp for each colour id
};

class BujumburaLockerPuzzleLight : public LockerLight {
    void Created() override { mDefaultSprite = mySpriteRenderer->_Sprite; }
    Ref<Sprite> Unlit() const override { return mDefaultSprite; }

    Ref<Sprite> mDefaultSprite;
};

class BujumburaLockerPuzzleManager : public ColourLocker {
public:
    Ref<BujumburaPuzzleDatabase> FIELD(_PuzzleDatabase);

    BujumburaLockerPuzzleManager() : ColourLocker({.id = "Bujumbura-LockerPuzzle"}) {}

private:
    Ref<Sprite> LitSprite(int colour) const override;
};

} // namespace com::quarrow::ozc::bujumburalockerpuzzle
