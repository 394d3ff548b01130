/*
 * Keeps for each bar the two nodes that its plugs sit on, and derives the lights from these, not
 * from where the bars are drawn. A drag ends in SnapOnDragEnd, which picks the nodes; Snapping
 * then slides the bar there, updates the look of partners and judges the lights. LayOut and
 * ShowSolved put the bars down directly and ignore the verdict of ActivateLights.
 */
#include "GopalpurLighthouse.h"

namespace com::quarrow::bx::GopalpurConnectorPuzzle {

DATA_ASSET(GopalpurConnectorPuzzleDataAsset)
COMPONENT(ConnectorScript)
COMPONENT(GopalpurConnectorPuzzleManager, OnConnectorUnplug, PlayLightOnSound, PlayLightOffSound, PlayConnectorPlug,
          PlayConnectorUnplug)

static constexpr int cNodes = 12;
static constexpr float cSnapSeconds = 0.2f;
static constexpr float cNearlyTheSame = 0.2f;                // a bar in the middle between two nodes goes to the left one
// Bars 0 and 2 are partners, and so are 1 and 5. Bars 3 and 4 have none.
static constexpr std::array cPartner = {2, 5, 0, -1, -1, 1}; // by bar: the one on the same track

struct Solved {
    float x;
    BarEnds nodes;
};
static constexpr std::array<Solved, 6> cSolution = {
    {{4.76f, {8, 11}}, {-4.18f, {0, 4}}, {-1.255f, {2, 7}}, {-0.04f, {1, 10}}, {0.503f, {3, 9}}, {-0.04000002f, {5, 6}}}};

// ---- A bar ----

void ConnectorScript::PutAt(float x, BarEnds nodes) {
    Owner()->SetLocalPosition({x, Place().y});
    ends = nodes;
}

// Asks whether an end of this bar lies strictly between the partner's ends, so it has to be called
// on the shorter one: 3 to 6 overlaps 2 to 7, but asked the other way round, neither 2 nor 7 lies
// within 3 to 6.
bool ConnectorScript::Overlaps(const ConnectorScript& partner) const {
    auto isInside = [&](int node) { return partner.ends.left < node && node < partner.ends.right; };
    return isInside(ends.left) || isInside(ends.right);
}

void ConnectorScript::ShowOverlapping(bool overlapping) const {
    const GopalpurConnectorPuzzleDataAsset& data = *Game()->mPuzzleData;
    Owner()->SetScale(overlapping ? data._ConnectorOverlappingLocalScale : data._ConnectorNonOverlappingLocalScale);
    SetColor(Picture(), overlapping ? data._ConnectorOverlappingColor : data._ConnectorNonOverlappingColor);
}

BridgingBar::Limits ConnectorScript::Track() const {
    return {Game()->mPuzzleData->_ConnectorsLeftLimit, Game()->mPuzzleData->_ConnectorsRightLimit};
}

bool ConnectorScript::Grip() {
    if (!Game()->TakesInput())
        return false;
    Game()->PlayConnectorUnplug();
    return true;
}

void ConnectorScript::LetGo(bool forced) {
    if (!forced)
        Game()->SnapOnDragEnd(this);
}

// ---- The board ----

bool GopalpurConnectorPuzzleManager::SetUp() {
    const GopalpurConnectorPuzzleDataAsset& data = *mPuzzleData;
    if (std::min({mConnectorScripts.size(), data._ConnectorsXLocalInit.size(), data._ConnectorsInitLeftPointingTo.size(),
                  data._ConnectorsInitRightPointingTo.size()}) < cPartner.size())
        return WrongData("it needs {} bars, each with its place and its two nodes", cPartner.size());
    if (std::min(mLights.size(), data._NodesXLocal.size()) < cNodes)
        return WrongData("it needs {} nodes, each with its light", cNodes);
    // ActivateLights goes through all of mLights, and a light beyond node 11 is out of reach of a
    // snap, so with extra entries the verdict would stay false.
    mConnectorScripts.resize(cPartner.size());
    mLights.resize(cNodes);
    // SnapOnDragEnd and ShowPartners use the ID as an index into cPartner and the list.
    for (int id = 0; const Ref<ConnectorScript>& bar : mConnectorScripts)
        if (bar->mConnectorID != id++)
            return WrongData("{} has an mConnectorID that isn't its place in the list", bar->Who());
    return true;
}

void GopalpurConnectorPuzzleManager::LayOut() {
    for (size_t id = 0; const Ref<ConnectorScript>& bar : mConnectorScripts) {
        bar->PutAt(mPuzzleData->_ConnectorsXLocalInit[id],
                   {mPuzzleData->_ConnectorsInitLeftPointingTo[id], mPuzzleData->_ConnectorsInitRightPointingTo[id]});
        id++;
    }
    ActivateLights();
}

void GopalpurConnectorPuzzleManager::ShowSolved() {
    for (size_t id = 0; const Ref<ConnectorScript>& bar : mConnectorScripts) {
        bar->PutAt(cSolution[id].x, cSolution[id].nodes);
        id++;
    }
    ShowAllApart();
    ActivateLights();
}

// Walks from node 0 to the right as long as the next node is nearer by more than cNearlyTheSame,
// so the nodes' places must ascend. With nodes at 2 and 3, a left end at 2.55 stays with the first
// (0.45 isn't below 0.55 - 0.2), and one at 2.65 goes to the second (0.35 is below 0.65 - 0.2).
// The width leaves room for the right plug: a bar of four nodes gets no further than 8 and ends on
// 11.
int GopalpurConnectorPuzzleManager::NearestLeftNode(const ConnectorScript& bar) const {
    const std::vector<float>& nodes = mPuzzleData->_NodesXLocal;
    auto away = [&](int node) { return std::abs(bar.LeftEnd() - nodes[node]); };
    int left = 0;
    while (left + bar.mWidthInTermsOfNodes < cNodes && away(left + 1) < away(left) - cNearlyTheSame)
        left++;
    return left;
}

void GopalpurConnectorPuzzleManager::SnapOnDragEnd(Ref<ConnectorScript> bar) {
    int left = NearestLeftNode(*bar);
    BarEnds nodes = {left, left + bar->mWidthInTermsOfNodes - 1};
    int partner = cPartner.at(bar->mConnectorID);
    // If the partner is in the way, the bar keeps its old nodes, and Snapping takes it back to
    // them.
    if (partner < 0 || !nodes.Meet(mConnectorScripts[partner]->ends))
        bar->ends = nodes;
    Schedule(Snapping(bar));
}

Routine GopalpurConnectorPuzzleManager::Snapping(Ref<ConnectorScript> bar) {
    Lock busy = Busy();
    PlayConnectorPlug();
    Vec2 place = {mPuzzleData->_NodesXLocal[bar->ends.left] + bar->HalfWidth(), bar->Place().y};
    co_await Play(LocalMoveTo(bar->Owner(), place, cSnapSeconds, {.ease = Ease::Linear}));
    ShowPartners(bar->mConnectorID);
    if (ActivateLights())
        Completed();
}

// Of two partners, the shorter one looks different while they overlap.
void GopalpurConnectorPuzzleManager::ShowPartners(int id) const {
    for (int shorter : {0, 5})
        if (int longer = cPartner[shorter]; id == shorter || id == longer)
            mConnectorScripts[shorter]->ShowOverlapping(mConnectorScripts[shorter]->Overlaps(*mConnectorScripts[longer]));
}

void GopalpurConnectorPuzzleManager::ShowAllApart() const {
    for (const Ref<ConnectorScript>& bar : mConnectorScripts)
        bar->ShowOverlapping(false);
}

// Compares each light with its state so far, so nothing may switch them off beforehand. If some go
// on and others off in the same move, the sound for on wins. Six bars have twelve ends, so the
// result is true just when no two plugs share a node.
bool GopalpurConnectorPuzzleManager::ActivateLights() {
    bool anyOn = false, anyOff = false, all = true;
    for (int node = 0; node < std::ssize(mLights); node++) {
        auto touches = [node](const Ref<ConnectorScript>& bar) { return bar->ends.Touch(node); };
        bool lit = std::ranges::count_if(mConnectorScripts, touches) == 1;
        (lit ? anyOn : anyOff) |= mLights[node]->IsActiveSelf() != lit;
        all &= lit;
        mLights[node]->SetActive(lit);
    }
    if (anyOn)
        PlayLightOnSound();
    else if (anyOff)
        PlayLightOffSound();
    return all;
}

} // namespace com::quarrow::bx::GopalpurConnectorPuzzle
