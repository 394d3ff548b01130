#pragma once
// A rack of five by five bottles, each worth 1 to 5. The player taps two, and they change places at once. Solved when a swap
// leaves each row and each column adding up to 15.
// "AmberCt-BottleArrangementPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::ozc::DrinksBottleArrangementPuzzle {

using AmberCtSpriteData = SpriteRecord; // its id is the value less one: "0" to "4"

class DrinksBottleArrangementPuzzleData : public DataAsset {
public:
    std::vector<int> FIELD(m_CorrectSequence); // the bottles' values at the start, whatever the name says
    std::vector<AmberCtSpriteData> FIELD(_AmberCtSpriteData);
};

class DrinksBottleItem : public SwapPiece {
public:
    int FIELD(m_Value);
    Ref<SpriteRenderer> REQUIRED(m_BottleSprite);
    Vec2 FIELD(scaleDown, {0.9f, 0.9f}); // the scale of the picture while it is chosen
    Vec2 FIELD(defaultScale, {1, 1});

    void ShowChosen(Choice choice) override;
};

class DrinksBottleArrangementPuzzleManager : public Puzzle {
public:
    int FIELD(_TotalSum, 15);
    Ref<DrinksBottleArrangementPuzzleData> REQUIRED(sequenceData);
    std::vector<Ref<DrinksBottleItem>> REQUIRED(drinksBottleItem); // row by row
    int FIELD(Rows, 5);
    int FIELD(Columns, 5);
    Ref<Object> FIELD(activeState);
    Ref<Object> FIELD(solvedState); // a picture for the skip
    Ref<SoundClip> FIELD(_BottleSelection);
    Ref<SoundClip> FIELD(_BottleSwapping);

    DrinksBottleArrangementPuzzleManager() : Puzzle({.id = "AmberCt-BottleArrangementPuzzle"}) {}

private:
    void Enabled() override { TellStory("Disable_Popup_Black_Overlay"); }
    void BaseDisabled() override { TellStory("Enable_Popup_Black_Overlay"); }
    bool SetUp() override;
    void LayOut() override { mBottles.LayOut(); }
    void ShowSolved() override;

    void InitializeBottles(int value, DrinksBottleItem& bottle) const;
    void CheckSum();

    Swaps mBottles;
};

} // namespace com::quarrow::ozc::DrinksBottleArrangementPuzzle
