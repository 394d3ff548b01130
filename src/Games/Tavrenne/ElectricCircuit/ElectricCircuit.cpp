/*
 * Lets capacitors be dragged onto the nodes of a circuit and works out how far the power gets. A
 * capacitor's pointer handlers change which node it occupies through PutOn and Lift, which keep
 * currentNode and the node's occupyingCap pointing at each other. UpdatePower then derives
 * isConnected for the nodes from that occupancy and redraws wires and capacitors. The pictures,
 * the drop sound and the solved check read isConnected, so UpdatePower has to run after a change
 * of occupancy and before they are used.
 */
#include "ElectricCircuit.h"

#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/OpenSides.h"

namespace com::quarrow::kh2::ElectricCircuitPuzzle {

DATA_ASSET(CircuitNodeData)
DATA_ASSET(ConnectionWireData)
COMPONENT(CircuitNode)
COMPONENT(ConnectionWire)
COMPONENT(Capacitor)
COMPONENT(ElectricCircuitPuzzleManager)

static constexpr std::array cSources = {0, 1}, cGoals = {16, 17};
static constexpr std::array cSolutionNodes = {1, 3, 7, 14, 17}; // by capacitor
static constexpr float cDragOffset = 0.5f;                      // up and to the right, so that the finger doesn't hide it

// ---- A capacitor ----

void Capacitor::Rewind() {
    // Recorded at the first rewind only, so that a later one doesn't take a dragged position for
    // the slot. StopBobbing and ReturnToSlot dereference it and so need a Rewind first.
    if (!mStartPosition)
        mStartPosition = Owner()->LocalPosition();
    Lift();
    mIsHeld = false;
}

void Capacitor::Bob() {
    Play(LocalMoveTo(Owner(), Owner()->LocalPosition() + Vec2(0, 0.1f), 0.75f,
                     {.loops = -1, .loop = Loop::BackAndForth, .id = animTween}));
}

void Capacitor::StopBobbing() {
    Tweens(animTween).Kill();
    Owner()->SetLocalPosition(*mStartPosition);
}

void Capacitor::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->CapacitorTouched();
    mIsHeld = true;
}

void Capacitor::OnDrag(PointerEvent& event) {
    if (!mIsHeld)
        return;
    // The node is given up at the first drag event, not at the press, so power that ran through it
    // goes out while the capacitor is in the hand. A mere tap leaves it where it lies.
    Lift();
    Game()->UpdatePower();
    // A pointer at local (7, 1) asks for (7.5, 1.5), which the default xMax cuts to (7.2, 1.5).
    Vec2 place = Owner()->Parent()->ToLocal(event.world) + Vec2(cDragOffset, cDragOffset);
    Owner()->SetLocalPosition(Clamped(place, {{Game()->xMin, Game()->yMin}, {Game()->xMax, Game()->yMax}}));
    capRender->_Sprite = Game()->capImg;
    capRender->_Order = 4;
}

void Capacitor::OnPointerUp(PointerEvent& event) {
    if (!std::exchange(mIsHeld, false))
        return;
    capRender->_Order = 3;
    // A node is still set here only after a tap without a drag, and the capacitor then stays on
    // it. A forced release in mid-drag looks for no node and ends in the slot.
    Ref<CircuitNode> node = currentNode ? currentNode : event.forced ? nullptr : NodeBelow();
    if (node)
        PutOn(node);
    else
        ReturnToSlot();
    Game()->UpdatePower();
    if (!event.forced)
        Game()->Schedule(Game()->Settle(!node               ? Game()->capacitorReturn
                                        : node->isConnected ? Game()->capacitorConnNodeDrop
                                                            : Game()->capacitorDisconnNodeDrop));
}

Ref<CircuitNode> Capacitor::NodeBelow() const {
    std::vector<Ref<CircuitNode>> nodes = Touching<CircuitNode>(*Area());
    // Occupied nodes go before the nearest is sought, so a drop that overlaps a full node and a
    // free one takes the free one even if it is farther away.
    std::erase_if(nodes, [](const Ref<CircuitNode>& node) { return node->occupyingCap; });
    auto nearest = std::ranges::min_element(nodes, {}, [this](const Ref<CircuitNode>& node) {
        return Distance(node->Owner()->BoardPosition(), Owner()->BoardPosition());
    });
    return nearest == nodes.end() ? nullptr : *nearest;
}

// Doesn't clear an earlier node's occupyingCap: callers lift the capacitor first or put it back on
// the node it is on.
void Capacitor::PutOn(Ref<CircuitNode> node) {
    currentNode = node;
    node->occupyingCap = this;
    Owner()->SetBoardPosition(node->Owner()->BoardPosition());
}

void Capacitor::ReturnToSlot() {
    Lift();
    Owner()->SetLocalPosition(*mStartPosition);
}

void Capacitor::Lift() {
    if (currentNode)
        currentNode->occupyingCap = nullptr;
    currentNode = nullptr;
}

