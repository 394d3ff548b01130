/*
 * Lets the player join nodes by dragging, and keeps each line as entries at both of its ends.
 * Nodes and junctions are known by their index: a straight line is noted in connectedNodes, a bent
 * one in connectedJunctions and in the junction's connection. A drag fixes the start, gathers a
 * junction on its way and is checked when it ends; OnConnectedNode then draws, records and lights
 * the line. The shown solution uses the same method, but without the checks of a drag.
 */
#include "BurnieSnakeHead.h"

namespace Quarrow::Puzzles::SnakeheadPuzzle {

COMPONENT(SnakeHeadPuzzle)

SnakeHeadPuzzle::SnakeHeadPuzzle()
    : Puzzle({.id = "Burnie-Snakeheadpuzzle", .nimbrelId = "Burnie-Snakeheadpuzzle_NW", .idOnlyIn = GameMode::KH}) {}

bool SnakeHeadPuzzle::SetUp() {
    // Lines are drawn from and to the transformObject. A node that needs no line may do without,
    // as GetNearestNode passes over it.
    auto isLost = [](const Node& node) { return node.connections > 0 && !node.transformObject; };
    if (_Nodes.size() < 2 || std::ranges::any_of(_Nodes, isLost))
        return WrongData("it needs _Nodes, and each that needs a line its transformObject");
    return true;
}

void SnakeHeadPuzzle::LayOut() {
    for (Node& node : _Nodes) {
        node.connectedNodes.clear();
        node.connectedJunctions.clear();
    }
    for (Junction& junction : _Junctions)
        junction.connection.clear();
    for (const Ref<LineRenderer>& line : mLines)
        line->Owner()->Destroy();
    mLines.clear();
    // The template is only hidden, because later lines are spawned from it.
    SetShown(mLineRenderer, false);
    mStartingNode = cNone;
}

void SnakeHeadPuzzle::ShowSolved() {
    struct Line {
        int start, end, junction = cNone;
    };
    // The player's lines have to go first, or the solution would be added to them. LayOut leaves
    // the lights alone, so ShowReset puts them out.
    LayOut();
    ShowReset();
    // The lines below use nodes up to 4 and junctions up to 1, hence 5 and 2.
    if (_Nodes.size() < 5 || _Junctions.size() < 2)
        return; // the solution is that of our snake
    for (const Line& line : {Line{4, 2}, {4, 0}, {4, 0, 1}, {1, 0, 0}, {1, 0}, {1, 3}, {3, 0}})
        OnConnectedNode(line.start, line.end, line.junction);
}

// ---- The finger ----

static constexpr float cNodeReach = 0.5f, cJunctionReach = 0.3f; // squares of distances on the board

// Junctions are tried after nodes and have to beat the best distance so far. If a node lies at a
// square of 0.2 and a junction at 0.1, the junction replaces it and node is cNone again. Where
// nothing is in reach, both stay cNone.
SnakeHeadPuzzle::Nearest SnakeHeadPuzzle::GetNearestNode(Vec2 place) const {
    Nearest nearest;
    float best = cNodeReach;
    auto isNearer = [&](const auto& point, float reach) {
        if (!point.transformObject)
            return false;
        const Vec2 way = point.transformObject->BoardPosition() - place;
        if (way.Dot(way) >= std::min(best, reach))
            return false;
        best = way.Dot(way);
        return true;
    };
    for (int node = 0; node < std::ssize(_Nodes); node++)
        if (isNearer(_Nodes[node], cNodeReach))
            nearest = {.node = node};
    for (int junction = 0; junction < std::ssize(_Junctions); junction++)
        if (isNearer(_Junctions[junction], cJunctionReach))
            nearest = {.junction = junction};
    return nearest;
}

void SnakeHeadPuzzle::OnBeginDrag(PointerEvent& event) {
    mStartingNode = TakesInput() ? GetNearestNode(event.pressedBoard).node : cNone;
    mUsedJunction = cNone;
    // Without a start there is nothing to draw from, and mStartingNode would be no valid index in
    // OnDrag.
    event.cancelDrag = mStartingNode == cNone;
    mFinger.Begin(event.pressedBoard);
}

void SnakeHeadPuzzle::OnDrag(PointerEvent& event) {
    // Each place that MoveTo yields is tested, not just the present one. A junction stays chosen
    // when the finger moves on.
    for (Vec2 place : mFinger.MoveTo(event))
        if (int junction = GetNearestNode(place).junction; junction != cNone)
            mUsedJunction = junction; // the last one counts
    SetShown(mLineRenderer, true);
    DrawLine(mLineRenderer, mStartingNode, mUsedJunction, event.board);
}

void SnakeHeadPuzzle::OnEndDrag(PointerEvent& event) {
    SetShown(mLineRenderer, false);
    const int end = event.forced ? cNone : GetNearestNode(event.board).node;
    // The test for cNone has to come first, since HasRoom uses end as an index.
    if (end == cNone || end == mStartingNode || !HasRoom(mStartingNode) || !HasRoom(end) ||
        !CanConnect(mStartingNode, end, mUsedJunction))
        return;
    PlaySound(linesound);
    OnConnectedNode(mStartingNode, end, mUsedJunction);
    // Nodes that need no line pass with 0 >= 0.
    if (std::ranges::all_of(_Nodes, [](const Node& node) { return node.ConnectionsMade() >= node.connections; }))
        Completed();
}

// ---- Lines ----

bool SnakeHeadPuzzle::CanConnect(int start, int end, int junction) const {
    // Straight lines are noted at both ends, so looking at one is enough. A bent line is refused
    // once both ends are in the junction's list. The same two nodes can therefore have a straight
    // line and a bent one, as 4 and 0 do in the solution.
    if (junction == cNone)
        return !std::ranges::count(_Nodes[start].connectedNodes, end);
    const std::vector<int>& through = _Junctions[junction].connection;
    return !std::ranges::count(through, start) || !std::ranges::count(through, end);
}

void SnakeHeadPuzzle::OnConnectedNode(int start, int end, int junction) {
    mLines.push_back(Spawn(mLineRenderer, GAME));
    DrawLine(mLines.back(), start, junction, _Nodes[end].transformObject->BoardPosition());
    // Runs once for each end with the two swapped, so a bent line puts two entries into the
    // junction's connection.
    for (auto [node, other] : {std::pair(start, end), {end, start}}) {
        if (junction == cNone) {
            _Nodes[node].connectedNodes.push_back(other);
        } else {
            _Nodes[node].connectedJunctions.push_back(junction);
            _Junctions[junction].connection.push_back(node);
        }
        ShowIndicators(_Nodes[node]);
    }
}

void SnakeHeadPuzzle::ShowIndicators(const Node& node) const {
    // With one line made and three lights, light 0 glows and the other two stay normal.
    for (int light = 0; light < std::ssize(node._Indicators); light++)
        SetPicture(node._Indicators[light], light < node.ConnectionsMade() ? glowSprite : normalSprite);
}

void SnakeHeadPuzzle::DrawLine(const Ref<LineRenderer>& line, int start, int junction, Vec2 end) const {
    std::vector<Vec2> points = {_Nodes[start].transformObject->BoardPosition()};
    if (junction != cNone)
        points.push_back(_Junctions[junction].transformObject->BoardPosition());
    points.push_back(end);
    // The points are places on the board, but a line takes them in its own local space.
    for (Vec2& point : points)
        point = line->Owner()->ToLocal(Owner()->BoardToWorld(point));
    for (const Ref<LineRenderer>& strand : line->Owner()->GetAll<LineRenderer>())
        strand->_Points = points;
}

} // namespace Quarrow::Puzzles::SnakeheadPuzzle
