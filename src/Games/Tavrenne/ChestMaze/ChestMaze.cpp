/*
 * Builds a maze of linked nodes from data and leads the tip of a key through it. A button's click
 * starts Move, which looks up the neighbour that way and makes it the current node; KeyFrame then
 * brings the tip there, working out the frame's height and the key's angle from the tip's place.
 * SetUp has to create the nodes before it links them, and LayOut and Move rely on both.
 * nodeTracker holds where the tip is between moves.
 */
#include "ChestMaze.h"

#include <numbers>

namespace com::quarrow::kh2::ChestPuzzle {

DATA_ASSET(MazeData)
DATA_ASSET(MazeNodeNeighborData)
COMPONENT(MazeNode)
COMPONENT(FrameDirectionButton)
COMPONENT(KeyFrame)
COMPONENT(ChestPuzzleManager)

// The key's length, the x of its frame, and how far above the frame's place it turns.
static constexpr float cFrameKeyRadius = 3.9f, cFrameXPos = -0.005f, cKeyPivotOffset = 0.25f;
static constexpr float cLerpSpeed = 5, cPi = std::numbers::pi_v<float>;
static constexpr Vec2 cMazeSpacing = {0.51f, -0.41f}, cMazeCorner = {-3.57f, 1.88f}; // places in mazeParent

void FrameDirectionButton::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Schedule(ShowFor(pressedState, 0.5));
    Puzzle::PlaySound(Game()->buttonTap);
    Schedule(Game()->Move(moveDir));
}

// ---- The key ----

KeyFrame::Pose KeyFrame::PoseFor(Vec2 node, bool inLock) const {
    // Nodes are placed relative to mazeParent, so its own place is added.
    Vec2 tip = Game()->mazeParent->LocalPosition() + node;
    // The clamp keeps acos defined when the tip is farther to the side than the key is long.
    float across = std::clamp((tip.x - cFrameXPos) / cFrameKeyRadius, -1.0f, 1.0f);
    float angle = inLock ? cPi : std::acos(across);
    // The frame stands above the tip by the key's upright share. With the tip 1.95 to the right,
    // across is 0.5 and the angle 60 degrees, so the frame is 3.38 - 0.25 above the tip and the
    // key turns to -60. In the lock the angle is 180 and the share about 0.
    return {tip.y + cFrameKeyRadius * std::sin(angle) - cKeyPivotOffset, -angle * 180 / cPi};
}

void KeyFrame::PutTipOn(Vec2 node, bool inLock) {
    nodeTracker->SetLocalPosition(node);
    Pose pose = PoseFor(node, inLock);
    Owner()->SetLocalPosition({cFrameXPos, pose.y});
    keyHolder->SetLocalAngle(pose.angle);
}

Routine KeyFrame::SwingTipTo(Vec2 node) {
    Pose pose = PoseFor(node, false);
    // Both tweens take two seconds and run together, so waiting for the second is enough. The
    // tracker isn't moved here.
    Play(LocalMoveYTo(Owner(), pose.y, 2));
    co_await Play(LocalTurnTo(keyHolder, pose.angle, 2));
}

Routine KeyFrame::LeadTipTo(Vec2 node) {
    do {
        co_await NextFrame();
        // The pose is worked out anew in each frame from the tracker's place, which keeps height
        // and angle matched to the tip on the way.
        PutTipOn(Approach(nodeTracker->LocalPosition(), node, cLerpSpeed * World::Current().FrameTime()));
    } while (Distance(nodeTracker->LocalPosition(), node) > 0.005f);
}

void KeyFrame::Shake() {
    Sequence shake;
    // The last step returns to the x that PoseFor reckons with.
    for (float x : {cFrameXPos - 0.05f, cFrameXPos + 0.05f, cFrameXPos})
        shake.Append(LocalMoveXTo(Owner(), x, 0.16f));
    Play(shake);
}

// ---- The chest ----

