#pragma once
// A jewel box with two drop-shaped chains whose jewels are mixed up. Two buttons turn them, and a third exchanges the jewels at
// their tips. Solved when the left chain has only those that belong there. "Croatia-JewelsBoxPuzzle_NW", and without the ending
// in the other games
#include "Games/Ostrevel/CroatiaJewelBox/JewelLoops.h"

namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle {

class CroatiaPuzzleDatabase : public DataAsset {
public:
    std::vector<JewelRecord> FIELD(_leftPartInfo);  // by place
    std::vector<JewelRecord> FIELD(_rightPartInfo); // by place
};

class CroatiaPuzzleManager : public JewelLoops {
public:
    Ref<CroatiaPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<Sprite>> FIELD(_entitySpriteList);        // of the jewels that start on the left, then of the others
    std::vector<Ref<Sprite>> FIELD(_ButtonPressedSpriteList); // left turn, right turn, exchange

    CroatiaPuzzleManager() : JewelLoops({.id = "Croatia-JewelsBoxPuzzle", .nimbrelId = "Croatia-JewelsBoxPuzzle_NW"}) {}

private:
    const std::vector<JewelRecord>& LeftPartInfo() const override { return _PuzzleDatabase->_leftPartInfo; }
    const std::vector<JewelRecord>& RightPartInfo() const override { return _PuzzleDatabase->_rightPartInfo; }
    Ref<Sprite> JewelSprite(int number) const override { return EntryOf(_entitySpriteList, number); }
    Ref<Sprite> PressedSprite(int button) const override { return EntryOf(_ButtonPressedSpriteList, button); }
};

} // namespace com::quarrow::nimbrel::croatiajewelsboxpuzzle
