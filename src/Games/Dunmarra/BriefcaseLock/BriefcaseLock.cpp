/*
 * Moves a gem over a graph of nodes whose paths close behind it. A tap starts MoveGem on the node
 * that was tapped, which fetches the gem, closes paths and raises GEM_MOVED; the board then checks
 * for the solution or marks paths that are out of reach. A little later the node checks whether
 * the gem is stuck, and a failure leads to a restart. A path's sprite is the only record of
 * whether it is closed.
 */
#include "BriefcaseLock.h"
#include "Games/Mechanics/OpenSides.h"

namespace com::Quarrow::DQ::BriefcaseLockPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Path)
COMPONENT(Node)
COMPONENT(Board)

bool PuzzleStateController::SetUp() {
    Ref<Board> board = FindOnBoard<Board>(*Owner());
    if (!board)
        return WrongData("the board needs a Board");
    for (const Ref<Path>& path : board->m_Paths)
        if (path->m_ConnectedNodes.size() < 2 || !path->Get<SpriteRenderer>())
            return WrongData("{} needs two m_ConnectedNodes and a SpriteRenderer", path->Owner()->Name());
    return true;
}

// ---- A path ----

void Path::ResetPath() {
    Close({});
    SetShown(m_HighLight, false);
}

Ref<Node> Path::GetNodeFromOtherEnd(const Node* node) const {
    // The node must be one of the two ends; for any other, this gives the first end.
    return m_ConnectedNodes[0] == node ? m_ConnectedNodes[1] : m_ConnectedNodes[0];
}

// ---- A node ----

void Node::ResetNode() {
    Gem = {};
    SetShown(m_HighLight, false);
}

std::vector<Ref<Path>> Node::OpenPaths() const {
    std::vector<Ref<Path>> open = m_Paths;
    std::erase_if(open, [](const Ref<Path>& path) { return !path || path->IsTraveled(); });
    return open;
}

void Node::HighLightDestinations(bool shown) const {
    // Only open paths are followed, so the highlights of a node must be hidden before its paths
    // close, or they would stay lit.
    for (const Ref<Path>& path : OpenPaths())
        SetShown(path->GetNodeFromOtherEnd(this)->m_HighLight, shown);
}

void Node::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    for (const Ref<Path>& path : OpenPaths())
        if (path->GetNodeFromOtherEnd(this)->Gem) {
            Schedule(MoveGem(path));
            return;
        }
}

Routine Node::MoveGem(Ref<Path> path) {
    Puzzle::Lock moving = Game()->Busy();
    Ref<Node> left = path->GetNodeFromOtherEnd(this);
    // The gem belongs to this node from the start of its move, before it is seen to arrive.
    Gem = std::exchange(left->Gem, {});
    left->HighLightDestinations(false);
    Puzzle::PlaySound(m_MoveSound);
    co_await Play(MoveTo(Gem, Owner()->Position(), m_GemMoveDuration));
    moving = {};

    // Green comes first: the path is then no longer open, and the loop that burns the others
    // passes it over.
    path->Close(path->m_Green);
    for (const Ref<Path>& other : left->OpenPaths())
        other->Close(other->m_Red);
    Game()->Raise(PuzzleState::GEM_MOVED);
    After(0.1, [this] { CheckDeadLock(); });
    HighLightDestinations(true);
}

void Node::CheckDeadLock() {
    // The gem may have been moved on during the delay, and then this node no longer holds it. A
    // gem that is stuck on the goal fails too if paths are still open elsewhere.
    if (Game()->IsRunning() && Gem && OpenPaths().empty())
        Game()->Raise(PuzzleState::PUZZLE_FAILED);
}

// ---- All of them ----

void Board::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetBoard();
    if (state == PuzzleState::GEM_MOVED)
        GemMoved();
    if (state == PuzzleState::PUZZLE_FAILED)
        Schedule(PuzzleFailed());
    if (state == PuzzleState::SKIP || state == PuzzleState::COMPLETED)
        m_Gem->SetPosition(m_DestinationNode->Owner()->Position());
}

void Board::ResetBoard() {
    for (const Ref<Node>& node : m_Nodes)
        node->ResetNode();
    for (const Ref<Path>& path : m_Paths)
        path->ResetPath();
    m_Gem->SetPosition(m_SourceNode->Owner()->Position());
    m_SourceNode->Gem = m_Gem;
    // Comes last, as it needs the paths open again and the old highlights cleared.
    m_SourceNode->HighLightDestinations(true);
}

void Board::GemMoved() {
    if (m_DestinationNode->Gem && std::ranges::all_of(m_Paths, &Path::IsTraveled))
        return Raise(PuzzleState::COMPLETED);
    const std::set<Ref<Node>> inReach = NodesInReach();
    // One end is enough to test, because an open path puts both its ends in reach or neither.
    for (const Ref<Path>& path : m_Paths)
        if (!path->IsTraveled() && !inReach.contains(path->m_ConnectedNodes[0]))
            SetShown(path->m_HighLight, true);
}

std::set<Ref<Node>> Board::NodesInReach() const {
    std::vector<Ref<Node>> withGem;
    std::ranges::copy_if(m_Nodes, std::back_inserter(withGem), &Node::Gem);
    // Follows the paths that are open now, although each move closes more. A path without a
    // highlight can therefore still become unreachable later.
    return Flood<Ref<Node>>(withGem, [](const Ref<Node>& node) {
        std::vector<Ref<Node>> next;
        for (const Ref<Path>& path : node->OpenPaths())
            next.push_back(path->GetNodeFromOtherEnd(node));
        return next;
    });
}

Routine Board::PuzzleFailed() {
    // Held until the routine ends, so no tap can move the gem while it shakes and slides back.
    Puzzle::Lock failed = Game()->Busy();
    co_await Play(ShakeAngle(m_Gem, 150, 0.15f));
    co_await Play(MoveTo(m_Gem, m_SourceNode->Owner()->Position(), 0.3f, {.delay = 0.1f}));
    Game()->Restart();
}

} // namespace com::Quarrow::DQ::BriefcaseLockPuzzle
