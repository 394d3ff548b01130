/*
 * Slides shapes along the edges of a graph until the square and the circle stand on their slots. A
 * drag picks one neighbouring node from the finger's way and moves the shape on the straight line
 * to it; the release hands over to Slide, which sets the node, plays the tween and checks the
 * goals. _NodeOccupied is the state that the drag, IsBlocked and the goals share. SetUp checks the
 * asset's indexes first, because the drag code uses them as they are.
 */
#include "DrawerBlocks.h"

namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ3_Drawer_Block_Puzzle {

DATA_ASSET(DrawerBlockPuzzleAsset)
COMPONENT(ShapesDragScript)
COMPONENT(DrawerBlockPuzzleManager)

static constexpr float cGiveWhenBlocked = 0.25f, cLeastToMove = 0.15f; // parts of the way between two nodes
static constexpr float cSunkScale = 0.85f, cSunkShade = 0.6f, cSinkTime = 0.35f;

// Along the way's stronger axis if there is a node, else along the other.
int DrawerBlockPuzzleAsset::NeighbourTowards(int node, Vec2 way) const {
    // For a way of (3, -2) the right neighbour wins, as 3 >= 2; if there is none, the lower one is
    // taken. A tie goes to the side, and a zero way gives -1.
    const std::vector<int>& adj = _NodesAdjacencyList[node].adj;
    int across = way.x == 0 ? -1 : adj[way.x > 0 ? _Right : _Left];
    int upright = way.y == 0 ? -1 : adj[way.y > 0 ? _Up : _Down];
    return upright < 0 || (across >= 0 && std::abs(way.x) >= std::abs(way.y)) ? across : upright;
}

Vec2 ShapesDragScript::PlaceOn(int node) const {
    return Game()->mPuzzleData->_NodesLocalPositions.at(node) - Get<Collider>()->Offset();
}

void ShapesDragScript::Put(int node) {
    _NodeOccupied = node;
    Owner()->SetLocalPosition(PlaceOn(node));
}

void ShapesDragScript::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesInput();
    // Measured from the point of the press, so the way made before the drag was recognised counts
    // too.
    mDragStartPositionLocal = Game()->_BG->ToLocal(event.pressedWorld);
    mTarget = -1;
}

void ShapesDragScript::OnDrag(PointerEvent& event) {
    Ref<DrawerBlockPuzzleManager> game = Game();
    Vec2 finger = game->_BG->ToLocal(event.world), way = finger - mDragStartPositionLocal;
    if (mTarget < 0) {
        mTarget = game->mPuzzleData->NeighbourTowards(_NodeOccupied, way);
        if (mTarget < 0) {
            // With no node that way, the start follows the finger, so the next event measures only
            // the new movement.
            mDragStartPositionLocal = finger;
            return;
        }
        Puzzle::PlaySound(game->IsBlocked(*this, mTarget) ? game->mBlockBlockedSound : game->mBlockStartMovingSound);
    }
    Vec2 from = PlaceOn(_NodeOccupied), step = PlaceOn(mTarget) - from;
    // The finger's way is projected onto the step. For a step of (2, 0) and a way of (1, 0.5) that
    // is 2 / 4 = 0.5, cut to 0.25 if the node is blocked. Pulling backwards gives 0.
    mCovered = std::clamp(Ratio(way.Dot(step), step.Dot(step)), 0.0f, game->IsBlocked(*this, mTarget) ? cGiveWhenBlocked : 1);
    Owner()->SetLocalPosition(from + step * mCovered);
}

void ShapesDragScript::OnEndDrag(PointerEvent& event) {
    int target = std::exchange(mTarget, -1);
    if (target < 0)
        return;
    bool isBlocked = Game()->IsBlocked(*this, target);
    // A blocked, forced or too short drag slides back to its own node; 0.15 of the way is enough
    // to go on.
    Schedule(Game()->Slide(this, isBlocked || event.forced || mCovered < cLeastToMove ? _NodeOccupied : target, isBlocked));
}

