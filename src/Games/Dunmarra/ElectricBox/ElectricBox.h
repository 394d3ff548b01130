#pragma once
// Wires hang tangled in an electric box. The player drags their plugs from socket to socket; a socket takes one, and a plug that
// is let go elsewhere returns to its own. Solved when no wire crosses another, or runs under a foreign plug. The board gives the
// id.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Tangle.h"

namespace com::Quarrow::DQ::ElectricBoxPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {};

// Drawn along its y axis, from the lower edge of its picture. Its collider has no size of its own, and so follows that.
class Wire : public TangleWire {
public:
    Ref<SpriteRenderer> REQUIRED(m_WrongSpriteRenderer); // the tangled look
    LayerMask FIELD(m_WireLayer);                        // the layer of the wires, and of the marks on the nodes
    float FIELD(m_Width, 0.22f);

    void Lay(const Ref<Object>& movedNode) const override;

private:
    Ref<SpriteRenderer> WrongLook() const override { return m_WrongSpriteRenderer; }
    ColliderList UnderIt() const override;
};

class NodeHolder : public Component {
public:
    bool FIELD(m_IsOccupied, false); // whether it is occupied at the start

    bool IsOccupied = false;
};

class Node : public TangleNode {
public:
    std::vector<Ref<Wire>> FIELD(m_ConnectedWires);
    Ref<NodeHolder> REQUIRED(m_Holder); // the holder at the start
    LayerMask FIELD(m_NodeHolderLayer);

    void ResetNode();
    void Snap(); // puts it into the free holder under it, or back

private:
    void Created() override { std::erase(m_ConnectedWires, nullptr); }
    std::vector<Ref<TangleWire>> Wires() const override { return {m_ConnectedWires.begin(), m_ConnectedWires.end()}; }

    Ref<NodeHolder> mCurrentHolder;
};

class Board : public StateListener<PuzzleState, TangleBoard> {
public:
    std::vector<Ref<Node>> REQUIRED(m_Nodes);
    std::vector<Ref<Wire>> REQUIRED(m_Wires);
    std::vector<Ref<NodeHolder>> FIELD(m_NodeHolders);
    LayerMask FIELD(m_NodeLayerMask);
    Ref<SoundClip> FIELD(m_DragSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard() const;

    std::vector<Ref<TangleNode>> Nodes() const override { return {m_Nodes.begin(), m_Nodes.end()}; }
    std::vector<Ref<TangleWire>> Wires() const override { return {m_Wires.begin(), m_Wires.end()}; }
    bool TakesInput() const override { return Game()->TakesInput(); }
    Ref<TangleNode> NodeAt(Vec2 world) const override;
    void DragBegins() override { Puzzle::PlaySound(m_DragSound); }
    void DropNode(TangleNode& node) override { static_cast<Node&>(node).Snap(); }
    void Untangled() override { Raise(PuzzleState::COMPLETED); }
};

} // namespace com::Quarrow::DQ::ElectricBoxPuzzle
