#pragma once
// A wall of tiles that lie face down. A tap turns one over. If the second one belongs to the first, both stay open; otherwise
// both turn back. Solved when all are open. "Durgapur-Tapmatchpuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Chapter5::Durgapur_Puzzle {

class Durgapur_Puzzle_Handler;

struct GridObjectData {
    enum class ColorType { Red, Blue, Violet, Green, Light_Green, Purple, White, Yellow, Brown };

    Vec2 FIELD(firstObjectData), FIELD(secondObjectData); // column and row of its two tiles, from the lower left
    std::vector<Ref<Sprite>> FIELD(objectSprite);         // that of the first, and that of the second
    ColorType FIELD(colorType, ColorType::Red);           // two tiles of one type match
};

class DurgapurLevelData : public DataAsset {
public:
    Ref<Sprite> FIELD(defaultsprite); // face down
    std::vector<GridObjectData> FIELD(levelData);
};

class CodeHandler : public Piece<Durgapur_Puzzle_Handler>, public PointerClickHandler {
public:
    void OnInitValues(GridObjectData::ColorType colorType, Ref<Sprite> picture);
    TweenTicket ShowCodeValue() { return TurnTo(mPicture); }
    TweenTicket ResetCrackedCode();
    void PutFaceDown();

    GridObjectData::ColorType type = {};
    bool isCracked = false; // open for good

private:
    void OnPointerClick(PointerEvent&) override;
    TweenTicket TurnTo(Ref<Sprite> face);
    void ShowFace(Ref<Sprite> face) { SetPicture(Picture(), face); }

    Ref<Sprite> mPicture;
    Vec2 mStartScale;
};

class Durgapur_Puzzle_Handler : public Puzzle {
public:
    int FIELD(width), FIELD(height);       // the size of the wall, in tiles
    float FIELD(cellsize), FIELD(cellgap); // units; a tile's scale is half a cell without the gap
    Ref<Object> REQUIRED(origin_pos);      // the wall's lower left corner
    Ref<Object> REQUIRED(parent);          // the parent of the tiles
    Ref<CodeHandler> REQUIRED(tileTemplate);
    Ref<DurgapurLevelData> REQUIRED(levelData);
    Ref<SoundClip> FIELD(wrongclip), FIELD(correctclip), FIELD(tapclip);

    Durgapur_Puzzle_Handler() : Puzzle({.id = "Durgapur-Tapmatchpuzzle"}) {}

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }
    void OnTileTapped(Ref<CodeHandler> tile);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool SpawnTile(Vec2 cell);
    Routine Open(Ref<CodeHandler> tile);
    Routine Check(Ref<CodeHandler> first, Ref<CodeHandler> second);

    std::vector<Ref<CodeHandler>> mTiles;
    Ref<CodeHandler> mOpen; // the first of a pair, while it waits for the second
};

} // namespace Quarrow::Chapter5::Durgapur_Puzzle
