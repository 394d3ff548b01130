/*
 * Slides bars between contacts and shows how far the power gets. Letting go of a bar measures
 * which nodes it joins; an allowed place is stored in its ends, a refused one sends it back to
 * where it was taken. Either way Trace then clears the lights and follows the stored ends from the
 * first node, so the lights depend on ends and not on where a bar is drawn. Nodes count from 0,
 * and a bar's ID picks its span, its side and its entries in the lists.
 */
#include "CuttackRadio.h"

namespace com::quarrow::bx::CuttackConnectorPuzzle {

DATA_ASSET(CuttackConnectorPuzzleScriptableObject)
COMPONENT(MoveableConnectorScript)
COMPONENT(CuttackConnectorPuzzleManager, PlayConnectorSnapSound)

static constexpr int cFirstNode = 1, cLastNode = 5, cNodes = 7;
static constexpr std::array cSpans = {1, 2, 3, 1, 2, 3}; // by bar: how far on the right its other node is
static constexpr float cSecondsPerUnit = 0.06f;          // how long a bar takes to slide back by one unit

static bool IsAbove(int bar) { return bar < 3; }

// ---- A bar ----

BridgingBar::Limits MoveableConnectorScript::Track() const {
    return {Game()->mPuzzleData->_LeftXLimit, Game()->mPuzzleData->_RightXLimit};
}

bool MoveableConnectorScript::Grip() { return Game()->TakesInput(); }

void MoveableConnectorScript::LetGo(bool forced) {
    if (!forced)
        Game()->UpdateConnectorNodeTouches(this);
}

// ---- Sliding ----

bool CuttackConnectorPuzzleManager::SetUp() {
    const CuttackConnectorPuzzleScriptableObject& data = *mPuzzleData;
    // The shortest list counts, as LayOut reads all of them by bar without a check of its own.
    if (std::min({mMoveableConnectors.size(), data._ConnectorsInitPos.size(), data._ConnectorsInitLeftNode.size(),
                  data._ConnectorsInitRightNode.size()}) < cSpans.size())
        return WrongData("it needs {} bars, and an entry for each in the lists of their start", cSpans.size());
    // Surplus bars are dropped before the IDs are checked, which keeps every ID within cSpans.
    mMoveableConnectors.resize(cSpans.size());
    for (int id = 0; const Ref<MoveableConnectorScript>& bar : mMoveableConnectors)
        if (bar->mConnectorID != id++)
            return WrongData("{} has an mConnectorID that isn't its place in the list", bar->Who());
    return data._NodesCenterXPosition.size() >= cNodes || WrongData("it needs {} nodes", cNodes);
}

// The ends come from the data and aren't measured. Nothing is traced here, so no contact is lit
// until a bar has been let go.
void CuttackConnectorPuzzleManager::LayOut() {
    for (size_t id = 0; const Ref<MoveableConnectorScript>& bar : mMoveableConnectors) {
        bar->Owner()->SetLocalPosition(mPuzzleData->_ConnectorsInitPos[id]);
        bar->ends = {mPuzzleData->_ConnectorsInitLeftNode[id], mPuzzleData->_ConnectorsInitRightNode[id]};
        id++;
    }
    RemoveAllLights();
}

void CuttackConnectorPuzzleManager::ShowSolved() {
    RemoveAllLights();
    for (int node = 0; node < cNodes; node++)
        Light(node);
    ShowRedLight();
    for (size_t id = 0; const Ref<MoveableConnectorScript>& bar : mMoveableConnectors)
        bar->Owner()->SetLocalPosition(mPuzzleData->_ConnectorsFinalPos.at(id++));
}

// Only the left end is measured; the right one follows from the span. A bar of span 3 can start at
// nodes 0 to 3, and with its left end on node 2 it joins 2 and 5. The first node within reach
// counts.
BarEnds CuttackConnectorPuzzleManager::TouchedBy(const MoveableConnectorScript& bar) const {
    int span = cSpans.at(bar.mConnectorID);
    for (int node = 0; node + span < cNodes; node++)
        if (std::abs(bar.LeftEnd() - mPuzzleData->_NodesCenterXPosition[node]) <= mPuzzleData->_NodesHalfWidth)
            return {node, node + span};
    return {};
}

// No node takes two bars from one side, and the first and the last keep one side free.
bool CuttackConnectorPuzzleManager::IsAllowed(const MoveableConnectorScript& bar, BarEnds ends) const {
    // Power leaves the first node by a bar below and must reach the last by one above, so the
    // other side of each stays free. The bar itself is left out of the comparison, or its old ends
    // could block its new place.
    bool above = IsAbove(bar.mConnectorID);
    return !ends.Touch(above ? cFirstNode : cLastNode) &&
           std::ranges::none_of(mMoveableConnectors, [&](const Ref<MoveableConnectorScript>& other) {
               return &*other != &bar && IsAbove(other->mConnectorID) == above && ends.Meet(other->ends);
           });
}

void CuttackConnectorPuzzleManager::UpdateConnectorNodeTouches(Ref<MoveableConnectorScript> bar) {
    PlayConnectorSnapSound();
    BarEnds ends = TouchedBy(*bar);
    // The old ends are kept on a refusal, since they match the place to which the bar returns.
    if (!IsAllowed(*bar, ends)) {
        Schedule(IncorrectMoveReversal(bar));
        return;
    }
    bar->ends = ends;
    Trace();
}

Routine CuttackConnectorPuzzleManager::IncorrectMoveReversal(Ref<MoveableConnectorScript> bar) {
    // The lock lasts until the routine ends, so the game stays busy during the slide. A way of 5
    // units takes 0.3 s.
    Lock busy = Busy();
    float seconds = Distance(bar->Place(), bar->TakenFrom()) * cSecondsPerUnit;
    co_await Play(LocalMoveTo(bar->Owner(), bar->TakenFrom(), seconds, {.ease = Ease::Linear}));
    Trace();
}

// ---- The power ----

void CuttackConnectorPuzzleManager::Trace() {
    RemoveAllLights();
    UpdateLightingStatus(cFirstNode, false);
}

void CuttackConnectorPuzzleManager::RemoveAllLights() {
    // The red light hangs below the same parent and goes out with the others.
    for (const Ref<Object>& light : lightsParent->Children())
        light->Destroy();
    mNodesChecked.clear();
}

// Follows the power by recursion, changing sides at each node. With bars below on 1-2, 0-3 and
// 4-6, and above on 0-2, 3-6 and 4-5, it visits 1, 2, 0, 3, 6, 4, 5: all seven, so the puzzle is
// solved. Reaching the last node sooner lights it but doesn't solve anything.
void CuttackConnectorPuzzleManager::UpdateLightingStatus(int node, bool above) {
    mNodesChecked.insert(node);
    if (node == cLastNode && !above) {
        Light(node);
        if (mNodesChecked.size() == cNodes) {
            ShowRedLight();
            Completed();
        }
        return;
    }
    // Where no bar leads on, the trace ends and this node stays dark.
    std::optional<int> next = OtherEnd(node, above);
    if (!next)
        return;
    Light(node);
    if (!mNodesChecked.contains(*next))
        UpdateLightingStatus(*next, !above);
}

std::optional<int> CuttackConnectorPuzzleManager::OtherEnd(int node, bool above) const {
    // IsAllowed lets no two bars of one side share a node, so after a move the first match is the
    // only one for the moved bar's nodes.
    for (const Ref<MoveableConnectorScript>& bar : mMoveableConnectors)
        if (IsAbove(bar->mConnectorID) == above && bar->ends.Touch(node))
            return bar->ends.left == node ? bar->ends.right : bar->ends.left;
    return {};
}

void CuttackConnectorPuzzleManager::Light(int node) const {
    Spawn(nodeLightTemplate, lightsParent, {mPuzzleData->_NodesCenterXPosition[node], mPuzzleData->_NodesCenterYPosition});
}

} // namespace com::quarrow::bx::CuttackConnectorPuzzle
