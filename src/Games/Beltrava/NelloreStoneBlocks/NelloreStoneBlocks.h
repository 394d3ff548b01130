#pragma once
// Stone blocks of one, two or four cells fill a chamber. A swipe slides a block by one cell, if it has room. The block of four
// holds a treasure. Solved when a move leaves that block at the door, through which it then slides out.
// "Nellore-Unblockpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/GridBlocks.h"
#include "StoneGrid.h"

namespace Quarrow::Chapter2::StoneBlock {

class GridHandler;

struct GridDatas {
    int FIELD(number_of_cells_to_occupy, 0); // 1, 2 or 4; any other makes no block
    std::vector<Cell> FIELD(cell_to_occupy); // each as [row, column], from the lower left
    Ref<Object> FIELD(object_to_instantiate);
};

class Level : public DataAsset {
public:
    std::vector<GridDatas> FIELD(gridDatas); // a skip takes the fourth for the treasure, and moves the next four aside
};

class GridObject : public Component {}; // the mark in the middle of a cell

class GridVisuals : public Component {
public:
    Ref<GridObject> REQUIRED(nodeTemplate);
    Ref<Object> REQUIRED(parent);

    void SetGrid(Grid<Ref<GridObject>>& grid) const; // puts each cell's mark in its place
};

class StoneDrag : public Piece<GridHandler>, public EndDragHandler {
public:
    Ref<Object> FIELD(m_DoorTransform); // only the treasure needs it: it has arrived where their local positions agree

    bool IsAtTheDoor() const;
    void SolvePuzzle();

    int block = 0; // its number in the chamber
    bool isContainsCollectibleitem = false;

private:
    void OnEndDrag(PointerEvent& event) override;
};

class GridHandler : public Puzzle {
public:
    int FIELD(width, 0);
    int FIELD(height, 0);
    float FIELD(cellsize, 0);         // units of the board
    Ref<Object> REQUIRED(origin_pos); // its local position is the lower left corner
    Ref<Object> REQUIRED(parent);
    Ref<GridVisuals> REQUIRED(gridVisuals);
    Ref<Level> REQUIRED(level);
    Ref<SoundClip> FIELD(dragsound);

    GridHandler() : Puzzle({.id = "Nellore-Unblockpuzzle"}) {}

    void ResetPositions(); // a solved board shows its start again
    void CompletePuzzle(); // shows the solved board without completing; it takes no swipe until a reset

    Routine Move(Ref<StoneDrag> stone, SwipeDirection direction);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool AddStone(const GridDatas& entry);

    GridBlocks mChamber;
    std::vector<Ref<StoneDrag>> mStones;
    Lock mShowsSolved;
};

} // namespace Quarrow::Chapter2::StoneBlock