void Capacitor::ShowPower() const {
    capRender->_Sprite = !currentNode               ? Game()->capImg
                         : currentNode->isConnected ? Game()->capOnConnNode
                                                    : Game()->capOnDisconnNode;
}

// ---- The circuit ----

ElectricCircuitPuzzleManager::ElectricCircuitPuzzleManager()
    : Puzzle({.id = "KH2_CH2_SC1_PZ2_Electric_Circuit_Puzzle", .completion = cButtonsBackLast}) {}

bool ElectricCircuitPuzzleManager::SetUp() {
    const auto& nodes = circuitNodeDict->circuitNodeData;
    auto hasNeighbors = [&](const CircuitNodeInfo& info) { return AreIndexes(info.neighborNodes, nodes.size()); };
    if (std::ssize(nodes) <= cGoals.back() || !std::ranges::all_of(nodes, hasNeighbors))
        return WrongData("it needs {} nodes, with neighbours among them", cGoals.back() + 1);
    // LayOut and CapacitorTouched use mCapacitors[0] without a check.
    if (capacitorSlots.empty())
        return WrongData("capacitorSlots is empty");
    for (const CircuitNodeInfo& info : nodes) {
        mNodes.push_back(Spawn(circuitNodeTemplate, puzzleTransform, info.nodePosn));
        mNodes.back()->neighborNodes = info.neighborNodes;
    }
    if (connWireTemplate && connWireDict)
        MakeWires();
    for (Vec2 slot : capacitorSlots)
        mCapacitors.push_back(Spawn(capacitorTemplate, puzzleTransform, slot));
    return true;
}

void ElectricCircuitPuzzleManager::MakeWires() {
    for (const ConnectionWireInfo& info : connWireDict->connectionWireData) {
        mWires.push_back(Spawn(connWireTemplate, puzzleTransform, info.wirePosn));
        SetPicture(mWires.back()->wireRender, info.wireImg);
        mWires.back()->nodesToConnect = info.nodesToConnect;
    }
}

void ElectricCircuitPuzzleManager::LayOut() {
    std::ranges::for_each(mCapacitors, &Capacitor::Rewind);
    UpdatePower();
    mHasMovedCapacitor = false;
    mCapacitors[0]->Bob();
}

// Acts just once after each LayOut: StopBobbing also sets the first capacitor back at its start
// position, which would pull it off a node later on.
void ElectricCircuitPuzzleManager::CapacitorTouched() {
    if (!std::exchange(mHasMovedCapacitor, true))
        mCapacitors[0]->StopBobbing();
}

// Power spreads from the sources over all nodes with a capacitor.
void ElectricCircuitPuzzleManager::UpdatePower() {
    // A node without a capacitor can receive power but returns no neighbours, so the spread ends
    // there.
    std::set<int> powered = Flood<int>({cSources.begin(), cSources.end()}, [this](int node) {
        return mNodes[node]->occupyingCap ? mNodes[node]->neighborNodes : std::vector<int>();
    });
    for (int node = 0; node < std::ssize(mNodes); node++)
        mNodes[node]->isConnected = powered.contains(node);
    for (const Ref<ConnectionWire>& wire : mWires)
        SetDrawn(wire->wireRender, HasCurrent(*wire));
    for (const Ref<Capacitor>& capacitor : mCapacitors)
        capacitor->ShowPower();
}

// True if the wire leads from a node that passes power on to a neighbour of it.
bool ElectricCircuitPuzzleManager::HasCurrent(const ConnectionWire& wire) const {
    // A wire that lists nodes 1 and 3 is lit if 1 passes power on and names 3 as a neighbour, or
    // the other way round.
    auto joins = [&](int node) { return std::ranges::count(wire.nodesToConnect, node) > 0; };
    for (int node = 0; node < std::ssize(mNodes); node++)
        if (joins(node) && mNodes[node]->PassesOn() && std::ranges::any_of(mNodes[node]->neighborNodes, joins))
            return true;
    return false;
}

Routine ElectricCircuitPuzzleManager::Settle(Ref<SoundClip> sound) {
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(sound);
    co_await Seconds(0.1);
    if (IsClosed())
        Completed();
}

bool ElectricCircuitPuzzleManager::IsClosed() const {
    return std::ranges::any_of(cGoals, [this](int node) { return mNodes[node]->PassesOn(); });
}

void ElectricCircuitPuzzleManager::ShowSolved() {
    CapacitorTouched();
    // All are lifted before the first is placed; otherwise a later Lift could clear the
    // occupyingCap that a newly placed one had just set.
    for (const Ref<Capacitor>& capacitor : mCapacitors)
        capacitor->ReturnToSlot();
    for (size_t index = 0; index < std::min(cSolutionNodes.size(), mCapacitors.size()); index++)
        mCapacitors[index]->PutOn(mNodes[cSolutionNodes[index]]);
    UpdatePower();
    PlaySound(capacitorConnNodeDrop);
}

} // namespace com::quarrow::kh2::ElectricCircuitPuzzle
