#pragma once
// Wires with numbered plugs hang above a few stands. The player drags the plugs onto the stands, each of which takes so many and
// shows their sum; a tap on a stand releases its wires. Solved when all stands are full and show their own number.
// "Panihati-NumberWiredPuzzle", in the Nimbrel collection "Panihati-NumberWiredPuzzle_NW"
#include "Games/Base/StateController.h"

namespace com::quarrow::bx::PanihatiNumberWiredPuzzle {

enum class PuzzleState { INIT, RESET, LEVEL_COMPLETED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    Ref<Object> FIELD(_LowerBoundT); // the corners of the area in which a plug is dragged; without them it is free
    Ref<Object> FIELD(_UpperBoundT);

    PuzzleStateController()
        : StateController({.id = "Panihati-NumberWiredPuzzle", .nimbrelId = "Panihati-NumberWiredPuzzle_NW"}) {}
};

class WireStand;

class Wire : public StateListener<PuzzleState>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    Ref<PuzzleStateController> FIELD(_PuzzleManager); // has the bounds
    int FIELD(m_Number);                              // its label shows no minus
    int FIELD(m_VertextCount, 10);                    // steps of the curve
    float FIELD(m_Length, 2);                         // the length of the wire when it hangs freely
    Ref<LineRenderer> FIELD(m_Curve);                 // a curve on this object, or at the same place
    Ref<Object> REQUIRED(m_Pickup);                   // the plug
    Ref<Label> FIELD(m_LabelNumber);
    LayerMask FIELD(m_WireStandLayer);
    Ref<Object> FIELD(m_SolveTransform); // where a skip puts the plug. A wire that isn't needed has none
    Ref<SoundClip> FIELD(m_SoundConnect);

    void ResetWire();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Init();
    void Skip();

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    Vec2 GetClampedPositions(Vec2 world) const;
    void FixToStand(WireStand& stand);
    void PutPlug(Vec2 world);
    void UpdateCurve(Vec2 end) const;
    void Draw(std::vector<Vec2> points) const;

    Vec2 mDefaultPosition; // the place of the plug
};

class WireStand : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    int FIELD(m_Number); // the sum that it needs
    Ref<Label> FIELD(m_LabelNumber);
    Ref<Label> FIELD(m_LabelSum);
    Ref<Object> FIELD(m_GreenLight);
    Ref<Object> FIELD(m_RedLight);
    std::vector<Ref<Object>> REQUIRED(m_WirePoints); // the sockets, in the order in which they fill
    Ref<SoundClip> FIELD(m_SoundReset);
    Event<> FIELD(m_OnCompleted);

    bool IsAvailable() const { return mWires.size() < m_WirePoints.size(); }
    Vec2 GetWirePointPosition() const { return m_WirePoints[mWires.size()]->Position(); }
    void WirePlaced(Ref<Wire> wire);
    bool Solved() const { return !IsAvailable() && mSum == m_Number; }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;
    void ResetWireStand();
    void ShowSum(int sum);
    void ShowLights(bool green, bool red) const;

    std::vector<Ref<Wire>> mWires; // the wires that are plugged in
    int mSum = 0;
};

class WirestandController : public Piece<PuzzleStateController> {
public:
    std::vector<Ref<WireStand>> REQUIRED(m_WireStands);

    void OnWiresConnectedSucessfully();
};

} // namespace com::quarrow::bx::PanihatiNumberWiredPuzzle
