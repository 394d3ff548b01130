#pragma once
// A picture in blocks. A swipe shifts a block's row or column by one cell, and the block that leaves comes in at the other end.
// A block on its own cell is highlighted. Solved when all are; then the whole picture fades in.
// The id is the board's.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace DQ_CH5_S1_PZ5_Vision_Puzzle {

class VisionPuzzleManager;

// Ranks count the cells line by line, from the bottom left.
class PuzzleBlock : public Piece<VisionPuzzleManager>, public PointerUpHandler {
public:
    int FIELD(InitialId, 0);    // its rank at the start
    int FIELD(TargetId, 0);     // where a skip puts it
    int FIELD(TargetColumn, 0); // the line where it belongs
    int FIELD(TargetRow, 0);    // the place in that line where it belongs
    Ref<Object> FIELD(M_Highlight);

    Cell Target() const { return {TargetRow, TargetColumn}; }
    void SetHighlight(bool shown) { SetShown(M_Highlight, shown); }

private:
    void OnPointerUp(PointerEvent& event) override;
};

class BlockManagerVision : public Piece<VisionPuzzleManager> {
public:
    int FIELD(M_x, 0);                                    // lines
    int FIELD(M_y, 0);                                    // places in a line
    std::vector<Ref<PuzzleBlock>> REQUIRED(PuzzleBlocks); // their places in content mark the cells by rank
    float FIELD(M_Lerptime, 0);                           // seconds of a move
    float FIELD(M_MaxBoundaryOffset, 0);                  // how far a block slides out, and its copy in
    Ref<SpriteRenderer> FIELD(final_Picture);
    Ref<SoundClip> FIELD(swipeSound);
    Ref<SpriteRenderer> FIELD(ExtraTemplate); // the copy

    bool Init();
    void ResetGame();
    void SkipGame();
    Routine MoveSprite(Ref<PuzzleBlock> block, SwipeDirection direction);

private:
    void Arrange(int PuzzleBlock::* rank);
    void SlideCopyIn(const Object& wrapped, Vec2 from, Vec2 to);
    void checkForHighlight();
    void FadeAnim();

    bool IsHome(Cell cell) const { return mBlocks[cell]->Target() == cell; }
    void CheckForCompletion();

    GridOf<Ref<PuzzleBlock>> mBlocks;
    GridOf<Vec2> mBlockPositions;
};

class VisionPuzzleManager : public Puzzle {
public:
    Ref<BlockManagerVision> REQUIRED(blockManager);

private:
    bool SetUp() override { return blockManager->Init(); }
    void LayOut() override { blockManager->ResetGame(); }
    void ShowSolved() override { blockManager->SkipGame(); }
};

} // namespace DQ_CH5_S1_PZ5_Vision_Puzzle
