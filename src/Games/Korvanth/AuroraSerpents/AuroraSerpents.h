#pragma once
// Red, yellow and green blocks lie between fixed stones on 5 by 5 cells. A swipe puts a block on the free cell beside it. A
// column that is full of its colour shows its serpent. Solved when red fills the left column, yellow the middle one and green
// the right one.
// "Aurora-SerpentblockPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/GridBlocks.h"

namespace Quarrow::OZC::AuroraSerpentBlockPuzzle {

enum class BlockType { greenBlock, redBlock, yellowBlock, stone };

class SerpentBlockManager;

class GridCell : public Component {
public:
    bool FIELD(mInitialOccupiedStatus, false); // if no block starts on it, it is closed for good
    Ref<Object> REQUIRED(cellTransform);
};

class Block : public Piece<SerpentBlockManager>, public EndDragHandler {
public:
    int FIELD(initialCellIndex, 0); // row by row from the top left. A fixed one bars the cell on which it lies, if any
    bool FIELD(IsMovable, false);
    AuroraSerpentBlockPuzzle::BlockType FIELD(BlockType, AuroraSerpentBlockPuzzle::BlockType::greenBlock);
    Ref<Object> FIELD(blockTransform); // where it starts, if not at its own place
    int FIELD(gridCols, 5);

    int block = -1;     // its number on the grid; -1 if it isn't in the game
    Vec2 startPosition; // its place on the board

private:
    void OnEndDrag(PointerEvent& event) override;
};

class SerpentBlockManager : public Games::Puzzle {
public:
    Ref<Object> FIELD(solvedRedBlocks);
    Ref<Object> FIELD(solvedYellowBlocks);
    Ref<Object> FIELD(solvedGreenBlocks);
    Ref<Object> FIELD(solvedState); // the picture for a skip
    std::vector<Ref<GridCell>> REQUIRED(gridCellList);
    std::vector<Ref<Block>> FIELD(blockList); // unless given, all on the board. Fixed ones needn't be listed
    Ref<SoundClip> FIELD(blockDragSound);
    int FIELD(gridColumns, 5);

    SerpentBlockManager() : Games::Puzzle({.id = "Aurora-SerpentblockPuzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void PlayBlockDragSound() { PlaySound(blockDragSound); }

    void Move(const Block& block, SwipeDirection direction);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { SetShown(solvedState, true); }

    bool PutOnGrid(Block& block); // false if there is no free cell for it
    Vec2 PlaceOf(int cell) const { return gridCellList[cell]->cellTransform->BoardPosition(); }
    bool ShowSerpent(Ref<Object> serpent, BlockType colour, int column) const; // whether the column is full
    bool ValidateSolution() const;

    GridBlocks mBlocks;
};

} // namespace Quarrow::OZC::AuroraSerpentBlockPuzzle
