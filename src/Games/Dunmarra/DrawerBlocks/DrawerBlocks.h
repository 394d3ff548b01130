#pragma once
// Shapes on the nodes of a graph. The player drags one towards a neighbouring node, and it slides there if that is free. The
// square and the circle each have a slot that takes no other, and sink into it. Solved when both sit there.
// "DQ_CH1_SC2_PZ3_Drawer_Block_Puzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ3_Drawer_Block_Puzzle {

class DrawerBlockPuzzleManager;

struct AdjacencyList {
    std::vector<int> FIELD(adj); // by direction: the neighbour there, or -1
};

class DrawerBlockPuzzleAsset : public DataAsset {
public:
    std::vector<Vec2> FIELD(_NodesLocalPositions);
    std::vector<AdjacencyList> FIELD(_NodesAdjacencyList);
    int FIELD(_NodeFinalOfSquare);
    int FIELD(_NodeFinalOFCircle);
    float FIELD(_SpeedOfMovement); // units a second
    int FIELD(_ShapeIndexOfSquare);
    int FIELD(_ShapeIndexOfCircle);
    int FIELD(_Up); // where each direction stands in adj
    int FIELD(_Right);
    int FIELD(_Down);
    int FIELD(_Left);
    std::vector<int> FIELD(_NodesOccupiedByShapesInit); // by shape
    std::vector<int> FIELD(_NodesOccupiedByShapesFinal);

    int NeighbourTowards(int node, Vec2 way) const; // -1: none
};

// A child of the _BG, with a collider whose middle lies on its node.
class ShapesDragScript : public Piece<DrawerBlockPuzzleManager>,
                         public BeginDragHandler,
                         public DragHandler,
                         public EndDragHandler {
public:
    void Put(int node);
    Vec2 PlaceOn(int node) const;

    int _NodeOccupied = 0;
    SHOWN(_NodeOccupied);

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Vec2 mDragStartPositionLocal;
    int mTarget = -1;   // the node that this drag aims at: chosen once
    float mCovered = 0; // how much of the way there
};

class DrawerBlockPuzzleManager : public Puzzle {
public:
    Ref<DrawerBlockPuzzleAsset> REQUIRED(mPuzzleData);
    std::vector<Ref<ShapesDragScript>> REQUIRED(mShapesScripts);
    Ref<Object> REQUIRED(_BG);
    Ref<Object> FIELD(mSquareGlow); // both glows are hidden at first
    Ref<Object> FIELD(mCircleGlow);
    Ref<SpriteRenderer> REQUIRED(mCircleBlackTransparency); // darkens it as it sinks
    Ref<SpriteRenderer> REQUIRED(mSquareBlackTransparency);
    Ref<SoundClip> FIELD(mBlockStartMovingSound);
    Ref<SoundClip> FIELD(mBlockStopMovingSound);
    Ref<SoundClip> FIELD(mBlockBlockedSound);
    Ref<SoundClip> FIELD(mCorrectFeedbackSound);

    DrawerBlockPuzzleManager() : Puzzle({.id = "DQ_CH1_SC2_PZ3_Drawer_Block_Puzzle", .pausesUnder = cAnyCover}) {}

    bool IsBlocked(const ShapesDragScript& shape, int node) const;
    Routine Slide(Ref<ShapesDragScript> shape, int node, bool wasBlocked);

private:
    struct Goal {
        Ref<ShapesDragScript> shape;
        int slot;
        Ref<SpriteRenderer> shade;

        bool IsHome() const { return shape->_NodeOccupied == slot; }
        bool HasSunk() const { return shade->IsEnabled(); }
    };

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    void Arrange(const std::vector<int>& nodes);

    std::vector<Goal> mGoals;
};

} // namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ3_Drawer_Block_Puzzle
