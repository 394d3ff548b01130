/*
 * Fits the shared tangle mechanics to plugs and sockets. Puzzle states drive the board: INIT and
 * RESET put the plugs back, SKIP shows the solution, and an untangled board raises COMPLETED.
 * During play, a dropped plug settles through Snap.
 */
#include "ElectricBox.h"

namespace com::Quarrow::DQ::ElectricBoxPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT_AS(DummyScriptForOverlapDetection, TangleMark)
COMPONENT(Wire)
COMPONENT(NodeHolder)
COMPONENT(Node)
COMPONENT(Board)

static constexpr float cTestedWidth = 0.5f; // the tested part of a wire's own width

// ---- Wires and plugs ----

void Wire::Lay(const Ref<Object>& movedNode) const {
    bool fromSecond = movedNode == m_Node1; // the end that stays
    // The wire hangs from the end that stays. From the second node it has to run against Way(),
    // hence the negative length.
    Draw({m_Width, fromSecond ? -Length() : Length()});
    Owner()->SetPosition((fromSecond ? m_Node2 : m_Node1)->Position());
    Owner()->TurnUpTowards(Way());
}

ColliderList Wire::UnderIt() const {
    // Only the middle half counts, 0.11 of 0.22 at scale 1, so wires that merely graze don't
    // cross.
    float width = m_Width * Owner()->WorldScale().x * cTestedWidth;
    return CollidersInBox(Middle(), {width, Way().Length()}, Way().Angle() - 90, {m_WireLayer});
}

void Node::ResetNode() {
    mCurrentHolder = m_Holder;
    MoveTo(mCurrentHolder->Owner()->Position());
}

void Node::Snap() {
    // The plug's own socket is still occupied and so is skipped; the final MoveTo then brings the
    // plug back to it.
    for (const Ref<Collider>& hit : CollidersAt(Owner()->Position(), {m_NodeHolderLayer}))
        if (Ref<NodeHolder> holder = hit->Get<NodeHolder>(); holder && !holder->IsOccupied) {
            mCurrentHolder->IsOccupied = false;
            mCurrentHolder = holder;
            mCurrentHolder->IsOccupied = true;
            break;
        }
    MoveTo(mCurrentHolder->Owner()->Position());
}

// ---- The box ----

void Board::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetBoard();
    if (state == PuzzleState::RESET) // at first, the wires look as the board shows them
        UpdateOverlapping();
    if (state == PuzzleState::SKIP)
        ShowUntangled();
}

void Board::ResetBoard() const {
    for (const Ref<NodeHolder>& holder : m_NodeHolders)
        if (holder)
            holder->IsOccupied = holder->m_IsOccupied;
    for (const Ref<Node>& node : m_Nodes)
        node->ResetNode();
}

Ref<TangleNode> Board::NodeAt(Vec2 world) const { return PieceAt<Node>(world, {m_NodeLayerMask}); }

} // namespace com::Quarrow::DQ::ElectricBoxPuzzle
