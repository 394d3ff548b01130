#pragma once
// Rocks of one or two cells lie in a pit of 4 by 4, and one of 2 by 2 that carries a hammer. A rock that is dragged follows the
// finger cell by cell, where it has room. Solved when the hammer's rock is dragged out to the left from the lower left corner.
// "Devonport-Unblockrockpuzzle.", with the full stop; the stone vault has the same id in another chapter
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/GridBlocks.h"

namespace quarrow::puzzles::devonportunblockpuzzle {

class StoneBlockPuzzleHandler;
class UnblockRockManager;

class GridCell : public Component {};

class Stone : public Piece<StoneBlockPuzzleHandler>, public BeginDragHandler, public DragHandler {
public:
    Ref<SpriteRenderer> REQUIRED(spriteRender);
    Ref<Object> FIELD(hammer);
    float FIELD(lerpSpeed, 15); // the part of the way left that it covers in a second

    Routine MoveTo(Vec2 targetPosn);

    int block = 0; // its number in the pit
    bool isMoving = false;

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

    Vec2 mGrip; // from the finger to its middle, in this drag

    SHOWN(isMoving);
};

class UnblockRockManager : public Piece<StoneBlockPuzzleHandler> {
public:
    struct StoneData {
        int FIELD(stoneType, 0);   // 0: one cell, 1: two cells, 2: the hammer's rock
        Vec2 FIELD(defaultPosn);   // its middle in gridTransform
        bool FIELD(rotate, false); // two cells stand upright
    };

    Ref<GridCell> REQUIRED(gridCellTemplate);
    Ref<Stone> REQUIRED(stoneTemplate);
    std::vector<Ref<Sprite>> FIELD(stoneSprites); // by type
    std::vector<StoneData> FIELD(stoneDict);
    Ref<Object> REQUIRED(gridTransform);
    int FIELD(gridSize, 4);
    float FIELD(gridCellSize, 1.8f);

    bool SetUp();
    void InitializePuzzle();
    void ResetPuzzle();
    void PutStonesOnTheirCells();

    void DragTo(Stone& stone, Vec2 place);

private:
    bool InitializeStone(const StoneData& data);
    bool LeavesThePit(int block, Cell step) const;

    GridBlocks mPit;
    std::vector<Ref<Stone>> mStones;
};

class StoneBlockPuzzleHandler : public Puzzle {
public:
    StoneBlockPuzzleHandler() : Puzzle({.id = "Devonport-Unblockrockpuzzle.", .afreshEachOpening = true}) {}

    void ResetPuzzle() { ResetGame(); }
    void OnComplete() { Completed(); }

    Ref<UnblockRockManager> manager; // the one on its board

private:
    bool SetUp() override;
    void LayOut() override { manager->InitializePuzzle(); }
    void ShowSolved() override { manager->PutStonesOnTheirCells(); }
};

} // namespace quarrow::puzzles::devonportunblockpuzzle