bool DrawerBlockPuzzleManager::SetUp() {
    const DrawerBlockPuzzleAsset& data = *mPuzzleData;
    // The shorter list sets the count, so each node has both a place and neighbours.
    size_t nodes = std::min(data._NodesLocalPositions.size(), data._NodesAdjacencyList.size()), shapes = mShapesScripts.size();
    auto fitsGraph = [&](AdjacencyList node) {
        // This has to come before the erase, which shortens adj. The node is passed by value, so
        // the asset keeps its -1 entries.
        bool hasAll = AreIndexes({data._Up, data._Right, data._Down, data._Left}, node.adj.size());
        std::erase(node.adj, -1);
        return hasAll && AreIndexes(node.adj, nodes);
    };
    if (!std::ranges::all_of(data._NodesAdjacencyList | std::views::take(nodes), fitsGraph))
        return WrongData("_NodesAdjacencyList needs four neighbours, or -1, for each of the {} nodes", nodes);
    std::vector<int> layout = data._NodesOccupiedByShapesInit;
    // Missing entries become -1 and fail the next check; surplus ones are cut off.
    layout.resize(shapes, -1);
    if (!AreIndexes(layout, nodes))
        return WrongData("_NodesOccupiedByShapesInit needs a node for each of the {} shapes", shapes);
    if (!AreIndexes({data._ShapeIndexOfSquare, data._ShapeIndexOfCircle}, shapes) || data._SpeedOfMovement <= 0)
        return WrongData("the square and the circle have to be among the shapes, and _SpeedOfMovement above 0");
    if (!AreIndexes({data._NodeFinalOfSquare, data._NodeFinalOFCircle}, nodes))
        return WrongData("the slots of the square and the circle have to be among the {} nodes", nodes);
    ShowAll({mSquareGlow, mCircleGlow}, false);
    mGoals = {{mShapesScripts[data._ShapeIndexOfSquare], data._NodeFinalOfSquare, mSquareBlackTransparency},
              {mShapesScripts[data._ShapeIndexOfCircle], data._NodeFinalOFCircle, mCircleBlackTransparency}};
    return true;
}

void DrawerBlockPuzzleManager::LayOut() {
    // HasSunk reads whether the shade is enabled, so hiding the shades also lets the goals sink
    // again.
    for (const Goal& goal : mGoals)
        SetDrawn(goal.shade, false);
    Arrange(mPuzzleData->_NodesOccupiedByShapesInit);
}

void DrawerBlockPuzzleManager::ShowReset() {
    for (const Goal& goal : mGoals)
        goal.shape->Owner()->SetScale(1);
}

void DrawerBlockPuzzleManager::ShowSolved() {
    for (const Goal& goal : mGoals) {
        goal.shape->Owner()->SetScale(cSunkScale);
        SetDrawn(goal.shade, true);
        goal.shade->_Color = {0, 0, 0, cSunkShade};
    }
    Arrange(mPuzzleData->_NodesOccupiedByShapesFinal);
}

// Needs an entry for each shape, as at throws on a shorter list.
void DrawerBlockPuzzleManager::Arrange(const std::vector<int>& nodes) {
    for (int i = 0; const Ref<ShapesDragScript>& shape : mShapesScripts)
        shape->Put(nodes.at(i++));
}

bool DrawerBlockPuzzleManager::IsBlocked(const ShapesDragScript& shape, int node) const {
    // An empty slot still blocks the others: the square may enter its own slot, the circle may
    // not.
    return std::ranges::count(mShapesScripts, node, &ShapesDragScript::_NodeOccupied) ||
           std::ranges::any_of(mGoals, [&](const Goal& goal) { return goal.slot == node && goal.shape.Get() != &shape; });
}

Routine DrawerBlockPuzzleManager::Slide(Ref<ShapesDragScript> shape, int node, bool wasBlocked) {
    Lock busy = Busy();
    // The node is taken before the tween starts, so from here on IsBlocked counts the new node and
    // no longer the old one.
    shape->_NodeOccupied = node;
    co_await Play(LocalMoveTo(shape->Owner(), shape->PlaceOn(node), mPuzzleData->_SpeedOfMovement, {.bySpeed = true}));
    if (!wasBlocked)
        PlaySound(mBlockStopMovingSound);
    // HasSunk keeps a shape that already sits in its slot from sinking again after each later
    // slide.
    for (const Goal& goal : mGoals)
        if (goal.IsHome() && !goal.HasSunk()) {
            PlaySound(mCorrectFeedbackSound);
            SetDrawn(goal.shade, true);
            goal.shade->_Color = {0, 0, 0, 0};
            // Runs beside the fade, and only the fade is awaited, since both take cSinkTime.
            Play(ScaleTo(goal.shape->Owner(), cSunkScale, cSinkTime));
            co_await Play(FadeTo(goal.shade, cSunkShade, cSinkTime));
        }
    if (std::ranges::all_of(mGoals, &Goal::IsHome))
        Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH1_SC2_PZ3_Drawer_Block_Puzzle
