/*
 * Builds a grid of linked nodes and a row of lamps, and moves a coin from node to node as the
 * finger pulls it. The coin picks the neighbour and hands it to the manager's Step, which moves
 * the coin, compares the node with the path and lights a lamp. After a wrong step, RollbackMoves
 * takes the coin back along the path. Step and RollbackMoves each hold a busy lock, and the coin
 * takes no new step while the game is busy.
 */
#include "AustinCoinPath.h"

#include "Games/Mechanics/ApproachPlace.h"
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::kh::AustinHolderPuzzle {

COMPONENT(Node)
COMPONENT(MoveIndicator)
COMPONENT(Coin)
COMPONENT(HolderManager, InitializePuzzle)

void MoveIndicator::SetStatus(Ref<Sprite> light) const {
    Ref<SpriteRenderer> lamp = Picture();
    lamp->_Sprite = light;
    SetDrawn(lamp, light != nullptr);
}

// ---- The coin ----

void Coin::InitializeCoin(Ref<Node> node) {
    LetGo();
    currentNode = node;
    Owner()->SetLocalPosition(node->Owner()->LocalPosition());
}

Routine Coin::MoveCoin(Ref<Node> node) {
    Puzzle::PlaySound(holderMovementClip);
    // The coin counts as being on the new node from the start of the movement, not from its end.
    mCameFrom = std::exchange(currentNode, node);
    co_await ApproachPlace(Owner(), node->Owner()->LocalPosition(), lerpSpeed, 0.001f);
}

void Coin::OnPointerDown(PointerEvent& event) {
    LetGo(); // if the coin is still on its way, it stops at the next node
    // The grip keeps the distance at which the coin was touched: with the node at x 3.37 and the
    // finger at 3.5 it is -0.13, so the pull starts from zero.
    if (Game()->TakesInput() || IsFollowing())
        mGrip = currentNode->Owner()->LocalPosition() - Owner()->Parent()->ToLocal(event.world);
    // Without a node to come from, a new drag may go back at once.
    mCameFrom = {};
}

void Coin::OnDrag(PointerEvent& event) {
    if (mGrip)
        for (Vec2 place : event.way)
            Follow(Owner()->Parent()->ToLocal(Owner()->BoardToWorld(place)) + *mGrip);
}

void Coin::LetGo() {
    StopFollowing();
    mGrip.reset();
}

// Half way between two nodes, the finger is more than cReach from both. So that the coin doesn't move to and fro between them, it
// goes back only when the finger is near the node where it came from.
std::optional<Routine> Coin::StepTowards(Vec2 finger) {
    // With nodes at x 0 and 3.37 and the coin come from 0, a finger at 1.6 leaves the way back
    // shut, and at 1.4 it opens.
    static constexpr float cReach = 1.5f;
    auto aheadOf = [finger](const Ref<Node>& node) { return finger - node->Owner()->LocalPosition(); };
    auto isOpen = [&](SwipeDirection way) {
        const Ref<Node> next = currentNode->neighbors[way];
        return next && (next != mCameFrom || aheadOf(next).Length() < cReach);
    };
    SwipeDirection way = WayOfPull(aheadOf(currentNode), cReach, isOpen);
    if (way == SwipeDirection::None || Game()->IsBusy() || Game()->IsSolved()) // it goes on after a close
        return {};
    return Game()->Step(currentNode->neighbors[way]);
}

// ---- The board ----

bool HolderManager::SetUp() {
    // The size is tested before front(), which needs an entry. A path of one node has no step that
    // could complete it, so two are the least.
    if (!AreIndexes(solutionIndexOrder, std::max(nodeRows * nodeColumns, 0)) || solutionIndexOrder.size() < 2 ||
        solutionIndexOrder.front() != coinStartIndex)
        return WrongData("solutionIndexOrder needs a path of nodes from coinStartIndex on");
    InitializeIndicators();
    InitializeNodes();
    return true;
}

void HolderManager::InitializeIndicators() {
    if (!indicatorPrefab || !indicatorGrid)
        return;
    // With the default sizes the lamps stand at x 0.6, 2.07, 3.54 and so on.
    for (int i = 0; i < indicatorCount; i++)
        mIndicators.push_back(
            Spawn(indicatorPrefab, indicatorGrid, {indicatorSize / 2 + indicatorSpacing * i, -indicatorSize / 2}));
    indicatorGrid->SetLocalPosition({-5.75f, 4.93f});
}

void HolderManager::InitializeNodes() {
    const Grid grid = {nodeColumns, nodeRows, {nodeSpacing, -nodeSpacing}};
    for (Cell cell : grid.Cells())
        mNodes.emplace_back(Spawn(nodePrefab, nodeGrid, grid.PlaceOf(cell)))->nodeIndex = grid.IndexOf(cell);
    using enum SwipeDirection;
    // All nodes have to exist before they can be linked. In 4 columns, node 5 gets 1, 6, 9 and 4
    // as neighbours. At the edge a neighbour stays null, which StepTowards treats as shut.
    for (Cell cell : grid.Cells())
        for (SwipeDirection way : {Up, Right, Down, Left})
            if (Cell next = cell + grid.StepOf(way); grid.Contains(next))
                mNodes[grid.IndexOf(cell)]->neighbors[way] = mNodes[grid.IndexOf(next)];
    nodeGrid->SetLocalPosition({-4.99f, 2.97f});
}

void HolderManager::LayOut() {
    mRightSteps = 0;
    for (const Ref<MoveIndicator>& indicator : mIndicators)
        indicator->SetStatus(nullptr);
    sliderCoin->InitializeCoin(NodeOfPath(0));
}

void HolderManager::ShowSolved() {
    for (const Ref<MoveIndicator>& indicator : mIndicators)
        indicator->SetStatus(greenLight);
}

// The last steps of a long path may have no lamps.
void HolderManager::ShowLight(int step, Ref<Sprite> light) {
    if (step < std::ssize(mIndicators))
        mIndicators[step]->SetStatus(light);
}

Routine HolderManager::Step(Ref<Node> node) {
    Lock busy = Busy();
    co_await sliderCoin->MoveCoin(node);
    // mRightSteps is also the index of the path node on which the coin stood before this step, so
    // the next one is the only right choice.
    if (node != NodeOfPath(mRightSteps + 1)) {
        PlaySound(holderReturn);
        PlaySound(wrongFeedbackSound);
        ShowLight(mRightSteps, redLight);
        // The finger may still be down and would otherwise go on pulling the coin during its way
        // back.
        sliderCoin->LetGo();
        Schedule(RollbackMoves());
        co_return;
    }
    PlaySound(rightFeedbackSound);
    ShowLight(mRightSteps, greenLight);
    // A path of 4 nodes is done after 3 right steps.
    if (++mRightSteps == std::ssize(solutionIndexOrder) - 1)
        Completed();
}

Routine HolderManager::RollbackMoves() {
    Lock busy = Busy();
    // The count goes to 0 at once, while the loop runs from its old value. After 2 right steps and
    // a wrong one, the coin returns to path node 2 and the red lamp 2 goes out, then nodes 1 and 0
    // follow with their green lamps.
    for (int step = std::exchange(mRightSteps, 0); step >= 0; step--) {
        co_await sliderCoin->MoveCoin(NodeOfPath(step));
        ShowLight(step, nullptr);
    }
}

} // namespace com::quarrow::kh::AustinHolderPuzzle
