#pragma once
// A jewel box with two necklaces whose rubies and pearls are mixed up. Two buttons turn them, and a third exchanges the jewels
// that lie side by side. Solved when the left one has only rubies. "Croatia-JewelsBoxPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "JewelLoops.h"

namespace com::quarrow::ozc::croatiajewelsboxpuzzle {

using SpriteData = SpriteRecord;

class CroatiaPuzzleDatabase : public DataAsset {
public:
    std::vector<JewelRecord> FIELD(_leftPartInfo);    // by place
    std::vector<JewelRecord> FIELD(_rightPartInfo);   // by place
    std::vector<SpriteData> FIELD(_SpriteList);       // the jewels: "0" to "10" start on the left, "11" to "21" on the right
    std::vector<SpriteData> FIELD(_ButtonSpriteList); // the pressed buttons: "0" left turn, "1" right turn, "2" exchange
};

class CroatiaPuzzleManager : public JewelLoops {
public:
    Ref<CroatiaPuzzleDatabase> REQUIRED(_PuzzleDatabase);

    CroatiaPuzzleManager() : JewelLoops({.id = "Croatia-JewelsBoxPuzzle"}) {}

private:
    const std::vector<JewelRecord>& LeftPartInfo() const override { return _PuzzleDatabase->_leftPartInfo; }
    const std::vector<JewelRecord>& RightPartInfo() const override { return _PuzzleDatabase->_rightPartInfo; }
    Ref<Sprite> JewelSprite(int number) const override { return GetSpriteFromList(_PuzzleDatabase->_SpriteList, number); }
    Ref<Sprite> PressedSprite(int button) const override { return GetSpriteFromList(_PuzzleDatabase->_ButtonSpriteList, button); }
};

} // namespace com::quarrow::ozc::croatiajewelsboxpuzzle
