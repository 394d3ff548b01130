/*
 * Lets plugs be dragged to stands and keeps each stand's sum. States reach wires and stands
 * through OnPuzzleStateChanged: INIT stores the plug's place that ResetWire needs later, RESET
 * frees the wires and empties the stands, and SKIP shows the solution. A drop on a free stand runs
 * from OnEndDrag through FixToStand to WirePlaced, and a full stand with the right sum raises
 * m_OnCompleted. OnWiresConnectedSucessfully raises COMPLETED if no stand is left unsolved.
 */
#include "PanihatiLanterns.h"

#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::bx::PanihatiNumberWiredPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Wire)
COMPONENT(WireStand)
COMPONENT(WirestandController, OnWiresConnectedSucessfully)

// ---- A wire ----

void Wire::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT)
        Init();
    if (state == PuzzleState::RESET)
        ResetWire();
    if (state == PuzzleState::SKIP)
        Skip();
}

void Wire::Init() {
    mDefaultPosition = m_Pickup->LocalPosition();
    SetText(m_LabelNumber, std::abs(m_Number));
}

void Wire::ResetWire() {
    Area()->SetEnabled(true);
    Draw({{0, 0}, {0, -m_Length}});
    m_Pickup->SetLocalPosition(mDefaultPosition);
}

void Wire::Skip() {
    // A wire without a place in the solution stays where it is, but can't be dragged any more
    // either.
    if (m_SolveTransform)
        PutPlug(m_SolveTransform->Position());
    Area()->SetEnabled(false);
}

void Wire::OnBeginDrag(PointerEvent& event) { event.cancelDrag = !Game()->TakesInput(); }

void Wire::OnDrag(PointerEvent& event) { PutPlug(GetClampedPositions(event.world)); }

void Wire::OnEndDrag(PointerEvent& event) {
    Ref<WireStand> stand = PieceAt<WireStand>(event.world, {m_WireStandLayer});
    if (!event.forced && stand && stand->IsAvailable())
        FixToStand(*stand);
    else
        ResetWire();
}

Vec2 Wire::GetClampedPositions(Vec2 world) const {
    if (!_PuzzleManager || !_PuzzleManager->_LowerBoundT || !_PuzzleManager->_UpperBoundT)
        return world;
    return Clamped(world, {_PuzzleManager->_LowerBoundT->Position(), _PuzzleManager->_UpperBoundT->Position()});
}

void Wire::FixToStand(WireStand& stand) {
    // The socket is chosen by the number of wires already there, so the plug goes in before
    // WirePlaced counts this one. With one wire placed, it gets m_WirePoints[1].
    PutPlug(stand.GetWirePointPosition());
    Area()->SetEnabled(false); // until it is released
    Puzzle::PlaySound(m_SoundConnect);
    stand.WirePlaced(this);
}

void Wire::PutPlug(Vec2 world) {
    m_Pickup->SetPosition(world);
    UpdateCurve(Owner()->ToLocal(world));
}

void Wire::UpdateCurve(Vec2 end) const {
    std::vector<Vec2> points;
    // Both ends count, so 10 steps give 11 points. The curve is in the wire's own space, from its
    // origin to the plug, and bends towards the point where the free wire would end.
    for (int step = 0; step <= m_VertextCount; step++)
        points.push_back(Bezier({}, {0, -m_Length}, end, Ratio(step, m_VertextCount)));
    Draw(std::move(points));
}

void Wire::Draw(std::vector<Vec2> points) const {
    if (m_Curve)
        m_Curve->_Points = std::move(points);
}

// ---- A stand ----

void WireStand::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT) {
        SetText(m_LabelNumber, m_Number);
        ShowSum(0);
    }
    if (state == PuzzleState::RESET)
        ResetWireStand();
    if (state == PuzzleState::SKIP) {
        ShowSum(m_Number);
        ShowLights(true, false);
    }
}

void WireStand::ResetWireStand() {
    mWires.clear();
    ShowSum(0);
    ShowLights(false, false);
}

void WireStand::ShowSum(int sum) {
    mSum = sum;
    SetText(m_LabelSum, sum);
}

void WireStand::ShowLights(bool green, bool red) const {
    SetShown(m_GreenLight, green);
    SetShown(m_RedLight, red);
}

void WireStand::WirePlaced(Ref<Wire> wire) {
    mWires.push_back(wire);
    // The signed number counts, though the plug's label hides the minus: 8 and a plug that shows 3
    // for -3 make 5. The lights wait until the last socket is filled.
    ShowSum(mSum + wire->m_Number);
    if (IsAvailable())
        return;
    ShowLights(Solved(), !Solved());
    if (Solved())
        m_OnCompleted.Raise();
}

void WireStand::OnPointerClick(PointerEvent&) {
    if (mWires.empty() || !Game()->TakesInput())
        return;
    // The wires are let go before the list is cleared, since the stand reaches them through it.
    for (const Ref<Wire>& wire : mWires)
        wire->ResetWire();
    Puzzle::PlaySound(m_SoundReset);
    ResetWireStand();
}

// ---- All of them ----

void WirestandController::OnWiresConnectedSucessfully() {
    // Asks all stands anew, since a tap may have released one that was solved before.
    if (std::ranges::all_of(m_WireStands, &WireStand::Solved))
        Game()->Raise(PuzzleState::COMPLETED);
}

} // namespace com::quarrow::bx::PanihatiNumberWiredPuzzle
