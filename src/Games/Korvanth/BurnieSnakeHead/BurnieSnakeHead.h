#pragma once
// The stone head of a snake. The player drags lines between its gems, straight or bent at a ring, until each gem has one for each
// of its lights. "Burnie-Snakeheadpuzzle", in other games "Burnie-Snakeheadpuzzle_NW"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/DrawnPath.h"

namespace Quarrow::Puzzles::SnakeheadPuzzle {

struct Node {
    Ref<Object> FIELD(transformObject);
    int FIELD(connections, 0); // how many lines it needs
    std::vector<Ref<SpriteRenderer>> FIELD(_Indicators);

    std::vector<int> connectedNodes;     // by straight lines
    std::vector<int> connectedJunctions; // one for each of its lines that bends at a junction

    int ConnectionsMade() const { return static_cast<int>(connectedNodes.size() + connectedJunctions.size()); }
};

struct Junction {
    Ref<Object> FIELD(transformObject);

    std::vector<int> connection; // the nodes of all lines through it
};

class SnakeHeadPuzzle : public Puzzle, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    std::vector<Node> FIELD(_Nodes);
    std::vector<Junction> FIELD(_Junctions);
    Ref<Sprite> FIELD(normalSprite); // the picture of a light that has no line yet
    Ref<Sprite> FIELD(glowSprite);
    Ref<LineRenderer> REQUIRED(mLineRenderer); // follows the finger, and is the template of the lines
    Ref<SoundClip> FIELD(linesound);
    Ref<Object> REQUIRED(GAME); // the parent of the lines

    SnakeHeadPuzzle();

private:
    static constexpr int cNone = -1;
    struct Nearest {
        int node = cNone, junction = cNone; // one of them at most
    };

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override {
        std::ranges::for_each(_Nodes, [this](const Node& node) { ShowIndicators(node); });
    }
    void ShowSolved() override;

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Nearest GetNearestNode(Vec2 place) const;
    bool HasRoom(int node) const { return _Nodes[node].ConnectionsMade() < _Nodes[node].connections; }
    bool CanConnect(int start, int end, int junction) const;
    void OnConnectedNode(int start, int end, int junction);
    void ShowIndicators(const Node& node) const;
    void DrawLine(const Ref<LineRenderer>& line, int start, int junction, Vec2 end) const;

    std::vector<Ref<LineRenderer>> mLines;
    int mStartingNode = cNone, mUsedJunction = cNone;
    FingerWay mFinger;
};

} // namespace Quarrow::Puzzles::SnakeheadPuzzle
