#pragma once
// Five boxes of different sizes in a stack, and room for two more stacks. The player drags the top box of a stack onto another,
// never onto a smaller box. A box that comes down on a stack stays on top of it, however low the finger goes. Solved when all
// five stand on the third place.
// "Bhiwandi-Towerofhanoi"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Stacks.h"

namespace com::quarrow::bx::BhiwandiTowerOfHanoiPuzzle {

// What is listed by box begins with the smallest.
class BhiwandiTowerOfHanoiDataAsset : public DataAsset {
public:
    float FIELD(_BoxTopLimit); // where the edges of a dragged box stay
    float FIELD(_BoxBottomLimit);
    float FIELD(_BoxLeftLimit);
    float FIELD(_BoxRightLimit);
    std::vector<float> FIELD(_BoxHeightsForStack); // by how much each box raises a stack
    std::vector<float> FIELD(_BoxRealHeights);     // how high it is drawn
    std::vector<float> FIELD(_BoxWidthsForStack);  // which other boxes it meets
    std::vector<float> FIELD(_ABCXLocalPositions); // the middles of the three stacks
    float FIELD(_ABCWidth);                        // the width within which a drop counts for a stack
    float FIELD(_ABCBaseHeight);                   // the height on which the lowest box stands
    float FIELD(_ABCBaseHeightForEmptyStack);      // the height above which a box must be dropped on an empty stack
};

class BhiwandiTowerOfHanoiPuzzleManager;

class BoxShiftingScript : public Piece<BhiwandiTowerOfHanoiPuzzleManager, Draggable> {
public:
    int FIELD(mBoxID); // 1 is the smallest

    void SetOrder(int order);
    Ref<BoxCollider> Shape() const { return Owner()->GetBelow<BoxCollider>(); }

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
};

class BhiwandiTowerOfHanoiPuzzleManager : public Puzzle {
public:
    Ref<BhiwandiTowerOfHanoiDataAsset> REQUIRED(mPuzzleData);
    std::vector<Ref<BoxShiftingScript>> REQUIRED(mBoxesTransform); // the smallest first
    Ref<Object> FIELD(_BG); // the board, whose units are those of the boxes and of mPuzzleData
    Ref<SoundClip> FIELD(boxmovesopund);

    BhiwandiTowerOfHanoiPuzzleManager() : Puzzle({.id = "Bhiwandi-Towerofhanoi"}) {}

    bool TellIfBoxIsTopOfStack(int box) const { return mStacks.IsTop(box); }
    Vec2 BoxPlacementAboveStack(int box, Vec2 finger, Vec2 current);
    void EndCatchingUp();
    void OnDragBoxEnded(int box, Vec2 drop);

private:
    bool SetUp() override;
    void LayOut() override { StackOn(0, true); }
    void ShowSolved() override { StackOn(2, false); }

    Ref<BoxShiftingScript> Box(int id) const { return mBoxesTransform[id - 1]; }
    int BoxUnder(int box, int stack) const;
    Vec2 Slot(int box, int stack) const;
    std::optional<float> TopOfStackUnder(int box, float x) const;
    int StackAt(int box, Vec2 drop) const;

    void BoxRepositioningAfterStuck(int box, Vec2 from);
    Routine BoxRepositioningAfterDrag(int box);
    void StackOn(int stack, bool movable);

    Stacks<int> mStacks; // the ids of the boxes
    bool mHasBeenStuck = false;
    TweenTicket mCatchUp;
    Vec2 mBoxFinalPosition; // the place of the box that catches up
};

} // namespace com::quarrow::bx::BhiwandiTowerOfHanoiPuzzle
