#pragma once
// Rolling shelves on a library floor of 7 by 5 cells. A swipe on a shelf moves the shelves that are linked with it by one cell,
// each as far as it has room. A shelf glows on its target cell. Solved when all shelves of the snake stand on theirs.
// The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/GridBlocks.h"

namespace DQ_CH5_S3_PZ8_Library_shelf_Puzzle {

class BoardManager;
class LibraryShelfPuzzleManager;

class libraryShelfBlock : public Component {}; // a cell of the floor

class LibraryShelfSnake : public Piece<LibraryShelfPuzzleManager>, public PointerUpHandler {
public:
    Ref<Object> FIELD(GlowObject);
    std::vector<Ref<LibraryShelfSnake>> FIELD(M_ConnectedShelves); // what a swipe on it moves; itself only if it is listed
    int FIELD(X, 0);                                               // the column where it starts, from the left
    int FIELD(Y, 0);                                               // the row where it starts, from the bottom
    int FIELD(TargetX, 0);
    int FIELD(TargetY, 0);
    Ref<SoundClip> FIELD(m_dragSound);

    Cell Target() const { return {TargetX, TargetY}; }

    int block = -1; // its number on the floor

private:
    void OnPointerUp(PointerEvent& event) override;
};

class BoardManager : public Piece<LibraryShelfPuzzleManager> {
public:
    using Shelves = std::vector<Ref<LibraryShelfSnake>>;

    Shelves FIELD(M_AllShelves);                            // the shelves that a skip moves
    Shelves REQUIRED(M_SnakeShelves);                       // the shelves that have to reach their targets
    std::vector<Ref<libraryShelfBlock>> REQUIRED(m_Blocks); // row by row from the bottom; the first one places all others

    bool SetUp();
    void LayOut();
    void SkipGame();
    void ShowReset() { checkForGlow(mShelves); }

    Routine MoveShelves(Shelves linked, SwipeDirection direction);

private:
    void ArrangeShelf(Shelves& shelves, Cell step) const;
    Vec2 PlaceOf(const LibraryShelfSnake& shelf) const;
    void ShowShelves();
    void checkForGlow(const Shelves& shelves);

    bool IsOnTarget(const LibraryShelfSnake& shelf) const { return mFloor.CellOf(shelf.block) == shelf.Target(); }
    void CheckForCompletion();

    GridBlocks mFloor;
    Shelves mShelves; // all that are on the board
};

class LibraryShelfPuzzleManager : public Puzzle {
public:
    Ref<BoardManager> REQUIRED(M_BoardManager);

private:
    bool SetUp() override { return M_BoardManager->SetUp(); }
    void LayOut() override { M_BoardManager->LayOut(); }
    void ShowReset() override { M_BoardManager->ShowReset(); }
    void ShowSolved() override { M_BoardManager->SkipGame(); }
};

} // namespace DQ_CH5_S3_PZ8_Library_shelf_Puzzle