bool ChestPuzzleManager::SetUp() {
    mMaze = GridOf<Ref<MazeNode>>({mazeData->columns, mazeData->rows, cMazeSpacing, cMazeCorner});
    // Gaps stay null but keep their numbers, so the indices in the data still fit. Short rows
    // count as gaps.
    for (Cell cell : mMaze.Cells())
        if (cell.y < std::ssize(mazeData->board) && cell.x < std::ssize(mazeData->board[cell.y].column) &&
            mazeData->board[cell.y].column[cell.x])
            mMaze[cell] = Spawn(mazeNodePrefab, mazeParent, mMaze.PlaceOf(cell));
    mDestinationNode = NodeAt(mazeData->destinationIndex);
    if (!mDestinationNode || !NodeAt(mazeData->startIndex))
        return WrongData("startIndex and destinationIndex need nodes on the board");
    for (const NodeNeighborInfo& info : mazeNodeNeighborDict->nodeNeighborData)
        LinkNeighbors(info);
    static constexpr std::array cWays = {SwipeDirection::Up, SwipeDirection::Right, SwipeDirection::Left, SwipeDirection::Down};
    for (size_t i = 0; i < std::min(frameButtons.size(), cWays.size()); i++)
        frameButtons[i]->moveDir = cWays[i];
    return true;
}

Ref<MazeNode> ChestPuzzleManager::NodeAt(int index) const {
    return index >= 0 && index < mMaze.Count() ? mMaze.Values()[index] : nullptr;
}

void ChestPuzzleManager::LinkNeighbors(const NodeNeighborInfo& info) {
    Ref<MazeNode> node = NodeAt(info.nodeIndex);
    for (int index : info.nodeNeighbors) {
        // In a maze of 10 columns, nodes 23 and 26 are 3 columns apart in one row, so they link;
        // 23 and 34 differ in both and don't. The negative y spacing turns a later row into Down.
        // A link goes one way: the way back needs its own entry.
        Cell way = mMaze.CellOf(index) - mMaze.CellOf(info.nodeIndex);
        if (node && NodeAt(index) && (way.x == 0) != (way.y == 0))
            node->neighbors[DirectionOfSwipe(way * cMazeSpacing, 0)] = NodeAt(index);
    }
}

void ChestPuzzleManager::LayOut() {
    mCurrentNode = NodeAt(mazeData->startIndex);
    for (const Ref<FrameDirectionButton>& button : frameButtons)
        SetShown(button->pressedState, false);
    if (std::exchange(mKeyHangs, true))
        keyFrame->PutTipOn(PlaceOf(mCurrentNode));
    else
        Schedule(HangKey());
}

Routine ChestPuzzleManager::HangKey() {
    Lock busy = Busy();
    {
        // These two locks end after the wait, while busy lasts until the key hangs.
        Lock inputOff = SceneInputOff(), dead = DeadButtons();
        co_await Seconds(2); // in the first of them, the board grows
    }
    co_await keyFrame->SwingTipTo(PlaceOf(mCurrentNode));
    // The swing has left the tracker where it was, and LeadTipTo starts from there, so it has to
    // be put on the node now.
    keyFrame->PutTipOn(PlaceOf(mCurrentNode));
}

void ChestPuzzleManager::ShowSolved() { keyFrame->PutTipOn(PlaceOf(mDestinationNode), true); }

Routine ChestPuzzleManager::Move(SwipeDirection way) {
    Lock busy = Busy(), inputOff = SceneInputOff(), dead = DeadButtons();
    // Judged before the node changes: a move to the left that reaches the last node doesn't open
    // the chest, only a further one does.
    const bool opens = way == SwipeDirection::Left && mCurrentNode == mDestinationNode;
    if (Ref<MazeNode> next = mCurrentNode->neighbors[way]; next && !opens)
        mCurrentNode = next;
    else if (!opens)
        keyFrame->Shake();
    PlaySound(keyDrag);
    // After a blocked move the target is the node where the tip already is.
    co_await keyFrame->LeadTipTo(PlaceOf(mCurrentNode));
    if (opens) {
        ShowSolved();
        Completed();
    }
}

} // namespace com::quarrow::kh2::ChestPuzzle
