#pragma once
// A chest with a maze on its front. The key hangs from a frame that slides up and down, and four buttons lead its tip from node
// to node. Solved when the key is turned left into the lock, from the last node.
// "KH2_CH1_SC4_PZ7_Chest_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/FourWays.h"
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::kh2::ChestPuzzle {

class ChestPuzzleManager;

class MazeData : public DataAsset {
public:
    struct MazeGrid {
        std::vector<bool> FIELD(column); // whether a node stands there
    };

    int FIELD(rows);
    int FIELD(columns);
    int FIELD(startIndex); // nodes are numbered row by row, with the gaps
    int FIELD(destinationIndex);
    std::vector<MazeGrid> FIELD(board); // the top row first
};

struct NodeNeighborInfo {
    int FIELD(nodeIndex);
    std::vector<int> FIELD(nodeNeighbors); // the nodes in its row and its column, near or far
};

class MazeNodeNeighborData : public DataAsset {
public:
    std::vector<NodeNeighborInfo> FIELD(nodeNeighborData);
};

class MazeNode : public Component {
public:
    FourWays<Ref<MazeNode>> neighbors;
};

class FrameDirectionButton : public Piece<ChestPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(pressedState);

    SwipeDirection moveDir = SwipeDirection::None;

private:
    void OnPointerClick(PointerEvent&) override;
};

class KeyFrame : public Piece<ChestPuzzleManager> {
public:
    Ref<Object> REQUIRED(keyHolder);   // turns on the frame
    Ref<Object> REQUIRED(nodeTracker); // goes from node to node, and the key's tip with it. Its place is one in mazeParent

    void PutTipOn(Vec2 node, bool inLock = false);
    Routine SwingTipTo(Vec2 node);
    Routine LeadTipTo(Vec2 node);
    void Shake();

private:
    struct Pose {
        float y, angle;
    };
    Pose PoseFor(Vec2 node, bool inLock) const;
};

class ChestPuzzleManager : public Puzzle {
public:
    Ref<MazeNode> REQUIRED(mazeNodePrefab);
    Ref<MazeData> REQUIRED(mazeData);
    Ref<MazeNodeNeighborData> REQUIRED(mazeNodeNeighborDict);
    std::vector<Ref<FrameDirectionButton>> REQUIRED(frameButtons); // north, east, west, south
    Ref<SoundClip> FIELD(buttonTap);
    Ref<SoundClip> FIELD(keyDrag);
    Ref<Object> REQUIRED(mazeParent);
    Ref<KeyFrame> REQUIRED(keyFrame);

    ChestPuzzleManager() : Puzzle({.id = "KH2_CH1_SC4_PZ7_Chest_Puzzle", .completion = cButtonsBackLast}) {}

    Routine Move(SwipeDirection way);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Ref<MazeNode> NodeAt(int index) const;
    void LinkNeighbors(const NodeNeighborInfo& info);
    Routine HangKey();
    Vec2 PlaceOf(const Ref<MazeNode>& node) const { return node->Owner()->LocalPosition(); }

    GridOf<Ref<MazeNode>> mMaze;
    Ref<MazeNode> mCurrentNode, mDestinationNode;
    bool mKeyHangs = false; // true from the first opening on
};

} // namespace com::quarrow::kh2::ChestPuzzle
