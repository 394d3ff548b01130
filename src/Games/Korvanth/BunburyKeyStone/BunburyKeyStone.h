#pragma once
// Stones of two or three cells lie on a square grid, and each can be dragged only along its length. A level is won when the key
// stone is pulled out through the exit on the right. Solved after three levels; a reset keeps those that are won.
// "Bunbury-Unblockpuzzle", and "Bunbury-Unblockpuzzle_NW" in any game but Korvanth
#include "Games/Mechanics/GridBlocks.h"
#include "Games/Mechanics/LevelRun.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

class UnblockStoneManager;

class UnblockLevelData : public DataAsset {
public:
    struct StoneData {
        int FIELD(stoneType, 0);   // 0: two cells, 1: three cells, 2: the key stone
        Vec2 FIELD(defaultPosn);   // its middle in _EntitiesParent
        bool FIELD(rotate, false); // it stands upright, and slides up and down

        bool IsKey() const { return stoneType == 2; }
        int Length() const { return stoneType == 1 ? 3 : 2; }
        bool IsUpright() const { return rotate && !IsKey(); }
        Cell Size() const { return IsUpright() ? Cell{1, Length()} : Cell{Length(), 1}; }
    };

    std::vector<StoneData> FIELD(stoneDict);
};

class GridCell : public Component {};

class StoneBlock : public Piece<UnblockStoneManager>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    Ref<SpriteRenderer> REQUIRED(spriteRender);
    float FIELD(colliderScale, 0.61f);

    void InitializeStone(int block, const UnblockLevelData::StoneData& data);

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void SnapBlockToNearestCell();
    bool HasPassedTheExit() const;

    int mBlock = 0; // its number in the level
    UnblockLevelData::StoneData mData;
    Vec2 mGrip;             // from the finger to its middle, in this drag
    Box mRun;               // where its middle may go in this drag
    bool mCanLeave = false; // the run ends in the exit
};

class UnblockStoneManager : public Games::Puzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    std::vector<Ref<Object>> FIELD(_SkipLevelGO); // a solved picture for each level
    Ref<Object> REQUIRED(_EntitiesParent);        // its own local position is also the grid's top left corner within it
    Ref<GridCell> REQUIRED(gridCellTemplate);
    Ref<StoneBlock> REQUIRED(stoneTemplate);
    std::vector<Ref<Sprite>> FIELD(stoneSprites); // by type
    std::vector<Ref<UnblockLevelData>> REQUIRED(levelData);
    int FIELD(gridCellSize, 1);
    int FIELD(currentPuzzleLevel, 0); // the level at the first opening
    int FIELD(gridSize, 6);
    int FIELD(destinationIndex, 17); // the cell before the exit, row by row from the top left
    Ref<SoundClip> FIELD(_MoveBlock);

    UnblockStoneManager();

    void ResetGame() override;
    void ResetPuzzle() { ResetGame(); }

    void CheckAndLoadNextLevel() { mLevels.Win(1, PlayNextLevelAudio); }

    GridBlocks stones; // the stones of the level that is played

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowSkipStateForLevel(true); }
    void Solved() override { mLevels.StartOver(); }

    bool AddLevel(const Grid& grid, const UnblockLevelData& level);
    void PlaceStoneBlocks();
    void ShowSkipStateForLevel(bool shown) const;

    LevelRun mLevels;
    std::vector<GridBlocks> mStarts; // by level
    std::vector<Ref<StoneBlock>> mStones;
};

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
