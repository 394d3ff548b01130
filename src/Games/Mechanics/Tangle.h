#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Marks a child of a node, whose collider only the node's own wires may cross.
class TangleMark : public Component {};

// A wire between two nodes. It is tangled while it touches a wire between two other nodes, or passes over another node.
class TangleWire : public Component {
public:
    Ref<Object> REQUIRED(m_Node1);
    Ref<Object> REQUIRED(m_Node2);
    Ref<SpriteRenderer> REQUIRED(m_Renderer);

    bool IsOverlapping() const { return WrongLook()->Owner()->IsActiveSelf(); }
    void UpdateOverlapping() const;
    void UpdateSize(bool correctOrder) const; // draws it. If correctOrder is false, it looks tangled
    virtual void Lay(const Ref<Object>& movedNode) const = 0;

protected:
    virtual Ref<SpriteRenderer> WrongLook() const = 0;
    virtual ColliderList UnderIt() const = 0; // the colliders that touch a thin box along the wire

    void Draw(Vec2 size) const;
    Vec2 Way() const { return m_Node2->Position() - m_Node1->Position(); } // in the world
    Vec2 Middle() const { return Lerp(m_Node1->Position(), m_Node2->Position(), 0.5f); }
    float Length() const { return Distance(m_Node1->LocalPosition(), m_Node2->LocalPosition()); } // in the nodes' parent

private:
    bool EndsAt(const Ref<Object>& node) const { return node == m_Node1 || node == m_Node2; }
    bool IsTangledBy(const Collider& other) const;
};

class TangleNode : public Component {
public:
    virtual std::vector<Ref<TangleWire>> Wires() const = 0; // the wires that end here

    void MoveTo(Vec2 world);
};

// The base of a board on which the player untangles wires by dragging their nodes. When no wire is tangled after a drag, it calls
// Untangled. The nodes are below it.
class TangleBoard : public Component, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    std::vector<Vec2> FIELD(m_WinPositions); // where a skip puts each node, in its parent
    Ref<SoundClip> FIELD(m_PickSound);
    Ref<SoundClip> FIELD(m_DropSound);

protected:
    virtual std::vector<Ref<TangleNode>> Nodes() const = 0;
    virtual std::vector<Ref<TangleWire>> Wires() const = 0;
    virtual bool TakesInput() const = 0;
    virtual Ref<TangleNode> NodeAt(Vec2 world) const = 0;
    virtual void DragBegins() {}
    virtual void DragNode(TangleNode& node, Vec2 world) { node.MoveTo(world); }
    virtual void DropNode(TangleNode&) {}
    virtual void Untangled() = 0;

    void UpdateOverlapping() const;
    void ShowUntangled() const;

private:
    void OnPointerDown(PointerEvent& event) final;
    void OnDrag(PointerEvent& event) final;
    void OnPointerUp(PointerEvent& event) final;
    void Judge();

    Ref<TangleNode> mSelectedNode;
    Vec2 mTakenFrom;
    bool mIsDragged = false; // in this press
};

} // namespace Games
