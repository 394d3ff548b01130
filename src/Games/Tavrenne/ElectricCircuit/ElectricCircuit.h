#pragma once
// Nodes that are joined by wires, two of them fed by a battery, and a tray of five capacitors. One that the player drags onto a
// node with power passes it on to that node's neighbours. Solved when one lies on a goal node with power.
// "KH2_CH2_SC1_PZ2_Electric_Circuit_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::ElectricCircuitPuzzle {

class ElectricCircuitPuzzleManager;

struct CircuitNodeInfo {
    Vec2 FIELD(nodePosn);
    std::vector<int> FIELD(neighborNodes);
};

class CircuitNodeData : public DataAsset {
public:
    std::vector<CircuitNodeInfo> FIELD(circuitNodeData); // 0 and 1 are fed, 16 and 17 the goals
};

struct ConnectionWireInfo {
    Ref<Sprite> FIELD(wireImg); // the wire with the current in it
    Vec2 FIELD(wirePosn);
    std::vector<int> FIELD(nodesToConnect);
};

class ConnectionWireData : public DataAsset {
public:
    std::vector<ConnectionWireInfo> FIELD(connectionWireData);
};

class Capacitor;

class CircuitNode : public Component {
public:
    std::vector<int> neighborNodes;
    Ref<Capacitor> occupyingCap;
    bool isConnected = false; // it has power

    bool PassesOn() const { return isConnected && occupyingCap; }
};

class ConnectionWire : public Component {
public:
    Ref<SpriteRenderer> FIELD(wireRender); // shown while there is current

    std::vector<int> nodesToConnect;
};

class Capacitor : public Piece<ElectricCircuitPuzzleManager>,
                  public PointerDownHandler,
                  public DragHandler,
                  public PointerUpHandler {
public:
    Ref<SpriteRenderer> REQUIRED(capRender);
    int FIELD(animTween, 2); // the id of its bobbing

    void Rewind();
    void Bob();
    void StopBobbing();
    void PutOn(Ref<CircuitNode> node);
    void ReturnToSlot();
    void ShowPower() const;

    Ref<CircuitNode> currentNode; // where it lies

private:
    void OnPointerDown(PointerEvent&) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void Lift();
    Ref<CircuitNode> NodeBelow() const;

    std::optional<Vec2> mStartPosition;
    bool mIsHeld = false;
};

class ElectricCircuitPuzzleManager : public Puzzle {
public:
    Ref<CircuitNode> REQUIRED(circuitNodeTemplate);
    Ref<CircuitNodeData> REQUIRED(circuitNodeDict);
    Ref<ConnectionWire> FIELD(connWireTemplate); // the wires are only seen: power goes from neighbour to neighbour
    Ref<ConnectionWireData> FIELD(connWireDict);
    Ref<Capacitor> REQUIRED(capacitorTemplate);
    std::vector<Vec2> FIELD(capacitorSlots); // a skip needs five
    Ref<SoundClip> FIELD(capacitorConnNodeDrop);
    Ref<SoundClip> FIELD(capacitorDisconnNodeDrop);
    Ref<SoundClip> FIELD(capacitorReturn);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of nodes, wires and capacitors
    Ref<Sprite> FIELD(capImg);             // a capacitor in the hand or in its slot
    Ref<Sprite> FIELD(capOnConnNode);      // a capacitor on a node with power
    Ref<Sprite> FIELD(capOnDisconnNode);
    float FIELD(xMin, -7.4f); // how far a capacitor can be dragged
    float FIELD(xMax, 7.2f);
    float FIELD(yMin, -4.4f);
    float FIELD(yMax, 4.4f);

    ElectricCircuitPuzzleManager();

    void CapacitorTouched();
    void UpdatePower();
    Routine Settle(Ref<SoundClip> sound); // after a drop

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void MakeWires();
    bool HasCurrent(const ConnectionWire& wire) const;
    bool IsClosed() const;

    std::vector<Ref<CircuitNode>> mNodes;
    std::vector<Ref<ConnectionWire>> mWires;
    std::vector<Ref<Capacitor>> mCapacitors;
    bool mHasMovedCapacitor = false; // since the last reset
};

} // namespace com::quarrow::kh2::ElectricCircuitPuzzle
