#pragma once
// Nimbrel's colour locker, whose lamps take their pictures from a list. ColourLocker.h tells the game.
// "Bujumbura-LockerPuzzle_NW"
#include "Games/Ostrevel/BujumburaLocker/ColourLocker.h"

namespace com::quarrow::nimbrel::bujumburalockerpuzzle {

class BujumburaLockerPuzzleLight : public LockerLight {
public:
    Ref<SpriteRenderer> FIELD(defalutSprite); // another renderer, which has the unlit lamp's picture

private:
    Ref<Sprite> Unlit() const override { return defalutSprite ? defalutSprite->_Sprite : nullptr; }
};

class BujumburaLockerPuzzleManager : public ColourLocker {
public:
    std::vector<Ref<Sprite>> FIELD(m_SpriteList); // a lit lamp for each colour id

    BujumburaLockerPuzzleManager() : ColourLocker({.id = "Bujumbura-LockerPuzzle", .nimbrelId = "Bujumbura-LockerPuzzle_NW"}) {}

private:
    Ref<Sprite> LitSprite(int colour) const override { return EntryOf(m_SpriteList, colour); }
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a guess
};

} // namespace com::quarrow::nimbrel::bujumburalockerpuzzle
