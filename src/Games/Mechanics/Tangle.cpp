/*
 * Lets the player drag nodes, and finds out whether the wires between them are tangled. A press
 * selects a node, a drag moves it and lays its wires again, and a release drops it and has the
 * board judged. A wire's state is kept in whether its wrong look is active, so UpdateOverlapping
 * has to run before IsOverlapping is asked.
 */
#include "Games/Mechanics/Tangle.h"

#include "Games/Base/Puzzle.h"

namespace Games {

// ---- A wire ----

void TangleWire::Draw(Vec2 size) const {
    m_Renderer->_Size = size;
    WrongLook()->_Size = size;
}

void TangleWire::UpdateSize(bool correctOrder) const {
    Lay(m_Node2);
    SetShown(WrongLook(), !correctOrder);
}

void TangleWire::UpdateOverlapping() const {
    bool isTangled = std::ranges::any_of(UnderIt(), [this](const Ref<Collider>& other) { return IsTangledBy(*other); });
    SetShown(WrongLook(), isTangled);
}

bool TangleWire::IsTangledBy(const Collider& other) const {
    // Wires that share a node touch there, which doesn't count: A-B and B-C are fine, A-B and C-D
    // are tangled. This also rules out the wire itself, if it is among the colliders.
    if (Ref<TangleWire> wire = other.Get<TangleWire>())
        return !EndsAt(wire->m_Node1) && !EndsAt(wire->m_Node2);
    return other.Get<TangleMark>() && !EndsAt(other.Owner()->Parent());
}

// ---- A node ----

void TangleNode::MoveTo(Vec2 world) {
    Owner()->SetPosition(world);
    for (const Ref<TangleWire>& wire : Wires())
        wire->Lay(Owner());
}

// ---- The board ----

void TangleBoard::ShowUntangled() const {
    // Nodes beyond the end of the list stay where they are. The positions are set without MoveTo,
    // so the wires are drawn again afterwards.
    for (size_t index = 0; const Ref<TangleNode>& node : Nodes())
        if (index < m_WinPositions.size())
            node->Owner()->SetLocalPosition(m_WinPositions[index++]);
    for (const Ref<TangleWire>& wire : Wires())
        wire->UpdateSize(true);
}

void TangleBoard::UpdateOverlapping() const {
    for (const Ref<TangleWire>& wire : Wires())
        wire->UpdateOverlapping();
}

void TangleBoard::OnPointerDown(PointerEvent& event) {
    // Without a selected node, the drag and the release that follow do nothing.
    mSelectedNode = TakesInput() ? NodeAt(event.world) : nullptr;
    if (!mSelectedNode)
        return;
    Ref<Object> node = mSelectedNode->Owner();
    mTakenFrom = node->Position();
    node->SetLocalDepth(node->LocalDepth() - 1); // in front of the others, until it is let go
    mIsDragged = false;
    Puzzle::PlaySound(m_PickSound);
}

void TangleBoard::OnDrag(PointerEvent& event) {
    if (!mSelectedNode)
        return;
    // Runs at the first drag event of a press, so a mere tap doesn't reach DragBegins.
    if (!std::exchange(mIsDragged, true))
        DragBegins();
    DragNode(*mSelectedNode, event.world);
    UpdateOverlapping();
}

void TangleBoard::OnPointerUp(PointerEvent& event) {
    Ref<TangleNode> node = std::exchange(mSelectedNode, nullptr);
    if (!node)
        return;
    node->Owner()->SetLocalDepth(node->Owner()->LocalDepth() + 1);
    // A forced release puts the node back where it was taken from, and neither drops it nor judges
    // the board.
    if (event.forced) {
        node->MoveTo(mTakenFrom);
        return UpdateOverlapping();
    }
    DropNode(*node);
    Puzzle::PlaySound(m_DropSound);
    After(0.01, [this] { Judge(); });
}

void TangleBoard::Judge() {
    UpdateOverlapping();
    // The player may have taken a node again during the delay. Then the board isn't solved under
    // the finger, and the next drop judges it.
    if (!mSelectedNode && std::ranges::none_of(Wires(), &TangleWire::IsOverlapping))
        Untangled();
}

} // namespace Games
